// The vampire stays in the shade until the moon covers the sun.
#include "game/play/Level.h"

class Level43 : public MainLevelBase {
    FIELD(Snapper*, snapper);
    FIELD(SceneObject*, sadVampire, happyVampire, darkness);
    FIELD(SoundGroup, vampireSFX);

    void OnCreate() override {
        snapper->onSnapped += [this](TriggerEmitter*) {
            Show(darkness);
            ReplaceWith(sadVampire, happyVampire);
            JumpBy(happyVampire, {2, 0}, 0.3f, 4, 1.8f);
            Win(0.5f);
            vampireSFX.Play();
        };
    }
};
