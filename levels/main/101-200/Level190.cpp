// Three robots and one jet of water: it gets them all when they stand in the same puddle.
#include "game/play/Level.h"

class Level190 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, _bot1Pos, _bot2Pos);
    FIELD(TriggerEmitter*, _bot1, _bot2, _bot3);
    FIELD(Toucher*, _smith);
    FIELD(Dragger*, _joe);
    FIELD(SceneObject*, _joeArm, _bullet, _explosion, _sparks);
    FIELD(SoundGroup, _swordSFX, _splashSFX, _gunSFX, _glitchedSFX, _robotSFX);

    size_t _bot1Index = 0, _bot2Index = 0;
    Tween _sway1, _sway2, _sway3;
    Sound soundLoopResult;

    void OnCreate() override {
        soundLoopResult = _robotSFX.Start();
        _sway3 = MoveBy(_bot3, {-0.1f, 0}, 0.7f).SetLoops(FOREVER, Loop::Yoyo);
        _sway1 = MoveBy(_bot1, {0.1f, 0}, 0.75f).SetLoops(FOREVER, Loop::Yoyo);
        _sway2 = MoveBy(_bot2, {-0.1f, 0}, 0.8f).SetLoops(FOREVER, Loop::Yoyo);
        _bot1->onTriggerStay2D += [this](Collider&) { Hit(_bot1, _sway1, _bot1Pos, _bot1Index); };
        _bot2->onTriggerStay2D += [this](Collider&) { Hit(_bot2, _sway2, _bot2Pos, _bot2Index); };
        _joe->onDragEnded += [this] {            // a step short; the noodle is long
            Vec2 tip = _joe->object->WorldAt() + Vec2{1, 0.15f};
            if (Distance(tip, _bot1->object->WorldAt()) < 1) Hit(_bot1, _sway1, _bot1Pos, _bot1Index);
            else if (Distance(tip, _bot2->object->WorldAt()) < 1) Hit(_bot2, _sway2, _bot2Pos, _bot2Index);
            else if (Distance(tip, _bot3->object->WorldAt()) < 1) Answer(_bot3, "_joe");
            if (_bot1Index == 1 || _bot2Index == 1) _joe->ResetPosition();  // well done: the puddle has nothing to say
        };
        _bot3->OnEnter("Object", [this] { EndFight(); });
        _smith->onClick += [this] {
            Show(_bullet);
            _gunSFX.Play();
            MoveTo(_bullet, _bot3->object->WorldAt(), 1);
        };
    }

    // One stroke pushes it all the way.
    Task<> Hit(TriggerEmitter* bot, Tween& sway, const std::vector<SceneObject*>& places, size_t& index) {
        if (IsOver || index != 0) co_return;
        ++index;
        _swordSFX.Play();
        Swing();
        co_await Seconds(0.25f);
        sway.Kill();
        co_await MoveTo(bot, places[0]->WorldAt(), 0.25f);
        co_await MoveTo(bot, places[1]->WorldAt(), 0.3f).SetEase(Ease::OutSine);
        ++index;
        _splashSFX.Play();
        AnswerLater(bot);
        if (_bot1Index == 2 && _bot2Index == 2) AnswerLater(_bot3);
        Answer(bot, "poke");
    }

    Task<> Swing() {
        co_await TurnTo(_joeArm, 12, 0.2f);
        co_await TurnTo(_joeArm, -12, 0.2f);
        co_await TurnTo(_joeArm, 0, 0.3f);
    }

    Task<> EndFight() {
        _sway3.Kill();
        Hide(_bullet);
        Show(_explosion);
        _glitchedSFX.Play();
        bool isAll = _bot1Index == 2 && _bot2Index == 2;
        if (isAll) {
            soundLoopResult.Stop();
            Show(_sparks);
            Say(_bot3, "EXTERMI… BLUB.");
            TurnTo(_bot1, -90, 0.5f);
            TurnTo(_bot2, -90, 0.5f);
        } else {
            Say(_bot1Index < 2 ? _bot1 : _bot2, "HA-HA. MY-FEET-ARE-DRY.");
        }
        co_await TurnTo(_bot3, -90, 0.5f);
        isAll ? Win(1) : Fail(0);
    }
};
