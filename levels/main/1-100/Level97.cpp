// A wolf counts sheep to fall asleep. For ten seconds none of them may come too near.
#include "levels/main/1-100/WolfChase.h"

class Level97 : public WolfChase {
    FIELD(Text*, counted);
    FIELD(SceneObject*, dreams);
    FIELD(SoundGroup, sheepSFX, wolfSFX);

    void OnCreate() override {
        _wolfFollower->GetOrAdd<TimerBehaviour>()->StartTimer(
            10, [this] {
                Stop();
                counted->Set("10");
                TurnOver();
                dreams->SetWorldAt(_wolfFollower->object->WorldAt() + Vec2{0, 0.85f});
                Show(dreams);
                sheepSFX.Play();
                Win(0);
            },
            true, [this](float left) { counted->Set(std::to_string(std::clamp(int(10 - left), 0, 9))); });
        _wolfTriggerEmitter->OnEnter("CustomTag1", [this] {
            Stop();
            _wolfFollower->Get<TimerBehaviour>()->StopTimer();
            wolfSFX.Play();
            Say(_wolfFollower, "I can't count when I'm hungry!");
            Fail(0);
        });
    }
};
