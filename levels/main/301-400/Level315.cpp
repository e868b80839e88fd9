// How does an elephant get into a fridge? Through the door.
#include "game/play/Level.h"

class Level315 : public MainLevelBase {
    FIELD(TriggerEmitter*, _insideFridge);
    FIELD(Toucher*, _door);
    FIELD(Dragger*, _elephant);
    FIELD(Picture*, _eleShadow);
    FIELD(SceneObject*, _openFridge, _closedFridge);
    FIELD(SoundGroup, _cabinetSFX, _fridgeSFX);

    void OnCreate() override {
        _insideFridge->onTriggerEnter2D += [this](Collider& guest) {
            if (guest.object != _elephant->object) return;
            Hide(guest.object);
            Hide(_eleShadow);
            ReplaceWith(_openFridge, _closedFridge);
            _fridgeSFX.Play();
            Say(_closedFridge, "Brr! Lovely!");
            Win(0);
        };
        _door->onClick += [this] {
            ReplaceWith(_closedFridge, _openFridge);
            _cabinetSFX.Play();
        };
        _elephant->onDrag += [this] { FadeTo(_eleShadow, 0, 1); };
        _elephant->onDragEnded += [this] { FadeTo(_eleShadow, 1, 1); };
    }
};
