// A cat on her way through a hedge. One piece of it is a hedgehog.
#include "game/play/Level.h"

class Level76 : public MainLevelBase {
    FIELD(TriggerEmitter*, _mouse, ledge);
    FIELD(Body*, _catRb);
    FIELD(Toucher*, _right, _left, _up, _down);
    FIELD(Toucher*, hedgehog);
    FIELD(SceneObject*, cat, hedgehogPicture, kiss);
    FIELD(SoundGroup, buttonSFX, hogSFX);

    bool _isPricked = false, _isSniffing = false;
    float _walked = 0;                           // since an arrow was pressed

    void OnCreate() override {
        Sniff();
        _mouse->OnEnter("CustomTag1", [this] {
            Show(kiss);
            Tweens::Kill(hedgehogPicture);
            hedgehogPicture->scale.x = -1;       // looks where it goes
            MoveTo(hedgehogPicture, {0.75, 1.8}, 0.7f);
            Say(hedgehogPicture, "Did somebody say cheese?");
            Win(1.5f);
        });
        for (Toucher* arrow : {_right, _left, _up, _down}) {
            arrow->onPress += [this] { buttonSFX.Play(); };
            arrow->onRelease += [this] {
                if (_walked < 0.3f && !IsOver) Say(cat, "That was one paw. Keep pressing!");
                _walked = 0;
            };
        }
        hedgehog->onPress += [this] { GoAway(); };   // tapped, or pushed aside
        ledge->OnEnter("CustomTag1", [this] { Say(_mouse, "So near! But I live upstairs."); });
        hedgehog->Get<TriggerEmitter>()->onCollisionEnter2D += [this](const Collision&) {
            if (!hedgehog->isActive) return;
            _isPricked = true;
            hedgehogPicture->Get<Picture>()->SetState("awake");
            Say(cat, "Ouch! Since when do bushes prick?");
        };
    }

    // He keeps still among the leaves, but now and then he has to sniff.
    Task<> Sniff() {
        while (hedgehog->isActive && !_isPricked) {
            hedgehogPicture->Get<Picture>()->SetState(std::exchange(_isSniffing, !_isSniffing) ? "asleep" : "leaves");
            co_await Seconds(_isSniffing ? 2.2f : 0.9f);
        }
    }

    Task<> GoAway() {
        hedgehog->isActive = false;
        hogSFX.Play();
        Say(hedgehogPicture, "You found me!");
        hedgehogPicture->Get<Picture>()->Become("hedgehog");
        co_await MoveBy(hedgehogPicture, {0, 0.25f}, 0.3f).SetLoops(2, Loop::Yoyo);
        hedgehog->Get<Collider>()->SetEnabled(false);
        co_await MoveTo(hedgehogPicture, {-0.2, 1}, 1.2f).SetEase(Ease::InOutSine);   // there is room on the hedge
    }

    void OnPhysicsStep() override {
        if (IsOver) return;
        Vec2 step{float(_right->IsPressing) - float(_left->IsPressing), float(_up->IsPressing) - float(_down->IsPressing)};
        if (step == Vec2{}) return;
        _walked += Time::STEP;
        _catRb->MoveTo(_catRb->object->WorldAt() + step * Time::STEP);
    }
};
