// A robot is to be turned on. Turned round, his "NO" reads "ON".
#include "game/play/Level.h"

class Level77 : public MainLevelBase {
    FIELD(SnapWhenRotating*, _snapWhenRotating);
    FIELD(SceneObject*, off, on);
    FIELD(SoundGroup, robotSFX);

    void OnCreate() override {
        _snapWhenRotating->onSnapped += [this] {
            ReplaceWith(off, on);
            robotSFX.Play();
            Win(2);
        };
    }
};
