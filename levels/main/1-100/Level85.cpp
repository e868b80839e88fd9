// A wolf runs for the nearest sheep. One of them wags its tail.
#include "levels/main/1-100/WolfChase.h"

class Level85 : public WolfChase {
    FIELD(Picture*, wolf);
    FIELD(SoundGroup, wolfSFX, dogSFX);

    void OnCreate() override {
        _wolfTriggerEmitter->OnEnter("CustomTag1", [this] {
            if (Distance(_sheeps.back()->object->WorldAt(), _wolfFollower->object->WorldAt()) < 2.6f) return Bark();  // a dog in the flock is on guard
            Stop();
            wolfSFX.Play();
            Say(_wolfFollower, "Caught you! Now you run after me!");
            Fail(0);
        });
        for (Dragger* sheep : _sheeps)           // further away doesn't help for long
            sheep->onDragEnded += [this, sheep] {
                if (IsOver || sheep->WayFromHome() < 0.3f) return;  // a sheep that is only tapped answers itself
                sheep->UpdateAutoResetPosition();
                Answer(_wolfFollower, "poke");
            };
        _wolfTriggerEmitter->OnEnter("CustomTag2", [this] { Bark(); });
    }

    void Bark() {
        Stop();
        TurnOver();
        dogSFX.Play();
        _sheeps.back()->Get<Picture>()->Become("dog");  // off with the wool
        Say(_sheeps.back(), "WOOF! Surprise!");
        MoveToX(_sheeps.back(), std::min(_sheeps.back()->object->WorldAt().x, 0.6f), 0.4f);  // where everybody can see it
        PutOnWool();
        Win(4.6f);
    }

    // He can do that, too.
    Task<> PutOnWool() {
        MoveToX(_wolfFollower, std::min(_wolfFollower->object->WorldAt().x, 1.9f), 0.4f);
        co_await Seconds(1.3f);
        TurnOver();
        wolf->Become("wool-sheep#B9B4C4#46536E");
        wolf->object->scale *= 0.75f;
        Say(_wolfFollower, "Er … baaa?");
        co_await Seconds(1);
        SceneObject* lamb = _sheeps[0]->object;
        co_await MoveTo(lamb, _wolfFollower->object->WorldAt() + Vec2{-0.3f, -1}, 0.7f);
        Say(lamb, "Mummy?");
    }
};
