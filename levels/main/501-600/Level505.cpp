// A bull in a china shop where everything is blue. But there's one red word in the warning about him.
#include "game/play/Level.h"

class Level505 : public MainLevelBase {
    FIELD(TriggerEmitter*, redText);
    FIELD(SceneObject*, longing, merry, bib);
    FIELD(CharacterAnimController*, granny);
    FIELD(Vec2, _chest);
    FIELD(SoundGroup, joySFX);

    void OnCreate() override {
        auto* dragger = redText->Get<Dragger>();
        redText->OnEnter("CustomTag1", [this, dragger] {
            if (!dragger->IsDragging) return;
            dragger->CancelDrag();
            dragger->isActive = false;
            MoveTo(redText, _chest, 0.3f);
            Show(bib);
            ReplaceWith(longing, merry);
            granny->PlayAnim("relieved");
            joySFX.Play();
            Win(0);
        });
    }
};
