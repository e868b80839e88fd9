// An itching back that can only be reached in the mirror.
#include "game/play/Level.h"

class Level114 : public MainLevelBase {
    FIELD(TriggerEmitter*, boyBack);
    FIELD(SceneObject*, itching, happy);

    void OnCreate() override {
        boyBack->onTriggerEnter2D += [this](Collider&) {
            if (!IsOver) ReplaceWith(itching, happy);
            Win(0);
        };
    }
};
