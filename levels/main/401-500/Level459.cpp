// Three muddy dogs and a lady in white. Water is only half of a bath: a wet dog shakes itself, if the phone does.
#include "game/play/Level.h"

class Level459 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, dirty);     // each of them
    FIELD(std::vector<SceneObject*>, dogs);      // all together: muddy, wet, shaking, and fluffy
    FIELD(SceneObject*, pack, pouringBucket, flies, stains);
    FIELD(TriggerEmitter*, filledBucket);
    FIELD(ShakeDetector*, shaker);
    FIELD(PelvaAnimController*, lady);
    FIELD(SoundGroup, _flyLoopSFX, _waterSFX, _slideSFX, _shakeSFX);

    Sound flyLoopResult;

    void OnStart() override {
        flyLoopResult = _flyLoopSFX.Start();
        filledBucket->onTriggerEnter2D += [this](Collider& other) { if (other.object == pack) Pour(); };
        shaker->onShake += [this] {
            shaker->isActive = false;
            if (dogs[1]->IsShown()) Shake();
            else ShakeTooEarly();
        };
    }

    Task<> ShakeTooEarly() {
        for (SceneObject* dog : dirty) ShakeTurn(dog, 0.6f, 14);
        _slideSFX.Play();
        Say(dogs[0], "Woof! Dry mud doesn't come off!");
        co_await Seconds(2);
        shaker->isActive = true;
    }

    Task<> Pour() {
        filledBucket->isActive = false;
        flyLoopResult.Stop();
        Hide(flies);
        _waterSFX.Play();
        ReplaceWith(filledBucket, pouringBucket);
        co_await Seconds(1);
        Hide(pouringBucket);
        ReplaceWith(dogs[0], dogs[1]);
    }

    Task<> Shake() {
        ReplaceWith(dogs[1], dogs[2]);
        _slideSFX.Play();
        _shakeSFX.Play();
        lady->PlayAnim("shocked");
        co_await Seconds(1);
        Show(stains);
        ReplaceWith(dogs[2], dogs[3]);
        lady->PlayAnim("laughing");
        Win(1);
    }
};
