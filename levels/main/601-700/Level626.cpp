// A computer that won't run. It needs somebody who likes running.
#include "game/play/Level.h"

class Level626 : public MainLevelBase {
    FIELD(TriggerEmitter*, boxTE);
    FIELD(SceneObject*, yellowSign, sadMouth, happyMouth, pcScreenOn);
    FIELD(SoundGroup, startSFX, wheelSFX);

    void OnCreate() override {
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
