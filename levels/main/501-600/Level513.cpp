// A bus that stops for nothing but a bus stop.
#include "game/play/Level.h"

class Level513 : public MainLevelBase {
    FIELD(TriggerEmitter*, bus);
    FIELD(CharacterAnimController*, granny);
    FIELD(Dragger*, halt, cow);
    FIELD(SoundGroup, brakeSFX);

    std::optional<float> _stopAt;                // where the stop was put beside the road

    void OnCreate() override {
        bus->OnEnter("CustomTag1", [this] {
            if (IsElsewhere()) Stop();
        });
        halt->onDragEnded += [this] {
            Vec2 at = halt->object->WorldAt();
            if (IsElsewhere()) _stopAt = std::min(at.x, 1.2f);   // where the bus can be seen
            else if (Distance(at, halt->InitialPosition) > 0.15f) {
                _stopAt.reset();
                MoveTo(halt, halt->InitialPosition, 0.3f);
                Say(halt, "They always stop at me. When I'm at the road.");
            }
        };
    }

    // Nobody wins by a finger's width.
    bool IsElsewhere() const {
        Vec2 way = halt->object->WorldAt() - halt->InitialPosition;
        return std::abs(way.x) > 0.7f || way.y < -0.35f;
    }

    void OnFrame() override {
        if (_stopAt && std::abs(bus->object->WorldAt().x - *_stopAt - 0.5f) < 0.2f) Stop();
    }

    void Stop() {
        if (IsOver) return;
        bus->Get<TweenAnimation>()->Kill();
        brakeSFX.Play();
        MoveToX(bus, std::clamp(bus->object->WorldAt().x, -1.5f, 1.5f), 0.6f).SetEase(Ease::OutQuad);   // all of it can be seen
        granny->PlayAnim("cheering");
        Vec2 hers = granny->object->WorldAt(), its = halt->object->WorldAt();
        if (std::abs(its.x - hers.x) < 0.85f && its.y < -1) MoveToX(halt, hers.x + 0.9f, 0.3f);  // not before her face
        Say(bus, "All aboard!");
        Win(2.4f);
        cow->CancelDrag(false);
        cow->isActive = false;
        WaitAndDo(0.7f, [this] {
            JumpTo(cow, bus->object->WorldAt() + Vec2{0.2f, 1.05f}, 0.8f, 1, 0.6f).OnComplete([this] { Say(cow, "Moo! One adult, please."); });
        });
    }
};
