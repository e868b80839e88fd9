// Somebody can't leave without her card and her phone. One hums under a cushion, the other one props up a table.
#include "game/play/Level.h"

class Level234 : public MainLevelBase {
    FIELD(TriggerEmitter*, _zezid);
    FIELD(SceneObject*, _idHand, _phoneHand, desk);
    FIELD(std::vector<SceneObject*>, _faces);
    FIELD(SoundGroup, _popSFX);

    void OnStart() override {
        _zezid->OnEnter("CustomTag1", [this](Collider& card) {
            TurnTo(desk, -4, 0.2f);              // it stood on that
            AnswerLater(desk);
            Take(card.object, _idHand, _phoneHand);
        });
        _zezid->OnEnter("CustomTag2", [this](Collider& phone) { Take(phone.object, _phoneHand, _idHand); });
    }

    void Take(SceneObject* thing, SceneObject* hand, SceneObject* otherHand) {
        ReplaceWith(thing, hand);
        _popSFX.Play();
        if (!otherHand->IsShown()) return;
        ReplaceWith(_faces[0], _faces[1]);
        Win(0.5f);
        MoveBy(_zezid, {3.5f, 0}, 0.7f).SetEase(Ease::InQuad).SetDelay(0.8f);
    }
};
