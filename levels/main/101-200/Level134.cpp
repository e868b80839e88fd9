// A vampire wants something red. Joe's lunch has plenty of it.
#include "game/play/Level.h"

class Level134 : public MainLevelBase {
    FIELD(TriggerEmitter*, _joe);
    FIELD(SceneObject*, _blood);
    FIELD(TriggerEmitter*, _vampireFace);
    FIELD(SceneObject*, _vampireFace2);
    FIELD(SoundGroup, _bloodSFX, _vampireSFX);

    void OnStart() override {
        _joe->OnEnter("CustomTag1", [this] {
            Show(_blood);
            ScaleTo(_blood, 0.6f, 1);
            _bloodSFX.Play();
            Say(_joe, "Hey! My shirt!");
        });
        _vampireFace->OnEnter("CustomTag2", [this](Collider& red) {
            Hide(red.object);
            _vampireFace2->SetWorldAt(_vampireFace->object->WorldAt());  // he may have been brought to Joe
            ReplaceWith(_vampireFace, _vampireFace2);
            _vampireSFX.Play();
            Say(_joe, "Hee hee! It tickles!");
            Win(1.4f);
        });
    }
};
