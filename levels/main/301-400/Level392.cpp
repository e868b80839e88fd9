// Turtle against rabbit. What she has under her bonnet isn't in the fable.
#include "game/play/Level.h"

class Level392 : public MainLevelBase {
    FIELD(Swiper*, _turtleBack);
    FIELD(Toucher*, _rockets);
    FIELD(SceneObject*, _turtle, _rabbit, _rabbitHappy, _rabbitSurprised, _rocketFire, champion, hatStand);
    FIELD(SoundGroup, _hornSFX, _spaceShipSFX);

    static constexpr float READY_STEADY = 4;      // until the race begins: the question wants to be read, and the crowd to be heard
    Tween _turtleTween, _rabbitTween;

    void OnCreate() override {
        _turtleTween = MoveToX(_turtle, 1.7f, 10).SetEase(Ease::Linear).SetDelay(READY_STEADY);
        _rabbitTween = MoveToX(_rabbit, 1.7f, 5).SetEase(Ease::Linear).SetDelay(READY_STEADY).OnComplete([this] {
            _turtleTween.Kill();
            Say(_rabbit, _rockets->isActive ? "First! Are those … rockets?" : "First! But what's rattling under that shell?");
            Fail(0);
        });
        _rockets->onClick += [this] { Launch(); };
        _turtleBack->swipeOptions[0].onSwiped += [this] {
            _rockets->isActive = true;
            _turtleBack->isActive = false;
            _turtleBack->Get<Collider>()->SetEnabled(false);
            _turtleBack->object->SetParent(object);
            LiftShell();
        };
        _turtleBack->onSwiped += [this] { if (_turtleBack->isActive) Say(_turtle, "No pushing!"); };
        _hornSFX.Play();
    }

    Task<> LiftShell() {
        AnswerLater(_turtle);
        Say(_turtle, "Well? Light them!");
        co_await MoveBy(_turtleBack, {0, 0.6f}, 0.1f);
        JumpTo(_turtleBack, hatStand->WorldAt(), 0.5f, 1, 0.6f);  // somebody in the crowd is wearing it now
    }

    Task<> Launch() {
        _rockets->isActive = false;
        _spaceShipSFX.Play();
        Show(_rocketFire);
        _turtleTween.Kill();
        _rabbitTween.Kill();
        ReplaceWith(_rabbitHappy, _rabbitSurprised);
        co_await MoveToX(_turtle, 5, 0.3f).SetEase(Ease::Linear);
        Show(champion);
        Win(2);
    }
};
