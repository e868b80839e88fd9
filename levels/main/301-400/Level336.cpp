// A scarecrow without a mouth. A banana has the right form for it.
#include "game/play/Level.h"

class Level336 : public LevelBase {
    FIELD(TriggerEmitter*, _man);
    FIELD(SceneObject*, _manSmile);
    FIELD(SoundGroup, _laughSFX);

    void OnCreate() override {
        _man->OnEnter("Object", [this](Collider& banana) {
            _laughSFX.Play();
            ReplaceWith(banana.object, _manSmile);
            Win(1.5f);
        });
    }
};
