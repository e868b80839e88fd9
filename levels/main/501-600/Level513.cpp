// A bus that stops for nothing but a bus stop.
#include "game/play/Level.h"

class Level513 : public MainLevelBase {
    FIELD(TriggerEmitter*, bus);
    FIELD(CharacterAnimController*, granny);
    FIELD(Dragger*, halt, cow);
    FIELD(SoundGroup, brakeSFX);

    std::optional<float> _stopAt;                // where the stop was put beside the road

    void OnCreate() override {
        bus->OnEnter("CustomTag1", [this] { Stop(); });
        halt->onDragEnded += [this] {
            Vec2 at = halt->object->WorldAt();
            if (Distance(at, halt->InitialPosition) > 0.15f) _stopAt = std::min(at.x, 1.2f);     // where the bus can be seen
        };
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
        Say(bus, "All aboard!");
        Win(2.4f);
        cow->CancelDrag(false);
        cow->isActive = false;
        WaitAndDo(0.7f, [this] {
            JumpTo(cow, bus->object->WorldAt() + Vec2{0.2f, 1.05f}, 0.8f, 1, 0.6f).OnComplete([this] { Say(cow, "Moo! One adult, please."); });
        });
    }
};
