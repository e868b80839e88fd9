// Clouds in front of the sun, and one of them is a sheep.
#include "game/play/Level.h"

class Level310 : public MainLevelBase {
    FIELD(TriggerEmitter*, _sun);
    FIELD(SceneObject*, _bud, _bloomed);
    FIELD(int, _coveringClouds) = 4;

    void OnCreate() override {
        // Those that cover it at the start are counted already.
        _sun->onTriggerExit2D += [this](Collider&) {
            if (--_coveringClouds != 0) return;
            ReplaceWith(_bud, _bloomed);
            Win(0);
        };
        WaitAndDo(0.1f, [this] {
            _sun->onTriggerEnter2D += [this](Collider&) { _coveringClouds = std::min(4, _coveringClouds + 1); };
        });
    }
};
