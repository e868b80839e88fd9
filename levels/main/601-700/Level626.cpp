// A computer that won't run. It needs somebody who likes running.
#include "game/play/Level.h"

class Level626 : public MainLevelBase {
    FIELD(TriggerEmitter*, boxTE);
    FIELD(SceneObject*, yellowSign, sadMouth, happyMouth, pcScreenOn);
    FIELD(Dragger*, cover, hamster, seeds);
    FIELD(SceneObject*, coverPlace);
    FIELD(SoundGroup, startSFX, wheelSFX, dropSFX);

    void OnCreate() override {
        boxTE->isActive = false;
        hamster->onDragEnded += [this] {         // tapped, it finds the way by itself
            if (hamster->WayFromHome() < 0.4f) JumpIn();
        };
        seeds->onDragEnded += [this] {
            if (!boxTE->isActive || Distance(seeds->object->WorldAt(), boxTE->object->WorldAt()) > 1.4f) return;
            Answer(hamster, "seeds");
            JumpIn();
        };
        cover->onDragEnded += [this] {
            if (cover->WayFromHome() < 0.25f) return;
            cover->isActive = false;
            boxTE->isActive = true;
            MoveTo(cover, coverPlace->WorldAt(), 0.35f).SetEase(Ease::InQuad);
            dropSFX.Play(0.3f);
        };
        boxTE->OnEnter("CustomTag1", [this](Collider& runner) {
            Hide(&runner);
            Show(yellowSign);
            ReplaceWith(sadMouth, happyMouth);
            Show(pcScreenOn);
            startSFX.Play();
            wheelSFX.Play();
            Win(1);
        });
    }

    void JumpIn() {
        if (boxTE->isActive && !IsOver) JumpTo(hamster, boxTE->object->WorldAt(), 0.5f, 1, 0.4f);
    }
};
