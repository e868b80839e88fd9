// Somebody falls, and a friend lends him a hand: it is a very long one. Who hangs on it wants to be pulled up, too.
#include "game/play/Level.h"

class Level102 : public MainLevelBase {
    FIELD(TriggerEmitter*, _fallingArm);
    FIELD(SceneObject*, _happyStandingMan, _happyFallingMan, _sadFallingMan, _sadStandingMan);
    FIELD(Picture*, _hand);
    FIELD(Dragger*, _handDragger, mattress);
    FIELD(SceneObject*, _bottomLines, _upperLines);
    FIELD(TweenAnimation*, _fallingManAnimation);
    FIELD(Swiper*, pull);                        // anywhere, as soon as he hangs there
    FIELD(SoundGroup, screamSFX, appearSFX, snapSFX);

    bool _isOtherHand = false, _isBrought = false, _isPulled = false;
    std::optional<Vec2> _caughtAt;               // by a finger that hasn't let go since

    void OnCreate() override {
        screamSFX.Play();
        _handDragger->onDragStarted += [this] { appearSFX.Play(); };
        _handDragger->onDragEnded += [this] {
            if (_handDragger->WayFromHome() > 0.6f) Say(_sadStandingMan, "It stretches! Further!");
            else Answer(_handDragger, "poke");
        };
        _fallingArm->OnEnter("CustomTag1", [this] {
            _fallingArm->isActive = false;
            ReplaceWith(_sadFallingMan, _happyFallingMan);
            ReplaceWith(_sadStandingMan, _happyStandingMan);
            _handDragger->isActive = false;
            _handDragger->CancelDrag();
            _handDragger->object->SetWorldAt(_fallingArm->object->WorldAt());
            Hide(_bottomLines);
            Hide(_upperLines);
            _fallingManAnimation->tween.Kill();
            Dangle();
        });
        pull->onSwiped += [this] { SnapBack(); };
        pull->Get<Toucher>()->onClick += [this] {
            if (pull->object->IsShown()) Say(_happyFallingMan, "Pull! Pull!");
        };
        mattress->onDragEnded += [this] {
            Vec2 at = mattress->object->WorldAt(), man = _fallingManAnimation->object->WorldAt();
            bool isBelow = std::abs(at.x - man.x) < 0.8f && at.y < man.y;
            if (isBelow && Distance(at, mattress->InitialPosition) > 0.2f) Say(mattress, "Not me! It's my day off!");
        };
    }

    // Who only watches sees him get up as well.
    void Dangle() {
        if (Input::Touches().empty()) Show(pull);
        else _caughtAt = Input::At();
        appearSFX.Play();
        for (SceneObject* hanging : {_fallingManAnimation->object, _handDragger->object})
            MoveBy(hanging, {0, -0.7f}, 0.8f).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo);
        Say(_happyFallingMan, "Thanks! … And who pulls me up?");
        WaitAndDo(14, [this] { SnapBack(); });
    }

    // His other hand is as good. And whoever brings the falling man to him hears what is missing.
    void Reach() {
        bool isOther = false;
        for (const Touch& touch : Input::Touches()) {
            if (Distance(touch.startedAt, {-2.5f, 1}) < 0.5f && Distance(touch.at, touch.startedAt) > 0.3f) {
                isOther = true;
                _handDragger->object->SetWorldAt(touch.at);
            }
            _isBrought = touch.startedAt.x > 0.8f && touch.startedAt.y > -0.8f && touch.at.x < -0.2f;
        }
        if (Input::Touches().empty() && std::exchange(_isBrought, false)) Say(_sadStandingMan, "My arms are too short!");
        if (_isOtherHand && !isOther) MoveTo(_handDragger, _handDragger->InitialPosition, 0.3f);
        _isOtherHand = isOther;
    }

    void OnFrame() override {
        if (_sadStandingMan->IsShown()) Reach();
        else if (_caughtAt) PullWithSameFinger();
    }

    // Who still holds the hand pulls at once, but may reach a bit further before.
    void PullWithSameFinger() {
        Vec2 way = Input::At() - *_caughtAt;
        if (Input::Touches().empty()) {
            _caughtAt.reset();
            Show(pull);
        } else if (way.x > 0) _caughtAt = Input::At();
        else if (Length(way) > 0.5f) SnapBack();
    }

    // The arm is of rubber, after all.
    Task<> SnapBack() {
        if (std::exchange(_isPulled, true)) co_return;
        _caughtAt.reset();
        Hide(pull);
        Win(3.3f);
        for (SceneObject* hanging : {_fallingManAnimation->object, _handDragger->object}) Tweens::Kill(hanging);
        snapSFX.Play();
        for (SceneObject* helper : {_happyStandingMan, _hand->object}) MoveBy(helper, {-0.4f, 0}, 0.5f);  // there is room for two
        MoveTo(_handDragger, {-1.45f, 0.4f}, 0.5f).SetEase(Ease::InBack);
        co_await MoveTo(_fallingManAnimation, {-1.1f, -0.5f}, 0.5f).SetEase(Ease::InBack);
        Juice::Bounce(_fallingManAnimation);
        co_await Seconds(0.5f);                  // but it has seen better days
        appearSFX.Play();
        MoveTo(_handDragger, {-1.5f, -2.3f}, 0.8f).SetEase(Ease::OutBounce);
        Say(_happyStandingMan, "Now I can tie my shoes standing up!");
    }

    // The arm reaches from the shoulder to the hand.
    void OnAfterFrame() override {
        Vec2 way = _hand->object->WorldAt() - _handDragger->object->WorldAt();
        _hand->object->SetWorldTurn(AngleOf(way));
        _hand->size.x = Length(way) / _hand->object->WorldScale().x;
    }
};
