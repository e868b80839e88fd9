// Aliens and pets behind a wall. One of the cats wears a mask, and it slips.
#include "game/play/Level.h"

class Level519 : public MainLevelBase {
    struct Target {
        FIELD(Toucher*, toucher) = nullptr;
        FIELD(bool, isEnemy);
        FIELD(float, hidePosY, laserSize);
        std::optional<float> _initY;

        Task<> Animate() {
            while (true) {
                SceneObject* figure = toucher->object;
                if (!_initY) _initY = figure->at.y;
                figure->at.y = hidePosY;
                float delay = Random::Range(0.4f, 1.2f), seconds = Random::Range(1.0f, 1.5f);
                co_await MoveLocalToY(figure, *_initY, seconds).SetEase(Ease::InOutSine).SetDelay(delay).SetLoops(2, Loop::Yoyo);
            }
        }
    };
    FIELD(std::vector<Target>, targets);
    FIELD(Picture*, laserLight, laserHit);
    FIELD(Toucher*, rampart);
    FIELD(SceneObject*, gun, ufo, mask, maskOnWall);
    FIELD(SoundGroup, laserSFX, alienSFX, catSFX);

    int alienCounter = 0;
    Task<> _beam;

    void OnCreate() override {
        for (Target& target : targets) {
            alienCounter += target.isEnemy;
            target.Animate();
            target.toucher->onPress += [this, &target] {
                if (!IsOver) Spray(target);
            };
        }
        rampart->onPress += [this] { SprayOverWall(); };
    }

    // Whoever has just ducked gets wet all the same.
    void SprayOverWall() {
        for (const Touch& touch : Input::Touches())
            for (Target& target : targets) {
                Vec2 way = touch.at - target.toucher->object->WorldAt();
                if (touch.phase == TouchPhase::Began && target.isEnemy && target.toucher->isActive && std::abs(way.x) < 0.45f && touch.at.y > -1.3f && !IsOver)
                    return Spray(target);
            }
    }

    void Spray(Target& target) {
        gun->SetWorldAt({target.toucher->object->WorldAt().x, gun->WorldAt().y});
        laserLight->SetSize({laserLight->Size().x, target.laserSize});
        laserHit->object->at.y = target.laserSize - 0.35f;
        laserSFX.Play();
        _beam.Cancel();                          // the one before may still be fading
        Tweens::Kill(laserLight);
        Tweens::Kill(laserHit);
        _beam = Beam();
        if (target.isEnemy) {
            Tweens::Kill(target.toucher);
            target.toucher->isActive = false;
            Flee(target.toucher->object);
            alienSFX.Play();
            if (--alienCounter) return;
            for (Target& pet : targets) if (!pet.isEnemy) {
                ComeOut(pet);
                Say(pet.toucher, "Our wall again! High paw!");
            }
            Win(3);
            ComeAgain();
        } else {
            catSFX.Play();
            ComeOut(target);
            Say(target.toucher, "I'm from HERE!");
            Fail(0);
        }
    }

    // Wet through, and up into the saucer.
    Task<> Flee(SceneObject* alien) {
        if (mask->IsShown() && mask->Parent() == alien) ReplaceWith(mask, maskOnWall, false);
        ScaleTo(alien, 0.3f, 0.7f);
        co_await JumpTo(alien, ufo->WorldAt(), 0.5f, 1, 0.7f);
        Hide(alien);
        PunchScale(ufo, {0.2f, 0.2f}, 0.4f);
    }

    Task<> ComeAgain() {
        co_await Seconds(1.6f);
        Say(ufo, "Delicious! Same again tomorrow?");
    }

    static void ComeOut(Target& pet) {
        Tweens::Kill(pet.toucher);
        MoveLocalToY(pet.toucher, *pet._initY + 0.15f, 0.3f).SetEase(Ease::OutBack);
    }

    Task<> Beam() {
        laserLight->SetAlpha(1);
        laserHit->SetAlpha(1);
        Show(laserLight);
        co_await Seconds(0.4f);
        FadeTo(laserHit, 0, 0.2f);
        co_await FadeTo(laserLight, 0, 0.2f);
        Hide(laserLight);
    }
};
