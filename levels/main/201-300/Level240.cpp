// A talkative man at a lady's table. He eats everything, but not with a hair in it.
#include "game/play/Level.h"

class Level240 : public MainLevelBase {
    FIELD(PelvaAnimController*, _pelva);
    FIELD(SceneObject*, _man, _soupHairPiece, waiter, waiterHat);
    FIELD(TriggerEmitter*, _soup);
    FIELD(SoundGroup, _popSFX, _disgustedSFX, _smileSFX);

    void OnStart() override {
        _pelva->PlayAnim("level211_pelva_sad");
        _smileSFX.Play();
        _soup->OnEnter("Object", [this](Collider& hair) { Spoil(hair.object); });
    }

    Task<> Spoil(SceneObject* hair) {
        auto* man = _man->GetInParts<CharacterAnimController>()[0];
        _popSFX.Play();
        ReplaceWith(hair, _soupHairPiece);
        co_await Seconds(0.3f);
        man->PlayAnim("level211_annoying_man_nauseus");
        _disgustedSFX.Play();
        co_await Seconds(1.5f);
        _man->scale = {0.25f, 0.25f};
        man->PlayAnim("level211_annoying_man_leaving");
        MoveBy(_man, {-3, 0}, 5).SetEase(Ease::Linear);
        _pelva->PlayAnim("level211_pelva_happy");
        Win(3.6f);
        co_await Seconds(1);
        MoveLocalBy(waiterHat, {0, 0.45f}, 0.5f).SetEase(Ease::OutBack);
        Say(waiter, "It can't be mine.");
    }
};
