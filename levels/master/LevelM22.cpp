// A stone gate with two sockets. The first gem shines on the corner where the second one lies.
#include "game/play/Level.h"

class LevelM22 : public MainLevelBase {
    FIELD(SceneObject*, gem1Reference, gem2Reference, circle, lightGem1, lightGem2, shadow);
    FIELD(TriggerEmitter*, gem1TE, gem2TE);
    FIELD(CharacterAnimController*, explorer);
    FIELD(SoundGroup, placeSFX, shineSFX, openSFX);

    void OnStart() override {
        gem1TE->OnEnter("CustomTag1", [this](Collider& gem) {
            if (!Place(gem, gem1Reference, lightGem1)) return;
            gem1TE->isActive = false;
            gem2TE->isActive = true;
            FadeTreeTo(shadow, 0, 0.5f).SetDelay(0.3f).OnComplete([this] { Hide(shadow); });
            lightGem1->Part(0)->Get<Drawable>()->masked = MaskUse::None;
        });
        gem2TE->OnEnter("CustomTag1", [this](Collider& gem) {
            if (!Place(gem, gem2Reference, lightGem2)) return;
            gem2TE->isActive = false;
            lightGem1->Part(0)->Get<Drawable>()->masked = MaskUse::Inside;  // both shine into the gate only
            ReplaceWith(circle->Part(0), circle->Part(1));
            explorer->PlayAnim("cheering");
            openSFX.Play();
            Win(0.5f);
        });
    }

    bool Place(Collider& gem, SceneObject* socket, SceneObject* light) {
        auto* dragger = gem.Get<Dragger>();
        if (!dragger || !dragger->IsDragging) return false;
        dragger->CancelDrag();
        dragger->isActive = false;
        placeSFX.Play();
        TurnTo(&gem, socket->WorldTurn(), 0.2f);
        MoveTo(&gem, socket->WorldAt(), 0.2f).OnComplete([this, light] {
            Show(light);
            shineSFX.Play();
        });
        return true;
    }
};
