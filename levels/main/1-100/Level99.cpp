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

    float _stroked = 0;                          // seconds; many short strokes count like a long one

    void OnCreate() override {
        catToucher->onPress += [this] {
            _purr = catSFX.Start();
            if (_stroked == 0) Say(catToucher, "Prrrr …");
            _catTween = ShakePlace(catToucher, 0.2f, {0.05f, 0.05f}, 10, 90).SetLoops(FOREVER, Loop::Yoyo);
        };
        catToucher->onRelease += [this] {
            _catTween.Kill();
            _purr.Stop();
        };
        catTriggerEmitter->OnEnter("CustomTag1", [this](Collider& tuft) { Gather(tuft.object); });
    }

    void OnFrame() override {
        if (!catToucher->IsPressing || _stroked >= 3) return;
        _stroked += Time::delta;
        if (_stroked >= 3) Moult();
    }

    Task<> Moult() {
        catTriggerEmitter->isActive = false;     // until her hair has flown off
        ReplaceWith(catToucher, catTriggerEmitter);
        _purr.Stop();
        for (SceneObject* tuft : tufts) {
            Show(tuft);
            MoveTo(tuft, catToucher->object->WorldAt(), 0.5f).From().SetEase(Ease::OutQuad);
        }
        co_await Seconds(0.6f);
        catTriggerEmitter->isActive = true;
    }

    void Gather(SceneObject* tuft) {
        Hide(tuft);
        hairSFX.Play();
        size_t dressed = size_t(++_counter) * furs.size() / LEAF_COUNT;
        for (size_t i = 0; i < dressed; ++i) Show(furs[i]);
        if (_counter < LEAF_COUNT) return;
        catToucher->isActive = false;
        catToucher->object->SetWorldAt(catTriggerEmitter->object->WorldAt());
        ReplaceWith(catTriggerEmitter, catToucher, true);
        ScaleTo(catToucher, 1.15f, 0.3f).SetEase(Ease::OutBack);  // fluffier than before
        Win(0);
    }
};
