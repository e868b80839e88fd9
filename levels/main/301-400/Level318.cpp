// A carton of milk on its way through a belt of cookies. The last one leaves no room, so it has to crumble.
#include "game/play/Level.h"

// Sends cookies down in waves while the rocket with the milk changes between two sides by swipe,
// held lane or tilt. Small cookies can be dodged or swallowed; the big one has to be bitten twice,
// first for the crack and then for Break, which flies to the moon and wins. The first hit by a
// small cookie is forgiven, and a later one, or the big one, fails. IsOver and _isBroken keep
// lanes, tilt and bites from doing more once things are settled.
class Level318 : public MainLevelBase {
    FIELD(SceneObject*, _asteroidLeft, _asteroidRight, _asteroidStartLeft, _asteroidStartRight, _asteroidTarget);
    FIELD(Toucher*, _asteroidBig);
    FIELD(Swiper*, _rocket);
    FIELD(std::vector<Toucher*>, lanes);
    FIELD(SceneObject*, _explosion, _moon, moustache, _crack, _piece1, _piece2, _piece3);
    FIELD(SoundGroup, _loopSFX, _rockSFX, _spaceshipSFX, _splashSFX);

    void OnStart() override {
        _loopSFX.Play();
        _rocket->swipeOptions[0].onSwiped += [this] { _rocket->object->at = {1, -1.5f}; };
        _rocket->swipeOptions[1].onSwiped += [this] { _rocket->object->at = {-1, -1.5f}; };
        _rocket->Get<TriggerEmitter>()->OnEnter("Object", [this](Collider& cookie) {
            if (IsOver) return;
            // The big cookie fails the first test, so it never uses up the one spill that is
            // forgiven.
            if (cookie.object != _asteroidBig->object && !std::exchange(_hasSpilled, true)) {  // once it only splashes
                _splashSFX.Play();
                Eat(cookie.object);
                ShakeTurn(_rocket, 0.5f);        // its place stays free for the next move
                return Say(_rocket, "Ouch! One more dent, and I'm a puddle!");
            }
            Hide(cookie.object);
            Hide(_rocket);
            _explosion->at = _rocket->object->at;
            Show(_explosion);
            _splashSFX.Play();
            Say(_explosion, "Well. Milk and cookies.");
            Fail(1.2f);
        });
        for (SceneObject* cookie : {_asteroidLeft, _asteroidRight}) OnCut(cookie->Get<Toucher>(), [this, cookie] { Swallow(cookie); });
        OnCut(_asteroidBig, [this] { Bite(); });
        for (Toucher* lane : lanes) lane->onPress += [this] {        // a bit below its edge will do
            // Stays true until the next press on a lane, so OnFrame doesn't steer with a finger
            // that came to bite.
            _isBiting = Input::IsAt(_asteroidBig, 3.1f);
            if (_isBiting) Bite();
            for (SceneObject* cookie : {_asteroidLeft, _asteroidRight})  // they are quick
                if (Input::IsAt(cookie, 1.4f)) Swallow(cookie);
        };
        Fall();
    }

    void OnFrame() override {                    // it keeps to the side where the finger is
        bool isSteered = !_isBiting && std::ranges::any_of(lanes, &Toucher::IsPressing);
        // The comparison is the index: 1 for a finger on the right, else 0.
        if (isSteered && !IsOver && !_isBroken) _rocket->object->at = lanes[Input::At().x > 0]->object->at;

        // A tilted phone steers, too, but only as it is tilted: who holds it aslant can still use his finger.
        float slope = Input::Acceleration().x;
        // It takes 0.2 to begin a tilt and less than 0.1 to end it: a slope of 0.15 is nothing to
        // a phone that was level, but keeps a tilt that was there.
        int tilt = std::abs(slope) < (_tilt == 0 ? 0.2f : 0.1f) ? 0 : slope > 0 ? 1 : -1;
        // The exchange stands first so that _tilt follows in each frame, and holding the same tilt
        // moves nothing.
        if (tilt != std::exchange(_tilt, tilt) && tilt != 0 && !IsOver && !_isBroken) _rocket->object->at = lanes[tilt > 0]->object->at;
    }

    // Tapped, or by a finger that is drawn through it.
    static void OnCut(Toucher* cookie, const std::function<void()>& action) {
        cookie->onPress += action;
        // The action is copied, since the reference ends with this call and the event fires later.
        cookie->onEnter += [action] {
            if (!Input::Touches().empty() && Input::Touches()[0].phase == TouchPhase::Moved) action();
        };
    }

    void Bite() {
        if (IsOver || _isBroken) return;
        _rockSFX.Play();
        // The crack does the counting: hidden before the first bite, shown before the second.
        if (!_crack->IsShown()) {
            Show(_crack);
            return Say(_rocket, "Mmh! One more bite!");
        }
        _isBroken = true;
        Break();
    }

    void Swallow(SceneObject* cookie) {          // the small ones are a mouthful
        if (IsOver) return;
        Eat(cookie);
        if (!std::exchange(_hasBitten, true)) Say(_rocket, "Crunch! Who was that?");
    }

    void Eat(SceneObject* cookie) {
        _rockSFX.Play();
        // A cookie still falling would slide on down after it is put back at the top.
        Tweens::Kill(cookie);
        cookie->SetWorldAt(_asteroidStartLeft->WorldAt());
    }

    Task<> Fall() {
        struct Wave { SceneObject *cookie, *start; float turn, pause; };
        // The left cookie starts again after 3 + 2 = 5 seconds, when its 3 seconds of falling are
        // over, and the big one comes after 8.
        const Wave waves[] = {{_asteroidLeft, _asteroidStartLeft, 180, 3}, {_asteroidRight, _asteroidStartRight, 180, 2},
                              {_asteroidLeft, _asteroidStartLeft, 0, 3}};
        for (const Wave& wave : waves) {
            wave.cookie->SetWorldAt(wave.start->WorldAt());
            MoveToY(wave.cookie, _asteroidTarget->WorldAt().y, 3).SetEase(Ease::Linear);
            TurnTo(wave.cookie, wave.turn, 3).SetEase(Ease::Linear);
            co_await Seconds(wave.pause);
        }
        MoveToY(_asteroidBig, _asteroidTarget->WorldAt().y, 15).SetEase(Ease::Linear);  // slow enough to read, think and bite
        TurnTo(_asteroidBig, 180, 15).SetEase(Ease::Linear);
        co_await Seconds(2);
        if (!IsOver) Say(_rocket, "That one's too wide! Has nobody got teeth?");
    }

    Task<> Break() {
        const std::pair<SceneObject*, Vec2> pieces[] = {{_piece1, {-5, -1}}, {_piece2, {5, -1}}, {_piece3, {4, 3}}};
        for (auto& [piece, by] : pieces) {
            Show(piece);
            // Out of their parent, they don't vanish with the big cookie.
            piece->SetParent(nullptr);
            MoveBy(piece, by, 2).SetEase(Ease::Linear);
            TurnTo(piece, 180, 2).SetEase(Ease::Linear);
        }
        Hide(_asteroidBig);
        co_await Seconds(2);
        // A hit may have ended it in the meantime.
        if (IsOver) co_return;
        _rocket->isActive = false;
        _spaceshipSFX.Play();
        Show(_moon);
        MoveToY(_moon, 1.1f, 1);
        MoveTo(_rocket, {0, -0.9f}, 1.2f).SetEase(Ease::InOutSine);
        co_await Seconds(1.2f);
        Say(_moon, "Milk! And you've brought crumbs!");
        // What follows takes 0.9 + 0.4 + 0.5 = 1.8 seconds up to the moon's last words, well
        // within 3.2.
        Win(3.2f);
        co_await Seconds(0.9f);
        MoveTo(_rocket, {0.9f, 1.6f}, 0.4f);
        co_await TurnTo(_rocket, 115, 0.4f);     // cheers
        _splashSFX.Play();
        Show(moustache);
        MoveBy(_rocket, {3, 2}, 0.7f).SetEase(Ease::InQuad);
        co_await Seconds(0.5f);
        Say(_moon, "Aaah! Is there something on my face?");
    }

    bool _isBroken = false, _isBiting = false, _hasBitten = false, _hasSpilled = false;
    int _tilt = 0;                               // -1: to the left
};
