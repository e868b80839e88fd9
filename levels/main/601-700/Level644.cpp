// A meteor on its way to a picnic. Somebody round could stand in its way, and hides behind the earth.
#include "game/play/Level.h"

class Level644 : public MainLevelBase {
    FIELD(TriggerEmitter*, moonTE, umbrella);
    FIELD(Toucher*, meteor);
    FIELD(SceneObject*, meteorTransform, meteorTransformEndPoint, meteorCrashObject, worldCrashObject, moonObject, calmDinos, happyDinos, dirtyDinos, ashes, guest, world);
    FIELD(SoundGroup, flySFX, moonSFX, worldSFX, burnSFX);

    void OnStart() override {
        flySFX.Play();
        meteor->onPress += [this] { Answer(meteorTransform, "poke"); };  // pulled away, or only touched
        moonTE->OnEnter("CustomTag1", [this] {
            if (IsOver) return;
            EnableMeteorCrashEffect();
            DropIn();
        });
        moonObject->Get<Dragger>()->onDragStarted += [this] { Answer(moonObject, "meteorTransform"); };
        moonObject->Get<Dragger>()->onDragEnded += [this] { StepInTheWay(); };
        umbrella->OnEnter("CustomTag1", [this] {
            burnSFX.Play();
            ReplaceWith(umbrella, ashes, false);
            ashes->SetWorldAt(umbrella->object->WorldAt());
            Answer(meteorTransform, "umbrella");
        });
        MoveTo(meteorTransform, meteorTransformEndPoint->WorldAt(), 8).SetEase(Ease::Linear).OnComplete([this] {
            if (IsOver) return;
            EnableWorldCrashEffect();
            Fail(1);
        });
    }

    // Anywhere but behind the earth is meant as in the meteor's way.
    void StepInTheWay() {
        bool isHiding = moonObject->Get<Dragger>()->WayFromHome() < 0.3f || Distance(moonObject->WorldAt(), world->WorldAt()) < 1.9f;
        if (IsOver || isHiding) return;
        Vec2 from = meteorTransform->WorldAt(), way = Vec2(meteorTransformEndPoint->WorldAt()) - from, moon = moonObject->WorldAt();
        MoveTo(moonObject, from + way * std::clamp(Dot(moon - from, way) / Dot(way, way), 0.0f, 1.0f), 0.3f);
    }

    void EnableMeteorCrashEffect() {
        Tweens::Kill(meteorTransform);
        meteorCrashObject->SetWorldAt((meteorTransform->WorldAt() + moonObject->WorldAt()) * 0.5f);
        Show(meteorCrashObject);
        Hide(meteorTransform);
        Hide(moonObject);
        moonSFX.Play();
        ReplaceWith(calmDinos, happyDinos, false);
        Say(happyDinos, "Thanks, moon! Want a sausage?");
    }

    // What's left of it is quite nice.
    Task<> DropIn() {
        Win(3.6f);
        co_await Seconds(1.2f);
        guest->SetWorldAt(meteorCrashObject->WorldAt());
        Show(guest);
        co_await JumpTo(guest, happyDinos->WorldAt() + Vec2{0, 0.55f}, 0.8f, 2, 1);
        Say(guest, "Ouch! But I was INVITED!");
    }

    void EnableWorldCrashEffect() {
        Show(worldCrashObject);
        Hide(meteorTransform);
        worldSFX.Play();
        ReplaceWith(calmDinos, dirtyDinos, false);
        Say(dirtyDinos, "There goes the potato salad. Couldn't anybody stand in its way?");
    }
};
