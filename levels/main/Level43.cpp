// The vampire misses something.
#include "game/Level.h"

// Everything hangs on the snap, which calls Win(0.5f) and plays vampireSFX.
class Level43 : public MainLevelBase {
    Snapper* snapper;
    SoundGroup vampireSFX;
    LEVEL(Level43, snapper, vampireSFX)

    void OnCreate() override {
        snapper->onSnapped += [this](TriggerEmitter*) {
            Win(0.5f);
            vampireSFX.Play();
        };
    }
};
