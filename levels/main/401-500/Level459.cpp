// Three muddy dogs and a lady in white. Water is only half of a bath: a wet dog shakes itself, if the phone does.
#include "game/play/Level.h"

class Level459 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, dogs);      // muddy, wet, shaking, and fluffy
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
            Shake();
        };
    }

    Task<> Pour() {
        filledBucket->isActive = false;
        flyLoopResult.Stop();
        Hide(flies);
        _waterSFX.Play();
        ReplaceWith(filledBucket, pouringBucket);
        co_await Seconds(1);
        Hide(pouringBucket);
        if (shaker->isActive) ReplaceWith(dogs[0], dogs[1]);
    }

    Task<> Shake() {
        flyLoopResult.Stop();
        Hide(flies);
        HideAll(dogs);
        Show(dogs[2]);
        _slideSFX.Play();
        _shakeSFX.Play();
        lady->PlayAnim("shocked");
        co_await Seconds(1);
        Hide(pouringBucket);
        Show(stains);
        ReplaceWith(dogs[2], dogs[3]);
        lady->PlayAnim("laughing");
        Win(1);
    }
};
