// Dinner by stork. The stork has to be sent through the jumping fish, and then it comes past, but it never stops.
#include "game/play/Level.h"

class Level615 : public MainLevelBase {
    FIELD(Dragger*, birdDragger);
    FIELD(SceneObject*, manSadFace, manHappyFace, birdFish, manFish, splash);
    FIELD(TriggerEmitter*, birdTE);
    FIELD(SceneObject*, birdTransform, birdLeftPointTransform, birdRightPointTransform, birdFlyPointTransform);
    FIELD(SceneObject*, fishTransform, fishJumpPointTransform, fishStartPointTransform);
    FIELD(Toucher*, manToucher);
    FIELD(TarvoAnimController*, tarvo, happyOne);
    FIELD(SoundGroup, splashSFX, catchSFX, flapSFX, yaySFX);

    bool manCanCatchFish = false;
    Task<> fishCoroutine;
    Vec2 _takenAt;

    void OnStart() override {
        Bob();
        manToucher->Get<Collider>()->SetEnabled(false);
        fishCoroutine = AnimateFishCor();
        birdDragger->onDragStarted += [this] {
            Tweens::Kill(birdDragger);
            _takenAt = birdDragger->object->WorldAt();
        };
        birdDragger->onDragEnded += [this] {
            if (!birdDragger->isActive) return;
            Bob();
            if (Distance(birdDragger->object->WorldAt(), _takenAt) < 0.05f) Answer(birdDragger, "poke");
            else if (manToucher->object->WorldAt().x + 0.8f > birdDragger->object->WorldAt().x) Answer(manToucher, "birdDragger");
        };
        birdTE->OnEnter("CustomTag1", [this] { Catch(); });
        birdTE->OnEnter("CustomTag2", [this] {
            manCanCatchFish = true;
            if (!birdFish->IsShown()) return;
            if (manToucher->IsPressing) return Take();       // he has been holding his arms up all the time
            flapSFX.Play();
            tarvo->ShowMood("waving", 1.2f);
            Say(manToucher, "Here! HERE! Shall I jump?");
        });
        birdTE->OnExit("CustomTag2", [this] {
            manCanCatchFish = false;
            if (birdFish->IsShown()) Say(manToucher, "Hey! Stop! That's mine!");
        });
        manToucher->onPress += [this] { Take(); };
        auto* stork = birdTransform->Get<Toucher>();     // with the dinner in his beak
        stork->onPress += [this] {
            if (manCanCatchFish) Take();
            else Say(birdTransform, "I never stop. Ask your neighbours!");
        };
        stork->onEnter += [this] { if (manCanCatchFish) Take(); };
    }

    void Bob() { MoveBy(birdDragger, {0, 0.2f}, 1).SetLoops(FOREVER, Loop::Yoyo); }

    Task<> AnimateFishCor() {
        for (;;) {
            fishTransform->SetWorldAt(fishStartPointTransform->WorldAt());
            Show(fishTransform);
            Show(splash);
            splashSFX.Play();
            JumpTo(fishTransform, fishJumpPointTransform->WorldAt(), 1.5f, 1, 3).OnComplete([this] { Hide(fishTransform); });
            TurnThrough(fishTransform, 70, 3).From();
            co_await Seconds(3.2f);
            Hide(splash);
            co_await Seconds(0.6f);
        }
    }

    Task<> Catch() {
        manToucher->Get<Collider>()->SetEnabled(true);
        birdDragger->CancelDrag(false);
        birdDragger->isActive = false;
        birdTransform->Get<Toucher>()->isActive = true;
        fishCoroutine.Cancel();
        Tweens::Kill(birdDragger);
        catchSFX.Play();
        birdTransform->scale.x *= -1;
        Show(birdFish);
        Hide(fishTransform);
        Say(birdTransform, "Express delivery! Is anybody at home?");
        co_await MoveTo(birdTransform, birdFlyPointTransform->WorldAt(), 1);
        co_await MoveTo(birdTransform, birdLeftPointTransform->WorldAt(), 5).SetEase(Ease::Linear);
        for (;;) {
            birdTransform->SetWorldAt(birdRightPointTransform->WorldAt());
            co_await Seconds(1);
            co_await MoveTo(birdTransform, birdLeftPointTransform->WorldAt(), 6).SetEase(Ease::Linear);
        }
    }

    void Take() {
        if (!manCanCatchFish) {
            tarvo->ShowMood("jump_higher", 0.8f);
            Say(manToucher, "Hop! … Nobody up there.");
            return;
        }
        manToucher->isActive = birdTransform->Get<Toucher>()->isActive = false;
        Show(manFish);
        Hide(birdFish);
        ReplaceWith(manSadFace, manHappyFace);
        yaySFX.Play();
        MeetTheBaby();
    }

    // Everybody knows what storks bring.
    Task<> MeetTheBaby() {
        Win(3.8f);
        co_await Seconds(0.9f);
        Say(manFish, "Daddy?");
        happyOne->PlayAnim("shocked");
        co_await Seconds(1.5f);
        happyOne->PlayAnim("loving");
        Say(happyOne, "I'll have noodles.");
    }
};
