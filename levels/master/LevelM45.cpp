// A man whose car is blocked by three others. Each of their owners has to be brought to his car.
#include "game/play/Level.h"

// Gets three owners to their cars and then lets the last car go. Two come out through a shared
// door, one for a press on doorToucher, the other when the cart has been pushed far enough; the
// third is set running when the psycho is dragged past the middle. All paths end in Leave, where
// _carCounter notes each departure and the third one starts the last car. The coroutines hold
// references into cars, so that list must not change size meanwhile.
class LevelM45 : public MainLevelBase {
    struct Car {
        FIELD(SceneObject*, car, owner) = nullptr;
        FIELD(std::vector<SceneObject*>, tires);
    };
    struct Victim {
        FIELD(SceneObject*, transform) = nullptr;
        FIELD(Vec2, rightTargetPosition, leftTargetPosition);
        Tween _tween;
        std::optional<bool> _right;

        // _right is empty until the first call, so that one counts as a turn whichever way it
        // goes. After that the same direction returns false and leaves the running tween alone,
        // which matters because Chase asks again and again during a drag.
        bool Go(bool right) {                    // whether he turns
            if (_right == right) return false;
            _right = right;
            _tween.Kill();
            auto* person = transform->Get<CharacterAnimController>();
            person->PlayAnim("run");
            person->ShowMood("panicking", 20);   // not for fun
            _tween = MoveLocalTo(transform, right ? rightTargetPosition : leftTargetPosition, 1).SetEase(Ease::Linear);
            return true;
        }
    };
    FIELD(PageChanger*, pageChanger);
    FIELD(SceneObject*, stowaway, happyMouth, hitSign, doorRight, doorLeft, psychoMidPoint);
    FIELD(Toucher*, doorToucher, shoppingCart, hisBody);
    FIELD(Swiper*, trolleyPull);
    FIELD(Dragger*, psycho);
    FIELD(std::vector<Car>, cars);               // the last one is his
    FIELD(std::vector<Victim>, victims);
    FIELD(SoundGroup, doorSFX, cartSFX, hitSFX, carSFX, screamSFX, cheerSFX);

    bool _isDoorOpen = false;
    int _pushes = 0, _carCounter = 0, _shopperCounter = 0;

    void OnStart() override {
        doorToucher->onPress += [this] {
            doorToucher->isActive = false;
            OpenDoor(cars[1]);
        };
        shoppingCart->onPress += [this] {
            ++_pushes;
            cartSFX.Play();
        };
        // From 0 the swipe goes straight to 2: PushCart passes its first wait, skips the answer
        // meant for exactly one push and finds the second wait already met.
        trolleyPull->swipeOptions[0].onSwiped += [this] { _pushes = 2; };  // all the way in one go is fine, too
        PushCart();
        hisBody->onRelease += [this] {           // the horn is loud, but not loud enough
            if (_shopperCounter != 1) return;
            cheerSFX.Play();
            Say(doorToucher, "Another one is still shopping. He can't hear you.");
        };
        psycho->onDrag += [this] { Chase(); };
    }

    Task<> PushCart() {
        co_await Until([this] { return _pushes > 0; });
        co_await MoveLocalBy(shoppingCart, {-1, 0}, 0.5f).SetEase(Ease::OutQuad);  // it rolls, a bit
        if (_pushes == 1) Answer(shoppingCart, "doorToucher");
        co_await Until([this] { return _pushes > 1; });
        shoppingCart->isActive = false;
        co_await MoveLocalTo(shoppingCart, {-0.5f, -1.3f}, 0.8f).SetEase(Ease::Linear);
        hitSFX.Play();
        Sequence().Append(ScaleTo(hitSign, 1, 0.2f).SetEase(Ease::OutBack)).Wait(0.5f).Append(ScaleTo(hitSign, 0, 0.2f));
        OpenDoor(cars[0]);
    }

    void Chase() {
        if (!psycho->isActive) return;
        bool isPastMiddle = psycho->object->WorldAt().x > psychoMidPoint->WorldAt().x;
        psycho->object->scale.x = isPastMiddle ? -1 : 1;
        bool isNew = false;
        // The |= calls Go even if isNew is already true; a short-circuit || would leave the
        // remaining victims standing.
        for (auto& victim : victims) isNew |= victim.Go(!isPastMiddle);
        if (isNew) screamSFX.Play();
        if (!isPastMiddle) {
            if (isNew) WaitAndDo(1.5f, [this] { if (psycho->isActive && !psycho->IsDragging) Answer(psycho, "poke"); });
            return;
        }
        psycho->CancelDrag();
        psycho->isActive = false;
        // The victims' run takes 1 s, so the page and the car wait that long.
        WaitAndDo(1, [this] {
            if (pageChanger->CurrentPageNo == 2) pageChanger->MovePage(false);  // the player may have turned back already
            Leave(cars[2], 0);
        });
    }

    Task<> OpenDoor(Car& car) {
        co_await Until([this] { return !_isDoorOpen; });   // one after the other
        _isDoorOpen = true;
        if (++_shopperCounter == 2) AnswerLater(doorToucher);
        Show(car.owner);
        doorSFX.Play();
        MoveLocalToX(doorRight, 1.2f, 0.5f);
        co_await MoveLocalToX(doorLeft, -1.2f, 0.5f);
        co_await MoveLocalToY(car.owner, -0.4f, 0.4f).SetEase(Ease::Linear);
        // Not awaited: the door closes while the owner is still walking, and the next one needn't
        // wait for the car to drive off.
        Leave(car, 0.2f);
        MoveLocalToX(doorRight, 0.52f, 0.5f);
        co_await MoveLocalToX(doorLeft, -0.52f, 0.5f);
        _isDoorOpen = false;
    }

    Task<> Leave(Car& car, float delay) {
        // The call for the last car raises the counter to 4, so this block can't run twice. His
        // 2.5 s delay, 1 s walk and 1.3 s drive make 4.8 s, inside the 5 given to Win.
        if (++_carCounter == 3) {
            Show(happyMouth);
            Leave(cars.back(), 2.5f);
            cheerSFX.Play();
            Win(5);
        }
        Show(car.owner);
        car.owner->SetParent(car.car);
        co_await MoveLocalTo(car.owner, {0.1f, 0}, 1).SetEase(Ease::Linear).SetDelay(delay);
        Hide(car.owner);
        carSFX.Play();
        for (auto* tire : car.tires) TurnBy(tire, -180, 0.5f).SetEase(Ease::Linear).SetLoops(4, Loop::Add);
        // Compared by address, so Leave has to get the element of cars itself and not a copy.
        if (&car == &cars.back()) {              // he gets as far as the middle of the road
            Show(stowaway);
            co_await MoveLocalToX(car.car, 0.3f, 1.3f).SetEase(Ease::InOutQuad);
            Say(car.car, "Er … where to?");
            co_return;
        }
        FadeTreeTo(car.car, 0, 2).SetDelay(1);
        co_await MoveLocalToX(car.car, 6, 2.5f).SetEase(Ease::InQuad);
        Hide(car.car);
    }
};
