// It smells in the laboratory. Below one of the flowers is a valve.
#include "game/play/Level.h"

class Level54 : public MainLevelBase {
    FIELD(CharacterAnimController*, _drAnimController);
    FIELD(Toucher*, _valve, stem);
    FIELD(SceneObject*, _cloud, littleCloud, tulip, blossom, sunflower);
    FIELD(SoundGroup, gasSFX, valveSFX);

    void OnStart() override {
        Sound gas = gasSFX.Start();
        _drAnimController->PlayStandardAnim("level129_drzanth_worried");
        _valve->onPress += [this, gas]() mutable { Close(gas); };
        stem->onClick += [this, gas] {           // who looks at the stem is close to it
            if (Distance(blossom->WorldAt(), _valve->object->WorldAt()) > 0.6f) {
                if (_valve->isActive) Close(gas);
            } else if (!Input::IsAt(stem, 1.1f)) {
                JumpTo(blossom, {0.9f, 0.25f}, 0.4f, 1, 0.3f);  // who pulls at a flower's stem wants the flower
            } else {
                Answer(blossom, "poke");
            }
        };
    }

    Task<> Close(Sound gas) {
        _valve->isActive = false;
        TurnTo(_valve, -150, 1);
        gas.FadeOut(1);
        valveSFX.Play();
        co_await Seconds(1);
        Hide(_cloud);
        _drAnimController->PlayStandardAnim("level129_drzanth_relieved");
        Win(3);
        co_await Seconds(0.8f);
        Show(littleCloud);
        ScaleTo(littleCloud, 0, 0.4f).From();
        Say(_drAnimController, "Oops. That one was me.");
        TurnTo(tulip, 75, 0.8f).SetDelay(0.5f);
        TurnTo(sunflower, -75, 0.8f).SetDelay(0.8f);
    }
};
