// A wolf runs for whichever sheep is nearest.
#pragma once
#include "game/play/Level.h"

class WolfChase : public MainLevelBase {
protected:
    FIELD(TriggerEmitter*, _wolfTriggerEmitter);
    FIELD(Follower*, _wolfFollower);
    FIELD(std::vector<Dragger*>, _sheeps);

    void Stop() { _wolfTriggerEmitter->isActive = _wolfFollower->isActive = false; }
    void TurnOver() { _wolfFollower->object->scale.y = -_wolfFollower->object->scale.y; }

    void OnFrame() override {
        if (IsOver) return;
        Vec2 wolf = _wolfFollower->object->WorldAt();
        _wolfFollower->target = *std::min_element(_sheeps.begin(), _sheeps.end(), [wolf](Dragger* a, Dragger* b) {
            return Distance(a->object->WorldAt(), wolf) < Distance(b->object->WorldAt(), wolf);
        });
    }
};
