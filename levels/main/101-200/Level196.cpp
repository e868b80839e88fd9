// A computer that misses its mouse. It takes any.
#include "game/play/Level.h"

class Level196 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _dr);
    FIELD(TriggerEmitter*, _machine);
    FIELD(SceneObject*, _machineElectricSign, _loadingScreen);
    FIELD(SoundGroup, _wowSFX, _huhSFX, _popSFX, _electricSFX);

    Sound electricSoundLoopResult;

    void OnStart() override {
        electricSoundLoopResult = _electricSFX.Start();
        _dr->PlayStandardAnim("level286_drzanth_worried");
        _huhSFX.Play();
        _machine->OnEnter("Object", [this](Collider& mouse) { Connect(mouse.object); });
    }

    Task<> Connect(SceneObject* mouse) {
        _popSFX.Play();
        Win(2.5f);
        ReplaceWith(mouse, _machineElectricSign);
        co_await Seconds(0.5f);
        Show(_loadingScreen);
        co_await Seconds(0.5f);
        _dr->PlayStandardAnim("level286_drzanth_relieved");
        _wowSFX.Play();
    }
};
