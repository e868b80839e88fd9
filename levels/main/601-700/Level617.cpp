// Nobody stops for Granny, until she points a hair dryer at the road. It looks just like a speed camera.
#include "game/play/Level.h"

// Sends two cars past the woman in a loop until the dryer reaches her arm, then stops both and
// lets her cross. The flag hasWomanGun links the parts: both ways of handing over the dryer lead
// to EnableWomanGun, which sets it, and each car's coroutine reads it between passes. A car
// therefore finishes its pass and its pause before it comes in again to brake. The first car to
// stand still starts the walk.
class Level617 : public MainLevelBase {
    struct Car {
        FIELD(SceneObject*, StartPoint, EndPoint, StopPoint, carTransform);
        FIELD(Picture*, carSprite);
    };
    FIELD(Car, blueCar, redCar);
    FIELD(SceneObject*, womanArmWithCane, womanArmWithGun, droppingCane, womanTransform, womanWalkEndPoint, photo);
    FIELD(TriggerEmitter*, womanArmTE);
    FIELD(Dragger*, dryer, stopSign);
    FIELD(GrannyAnimController*, granny);
    // A duration in seconds, not a speed: a larger value makes the cars slower.
    FIELD(float, carSpeeds);
    FIELD(SoundGroup, passSFX, brakeSFX, caneSFX);

    bool hasWomanGun = false, isWomanWalking = false;

    void OnStart() override {
        AnimateCarCor(blueCar, 0.2f, 0.5f, true);
        AnimateCarCor(redCar, 0.4f, 0.8f, false);
        womanArmTE->OnEnter("CustomTag1", [this] {
            Hide(dryer);
            EnableWomanGun();
        });
        dryer->onDragEnded += [this] {
            Vec2 at = dryer->object->WorldAt();
            if (!hasWomanGun && at.x > 1.2f && at.y > -2.6f) Fetch();
        };
        stopSign->onDragEnded += [this] {        // put up anywhere by the road
            Vec2 at = stopSign->object->WorldAt();
            if (std::abs(at.x) > 1.2f && at.y > -2.6f) Answer(womanTransform, "stopSign");
        };
    }

    // Over there, by the sign, is a good place for a speed camera, but somebody has to hold it.
    Task<> Fetch() {
        dryer->CancelDrag(false);
        dryer->isActive = false;
        // The flight ends at the arm's trigger, so OnEnter may already have armed her on the way.
        // The check after it keeps the sounds and words from coming twice.
        co_await JumpTo(dryer, womanArmTE->object->WorldAt(), 0.8f, 1, 0.5f);
        if (hasWomanGun) co_return;
        Hide(dryer);
        EnableWomanGun();
    }

    void EnableWomanGun() {
        hasWomanGun = true;
        Show(droppingCane);
        caneSFX.Play(0.4f);
        ReplaceWith(womanArmWithCane, womanArmWithGun);
        granny->PlayAnim("cool");
        Say(granny, "Smile, please!");
    }

    Task<> AnimateCarCor(Car& car, float initialWaitTime, float carCoolDownTime, bool isMovingAway) {
        Hide(car.carTransform);
        co_await Seconds(initialWaitTime);
        while (!hasWomanGun) {
            car.carSprite->SetAlpha(isMovingAway ? 1.0f : 0.0f);
            // The fade takes a fifth of the pass: at the far end for a car moving away, at the
            // start for one coming closer. With carSpeeds at 5, the first fades from second 4 to
            // 5, the other appears from 0 to 1.
            FadeTo(car.carSprite, isMovingAway ? 0 : 1, carSpeeds * 0.2f).SetEase(Ease::Linear).SetDelay(isMovingAway ? carSpeeds * 0.8f : 0);
            Show(car.carTransform);
            passSFX.Start().FadeTo(0.3f, 0.01f);     // they pass for as long as the level lasts
            Drive(car, car.EndPoint);
            co_await Seconds(carSpeeds);
            Hide(car.carTransform);
            co_await Seconds(carCoolDownTime);
        }
        Show(car.carTransform);
        // Ends what is left of the last pass before Drive puts the car back at its start, or two
        // tweens would pull at it.
        Tweens::Kill(car.carTransform);
        FadeTo(car.carSprite, 1, 0.1f);
        brakeSFX.Play();
        co_await Drive(car, car.StopPoint);
        LetWomanWalk();
    }

    Tween Drive(Car& car, SceneObject* to) {
        car.carTransform->SetWorldAt(car.StartPoint->WorldAt());
        car.carTransform->scale = car.StartPoint->scale;
        MoveTo(car.carTransform, to->WorldAt(), carSpeeds).SetEase(Ease::Linear);
        // Moving and scaling take equally long, so awaiting the scaling alone also covers the
        // move.
        return ScaleTo(car.carTransform, to->scale, carSpeeds).SetEase(Ease::Linear);
    }

    void LetWomanWalk() {
        // Both cars get here; the second finds the flag set and must not start the walk and the
        // win again.
        if (std::exchange(isWomanWalking, true)) return;
        Show(photo);
        granny->PlayAnim("walk");
        MoveTo(womanTransform, womanWalkEndPoint->WorldAt(), 4).SetEase(Ease::InOutQuad).OnComplete([this] { granny->PlayAnim("happy"); });
        Win(4);
    }
};
