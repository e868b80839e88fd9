// Something round is wanted, and no fish is. The smallest becomes a ball when it gets a fright.
#include "game/play/Level.h"

class Level483 : public MainLevelBase {
    FIELD(std::vector<Dragger*>, fishDraggers);
    FIELD(TriggerEmitter*, hookTE);
    FIELD(SceneObject*, pufferSmall, pufferBig);
    FIELD(SoundGroup, _oceanLoopSFX, _boingSFX);

    void OnStart() override {
        _oceanLoopSFX.Start();
        for (Dragger* fish : fishDraggers) {
            auto* swimming = fish->Get<TweenAnimation>();
            fish->onDragStarted += [swimming] { swimming->Pause(); };
            fish->onPositionReset += [swimming] { swimming->Restart(); };
        }
        hookTE->OnEnter("CustomTag1", [this](Collider& puffer) {
            hookTE->isActive = false;
            Hide(&puffer);
            Hide(pufferSmall);
            Show(pufferBig);
            pufferBig->SetWorldAt(hookTE->object->WorldAt() - Vec2{0, 0.4f});
            hookTE->Get<Dragger>()->isActive = false;
            _boingSFX.Play();
            Win(1);
        });
    }
};
