// How does an elephant get into a fridge? Through the door.
#include "game/play/Level.h"

class Level315 : public MainLevelBase {
    FIELD(TriggerEmitter*, _insideFridge);
    FIELD(Toucher*, _door);
    FIELD(Dragger*, _elephant);
    FIELD(Picture*, _eleShadow);
    FIELD(SceneObject*, _openFridge, _closedFridge, butter, footprint, mouse);
    FIELD(SoundGroup, _cabinetSFX, _fridgeSFX);

    void OnCreate() override {
        _insideFridge->onTriggerEnter2D += [this](Collider& guest) {
            if (guest.object != _elephant->object) return;
            Hide(guest.object);
            Hide(_eleShadow);
            ReplaceWith(_openFridge, _closedFridge);
            _fridgeSFX.Play();
            Squeeze();
        };
        _door->onClick += [this] {
            ReplaceWith(_closedFridge, _openFridge);
            _cabinetSFX.Play();
        };
        _elephant->onDrag += [this] { FadeTo(_eleShadow, 0, 1); };
        _elephant->onDragEnded += [this] { FadeTo(_eleShadow, 1, 1); };
    }

    Task<> Squeeze() {
        Win(3);
        ScaleTo(_closedFridge, {1.3f, 1}, 0.4f).SetEase(Ease::OutBack);  // it's a big elephant
        Say(_closedFridge, "The light IS off in here!");
        co_await Seconds(1.4f);
        Show(footprint);
        JumpBy(butter, {0, 0.3f}, 0.4f, 1, 0.4f);
        co_await ScaleTo(butter, 2, 0.4f);
        Say(mouse, "Footprints! In the butter!");
    }
};
