// A scene wider than the screen, pulled along by the finger.
#pragma once
#include "game/play/Level.h"

class WideScene : public MainLevelBase {
protected:
    // Heard for every bit of the way. A touch alone stays silent, so that whoever was poked can answer.
    void PlayOnTheWay(Dragger* scene, const SoundGroup& sound) {
        scene->onDrag += [scene, &sound, heardAt = Vec2{}]() mutable {
            Vec2 at = scene->object->WorldAt();
            if (Distance(at, heardAt) < 1) return;
            heardAt = at;
            sound.Play();
        };
    }
};
