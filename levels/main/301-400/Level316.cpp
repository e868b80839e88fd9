// A machine with two handles and a gap. Its cog is the sun in a child's picture.
#include "game/play/Level.h"

// Counts three parts, the cog and two handles, that reach Complete in any order; the third starts
// the machine and wins. A handle gets there by snapping or by a released touch, the cog through
// Fit, from its trigger or the end of a drag. Complete turns a part inactive, and the later checks
// rely on that to see what is still missing.
class Level316 : public MainLevelBase {
    FIELD(Dragger*, piece3Dragger);
    FIELD(TriggerEmitter*, piece3EndPointTE);
    FIELD(Rotator*, rotator1, rotator2);
    FIELD(SceneObject*, machine, picture, night, lamp);
    FIELD(std::vector<SceneObject*>, button1States, button2States);
    FIELD(SoundGroup, _bounceSFX);

    int completedParts = 0;
    bool _isFitted = false;

    void OnCreate() override {
        piece3Dragger->onDragStarted += [this] {
            // The cog may be picked up again before it is back home, and the picture complains
            // once per night.
            if (night->IsShown()) return;
            Show(night);
            Say(picture, "Hey! Who switched off the sun?");
        };
        piece3Dragger->onDragEnded += [this] {   // anywhere on the machine will do
            // Measured from the machine's position: 2 to the right and 1 up fits, 2.5 to the right
            // doesn't.
            Vec2 at = piece3Dragger->object->WorldAt() - machine->WorldAt();
            if (std::abs(at.x) < 2.3f && std::abs(at.y) < 1.7f) Fit();
        };
        piece3Dragger->onPositionReset += [this] { Hide(night); };
        piece3EndPointTE->OnEnter("CustomTag1", [this] { Fit(); });
        for (auto [handle, angle] : {std::pair{rotator1, -90.0f}, {rotator2, 90.0f}}) {
            handle->GetOrAdd<SnapWhenRotating>()->onSnapped += [this, handle = handle] { Complete(handle); };
            handle->GetOrAdd<Toucher>()->onRelease += [this, handle = handle, angle = angle] {  // a tap turns it, and a pull to any side
                // A pull that snapped has already counted this handle, and its release must not
                // count it twice.
                if (!handle->isActive) return;
                TurnTo(handle, angle, 0.3f);
                Complete(handle);
            };
        }
    }

    void Fit() {
        if (std::exchange(_isFitted, true)) return;
        piece3Dragger->CancelDrag(false);
        piece3Dragger->object->SetWorldAt(piece3EndPointTE->object->WorldAt());
        AnswerLater(machine);
        Complete(piece3Dragger);
    }

    void Complete(ToolBase* part) {
        part->isActive = false;
        _bounceSFX.Play();
        if (part == rotator1) ReplaceWith(button1States[0], button1States[1]);
        if (part == rotator2) ReplaceWith(button2States[0], button2States[1]);
        if (++completedParts < 3) {
            if (piece3Dragger->isActive) Say(machine, "Clack! That's right. But I've still got a hole.");
            else Answer(machine, "poke");
            // With the cog and rotator1 done, rotator2 alone is nudged; while the cog is missing,
            // neither is.
            for (Rotator* handle : {rotator1, rotator2})
                if (!piece3Dragger->isActive && handle->isActive) PunchTurn(handle->object->Parts().front(), 20, 0.8f);  // what it still waits for
            return;
        }
        // Two turns in 4 seconds, without easing, so it runs evenly.
        TurnBy(piece3Dragger, 720, 4).SetEase(Ease::Linear);
        Win(2.4f);
        WaitAndDo(0.8f, [this] {                 // what the machine's power is good for
            ReplaceWith(night, lamp);
            Say(picture, "Ah! Electric light!");
        });
    }
};
