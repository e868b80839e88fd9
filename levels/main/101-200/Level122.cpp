// The last doughnut: a rude man is faster than old Mister Smith, unless the lights change.
#include "game/play/Level.h"

class Level122 : public MainLevelBase {
    FIELD(Toucher*, _box, _boxOpen);
    FIELD(std::vector<SceneObject*>, _lightColors);
    FIELD(TriggerEmitter*, _car);
    FIELD(SceneObject*, _man, _smith, _target, _targetCar, last);
    FIELD(CharacterAnimController*, old);
    FIELD(SoundGroup, dolapSFX, buttonSFX, crashSFX, eatSFX);

    void OnStart() override {
        MoveTo(_man, _target->WorldAt(), 8).SetEase(Ease::Linear).OnComplete([this] {
            if (!_boxOpen->isActive) return;     // the van is already coming for him
            Say(_man, "Mine!");
            Fail(0);
        });
        MoveTo(_smith, _target->WorldAt(), 9.5f).SetEase(Ease::Linear);
        for (SceneObject* walker : {_man, _smith}) ScaleTo(walker, 0.53f, 0.5f).SetLoops(FOREVER, Loop::Yoyo);
        last->Get<Dragger>()->onDragEnded += [this] {          // hidden from him
            if (last->Get<Dragger>()->WayFromHome() > 0.5f && Distance(last->WorldAt(), _smith->WorldAt()) > 1.5f) Answer(_man, "last");
        };
        _box->onClick += [this] {
            ReplaceWith(_box, _boxOpen);
            dolapSFX.Play();
        };
        _boxOpen->onClick += [this] {
            _boxOpen->isActive = false;
            ReplaceWith(_lightColors[0], _lightColors[1]);
            MoveTo(_car, _targetCar->WorldAt(), 4).SetEase(Ease::Linear);
            AnswerLater(_car);
            buttonSFX.Play();
        };
        _car->OnEnter("CustomTag1", [this] {
            Tweens::Kill(_smith);
            Tweens::Kill(_man);
            _car->isActive = false;
            Tweens::Kill(_car);                  // he lands on its mattresses
            JumpTo(_man, _man->WorldAt() + Vec2{-1, 1.3f}, 1, 1, 1).SetEase(Ease::Linear);
            TurnTo(_man, 100, 1);
            crashSFX.Play();
            Treat();
        });
    }

    Task<> Treat() {
        Win(5);
        last->Get<Dragger>()->CancelDrag(true);
        last->Get<Dragger>()->isActive = false;
        co_await Seconds(1.1f);
        _man->SetParent(_car->object);           // he sleeps, and the van drives on
        MoveBy(_car, {7, 0}, 2.2f).SetEase(Ease::InSine);
        co_await MoveTo(_smith, _target->WorldAt(), 2).SetEase(Ease::Linear);
        co_await MoveTo(last, _smith->WorldAt() + Vec2{-0.15f, 0.35f}, 0.4f);
        Hide(last);
        eatSFX.Play();
        old->PlayAnim("happy");
        Say(_smith, "Mmm! Still warm!");
    }
};
