// A bottle that won't open. The wonderful machine on the wall opens it all right, and everything else; the cupboard has something simpler.
#include "game/play/Level.h"

class Level331 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _drAnimController);
    FIELD(Toucher*, _table, _switch);
    FIELD(SceneObject*, _tableOpen, _laser, _explosion, _cap, _bubbles, machine);
    FIELD(TriggerEmitter*, _bottle);
    FIELD(Dragger*, _opener);
    FIELD(SoundGroup, _pcButtonSFX, _explosionSFX, _sodaOpenSFX, _dolapSFX);

    void OnStart() override {
        _drAnimController->PlayStandardAnim("level139_drzanth_struggling");
        _table->onPress += [this] {
            ReplaceWith(_table, _tableOpen);
            _dolapSFX.Play();
        };
        _switch->onPress += [this] { Shoot(); };
        _opener->onDragEnded += [this] {         // to him is to the bottle that he holds
            Vec2 way = _opener->object->WorldAt() - _bottle->object->WorldAt();
            if (_bottle->IsEnabled() && std::abs(way.x) < 1.5f && way.y > -1 && way.y < 2.8f) Open();
        };
        _bottle->OnEnter("Object", [this] { if (_bottle->IsEnabled()) Open(); });
    }

    Task<> Shoot() {
        _pcButtonSFX.Play();
        _switch->isActive = false;
        _switch->object->scale = {1.3f, -1.3f};
        Show(_laser);
        co_await Seconds(0.5f);
        Hide(_laser);
        Show(_explosion);
        Hide(_cap);
        Hide(_bottle);
        ReplaceWith(_table, _tableOpen);         // and whoever looks inside knows better the next time
        _explosionSFX.Play();
        co_await Seconds(0.66f);
        Hide(_explosion);
        _drAnimController->PlayAnim("level139_drzanth_fail");
        Say(_drAnimController, "It opened EVERYTHING.");
        Fail(0.5f);
    }

    Task<> Open() {
        _bottle->SetEnabled(false);
        _opener->CancelDrag(false);
        _opener->isActive = false;
        _opener->object->SetWorldAt(_cap->WorldAt());
        TurnTo(_opener, 100, 0.5f);
        co_await Seconds(0.5f);
        _sodaOpenSFX.Play();
        JumpBy(_cap, {-2, 1}, 3, 1, 1);
        TurnTo(_cap, 180, 1);
        Show(_bubbles);
        Hide(_opener);
        _drAnimController->PlayAnim("level139_drzanth_happy");
        for (SceneObject* raised : {_bottle->object, _bubbles}) MoveBy(raised, {1.05f, 0.6f}, 0.4f);   // into his hand
        Say(_drAnimController, "Cheers! To good old model 1!");
        Win(3.2f);
        co_await Seconds(1.6f);
        TurnBy(machine, -25, 0.6f).SetEase(Ease::OutBounce);
        Say(machine, "I COULD HAVE DONE THAT, TOO.");
    }
};
