// A man whose prickly hair is asleep.
#include "game/play/Level.h"

class Level313 : public MainLevelBase {
    FIELD(TriggerEmitter*, _head);
    FIELD(SceneObject*, joe, hair);
    FIELD(SoundGroup, _velcroSFX);

    void OnCreate() override {
        _head->onTriggerExit2D += [this](Collider& thing) {
            if (thing.object != hair || IsOver) return;
            _velcroSFX.Play();
            joe->GetInParts<CharacterAnimController>()[0]->PlayAnim("relieved");
            Win(0);
        };
    }
};
