// A cat looks for two mice everywhere but on Granny's feet.
#include "game/play/Level.h"

class LevelD11 : public MainLevelBase {
    FIELD(Toucher*, miceToucher);
    FIELD(SceneObject*, circle);
    FIELD(SoundGroup, _meowSFX, _mouseSFX);

    void OnCreate() override {
        _meowSFX.Play();
        miceToucher->onClick += [this] {
            _mouseSFX.Play();
            miceToucher->isActive = false;
            Show(circle);
            Win(1);
        };
    }
};
