// Dirty plates for a dishwasher that is still full of clean ones.
#include "game/play/Level.h"

class Level279 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, cleanPlates, dirtyPlates);
    FIELD(std::vector<SceneObject*>, placedCleanPlates, placedDirtyPlates);
    FIELD(SceneObject*, sadWoman, happyWoman, openCloset, openMachine, foam);
    FIELD(Toucher*, closedCloset, closedMachine);
    FIELD(SoundGroup, _cabinetSFX, _tikirtSFX);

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
        for (TriggerEmitter* plate : dirtyPlates) plate->OnStay("CustomTag2", [this, plate] { PutIn(plate); });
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
