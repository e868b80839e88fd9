// The fly always comes back to the bald head. It leaves when a mop grows on it.
#include "game/play/Level.h"

class Level32 : public MainLevelBase {
    FIELD(Snapper*, snapper);
    FIELD(SceneObject*, sadMouth, happyMouth, longHair, bird);
    FIELD(Toucher*, fly);
    FIELD(SceneObject*, flyPointRight, flyPointLeft);
    FIELD(SoundGroup, mosquitoSFX, appearSFX);

    Tween _flyTween;
    bool _flyOnRight = true;

    void OnCreate() override {
        fly->onClick += [this] { FlyAcross(); };
        fly->Get<Swiper>()->onSwiped += [this] {     // shoo!
            if (fly->isActive) FlyAcross();
        };
        snapper->onSnapped += [this](TriggerEmitter*) {
            ReplaceWith(sadMouth, happyMouth);
            Show(longHair);
            _flyTween.Kill();
            fly->isActive = false;
            bool isLookingRight;
            LookAt2D(fly, {3, 2}, isLookingRight, true);
            MoveTo(fly, {3, 2}, 1.5f).SetSpeedBased().SetEase(Ease::OutSine).OnComplete([this] { Hide(fly); });
            appearSFX.Play();
            mosquitoSFX.Play();
            Win(3.2f);
            MoveIn();
        };
    }

    // Somebody else likes long hair.
    Task<> MoveIn() {
        co_await Seconds(1.2f);
        Show(bird);
        co_await MoveBy(bird, {-2.5f, 1.5f}, 0.8f).From().SetEase(Ease::OutSine);
        ReplaceWith(happyMouth, sadMouth);
        Say(bird, "What a lovely nest!");
    }

    void FlyAcross() {
        Sound buzz = mosquitoSFX.Start();
        SceneObject* target = _flyOnRight ? flyPointLeft : flyPointRight;
        _flyOnRight = !_flyOnRight;
        Vec2 from = fly->object->WorldAt(), to = target->WorldAt(), sum = from + to;
        Vec2 middle{Random::Range(std::min(sum.x * 0.25f, sum.x * 0.75f), std::max(sum.x * 0.25f, sum.x * 0.75f)),
                    Random::Range(std::min(sum.y * 0.25f, sum.y * 0.75f), std::max(sum.y * 0.25f, sum.y * 0.75f))};
        middle.y += Random::Range(0, 2) == 0 ? 0.2f : -0.2f;
        fly->isActive = false;
        _flyTween = MoveAlong(fly, {from, middle, to}, 1, PathKind::Curved, true).SetSpeedBased().SetEase(Ease::OutSine);
        _flyTween.OnComplete([this, buzz]() mutable {
            fly->isActive = true;
            buzz.FadeOut(0.5f);
        });
    }
};
