// A computer that misses its mouse. It takes any.
#include "game/play/Level.h"

class Level196 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _dr);
    FIELD(TriggerEmitter*, _machine);
    FIELD(SceneObject*, _machineElectricSign, _loadingScreen, _mouse, pad);
    FIELD(Dragger*, cheese);
    FIELD(SoundGroup, _wowSFX, _huhSFX, _popSFX, _electricSFX);

    Sound electricSoundLoopResult;

    void OnStart() override {
        electricSoundLoopResult = _electricSFX.Start();
        _dr->PlayStandardAnim("level286_drzanth_worried");
        _huhSFX.Play();
        _mouse->Get<Dragger>()->onDragEnded += [this] {  // not when she is only carried past
            if (!IsOver && _machine->Get<Collider>()->Overlaps(*_mouse->Get<Collider>())) Connect(_mouse);
        };
        cheese->onDragEnded += [this] {
            if (!IsOver && Distance(cheese->object->WorldAt(), pad->WorldAt()) < 0.7f) Lure();
        };
    }

    // Cheese on the mouse pad: she comes by herself.
    Task<> Lure() {
        cheese->isActive = false;
        _mouse->Get<Dragger>()->isActive = false;
        _mouse->Get<Collider>()->SetEnabled(false);  // the computer finds her when she has arrived
        cheese->object->SetWorldAt(pad->WorldAt() + Vec2{0, 0.35f});
        co_await JumpTo(_mouse, _machineElectricSign->WorldAt(), 1, 1, 0.6f);
        Connect(_mouse);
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
