// A bottle of lemonade that is shaken until it loses its temper.
#include "game/play/Level.h"

// Gathers the time and movement of a finger on the bottle in _held until Foam swaps it for the
// foaming one; shaking the phone leads there, too. From then on the opener, a collider tagged
// CustomTag1 or the thumb calls Open, which splashes and wins. An opener that comes to the calm
// bottle gets a spurt or a hint, depending on _held.
class Level314 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(Toucher*, _bottle, thumb);
    FIELD(TriggerEmitter*, _bottleFlushed, calmBottle);
    FIELD(SceneObject*, _bottleSplash, _bottleCap, spurt, duck);
    FIELD(SoundGroup, _shakeSFX, _explosionSFX, _whistleSFX, _drinkFizzSFX);

    float _held = 0, _shaken = 0;                // all in all: anger doesn't pass
    bool _bottleDone = false;
    Vec2 _place, _finger;
    Tween _t;

    void OnStart() override {
        _place = _bottle->object->WorldAt();
        _mirsaAnimController->PlayStandardAnim("level118_mirsa_idle");
        _bottle->onPress += [this] {
            // Ten quick taps bring 10 * 0.4 = 4, and the frames in which they are held carry it
            // over the limit in OnFrame.
            _held += 0.4f;                       // so many taps do, too
            // Without a fresh start the first frame would count the way from where the last touch
            // ended.
            _finger = Input::At();
            _t = ShakePlace(_bottle, 0.3f, {0.08f, 0.3f}).SetLoops(FOREVER, Loop::Yoyo);
            _shakeSFX.Play();
        };
        _bottle->onRelease += [this] {
            _t.Kill();
            // A shake that is killed midway leaves the bottle beside its place.
            _bottle->object->SetWorldAt(_place);
            if (!_bottleDone && _held > 0.8f) Say(_mirsaAnimController, "It's getting angry. More!");
        };
        GetOrAdd<ShakeDetector>()->onShake += [this](auto&&...) {  // the whole phone counts, too
            // At 25 frames a second an event adds 0.04, so the third one passes 0.1.
            if (!IsOver && (_shaken += Time::delta) > 0.1f) Foam();
        };
        calmBottle->OnEnter("Player", [this] {
            if (_held > 0.8f) Spurt();
            else Answer(_bottle, "opener");
        });
        _bottleFlushed->OnEnter("Player", [this](Collider& opener) { Open(opener.object); });
        _bottleFlushed->OnEnter("CustomTag1", [this] { Open(_bottleCap); });  // she can't wait
        _bottleFlushed->Get<Dragger>()->onDragEnded += [this] {
            if (_bottleCap->IsShown()) Answer(_bottleFlushed, "poke");
        };
        thumb->onPress += [this] { Open(_bottleCap); };  // so much pressure needs no opener
    }

    void OnFrame() override {
        if (IsOver || _bottleDone || !_bottle->IsPressing) return;
        // A second of holding with 5 units of movement adds 1 + 0.3 * 5 = 2.5.
        _held += Time::delta + 0.3f * Distance(Input::At(), std::exchange(_finger, Input::At()));  // a finger that shakes it is quicker
        if (_held > 4) Foam();
    }

    // Half angry: enough for a duck.
    Task<> Spurt() {
        _drinkFizzSFX.Play();
        Show(spurt);
        Say(duck, "For ants? Shake it longer!");
        co_await Seconds(1);
        Hide(spurt);
    }

    void Foam() {
        if (std::exchange(_bottleDone, true)) return;
        _t.Kill();
        ReplaceWith(_bottle, _bottleFlushed);
        _drinkFizzSFX.Play();
    }

    Task<> Open(SceneObject* opener) {
        ReplaceWith(opener, _bottleSplash);
        // The cap may be the thing just replaced, but after a real opener it is still on.
        Hide(_bottleCap);
        _mirsaAnimController->PlayStandardAnim("level118_mirsa_laugh");
        _explosionSFX.Play();
        _whistleSFX.Play();
        Tweens::Kill(duck);
        co_await JumpTo(duck, {0.9f, 1.65f}, 0.6f, 1, 1);
        Say(duck, "QUACK! What a view!");
        JumpBy(duck, {}, 0.2f, 4, 1.5f);
        Win(1.5f);
    }
};
