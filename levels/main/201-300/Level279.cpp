// Dirty plates for a dishwasher that is still full of clean ones.
#include "game/play/Level.h"

class Level279 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, cleanPlates, dirtyPlates);
    FIELD(std::vector<SceneObject*>, placedCleanPlates, placedDirtyPlates);
    FIELD(SceneObject*, sadWoman, happyWoman, openCloset, openMachine, foam, fly);
    FIELD(Toucher*, closedCloset, closedMachine);
    FIELD(SoundGroup, _cabinetSFX, _tikirtSFX, _whistleSFX, _burstSFX);

    size_t placedCleanPlateCount = 0, placedDirtyPlateCount = 0;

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
            plate->OnEnter("CustomTag1", [this, plate] {
                Show(placedCleanPlates[placedCleanPlateCount++]);
                Hide(plate);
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
        if (placedCleanPlateCount < cleanPlates.size()) {
            if (plate->Get<Dragger>()->IsDragging) Say(sadWoman, "There are clean ones in it!");
            return;
        }
        Show(placedDirtyPlates[placedDirtyPlateCount]);
        Hide(plate);
        if (++placedDirtyPlateCount != dirtyPlates.size()) return;
        ReplaceWith(sadWoman, happyWoman);
        ReplaceWith(openMachine, closedMachine, false);
        closedMachine->isActive = false;
        Say(happyWoman, "And tomorrow it's HIS turn!");
        ShakePlace(closedMachine, 1.5f, {0.05f, 0.05f}, 30);
        Show(foam);
        Win(1);
    }
};
