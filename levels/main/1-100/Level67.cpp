// A car lacks a wheel. The only one far and wide is somebody's swing.
#include "game/play/Level.h"

class Level67 : public MainLevelBase {
    FIELD(TriggerEmitter*, _triggerEmitter);
    FIELD(SceneObject*, _brokenItems, _fixedItems);
    FIELD(Dragger*, tyre);
    FIELD(SceneObject*, swinging, standing, doughnut);
    FIELD(SoundGroup, brokenCarSFX);

    Sound _broken;

    void OnCreate() override {
        _broken = brokenCarSFX.Start();
        tyre->onDragStarted += [this] {
            ReplaceWith(swinging, standing);
            Say(standing, "Hey, my swing!");
        };
        tyre->onPositionReset += [this] { ReplaceWith(standing, swinging); };
        _triggerEmitter->OnEnter("CustomTag1", [this](Collider& wheel) {
            Hide(wheel.object);
            _triggerEmitter->isActive = false;
            ReplaceWith(_brokenItems, _fixedItems);
            _broken.Stop();
            SwingOn();
            Win(1.5f);
        });
    }

    void SwingOn() {                             // there is another ring
        doughnut->Get<Dragger>()->isActive = false;
        JumpTo(doughnut, tyre->InitialPosition, 0.6f, 1, 0.5f);
        ReplaceWith(standing, swinging);
        Say(swinging, "Even softer!");
    }
};
