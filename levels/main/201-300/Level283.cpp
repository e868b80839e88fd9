// A child cries among his presents. What he wants is the box.
#include "game/play/Level.h"

class Level283 : public MainLevelBase {
    FIELD(TriggerEmitter*, _child);
    FIELD(SceneObject*, _crying, _happy, _inBox);
    FIELD(SoundGroup, _crySFX);

    void OnCreate() override {
        _crySFX.Play();
        _child->OnEnter("CustomTag1", [this](Collider& box) {
            ReplaceWith(box.object, _inBox);
            ReplaceWith(_crying, _happy);
            Win(0);
        });
    }
};
