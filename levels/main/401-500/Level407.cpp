// A dog who flies straight on, whatever comes. There is one thing for which every dog stops.
#include "game/play/Level.h"

// A timed flight sends first a bird and then a helicopter at the dog, and the player has to swipe
// the one away and open the door of the other. Fly keeps the timetable, while the trigger
// callbacks end the level with HitBird or HitHelicopter. If neither has set over by the end, Stop
// brings in the lamp post and wins. The tweens and the jet task are kept in fields because other
// methods have to end them.
class Level407 : public MainLevelBase {
    FIELD(AstroDogAnimController*, _flyingSuit);
    FIELD(SceneObject*, _clouds, _birdSmashSign, _helicopter, _explosion, jet, lampPost);
    FIELD(Swiper*, _bird);
    FIELD(TriggerEmitter*, _astrodog);
    FIELD(Toucher*, _helicopterDoor);
    FIELD(SoundGroup, _boostLoopSFX, _birdSFX, _slideSFX, _passSFX, _doorSFX, _brakeSFX);

    bool _doorDone = false, over = false;
    Tween _drift, _birdFlight, _helicopterFlight, _dive;
    Task<> _jetLoop;

    void OnStart() override {
        _jetLoop = JetLoopCor();
        _drift = MoveBy(_clouds, {-10, 0}, 2).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Restart);
        _flyingSuit->PlayAnim("level182_astrodog_flies");
        _bird->swipeOptions[0].onSwiped += [this] { Dodge(2.6f); };
        _bird->swipeOptions[1].onSwiped += [this] { Dodge(-2.4f); };
        _helicopterDoor->onPress += [this] {
            if (over) return;
            // The helicopter's trigger looks at this flag at the moment of contact, so the door
            // has to be open before the two meet.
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

    void Dodge(float height) {
        _bird->isActive = false;
        _slideSFX.Play();
        // Kept apart from _birdFlight, so that HitBird can stop the sideways and the up-and-down
        // movement.
        _dive = MoveToY(_bird, height, 0.3f);
        Say(_bird, "Quack! Rude!");
    }

    Task<> Fly() {
        co_await Seconds(2);
        _birdFlight = MoveBy(_bird, {-10, 0}, 7).SetEase(Ease::Linear);
        co_await Seconds(4.5f);
        // A crash with the bird before 6.5 seconds keeps the helicopter from setting out.
        if (over) co_return;
        _helicopterFlight = MoveBy(_helicopter, {-12, 0}, 6).SetEase(Ease::Linear);
        _passSFX.Play();
        co_await Seconds(4.6f);
        TurnTo(_astrodog, 0, 0.5f);
        co_await Seconds(0.5f);
        if (!over) Stop();
    }

    Task<> Stop() {
        // Set before the first wait, so that a late press on the door does nothing while the lamp
        // post slides in.
        over = true;
        co_await MoveToX(lampPost, 0.95f, 1.4f).SetEase(Ease::OutQuad);
        // The clouds loop for ever and so does JetLoopCor, so both have to be ended by hand here.
        _drift.Kill();
        _jetLoop.Cancel();
        Hide(jet);
        _brakeSFX.Play();
        TurnTo(_flyingSuit, 0, 0.4f);
        co_await MoveTo(_flyingSuit, {0, -1.45f}, 0.4f);
        _flyingSuit->PlayAnim("happy");
        Say(_flyingSuit, "One moment, please!");
        Win(3);
        co_await Seconds(1);
        _bird->object->SetWorldAt({4, 2});
        co_await MoveTo(_bird, {1, 1.55f}, 0.6f).SetEase(Ease::OutQuad);
        Say(_bird, "Quack! Not on MY lamp post!");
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
        _birdFlight.Kill();
        _dive.Kill();
        Show(_birdSmashSign);
        Say(_bird, "I was here first!");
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
        // The helicopter does 12 units in 6 seconds, so in the 0.2 seconds before this it comes
        // another 0.4 closer.
        _helicopterFlight.Kill();
        Show(_explosion);
        Say(_helicopter, "Knock first!");
        Fail(0);
    }
};
