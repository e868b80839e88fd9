// Dirty plates for a dishwasher that is still full of clean ones.
#include "game/play/Level.h"

class Level279 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, cleanPlates, dirtyPlates);
    FIELD(std::vector<SceneObject*>, placedCleanPlates, placedDirtyPlates);
    FIELD(SceneObject*, sadWoman, happyWoman, openCloset, openMachine, foam, fly, husband);
    FIELD(Toucher*, closedCloset, closedMachine);
    FIELD(SoundGroup, _cabinetSFX, _tikirtSFX, _whistleSFX, _burstSFX);

    bool isMachineEmpty = false;

    void OnStart() override {
        closedCloset->onPress += [this] {
            ReplaceWith(closedCloset, openCloset);
            _cabinetSFX.Play();
        };
        closedMachine->onPress += [this] {
            ReplaceWith(closedMachine, openMachine);
            _tikirtSFX.Play();
        };
        for (TriggerEmitter* plate : cleanPlates) {
            plate->OnEnter("CustomTag1", [this] {    // one takes the other along
                for (TriggerEmitter* each : cleanPlates) Hide(each);
                for (SceneObject* placed : placedCleanPlates) Show(placed);
                _tikirtSFX.Play();
                isMachineEmpty = true;
            });
        }
        for (TriggerEmitter* plate : dirtyPlates) {
            plate->OnStay("CustomTag2", [this, plate] { PutIn(plate); });
            plate->OnEnter("CustomTag1", [this, plate] {
                if (plate->Get<Dragger>()->IsDragging) Sweep(plate);
            });
        }
    }

    // Out of sight, but not for long.
    Task<> Sweep(TriggerEmitter* plate) {
        auto* dragger = plate->Get<Dragger>();
        dragger->CancelDrag();
        dragger->isActive = false;
        Hide(plate);
        closedCloset->isActive = false;
        ReplaceWith(openCloset, closedCloset, false);
        _whistleSFX.Play();
        Say(sadWoman, "What plate? I see no plate.");
        co_await Seconds(1.3f);
        co_await ShakePlace(closedCloset, 0.9f, {0.08f, 0.08f}, 25);
        ReplaceWith(closedCloset, openCloset, false);
        _burstSFX.Play();
        Show(plate);
        Say(fly, "Found it!");
        co_await JumpTo(plate, dragger->InitialPosition, 0.6f, 1, 0.6f);
        dragger->isActive = true;
    }

    void PutIn(TriggerEmitter* plate) {
        if (!isMachineEmpty) {
            if (plate->Get<Dragger>()->IsDragging) Say(sadWoman, "There are clean ones in it!");
            return;
        }
        if (IsOver) return;
        for (TriggerEmitter* each : dirtyPlates) Hide(each);
        for (SceneObject* placed : placedDirtyPlates) Show(placed);
        ReplaceWith(sadWoman, happyWoman);
        ReplaceWith(openMachine, closedMachine, false);
        closedMachine->isActive = false;
        Say(happyWoman, "And tomorrow it's HIS turn!");
        ShakePlace(closedMachine, 1.5f, {0.05f, 0.05f}, 30);
        Show(foam);
        Win(3.4f);
        LookIn();
    }

    Task<> LookIn() {                            // he has been at home all the time
        co_await Seconds(1.2f);
        Show(husband);
        co_await MoveTo(husband, {-2.35f, -3.35f}, 0.4f).SetEase(Ease::OutBack);
        Say(husband, "Is it done? Oh, what a pity!");
        co_await Seconds(1.6f);
        MoveTo(husband, {-3.6f, -3.35f}, 0.3f);
    }
};
