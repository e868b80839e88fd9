// A computer that won't run. It needs somebody who likes running.
#include "game/play/Level.h"

class Level626 : public MainLevelBase {
    FIELD(TriggerEmitter*, boxTE);
    FIELD(SceneObject*, yellowSign, sadMouth, happyMouth, pcScreenOn);
    FIELD(Dragger*, cover);
    FIELD(SceneObject*, coverPlace);
    FIELD(SoundGroup, startSFX, wheelSFX, dropSFX);

    void OnCreate() override {
        boxTE->Get<Collider>()->SetEnabled(false);
        cover->onDragEnded += [this] {
            if (Distance(cover->object->WorldAt(), cover->InitialPosition) < 0.25f) return;
            cover->isActive = false;
            boxTE->Get<Collider>()->SetEnabled(true);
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
};
