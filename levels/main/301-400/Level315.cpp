// How does an elephant get into a fridge? Through the door.
#include "game/play/Level.h"

// Lets the elephant be dragged into the fridge, which shuts behind him and wins through Squeeze.
// The giraffe may have been put in first: IsOccupied tells it from her position, with no flag
// kept, and Squeeze then throws her out before the rest of the scene.
class Level315 : public MainLevelBase {
    FIELD(TriggerEmitter*, _insideFridge);
    FIELD(Toucher*, _door);
    FIELD(Dragger*, _elephant);
    FIELD(Picture*, _eleShadow);
    FIELD(SceneObject*, _openFridge, _closedFridge, giraffe, butter, footprint, mouse);
    FIELD(SoundGroup, _cabinetSFX, _fridgeSFX);

    void OnCreate() override {
        _insideFridge->onTriggerEnter2D += [this](Collider& guest) {
            if (guest.object != _elephant->object) return;
            // Measured before she changes parents and the fridges are swapped, so Squeeze learns
            // how it was when he came in.
            bool isOccupied = IsOccupied();
            giraffe->SetParent(nullptr);         // she stays out here, whatever the door does
            Hide(guest.object);
            Hide(_eleShadow);
            ReplaceWith(_openFridge, _closedFridge);
            _fridgeSFX.Play();
            Squeeze(isOccupied);
        };
        _door->onRelease += [this] {          // tapped, or pulled open as far as the elephant
            ReplaceWith(_closedFridge, _openFridge);
            _cabinetSFX.Play();
        };
        giraffe->Get<Dragger>()->onDragEnded += [this] {
            if (!IsOver && !IsOccupied()) AnswerLater(_openFridge);
        };
        _elephant->onDrag += [this] {            // only tapped, he answers
            if (_elephant->WayFromHome() > 0.1f) FadeTo(_eleShadow, 0, 1);
        };
        _elephant->onDragEnded += [this] {
            // An alpha below 1 shows that a drag has begun the fade; after a mere tap there is
            // nothing to bring back.
            if (_eleShadow->color.a < 1) FadeTo(_eleShadow, 1, 1);
        };
    }

    bool IsOccupied() const { return Distance(giraffe->WorldAt(), _insideFridge->object->WorldAt()) < 1; }

    Task<> Squeeze(bool isOccupied) {
        // Her part takes 0.7 + 1.2 = 1.9 seconds, and the mouse speaks 1.4 + 0.4 = 1.8 after that,
        // so 3.7 fits into 4.6.
        Win(isOccupied ? 4.6f : 3);
        ScaleTo(_closedFridge, {1.3f, 1}, 0.4f).SetEase(Ease::OutBack);  // it's a big elephant
        if (isOccupied) {                        // and there isn't room for two
            giraffe->Get<Dragger>()->isActive = false;
            TurnBy(giraffe, 360, 0.7f);
            co_await JumpTo(giraffe, {-1.3f, -1.7f}, 1.2f, 1, 0.7f);
            Say(giraffe, "Hey! I was here FIRST!");
            co_await Seconds(1.2f);
        }
        Say(_closedFridge, "The light IS off in here!");
        co_await Seconds(1.4f);
        Show(footprint);
        JumpBy(butter, {0, 0.3f}, 0.4f, 1, 0.4f);
        co_await ScaleTo(butter, 2, 0.4f);
        Say(mouse, "Footprints! In the butter!");
    }
};
