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
        fishDraggers.back()->onDragStarted += [this] {   // a finger is only half as bad as a hook
            ScaleTo(pufferSmall, {1.3f, 1.6f}, 0.35f).SetEase(Ease::OutBack).SetLoops(2, Loop::Yoyo);
        };
        // A hook that only passes by on its way to somebody else frightens nobody.
        auto* hook = hookTE->Get<Dragger>();
        hookTE->OnEnter("CustomTag1", [this](Collider& puffer) {
            if (puffer.object->Get<Dragger>()->IsDragging) Frighten(puffer);
        });
        hook->onDragEnded += [this] {
            for (Dragger* fish : fishDraggers) {
                auto* area = fish->Get<Collider>();
                if (area->HasTag("CustomTag1") && area->Overlaps(*hookTE->Get<Collider>())) Frighten(*area);
            }
        };
    }

    void Frighten(Collider& puffer) {
        hookTE->isActive = false;
        Hide(&puffer);
        Hide(pufferSmall);
        Show(pufferBig);
        pufferBig->SetWorldAt(hookTE->object->WorldAt() - Vec2{0, 0.4f});
        hookTE->Get<Dragger>()->isActive = false;
        _boingSFX.Play();
        Win(1);
    }
};
