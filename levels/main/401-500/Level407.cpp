// A dog who flies straight on, whatever comes.
#include "game/play/Level.h"

class Level407 : public LevelBase {
    FIELD(AstroDogAnimController*, _flyingSuit);
    FIELD(SceneObject*, _clouds, _birdSmashSign, _helicopter, _explosion);
    FIELD(Swiper*, _bird);
    FIELD(TriggerEmitter*, _astrodog);
    FIELD(Toucher*, _helicopterDoor);
    FIELD(SoundGroup, _boostLoopSFX, _birdSFX, _slideSFX, _passSFX, _doorSFX);

    Vec2 _birdSp;
    bool _doorDone = false, over = false;
    Tween _birdFlight, _helicopterFlight, _dive;

    void OnStart() override {
        JetLoopCor();
        MoveBy(_clouds, {-10, 0}, 2).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Restart);
        _birdSp = _bird->object->WorldAt();
        _flyingSuit->PlayAnim("level182_astrodog_flies");
        _bird->swipeOptions[0].onSwiped += [this] {
            _bird->isActive = false;
            _slideSFX.Play();
            _dive = MoveToY(_bird, -2, 0.3f);
        };
        _helicopterDoor->onPress += [this] {
            if (over) return;
            _doorDone = true;
            _helicopterDoor->isActive = false;
            MoveLocalToX(_helicopterDoor, 0.8f, 0.3f);
            TurnTo(_astrodog, -45, 0.5f);
            _doorSFX.Play();
        };
        _astrodog->OnEnter("Player", [this] { HitBird(); });
        _astrodog->OnEnter("Object", [this] {
            if (!_doorDone) HitHelicopter();
        });
        Fly();
    }

    Task<> Fly() {
        co_await Seconds(1.5f);
        for (int i = 0; i < 3; ++i) {
            if (over) co_return;
            _dive.Kill();
            _bird->object->SetWorldAt(_birdSp);
            _bird->isActive = true;
            _birdFlight = MoveToX(_bird, _birdSp.x - 10, 5).SetEase(Ease::Linear);
            co_await Seconds(5.5f);
        }
        if (over) co_return;
        _helicopterFlight = MoveBy(_helicopter, {-10, 0}, 5).SetEase(Ease::Linear);
        _passSFX.Play();
        co_await Seconds(4.5f);
        TurnTo(_astrodog, 0, 0.5f);
        co_await Seconds(1);
        if (!over) Win(0);
    }

    Task<> JetLoopCor() {
        while (true) {
            _boostLoopSFX.Play();
            co_await Seconds(0.93f);
        }
    }

    Task<> HitBird() {
        if (IsOver) co_return;
        over = true;
        _flyingSuit->PlayAnim("level182_astrodog_covers_his_face");
        co_await Seconds(0.2f);
        _birdFlight.Kill();
        _dive.Kill();
        Show(_birdSmashSign);
        Fail(0);
        _birdSFX.Play();
        co_await Seconds(0.3f);
        Hide(_birdSmashSign);
    }

    Task<> HitHelicopter() {
        if (IsOver) co_return;
        over = true;
        _flyingSuit->PlayAnim("level182_astrodog_covers_his_face");
        co_await Seconds(0.2f);
        _helicopterFlight.Kill();
        Show(_explosion);
        Say(_helicopter, "Knock first!");
        Fail(0);
    }
};
