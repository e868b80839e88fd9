// There is no cookie in the kitchen, only a coat with a button that looks like one.
#include "game/play/Level.h"

class Level14 : public MainLevelBase {
    FIELD(TriggerEmitter*, plate);
    FIELD(SceneObject*, cookie, sadFace, happyFace);
    FIELD(SoundGroup, sequentialSFX);

    void OnCreate() override {
        Hide(cookie);
        plate->OnEnter("CustomTag1", [this](Collider& other) {
            Hide(other.object);
            plate->isActive = false;
            Show(cookie);
            ScaleTo(cookie, 0, 0.2f).From();
            ReplaceWith(sadFace, happyFace);
            sequentialSFX.Play();
            Win(1);
        });
    }
};
