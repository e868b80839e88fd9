// A mole on its way home, across the lanes of two lawn mowers. They stop at whatever stands in front of them.
#include "game/play/Level.h"

class Level238 : public MainLevelBase {
    FIELD(Toucher*, _prisoner, home);
    FIELD(TriggerEmitter*, _prisonerTrigger, cop1, cop2);
    FIELD(Picture*, tunnel);
    FIELD(SceneObject*, cop1Target, cop2Target, gnome, tallHat, shortHat, ball);
    FIELD(std::vector<SceneObject*>, relatives);
    FIELD(SoundGroup, _digSFX, _popSFX);
    FIELD(float, tunnelSpeed) = 0.6f;
    FIELD(float, manSpeed) = 0.6f;
    FIELD(float, cop1Speed) = 1;
    FIELD(float, cop2Speed) = 3;

    Tween t1, t2;
    int _inFront1 = 0, _inFront2 = 0;            // so many things stand in front of the mower
    bool _hasAsked = false, _isToAsk = false;
    double _pressedAt = 0;
    float _pulledTo = 9;                         // the mole is slower than a finger that shows him the way
    Sound digLoopSoundResult;

    void OnStart() override {
        t1 = Patrol(cop1, cop1Target, cop1Speed);
        t2 = Patrol(cop2, cop2Target, cop2Speed);
        for (auto [cop, inFront] : {std::pair{cop1, &_inFront1}, {cop2, &_inFront2}}) {
            cop->OnEnter("CustomTag1", [this, cop, inFront](Collider& obstacle) {
                ++*inFront;
                Bump(cop, obstacle.object);
            });
            cop->OnExit("CustomTag1", [inFront] { --*inFront; });
            cop->OnEnter("CustomTag2", [this] {
                if (IsOver) return;
                t1.Kill();
                t2.Kill();
                digLoopSoundResult.Stop();
                Say(_prisoner, "Ouch! My roof!");
                Fail(0);
            });
        }
        _prisoner->onPress += [this] {
            _pressedAt = Time::now;
            digLoopSoundResult.Stop();
            digLoopSoundResult = _digSFX.Start();
        };
        _prisoner->onRelease += [this] {
            bool isTap = Time::now - _pressedAt < 0.4;
            _isToAsk = !std::exchange(_hasAsked, true) || isTap;
        };
        home->onRelease += [this] {              // it doesn't come to him
            if (Input::IsAt(_prisoner, 1)) Answer(_prisoner, "poke");
        };
        _prisonerTrigger->OnEnter("CustomTag3", [this] { ComeHome(); });
    }

    void Bump(TriggerEmitter* cop, SceneObject* obstacle) {
        if (IsOver) return;
        if (obstacle == gnome && tallHat->IsShown()) {
            ReplaceWith(tallHat, shortHat);
            return Say(gnome, "My hat!");
        }
        if (obstacle == ball) TurnBy(ball, 360, 0.6f);
        Say(cop, "Beep? I'll wait.");
    }

    // All of them have heard that he's back, and come up to say hello.
    Task<> ComeHome() {
        if (IsOver) co_return;
        digLoopSoundResult.Stop();
        t1.Kill();
        t2.Kill();
        Win(3.2f);
        for (SceneObject* relative : relatives) {
            Show(relative);
            ScaleTo(relative, 0, 0.3f).From().SetEase(Ease::OutBack);
            _popSFX.Play();
            co_await Seconds(0.25f);
        }
        Say(cop1, "My lawn! MY LAWN!");
    }

    static Tween Patrol(TriggerEmitter* cop, SceneObject* target, float speed) {
        return MoveTo(cop, target->WorldAt(), speed).SetSpeedBased().SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Yoyo);
    }

    // Nobody parks on the mole's roof: who is stopped there rolls on until it's clear, or his way would be shut for good.
    void Drive(TriggerEmitter* cop, Tween& tween, int inFront) {
        if (cop->Get<Toucher>()->IsPressing) ++inFront;  // a finger on its nose
        float way = std::abs(cop->object->WorldAt().y - _prisoner->object->WorldAt().y);
        bool isOnRoof = way < 0.55f;
        // Who has set up something in his lane, but behind him, means to stop him as well.
        auto isInLane = [cop](SceneObject* thing) { return std::abs(thing->WorldAt().x - cop->object->WorldAt().x) < 0.6f; };
        bool isWarned = way < 1 && (isInLane(gnome) || isInLane(ball));
        if ((inFront > 0 || isWarned) && !isOnRoof) tween.Pause();
        else tween.Play();
    }

    void OnFrame() override {
        if (IsOver) return;
        Drive(cop1, t1, _inFront1);
        Drive(cop2, t2, _inFront2);
        if (_prisoner->IsPressing) _pulledTo = Input::At().x;
        else if (_prisoner->object->at.x <= _pulledTo) {
            digLoopSoundResult.Stop();
            if (std::exchange(_isToAsk, false)) Answer(_prisoner, "poke");
            return;
        }
        tunnel->SetSize(tunnel->Size() + Vec2{Time::delta * tunnelSpeed, 0});
        _prisoner->object->at.x -= Time::delta * manSpeed;
    }
};
