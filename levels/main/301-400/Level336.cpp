// A scarecrow without a mouth. A banana has the right form for it.
#include "game/play/Level.h"

class Level336 : public MainLevelBase {
    FIELD(TriggerEmitter*, _man);
    FIELD(SceneObject*, _manSmile, crow);
    FIELD(SoundGroup, _laughSFX);

    void OnCreate() override {
        _man->OnEnter("Object", [this](Collider& banana) {
            _laughSFX.Play();
            ReplaceWith(banana.object, _manSmile);
            Win(1.5f);
        });
        _man->OnEnter("Object2", [this](Collider& thing) {   // he can't speak, so the crow does
            Say(crow, thing.object->name == "carrot" ? "He's got one of those already!" : thing.object->name == "cob" ? "A moustache? He's only three!" : "That's mine! And straw isn't ticklish.");
        });
    }
};
