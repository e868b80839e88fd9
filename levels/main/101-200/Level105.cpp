// A mummy has nothing to wear. The right cloth hangs on the wall, in rolls.
#include "game/play/Level.h"

class Level105 : public MainLevelBase {
    FIELD(Snapper*, snapper);
    FIELD(SceneObject*, sadFace, happyFace);
    FIELD(SoundGroup, popSFX);

    void OnCreate() override {
        snapper->onSnapped += [this](TriggerEmitter*) {
            ReplaceWith(sadFace, happyFace);
            Hide(snapper);
            popSFX.Play();
            Win(0.5f);
        };
    }
};
