// Everybody's feet hurt, but the headache has the little man on the road sign.
#include "game/play/Level.h"

class Level521 : public MainLevelBase {
    FIELD(TriggerEmitter*, signPiece);
    FIELD(SceneObject*, happyFace, painFace, painLines);
    FIELD(CharacterAnimController*, tarvo);
    FIELD(SoundGroup, reliefSFX);

    void OnCreate() override {
        signPiece->OnExit("CustomTag1", [this] {
            ReplaceWith(painFace, happyFace);
            Hide(painLines);
            reliefSFX.Play();
            tarvo->PlayAnim("happy");
            Say(tarvo, "So it was HIM!");
            Win(1);
        });
    }
};
