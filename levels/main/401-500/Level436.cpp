// A car without petrol, on a road that hangs on a single bolt.
#include "game/play/Level.h"

class Level436 : public MainLevelBase {
    FIELD(Rotator*, line);
    FIELD(SceneObject*, car, can, coin, cart, bolt);
    FIELD(SoundGroup, _slideSFX, _carHornSFX);

    bool _wasWrong = false, _hasCrept = false;
    double _pressedAt = 0;                   // the road
    float _tilted = 0;                       // for so many seconds

    void OnStart() override {
        coin->Get<Dragger>()->onDragEnded += [this] {
            if (line->isActive && Distance(coin->WorldAt(), bolt->WorldAt() - Vec2{0, 0.15f}) < 0.6f) TurnScrew();
        };
        bolt->Get<Swiper>()->swipeOptions[0].onSwiped += [this] { if (line->isActive) Unscrew(); };  // it is loose enough for fingers
        car->Get<Swiper>()->swipeOptions[0].onSwiped += [this] {
            if (!line->isActive) return;
            PunchPlace(car, {0.25f, 0}, 0.5f);
            Say(car, "By hand? That will take till Tuesday.");
        };
        line->onPress += [this] { _pressedAt = Time::now; };
        line->onRelease += [this] {              // from here it tips over by itself, and under a thumb that rests on its right end
            bool isWeighedDown = Input::At().x > 1 && Time::now - _pressedAt > 0.5;
            if (line->isActive && (line->object->turn < -2 || (isWeighedDown && line->object->turn < 2))) Tip(0.3f);
        };
        line->onRotate += [this](float angle) {
            if (line->isActive && angle > 10 && !std::exchange(_wasWrong, true)) Say(car, "I can't roll uphill!");
            if (angle > -20 || !line->isActive) return;
            line->isActive = false;
            line->object->turn = -20;
            MoveLocalBy(car, {10, 0}, 1).SetEase(Ease::InSine);
            _slideSFX.Play();
            for (SceneObject* thing : {can, coin})   // swept off, the road is needed
                if (thing->Get<Dragger>()->isActive) MoveBy(thing, {6, 0}, 0.8f).SetEase(Ease::InSine);
            _carHornSFX.Play(0.2f);
            Say(car, "Wheeee!");
            Win(5);
            ComeBack();
        };
    }

    // A coin fits every screw.
    void TurnScrew() {
        coin->Get<Dragger>()->CancelDrag(false);
        coin->Get<Dragger>()->isActive = false;
        coin->SetWorldAt(bolt->WorldAt());
        coin->scale = {0.25f, 1};
        TurnBy(coin, -120, 0.6f);
        Unscrew();
    }

    void Unscrew() {
        TurnBy(bolt, -120, 0.6f);
        Tip(0.6f);
    }

    void Tip(float seconds) { TurnTo(line, -20, seconds).OnComplete([this] { line->onRotate(-20); }); }

    // It has found something that runs without petrol.
    Task<> ComeBack() {
        co_await Seconds(1.7f);
        Show(cart);
        _carHornSFX.Play();
        JumpTo(cart, cart->at - Vec2{4.75f, 0}, 0.12f, 6, 1.8f);
        co_await Seconds(1.8f);
        Say(cart, "One horsepower. It runs on carrots!");
    }

    // Who tilts the phone tilts the road.
    void OnFrame() override {
        if (line->isActive && Input::Acceleration().x < -0.3f && !std::exchange(_wasWrong, true)) Say(car, "I can't roll uphill!");
        if (line->isActive && Input::Acceleration().x > 0.15f && !std::exchange(_hasCrept, true)) Say(car, "I only need a little push.");
        float before = _tilted;
        _tilted = Input::Acceleration().x > 0.3f ? _tilted + Time::delta : 0;
        if (IsOver || before > 0.3f || _tilted <= 0.3f) return;
        Tip(0.4f);
    }
};
