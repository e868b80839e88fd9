// A wolf counts sheep to fall asleep. For ten seconds none of them may come too near.
#include "game/play/Level.h"

class Level97 : public MainLevelBase {
    FIELD(TriggerEmitter*, _wolfTriggerEmitter);
    FIELD(Follower*, _wolfFollower);
    FIELD(std::vector<Dragger*>, _sheeps);
    FIELD(Text*, counted);
    FIELD(SceneObject*, dreams);
    FIELD(SoundGroup, sheepSFX, wolfSFX);

    void OnCreate() override {
        _wolfFollower->GetOrAdd<TimerBehaviour>()->StartTimer(
            10, [this] {
                Stop();
                _wolfFollower->object->scale.y = -_wolfFollower->object->scale.y;
                Show(dreams);
                sheepSFX.Play();
                Win(0);
            },
            true, [this](float left) { counted->Set(std::to_string(std::clamp(int(10 - left), 0, 9))); });
        _wolfTriggerEmitter->OnEnter("CustomTag1", [this] {
            Stop();
            _wolfFollower->Get<TimerBehaviour>()->StopTimer();
            wolfSFX.Play();
            Fail(0);
        });
    }

    void Stop() { _wolfTriggerEmitter->isActive = _wolfFollower->isActive = false; }

    void OnFrame() override {
        if (IsOver) return;
        Vec2 wolf = _wolfFollower->object->WorldAt();
        _wolfFollower->target = *std::min_element(_sheeps.begin(), _sheeps.end(), [wolf](Dragger* a, Dragger* b) {
            return Distance(a->object->WorldAt(), wolf) < Distance(b->object->WorldAt(), wolf);
        });
    }
};
