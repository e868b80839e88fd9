// Two clouds must not meet, and afterwards a car must not get far.
#include "game/play/Level.h"

class Level174 : public MainLevelBase {
    FIELD(TriggerEmitter*, _car, _cloud);
    FIELD(Swiper*, _cloud2);
    FIELD(SceneObject*, _cloudTarget, _carTarget, _lightningHit, _betty, _flatTire, _happyBetty, trunk);
    FIELD(SoundGroup, _electricSFX, _slideSFX, _carCrashSFX);

    bool isCarFlat = false, cloudPassed = false;
    Tween _carTween, _drift;

    void OnCreate() override {
        _cloud2->swipeOptions[0].onSwiped += [this] {
            MoveToY(_cloud2, 0.5f, 1);
            _slideSFX.Play();
        };
        _cloud2->swipeOptions[1].onSwiped += [this] { Say(_cloud2, "Brr, no! I'd rather go down."); };
        _drift = MoveToX(_cloud, _cloudTarget->WorldAt().x, 11).SetEase(Ease::Linear).OnComplete([this] {
            cloudPassed = true;
            if (isCarFlat) CheckBetty();
            else _carTween = MoveToX(_car, _carTarget->WorldAt().x, 3);
        });
        _cloud->OnEnter("CustomTag3", [this] {
            _drift.Kill();
            ReplaceWith(_betty, _lightningHit);
            _electricSFX.Play();
            Say(_cloud, "Don't bump into me!");
            Fail(0);
        });
        _car->OnEnter("CustomTag1", [this] {
            _carTween.Kill();
            TurnTo(_betty, -75, 0.75f);
            _carCrashSFX.Play();
            Answer(trunk, "poke");
            Fail(0);
        });
        _car->OnEnter("CustomTag2", [this] {
            _carTween.Kill();
            Show(_flatTire);
            isCarFlat = true;
            _slideSFX.Play();
            CheckBetty();
        });
    }

    void CheckBetty() {
        if (IsOver || !isCarFlat || !cloudPassed) return;
        ReplaceWith(_betty, _happyBetty);
        Win(0);
    }
};
