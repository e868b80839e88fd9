// A wolf runs for the nearest sheep. One of them wags its tail.
#include "game/play/Level.h"

class Level85 : public MainLevelBase {
    FIELD(TriggerEmitter*, _wolfTriggerEmitter);
    FIELD(Follower*, _wolfFollower);
    FIELD(std::vector<Dragger*>, _sheeps);
    FIELD(SoundGroup, wolfSFX, dogSFX);

    void OnCreate() override {
        _wolfTriggerEmitter->OnEnter("CustomTag1", [this] {
            Stop();
            wolfSFX.Play();
            Fail(0);
        });
        _wolfTriggerEmitter->OnEnter("CustomTag2", [this] {
            Stop();
            _wolfFollower->object->scale.y = -_wolfFollower->object->scale.y;
            dogSFX.Play();
            Win(0);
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
