// A family ready to leave. They have everything but their grandmother.
#include "game/play/Level.h"

class Level302 : public MainLevelBase {
    FIELD(TriggerEmitter*, carTE);
    FIELD(std::vector<SceneObject*>, manfaces, womanfaces);
    FIELD(SceneObject*, _aboard);
    FIELD(SoundGroup, _manSFX, _womanSFX, _carSFX);

    void OnCreate() override {
        _carSFX.Play();
        carTE->OnEnter("CustomTag1", [this](Collider& granny) {
            carTE->isActive = false;
            carTE->Get<Dragger>()->CancelDrag();     // it may have come back for her
            carTE->Get<Dragger>()->isActive = false;
            ReplaceWith(granny.object, _aboard);
            ReplaceWith(manfaces[0], manfaces[1]);
            ReplaceWith(womanfaces[0], womanfaces[1]);
            _manSFX.Play();
            _womanSFX.Play();
            Win(1);
        });
    }
};
