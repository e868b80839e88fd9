// Nobody can lick their own elbow. Nobody said that it has to be one's own tongue.
#include "game/play/Level.h"

class Level528 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(ZaffiAnimController*, _zaffiAnimController);
    FIELD(TriggerEmitter*, _mirsaRightArm);
    FIELD(Dragger*, _zaffi);
    FIELD(SoundGroup, lickSFX, giggleSFX);

    void OnStart() override {
        _mirsaAnimController->PlayStandardAnim("level164_mirsa_trying_to_lick_arm");
        _zaffiAnimController->PlayStandardAnim("level164_zaffi_idle");
        _mirsaRightArm->OnEnter("Player", [this] {
            _zaffi->CancelDrag(false);
            _zaffi->isActive = false;
            _zaffi->object->SetWorldAt(_mirsaRightArm->object->WorldAt());
            _zaffiAnimController->PlayStandardAnim("level164_zaffi_licking");
            _mirsaAnimController->PlayStandardAnim("level164_mirsa_happy");
            lickSFX.Play();
            giggleSFX.Play(0.5f);
            Say(_mirsaAnimController, "Hee hee! That counts!");
            ReturnTheFavour();
        });
    }

    Task<> ReturnTheFavour() {
        Win(3.2f);
        co_await Seconds(1.7f);
        Say(_zaffiAnimController, "And now you lick MINE!");
    }
};
