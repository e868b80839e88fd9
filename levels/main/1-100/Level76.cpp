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
    static constexpr float SPEED = 2, STEP = 0.25f;  // in a second, and the seconds that a tap is good for
    float _walked = 0;                           // seconds since an arrow was pressed
    Toucher* _goesOn = nullptr;                  // the one that was only tapped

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
            arrow->onPress += [this] {
                buttonSFX.Play();
                _goesOn = nullptr;
                _walked = 0;
            };
            arrow->onRelease += [this, arrow] { if (_walked < STEP) _goesOn = arrow; };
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
        auto towards = [this](Toucher* arrow) { return float(arrow->IsPressing || arrow == _goesOn); };
        Vec2 step{towards(_right) - towards(_left), towards(_up) - towards(_down)};
        if (step == Vec2{}) return;
        _walked += Time::STEP;
        if (_walked >= STEP) _goesOn = nullptr;
        _catRb->MoveTo(_catRb->object->WorldAt() + step * SPEED * Time::STEP);
    }
};
