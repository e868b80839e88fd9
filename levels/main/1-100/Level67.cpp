// A car lacks a wheel. The only one far and wide is somebody's swing.
#include "game/play/Level.h"

class Level67 : public MainLevelBase {
    FIELD(TriggerEmitter*, _triggerEmitter);
    FIELD(SceneObject*, _brokenItems, _fixedItems);
    FIELD(Dragger*, tyre);
    FIELD(SceneObject*, swinging, standing);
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
            Win(0.5f);
        });
    }
};
