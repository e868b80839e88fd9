// She never reaches the goal with her kick. So the goal has to come to the ball.
#include "game/play/Level.h"

class Level636 : public MainLevelBase {
    FIELD(Toucher*, girlToucher);
    FIELD(TriggerEmitter*, rockIndicatorTE, goalIndicatorTE);
    FIELD(Dragger*, goalPostDragger);
    FIELD(SceneObject*, girlLegPivot, ballTransform, ballTransformFinalPoint, girlHead, girlHappyHead);
    FIELD(std::vector<SceneObject*>, fans);
    FIELD(CharacterAnimController*, referee);
    FIELD(SoundGroup, kickSFX, goalSFX);

    int insideRocks = 0;

    void OnStart() override {
        goalPostDragger->isActive = false;
        girlToucher->onClick += [this] {
            if (std::exchange(girlToucher->isActive, false)) HitBallAnimation();
        };
        rockIndicatorTE->OnEnter("CustomTag1", [this] {
            ++insideRocks;
            goalPostDragger->isActive = false;
        });
        rockIndicatorTE->OnExit("CustomTag1", [this] {
            if (--insideRocks == 1) Say(goalPostDragger, "Lighter! Only one thing left. It's snoring.");
            if (insideRocks != 0 || IsOver) return;
            goalPostDragger->isActive = true;
            AnswerLater(goalPostDragger);
        });
        goalIndicatorTE->OnEnter("CustomTag2", [this] {
            goalPostDragger->CancelDrag(false);
            goalPostDragger->isActive = false;
            ReplaceWith(girlHead, girlHappyHead);
            referee->PlayAnim("cheering");
            goalSFX.Play();
            MoveToX(goalPostDragger, ballTransformFinalPoint->WorldAt().x + 0.2f, 0.3f);
            for (SceneObject* fan : fans) JumpBy(fan, {0, 0}, Random::Range(0.2f, 0.5f), 3, 1.2f);
            Say(referee, "GOAL! … Sort of.");
            Win(0.5f);
        });
    }

    Task<> HitBallAnimation() {
        co_await TurnTo(girlLegPivot, 30, 0.5f).SetEase(Ease::Linear);
        kickSFX.Play();
        TurnThrough(ballTransform, -180, 1).SetEase(Ease::Linear);
        TurnTo(girlLegPivot, 0, 0.5f).SetEase(Ease::Linear);
        co_await MoveTo(ballTransform, ballTransformFinalPoint->WorldAt(), 1).SetEase(Ease::Linear);
        if (!IsOver) Say(girlToucher, "Too short! As always.");
    }
};
