// Nobody can lick their own elbow. Nobody said that it has to be one's own tongue.
#include "game/play/Level.h"

class Level528 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(ZaffiAnimController*, _zaffiAnimController);
    FIELD(TriggerEmitter*, _mirsaRightArm);
    FIELD(Dragger*, _zaffi);
    FIELD(SceneObject*, family, seat);
    FIELD(SoundGroup, lickSFX, giggleSFX);

    void OnStart() override {
        _mirsaAnimController->PlayStandardAnim("level164_mirsa_trying_to_lick_arm");
        _zaffiAnimController->PlayStandardAnim("level164_zaffi_idle");
        _mirsaRightArm->OnEnter("Player", [this] { Lick(); });
        _mirsaRightArm->OnEnter("CustomTag1", [this](Collider& animal) { LickFromStool(animal.object); });
    }

    void Lick() {
        if (!_zaffi->isActive) return;
        _zaffi->CancelDrag(false);
        _zaffi->isActive = false;
        _zaffi->object->SetWorldAt(_mirsaRightArm->object->WorldAt());
        _zaffiAnimController->PlayStandardAnim("level164_zaffi_licking");
        Enjoy();
    }

    void LickFromStool(SceneObject* animal) {
        if (!_zaffi->isActive) return;
        _zaffi->isActive = false;
        animal->Get<Dragger>()->CancelDrag(false);
        animal->Get<Dragger>()->isActive = false;
        animal->SetWorldAt(seat->WorldAt());
        Enjoy();
    }

    void Enjoy() {
        _mirsaAnimController->PlayStandardAnim("level164_mirsa_happy");
        lickSFX.Play();
        giggleSFX.Play(0.5f);
        Say(_mirsaAnimController, "Hee hee! That counts!");
        ReturnTheFavour();
    }

    Task<> ReturnTheFavour() {
        Win(3.8f);
        co_await Seconds(1.6f);
        Show(family);                            // they have been trying it in the bush all the time
        co_await MoveBy(family, {0, 0.62f}, 0.5f).SetEase(Ease::OutBack);
        Say(family, "Ooh! And now US, please!");
    }
};
