// Santa can't fly: the light is red, and his reindeer has lost its nose. One thing mends both.
#include "game/play/Level.h"

class Level113 : public MainLevelBase {
    FIELD(Snapper*, nose);
    FIELD(SceneObject*, shinyNose, car, head1, head2, deerFly, lights, green);
    FIELD(Dragger*, deerIdle);
    FIELD(SoundGroup, santaSFX, popSFX);

    void OnCreate() override {
        nose->onSnapped += [this](TriggerEmitter*) { Fly(); };
        auto* lamp = nose->Get<Dragger>();
        lamp->onDragEnded += [this, lamp] {      // out of the lights is a good idea, but where to?
            Vec2 at = nose->object->WorldAt();
            if (lamp->WayFromHome() > 0.3f && (at.x < 1 || at.y > 0)) Answer(deerIdle, "poke");
        };
        deerIdle->onDragEnded += [this] { if (deerIdle->object->WorldAt().x < 1) Answer(deerIdle, "poke"); };
    }

    Task<> Fly() {
        nose->object->SetParent(deerIdle->object);  // which may have come to the light
        deerIdle->CancelDrag();
        deerIdle->isActive = false;
        popSFX.Play();
        Win(4);
        co_await MoveTo(deerIdle, deerIdle->InitialPosition, 0.4f);
        ReplaceWith(nose, shinyNose);
        co_await Seconds(0.5f);
        ReplaceWith(head1, head2);
        ReplaceWith(deerIdle, deerFly);
        TurnBy(car, -30, 2).SetEase(Ease::InSine);
        MoveBy(car, {-10, 8}, 2).SetEase(Ease::InSine);
        santaSFX.Play();
        co_await Seconds(1.2f);
        Show(green);
        popSFX.Play();
        Say(lights, "Green! You may … oh.");
    }
};
