// She never reaches the goal with her kick. So the goal has to come to the ball.
#include "game/play/Level.h"

// Wins when something tagged CustomTag2 gets into goalIndicatorTE, whether the ball flies to the
// goal or the goal is brought to where the ball lies. The goal is locked as long as _onNet holds a
// weight; the last one to leave frees it. There is one kick in the level, kept by girlToucher's
// isActive, and its ball ends at the same point each time. So kicking too early loses nothing: the
// goal can still be fetched afterwards.
class Level636 : public MainLevelBase {
    FIELD(Toucher*, girlToucher);
    FIELD(Swiper*, girlSwiper);
    FIELD(TriggerEmitter*, rockIndicatorTE, goalIndicatorTE);
    FIELD(Dragger*, goalPostDragger);
    FIELD(SceneObject*, shell, girlLegPivot, ballTransform, ballTransformFinalPoint, girlHead, girlHappyHead);
    FIELD(std::vector<SceneObject*>, fans);
    FIELD(CharacterAnimController*, referee);
    FIELD(SoundGroup, kickSFX, goalSFX);

    std::set<SceneObject*> _onNet;               // stones, and what sleeps like one

    void OnStart() override {
        goalPostDragger->isActive = false;
        girlToucher->onClick += [this] { Kick(); };
        girlSwiper->onSwiped += [this] {         // she is sent to the goal: once it's free, it meets her
            if (goalPostDragger->isActive) BringGoal(0.9f);
            else if (girlToucher->isActive) Kick();
            else if (!IsOver) Answer(goalPostDragger, "poke");   // from where the ball lies she can't, either
        };
        goalPostDragger->onDragEnded += [this] {
            float x = goalPostDragger->object->WorldAt().x;
            // Let go beyond 1.7 the goal stays where it is. From 1.7 down it's brought to 0.9 at
            // least: 1.5 becomes 0.9, while 0.4 stays 0.4.
            if (IsOver || x > 1.7f) return;
            BringGoal(std::min(x, 0.9f));        // half the way is meant as all of it
        };
        rockIndicatorTE->OnEnter("CustomTag1", [this](Collider& weight) {
            _onNet.insert(weight.object);
            // Only a goal that was free already is locked again and gets its stone rolled off.
            // Weights that come while it's locked are just noted.
            if (std::exchange(goalPostDragger->isActive, false)) RollOff(weight.object);
        });
        rockIndicatorTE->OnExit("CustomTag1", [this](Collider& weight) {
            _onNet.erase(weight.object);
            // Counted after the erase, so 1 means that one weight is left. The words depend on
            // whether that is the shell.
            if (_onNet.size() == 1)
                Say(goalPostDragger, _onNet.contains(shell) ? "Lighter! Only one thing left. It's snoring." : "Something heavy is lying on my net.");
            if (!_onNet.empty() || IsOver) return;
            goalPostDragger->isActive = true;
            AnswerLater(goalPostDragger);
            Say(goalPostDragger, "Free! Now I could go anywhere.");
        });
        goalIndicatorTE->OnEnter("CustomTag2", [this] {
            if (IsOver) return;
            goalPostDragger->CancelDrag(false);
            goalPostDragger->isActive = false;
            ReplaceWith(girlHead, girlHappyHead);
            referee->PlayAnim("cheering");
            goalSFX.Play();
            MoveToX(goalPostDragger, ballTransformFinalPoint->WorldAt().x + 0.2f, 0.3f);
            StormThePitch();
            Say(referee, "GOAL! … Sort of.");
            Win(3);
        });
    }

    // What was cleared upwards falls back onto the net.
    Task<> RollOff(SceneObject* stone) {
        Say(goalPostDragger, "Something heavy is lying on my net.");
        co_await Seconds(1);
        // Whoever has picked the stone up within that second keeps it. It goes to x 0.9 at its own
        // height.
        if (!stone->Get<Dragger>()->IsDragging) JumpTo(stone, {0.9f, stone->at.y}, 0.5f, 1, 0.6f);
    }

    void BringGoal(float x) {
        MoveToX(goalPostDragger, x, 0.3f);
        // Asked before Kick, which uses the toucher up. If she has kicked already, she says
        // nothing and only the goal moves.
        if (girlToucher->isActive) Say(girlToucher, "That near? Even I can do that!");
        Kick();
    }

    void Kick() {
        if (std::exchange(girlToucher->isActive, false)) HitBallAnimation();
    }

    // They have been waiting for that since March.
    Task<> StormThePitch() {
        for (SceneObject* fan : fans) JumpBy(fan, {0, 0}, Random::Range(0.2f, 0.5f), 3, 1);
        co_await Seconds(1.1f);
        constexpr std::array<Vec2, 3> PLACES{{{-0.95f, -1.7f}, {1.6f, -1.95f}, {2.35f, -1.85f}}};
        // The first three fans get a place, so the list needs at least three. Further ones go on
        // jumping where they stand.
        for (size_t i = 0; i < PLACES.size(); ++i) JumpTo(fans[i], PLACES[i], 0.8f, 1, 0.6f);
        co_await Seconds(0.6f);
        for (SceneObject* fan : fans) JumpBy(fan, {0, 0}, Random::Range(0.3f, 0.6f), 3, 1);
    }

    Task<> HitBallAnimation() {
        co_await TurnTo(girlLegPivot, 30, 0.5f).SetEase(Ease::Linear);
        kickSFX.Play();
        TurnThrough(ballTransform, -180, 1).SetEase(Ease::Linear);
        TurnTo(girlLegPivot, 0, 0.5f).SetEase(Ease::Linear);
        co_await MoveTo(ballTransform, ballTransformFinalPoint->WorldAt(), 1).SetEase(Ease::Linear);
        // If the goal was reached during the flight, the level is over and she has no reason to
        // complain.
        if (!IsOver) Say(girlToucher, "Too short! As always.");
    }
};
