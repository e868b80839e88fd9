// A machine with two handles and a gap. Its cog is the sun in a child's picture.
#include "game/play/Level.h"

class Level316 : public MainLevelBase {
    FIELD(Dragger*, piece3Dragger);
    FIELD(TriggerEmitter*, piece3EndPointTE);
    FIELD(Rotator*, rotator1, rotator2);
    FIELD(SceneObject*, machine, picture, night, lamp);
    FIELD(std::vector<SceneObject*>, button1States, button2States);
    FIELD(SoundGroup, _bounceSFX);

    int completedParts = 0;

    void OnCreate() override {
        piece3Dragger->onDragStarted += [this] {
            if (night->IsShown()) return;
            Show(night);
            Say(picture, "Hey! Who switched off the sun?");
        };
        piece3Dragger->onPositionReset += [this] { Hide(night); };
        piece3EndPointTE->OnEnter("CustomTag1", [this] {
            if (!piece3Dragger->isActive) return;
            piece3Dragger->CancelDrag(false);
            piece3Dragger->object->SetWorldAt(piece3EndPointTE->object->WorldAt());
            Complete(piece3Dragger);
        });
        for (auto [handle, angle] : {std::pair{rotator1, -90.0f}, {rotator2, 90.0f}}) {
            handle->GetOrAdd<SnapWhenRotating>()->onSnapped += [this, handle = handle] { Complete(handle); };
            handle->GetOrAdd<Toucher>()->onClick += [this, handle = handle, angle = angle] {  // a tap turns it, too
                if (!handle->isActive) return;
                TurnTo(handle, angle, 0.3f);
                Complete(handle);
            };
        }
    }

    void Complete(ToolBase* part) {
        part->isActive = false;
        _bounceSFX.Play();
        if (++completedParts < 3) {
            if (piece3Dragger->isActive) Say(machine, "Clack! That's right. But I've still got a hole.");
            return;
        }
        ReplaceWith(button1States[0], button1States[1]);
        ReplaceWith(button2States[0], button2States[1]);
        TurnBy(piece3Dragger, 720, 4).SetEase(Ease::Linear);
        Win(2.4f);
        WaitAndDo(0.8f, [this] {                 // what the machine's power is good for
            ReplaceWith(night, lamp);
            Say(picture, "Ah! Electric light!");
        });
    }
};
