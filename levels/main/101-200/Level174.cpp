// Two clouds must not meet, and afterwards a car must not get far.
#include "game/play/Level.h"

class Level174 : public MainLevelBase {
    FIELD(TriggerEmitter*, _car, _cloud);
    FIELD(Swiper*, _cloud2);
    FIELD(SceneObject*, _cloudTarget, _carTarget, _lightningHit, _betty, _flatTire, _happyBetty, trunk, rainbow, fear, relief);
    FIELD(Dragger*, nail);
    FIELD(SoundGroup, _electricSFX, _slideSFX, _carCrashSFX);

    bool isCarFlat = false, cloudPassed = false;
    Tween _carTween, _drift, _flight;

    void OnCreate() override {
        _cloud2->swipeOptions[0].onSwiped += [this] {
            WaitAndDo(1, [this] { Drift(5); });  // the way is free
            _flight.Kill();
            MoveToY(_cloud2, 0.5f, 1);
            _slideSFX.Play();
            WaitAndDo(1, [this] { Say(trunk, "Phew! And who stops HER now?"); });
        };
        _cloud2->swipeOptions[1].onSwiped += [this] { Say(_cloud2, "Brr, no! I'd rather go down."); };
        Drift(32);
        _flight = MoveBy(_cloud2, {-0.15f, 0}, 0.12f).SetLoops(FOREVER, Loop::Yoyo);  // it trembles
        nail->onDragEnded += [this] {            // onto the road, where the wheels go
            if (isCarFlat) return;
            Say(nail, "Psst! I'm not here.");
            Vec2 at = nail->object->WorldAt();   // who puts it at the tree means in front of it
            if (Distance(at, nail->InitialPosition) > 0.3f) MoveTo(nail, {std::min(at.x, 1.7f), -2.6f}, 0.4f).SetEase(Ease::InQuad);
        };
        WaitAndDo(1.5f, [this] { CallForHelp(); });
        _betty->Get<Toucher>()->onPress += [this] {  // she ducks
            if (IsOver) return;
            MoveLocalToY(_betty, 0.3f, 0.2f).SetLoops(2, Loop::Yoyo);
            Say(_betty, "And who looks at the road?");
        };
        auto* body = _car->Get<Toucher>();       // a finger holds her as long as it stays there
        body->onPress += [this] {
            if (IsOver) return;
            _carTween.Kill();
            if (cloudPassed) Remind();
        };
        body->onRelease += [this] {
            if (cloudPassed && !isCarFlat && !IsOver) Drive();
        };
        _cloud->OnEnter("CustomTag3", [this] {
            if (IsOver) return;
            _drift.Kill();
            ReplaceWith(_betty, _lightningHit);
            _electricSFX.Play();
            Say(_cloud, "Oops! I was aiming at HIM!");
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
            if (std::exchange(isCarFlat, true)) return;
            _carTween.Kill();
            Show(_flatTire);
            nail->CancelDrag();
            nail->isActive = false;
            nail->object->SetWorldAt(_flatTire->WorldAt());
            _slideSFX.Play();
            CallForHelp();                       // a flat tyre is only half of it
            CheckBetty();
        });
    }

    void CallForHelp() {
        if (_cloud2->object->WorldAt().y > 1.2f) Answer(_cloud2, "poke");
    }

    void Drift(float seconds) {
        if (IsOver) return;
        _drift.Kill();
        _drift = MoveToX(_cloud, _cloudTarget->WorldAt().x, seconds).SetEase(Ease::Linear).OnComplete([this] {
            cloudPassed = true;
            if (isCarFlat) return CheckBetty();
            Say(_betty, "It's over! Full speed!");
            Drive();
        });
    }

    // Somebody could hold her for longer than a finger.
    void Remind() {
        if (!isCarFlat && !IsOver) Answer(nail, "poke");
    }

    void Drive() {
        if (_car->Get<Toucher>()->IsPressing) {
            WaitAndDo(1.5f, [this] { Remind(); });
            return;
        }
        _carTween = MoveToX(_car, _carTarget->WorldAt().x, 5).SetEase(Ease::InQuad);
    }

    void CheckBetty() {
        if (IsOver || !isCarFlat || !cloudPassed) return;
        ReplaceWith(_betty, _happyBetty);
        Show(rainbow);
        ReplaceWith(fear, relief);
        Say(_happyBetty, "Flat! Or I'd have hit that tree!");
        Win(3.4f);
        WaitAndDo(1.7f, [this] { Say(trunk, "Ha! Missed me!"); });
    }
};
