// A poisonous snail is slow, but it never gives up. Fire stops it once, and ice for good.
#include "game/play/Level.h"

class LevelM12 : public MainLevelBase {
    FIELD(TriggerEmitter*, _stick, _fire, _hand, _snailTrigger, _snail2Trigger);
    FIELD(Toucher*, _goLeftBtn);
    FIELD(Swiper*, _swiper);
    FIELD(Dragger*, _coveredStick);
    FIELD(SceneObject*, _man, _man2, _burningStick, _stickCloth, _stickFire, _scene1, _scene2, _snail, _poisonedFace1, _poisonedFace2, _manHand,
          _manScene1Face1, _manScene1Face2, _snailSadScene1, _snailAngryScene2, _frozenMan, _nakedMan, _snail2, _sceneBtn, _manclothes, _manZipper,
          _snailTarget, _manTarget, _snail2Target, _snail2Target2);
    FIELD(SoundGroup, clothSFX, fireSFX, snailSFX, runSFX, sickSFX, zipSFX, freezeSFX);

    FIELD(SceneObject*, runner, walker, scarf);
    int _zipTaps = 0;
    bool _isWarned = false, _canBurn = false, _isBurn = false, _canPoison = true, _canPoison2 = true;
    Tween _moveSnail, _moveSnail2, _moveMan;

    void OnStart() override {
        _coveredStick->isActive = false;
        _moveSnail = MoveTo(_snail, _snailTarget->WorldAt(), 20).SetEase(Ease::Linear);
        _stick->OnEnter("CustomTag1", [this] { Wrap(); });
        runner->Get<Toucher>()->onRelease += [this] {         // pulled to the left, he needs no arrow
            bool isTorch = std::abs(Input::At().x - runner->WorldAt().x) < 0.8f || Input::IsAt(_coveredStick, 1.2f);
            if (_isBurn && _canPoison && isTorch) TakeTorch(_coveredStick->object);  // who is tapped fetches it himself
            else if (_goLeftBtn->isActive && Input::At().x < runner->WorldAt().x - 1) {
                if (_canPoison) Answer(runner, "_snail");     // to the fire or the scarf, perhaps
                else GoLeft();
            }
        };
        _fire->Get<Toucher>()->onRelease += [this] {          // pulled to her, or to him
            if (std::abs(Input::At().x - _fire->object->WorldAt().x) < 1) return;
            if (!_canBurn) Say(runner, "If I had something hot …");
            else if (_isBurn && Distance(_coveredStick->object->WorldAt(), _fire->object->WorldAt()) < 1) TakeTorch(_coveredStick->object);
        };
        _snailTrigger->Get<Toucher>()->onRelease += [this] {  // pulled to the fire
            if (!_canBurn && Input::IsAt(_fire, 1)) Say(runner, "If I had something hot …");
        };
        _fire->OnEnter("CustomTag2", [this] {
            if (!_canBurn || _isBurn) return;
            _isBurn = true;
            Show(_stickFire);
            _coveredStick->letGo = WhenLetGo::Fall;  // at home it would frighten the snail by itself
            fireSFX.Play();
        });
        _hand->OnEnter("CustomTag2", [this](Collider& tip) {
            if (_isBurn) TakeTorch(tip.object->Parent());
        });
        _coveredStick->onDragEnded += [this] {   // a bit beside him or her is near enough for a fire
            Vec2 at = _coveredStick->object->WorldAt();
            if (_isBurn && (Distance(at, _manHand->WorldAt()) < 1.5f || Distance(at, _snail->WorldAt()) < 1.1f)) TakeTorch(_coveredStick->object);
        };
        _goLeftBtn->onClick += [this] { GoLeft(); };
        _snailTrigger->OnEnter("CustomTag2", [this](Collider& tip) {  // a burning stick impresses her from anybody's hand
            if (_isBurn) TakeTorch(tip.object->Parent());
        });
        _snailTrigger->OnEnter("CustomTag3", [this] { Poison(_canPoison, _poisonedFace1, {_moveMan, _moveSnail}); });
        _snail2Trigger->OnEnter("CustomTag3", [this] { Poison(_canPoison2, _poisonedFace2, {_moveSnail2}); });
        _snail2Trigger->Get<Toucher>()->onRelease += [this] { if (_canPoison2) Answer(_snail2Trigger, "poke"); };  // pulled to him, too
        _swiper->swipeOptions[0].onSwiped += [this] { Undress(); };  // the zip goes down, and a coat comes off any way
        _swiper->Get<Toucher>()->onClick += [this] {          // who has heard all he has to say may tap it open
            if (_canPoison2) ++_zipTaps > 3 ? void(Undress()) : Answer(walker, "poke");
        };
    }

    void Wrap() {
        ReplaceWith(scarf, _stickCloth);
        _canBurn = true;
        _coveredStick->isActive = true;
        AnswerLater(_coveredStick);              // it isn't bare now
        clothSFX.Play();
    }

    void Poison(bool canPoison, SceneObject* face, std::vector<Tween> moves) {
        if (!canPoison || IsOver) return;
        Show(face);
        for (auto& move : moves) move.Kill();
        sickSFX.Play();
        Say(face, "It licked me! Everything turns green …");
        Fail(1.8f);
    }

    Task<> TakeTorch(SceneObject* stick) {
        if (!stick->IsShown()) co_return;
        Hide(stick);
        ReplaceWith(_manHand, _burningStick);
        ReplaceWith(_manScene1Face1, _manScene1Face2);
        Show(_snailSadScene1);
        _moveSnail.Kill();
        _canPoison = false;
        AnswerLater(_snailTrigger);
        snailSFX.Play();
        co_await Seconds(0.5f);
        MoveToY(_snail, -0.2f, 0.5f);
    }

    Task<> GoLeft() {
        if (_canPoison && !std::exchange(_isWarned, true)) {
            Answer(runner, "_snail");
            co_return;
        }
        _goLeftBtn->isActive = false;
        runSFX.Play();
        _moveMan = MoveTo(_man, _manTarget->WorldAt(), 1).SetEase(Ease::Linear);
        co_await _moveMan;
        if (IsOver) co_return;                   // he ran into the snail
        Hide(_sceneBtn);
        ReplaceWith(_scene1, _scene2);
        co_await Seconds(1.5f);
        Show(_snail2);
        _moveSnail2 = MoveTo(_snail2, _snail2Target->WorldAt(), 22).SetEase(Ease::Linear);
    }

    Task<> Undress() {
        if (!_canPoison2 || IsOver) co_return;
        _canPoison2 = false;
        _moveSnail2.Kill();
        Hide(_snailAngryScene2);
        Show(_manZipper);
        zipSFX.Play();
        co_await Seconds(1);
        ReplaceWith(_man2, _nakedMan);
        Show(_manclothes);
        co_await Seconds(2);
        ReplaceWith(_nakedMan, _frozenMan);
        freezeSFX.Play();
        Win(3.6f);
        co_await Seconds(0.3f);
        co_await JumpTo(_manclothes, _snail2->WorldAt() + Vec2{0.1f, 0.25f}, 1, 1, 0.6f);
        _manclothes->SetParent(_snail2);         // he doesn't need it now
        Say(_snail2, "Brr! I'll take the coat.");
        co_await Seconds(1);
        co_await TiltTo(_snail2, {0, 180}, 0.1f);
        MoveTo(_snail2, _snail2Target2->WorldAt(), 5).SetEase(Ease::Linear);
    }
};
