// Something round is wanted, and no fish is. The shy one behind the coral becomes a ball when it gets a fright.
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
            pufferSmall->Get<Picture>()->order = 5;      // out of his hiding place
            _fright = std::min(_fright + 0.15f, 0.6f);       // and worse each time
            ScaleTo(pufferSmall, Vec2{1.15f, 1.45f} + Vec2{_fright, _fright}, 0.35f).SetEase(Ease::OutBack).SetLoops(2, Loop::Yoyo);
        };
        fishDraggers.back()->onDragEnded += [this, puffer = fishDraggers.back()] {
            if (puffer->WayFromHome() < 0.15f) Answer(puffer, Input::Touches().size() > 1 ? "pinch" : "poke");
        };
        // A hook that only passes by on its way to somebody else frightens nobody. One that is pulled up again does.
        auto* hook = hookTE->Get<Dragger>();
        hook->onDragStarted += [this] { _hasMet = false; };
        hook->onDrag += [this] { _hasMet |= fishDraggers.back()->Get<Collider>()->Overlaps(*hookTE->Get<Collider>()); };
        hookTE->OnEnter("CustomTag1", [this](Collider& puffer) {
            if (puffer.object->Get<Dragger>()->IsDragging) Frighten(puffer);
        });
        hook->onDragEnded += [this, hook] {
            for (Dragger* fish : fishDraggers) {
                auto* area = fish->Get<Collider>();
                if (!area->HasTag("CustomTag1")) continue;
                if (area->Overlaps(*hookTE->Get<Collider>()) || (_hasMet && hook->WayFromHome() < 1)) Frighten(*area);
            }
        };
        Dragger *shark = fishDraggers[1], *whale = fishDraggers[3];
        for (Dragger* brought : {shark, whale, fishDraggers.back()}) brought->onDragEnded += [this, shark, whale, brought] {
            Dragger* puffer = fishDraggers.back();
            Vec2 at = puffer->object->WorldAt();
            auto isNear = [at](Dragger* giant) { return Distance(DrawnInWorld(*giant->object).Clamp(at), at) < 0.5f; };
            if (!hookTE->isActive || brought->WayFromHome() < 0.5f || (!isNear(shark) && !isNear(whale))) return;  // worse than any hook
            Frighten(*puffer->Get<Collider>());
            Vec2 caught = pufferBig->WorldAt();
            pufferBig->SetWorldAt(at);
            JumpTo(pufferBig, caught, 0.6f, 1, 0.5f);
        };
    }

    float _fright = 0;
    bool _hasMet = false;                        // the hook the puffer, since it was taken

    void Frighten(Collider& puffer) {
        hookTE->isActive = false;
        Hide(&puffer);
        Hide(pufferSmall);
        Show(pufferBig);
        pufferBig->SetWorldAt(hookTE->object->WorldAt() - Vec2{0, 0.4f});
        hookTE->Get<Dragger>()->isActive = false;
        _boingSFX.Play();
        PlayBall();
    }

    Task<> PlayBall() {
        Win(3);
        co_await Seconds(0.7f);
        for (Dragger* fish : {fishDraggers[3], fishDraggers[0], fishDraggers[1]}) {
            co_await JumpTo(pufferBig, fish->object->WorldAt() + Vec2{0, 1.1f}, 0.6f, 1, 0.4f);
            _boingSFX.Play();
            JumpBy(fish, {0, 0}, 0.25f, 1, 0.3f);
        }
        co_await JumpTo(pufferBig, {0, -1}, 0.5f, 1, 0.4f);
        Say(pufferBig, "I'm NOT a ball!");
    }
};
