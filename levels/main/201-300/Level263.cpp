// Two fans full of dust. One ball of it is asleep.
#include "game/play/Level.h"

class Level263 : public MainLevelBase {
    FIELD(TriggerEmitter*, _fan1, _fan2);
    FIELD(SceneObject*, _happy, sad, gale, sleeper);
    FIELD(std::vector<SceneObject*>, dust);
    FIELD(Dragger*, ice);
    FIELD(Toucher*, plug);
    FIELD(SoundGroup, _fanSFX);

    Sound fanLoopResult;
    Tween fan1Tween, fan2Tween;
    int dustIn1 = 0, dustIn2 = 0;
    size_t _worn = 0;                            // balls of dust
    int _nudges = 0;
    bool _isAwake = false, _isTurned = false;

    void OnCreate() override {
        fanLoopResult = _fanSFX.Start();
        fanLoopResult.SetVolume(0);
        Watch(_fan1, dustIn1, fan1Tween);
        Watch(_fan2, dustIn2, fan2Tween);
        for (SceneObject* ball : dust) ball->Get<Dragger>()->onDragEnded += [this, ball] {
            Vec2 way = ball->WorldAt() - sad->WorldAt();
            if (std::abs(way.x) < (way.y < 2.2f ? 0.9f : 0.5f) && way.y > -0.2f) Wear(ball);  // from high up it falls on her
        };
        ice->onDragEnded += [this] {
            if (Distance(ice->object->WorldAt(), sleeper->WorldAt()) < 0.8f) WakeUp();
        };
        sleeper->GetOrAdd<ShakeDetector>()->onShake += [this] { ShakeOut(); };
        sleeper->Get<Toucher>()->onClick += [this] {
            if (++_nudges > 2) WakeUp();         // he has asked for five minutes
        };
        plug->onClick += [this] { Answer(plug, "poke"); };  // brought to a fan, too
    }

    void OnFrame() override {                    // a phone on its side empties them, too
        bool isTurned = Input::orientation != Orientation::Upright;
        if (std::exchange(_isTurned, isTurned) != isTurned) ShakeOut();
    }

    void ShakeOut() {
        if (std::ranges::any_of(dust, [](SceneObject* ball) { return Tweens::IsMoving(ball); })) return;
        WakeUp();                                // by the next one, when it has rained dust
        for (SceneObject* ball : dust)
            if (ball->WorldAt().y > -0.9f) MoveToY(ball, -2.9f, 0.8f).SetEase(Ease::InQuad);
    }

    void Watch(TriggerEmitter* fan, int& dust, Tween& spin) {
        fan->OnEnter("CustomTag1", [=, this, &dust, &spin] { Count(fan, ++dust, spin); });
        fan->OnExit("CustomTag1", [=, this, &dust, &spin] { Count(fan, --dust, spin); });
    }

    void Wear(SceneObject* ball) {               // first a beard, then a wig
        static constexpr std::array<Vec2, 3> PLACES{{{0, 0.78f}, {-0.3f, 1.72f}, {0.3f, 1.72f}}};
        ball->Get<Dragger>()->CancelDrag(false);
        MoveTo(ball, sad->WorldAt() + PLACES[_worn++ % 3], 0.2f);
        Say(sad, "Does a grey beard suit me?");
    }

    void WakeUp() {                              // once the dust is off him
        if (dustIn2 != 1 || std::exchange(_isAwake, true)) return;
        JumpTo(sleeper, {2.3f, -2.2f}, 0.8f, 1, 0.7f);
    }

    // Who slept in the fan wants back in, now that it turns.
    Task<> Ride() {
        co_await JumpTo(sleeper, _fan2->object->WorldAt() + Vec2{0, 0.45f}, 0.8f, 1, 0.6f);
        sleeper->SetParent(_fan2->object);
        Say(sleeper, "Wheeee!");
    }

    void Count(TriggerEmitter* fan, int dust, Tween& spin) {
        if (IsOver) return;
        spin.Kill();
        if (dust == 0) {
            spin = TurnBy(fan, 360, 0.5f).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Add);
            AnswerLater(fan);
        }
        fanLoopResult.SetVolume((dustIn1 == 0 ? 0.5f : 0) + (dustIn2 == 0 ? 0.5f : 0));
        if (dustIn1 == 0 && dustIn2 == 1) Say(sad, "One turns! And the other one … snores?");
        if (dustIn1 != 0 || dustIn2 != 0) return;
        WaitAndDo(0.5f, [this] {
            ReplaceWith(sad, _happy);
            Show(gale);
            for (SceneObject* ball : this->dust) {
                MoveBy(ball, {6, 3}, 1.6f);
                TurnThrough(ball, 720, 1.6f);
            }
            Ride();
            Win(1.8f);
        });
    }
};
