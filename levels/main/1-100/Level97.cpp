// A wolf counts to fall asleep. For ten seconds no sheep may come too near; who taps his number helps him count.
#include "levels/main/1-100/WolfChase.h"

class Level97 : public WolfChase {
    FIELD(Text*, counted);
    FIELD(SceneObject*, dreams);
    FIELD(Toucher*, board);
    FIELD(SoundGroup, sheepSFX, wolfSFX, countSFX);

    float _left = 10;
    bool _isHelped = false;

    void OnCreate() override {
        Count();
        board->onPress += [this] {
            if (IsOver) return;
            if (!std::exchange(_isHelped, true)) Say(_wolfFollower, "You count faster than me!");
            countSFX.Play();
            Juice::Bounce(counted);
            _left = std::max(_left - 1, 0.01f);
            Count();
        };
        _wolfTriggerEmitter->OnEnter("CustomTag1", [this] {
            Stop();
            _wolfFollower->Get<TimerBehaviour>()->StopTimer();
            wolfSFX.Play();
            Say(_wolfFollower, "I can't count when I'm hungry!");
            Fail(0);
        });
    }

    void Count() {
        auto* timer = _wolfFollower->GetOrAdd<TimerBehaviour>();
        timer->StopTimer();
        timer->StartTimer(_left, [this] { FallAsleep(); }, false, [this](float left) {
            _left = left;
            counted->Set(std::to_string(std::clamp(int(10 - left), 0, 9)));
        });
    }

    void FallAsleep() {
        Stop();
        counted->Set("10");
        TurnOver();
        dreams->SetWorldAt(_wolfFollower->object->WorldAt() + Vec2{0, 0.85f});
        Show(dreams);
        sheepSFX.Play();
        Win(1.5f);
    }
};
