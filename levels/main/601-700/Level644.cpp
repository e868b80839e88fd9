// A meteor on its way to a picnic. Somebody round could stand in its way.
#include "game/play/Level.h"

class Level644 : public MainLevelBase {
    FIELD(TriggerEmitter*, moonTE);
    FIELD(SceneObject*, meteorTransform, meteorTransformEndPoint, meteorCrashObject, worldCrashObject, moonObject, calmDinos, happyDinos, dirtyDinos);
    FIELD(SoundGroup, flySFX, moonSFX, worldSFX);

    void OnStart() override {
        flySFX.Play();
        moonTE->OnEnter("CustomTag1", [this] {
            if (IsOver) return;
            EnableMeteorCrashEffect();
            Win(1);
        });
        MoveTo(meteorTransform, meteorTransformEndPoint->WorldAt(), 4).SetEase(Ease::Linear).OnComplete([this] {
            if (IsOver) return;
            EnableWorldCrashEffect();
            Fail(1);
        });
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

    void EnableWorldCrashEffect() {
        Show(worldCrashObject);
        Hide(meteorTransform);
        worldSFX.Play();
        ReplaceWith(calmDinos, dirtyDinos, false);
        Say(dirtyDinos, "There goes the potato salad. Couldn't anybody stand in its way?");
    }
};
