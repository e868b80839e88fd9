// A cat loses all her hair when she is stroked. Rolled over it, she gets it back.
#include "game/play/Level.h"

class Level99 : public MainLevelBase {
    FIELD(Toucher*, catToucher);
    FIELD(TriggerEmitter*, catTriggerEmitter);
    FIELD(std::vector<SceneObject*>, tufts, furs);   // what lies around; what she has on again, bit by bit
    FIELD(SoundGroup, catSFX, hairSFX);

    static constexpr int LEAF_COUNT = 17;
    int _counter = 0;
    Tween _catTween;
    Sound _purr;

    void OnCreate() override {
        auto* timer = catToucher->GetOrAdd<TimerBehaviour>();
        catToucher->onPress += [this, timer] {
            _purr = catSFX.Start();
            timer->StartTimer(3, [this] { Moult(); });
            _catTween = ShakePlace(catToucher, 0.2f, {0.05f, 0.05f}, 10, 90).SetLoops(FOREVER, Loop::Yoyo);
        };
        catToucher->onRelease += [this, timer] {
            timer->StopTimer();
            _catTween.Kill();
            _purr.Stop();
        };
        catTriggerEmitter->OnEnter("CustomTag1", [this](Collider& tuft) { Gather(tuft.object); });
    }

    void Moult() {
        ReplaceWith(catToucher, catTriggerEmitter);
        _purr.Stop();
        for (SceneObject* tuft : tufts) {
            Show(tuft);
            MoveTo(tuft, catToucher->object->WorldAt(), 0.5f).From().SetEase(Ease::OutQuad);
        }
    }

    void Gather(SceneObject* tuft) {
        Hide(tuft);
        hairSFX.Play();
        size_t dressed = size_t(++_counter) * furs.size() / LEAF_COUNT;
        for (size_t i = 0; i < dressed; ++i) Show(furs[i]);
        if (_counter == LEAF_COUNT) Win(0);
    }
};
