// Dinner by stork. The stork has to be sent through the jumping fish, and then it comes past, but it never stops.
#include "game/play/Level.h"

// First the stork is brought together with the jumping fish, which leads to Catch; from then on it
// flies past the man again and again until Take hands him the fish and wins. Until the catch
// birdDragger is active, afterwards birdFish is shown, and the handlers tell the two halves apart
// by these. manCanCatchFish says that the stork is within his reach, _isExpected that he was asked
// a moment too soon.
class Level615 : public MainLevelBase {
    FIELD(Dragger*, birdDragger);
    FIELD(SceneObject*, manSadFace, manHappyFace, birdFish, manFish, splash);
    FIELD(TriggerEmitter*, birdTE);
    FIELD(SceneObject*, birdTransform, birdLeftPointTransform, birdRightPointTransform, birdFlyPointTransform);
    FIELD(SceneObject*, fishTransform, fishJumpPointTransform, fishStartPointTransform);
    FIELD(Toucher*, manToucher, grip);           // grip: the fish, for a quick hand
    FIELD(TarvoAnimController*, tarvo, happyOne);
    FIELD(SoundGroup, splashSFX, catchSFX, flapSFX, yaySFX);

    bool manCanCatchFish = false;
    bool _isExpected = false;                    // a moment early, or the stork was pulled to him
    Task<> fishCoroutine;
    Vec2 _takenAt;

    void OnStart() override {
        Bob();
        // Off until Catch, as he has nothing to reach for before the stork has the fish.
        manToucher->Get<Collider>()->SetEnabled(false);
        // Kept so that Catch can cancel the endless jumping.
        fishCoroutine = AnimateFishCor();
        birdDragger->onDragStarted += [this] {
            // The bobbing would pull against the finger; it begins anew when the stork is let go.
            Tweens::Kill(birdDragger);
            _takenAt = birdDragger->object->WorldAt();
        };
        birdDragger->onDragEnded += [this] {
            // After the catch the stork flies by itself, and a new Bob would disturb that.
            if (!birdDragger->isActive) return;
            Bob();
            if (Distance(birdDragger->object->WorldAt(), _takenAt) < 0.05f) Answer(birdDragger, "poke");
            else if (manToucher->object->WorldAt().x + 0.8f > birdDragger->object->WorldAt().x) Answer(manToucher, "birdDragger");
        };
        birdTE->OnEnter("CustomTag1", [this] { Catch(); });
        grip->onPress += [this] { Carry(); };
        grip->onRelease += [this] {              // the fish to the stork is as good
            if (!birdDragger->isActive) return;
            if (Input::IsAt(birdTransform, 1.2f)) Catch();
            else Answer(grip, "poke");
        };
        birdTE->OnEnter("CustomTag2", [this] {
            manCanCatchFish = true;
            if (!birdFish->IsShown()) return;
            // Reading the early call also clears it, so it is good for one pass.
            if (manToucher->IsPressing || std::exchange(_isExpected, false)) return Take();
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
        stork->onRelease += [this] { BringTo(Input::At()); };
        stork->onEnter += [this] { if (manCanCatchFish) Take(); };
    }

    void Bob() { MoveBy(birdDragger, {0, 0.2f}, 1).SetLoops(FOREVER, Loop::Yoyo); }

    Task<> AnimateFishCor() {
        for (;;) {
            fishTransform->SetWorldAt(fishStartPointTransform->WorldAt());
            Show(fishTransform);
            Show(splash);
            splashSFX.Play();
            // The jump lasts 3 seconds and hides the fish at its end; with the waits below a new
            // one starts every 3.8 seconds.
            JumpTo(fishTransform, fishJumpPointTransform->WorldAt(), 1.5f, 1, 3).OnComplete([this] { Hide(fishTransform); });
            TurnThrough(fishTransform, 70, 3).From();
            co_await Seconds(3.2f);
            Hide(splash);
            co_await Seconds(0.6f);
        }
    }

    void BringTo(Vec2 place) {
        constexpr float ARMS = 1.5f;
        // Measured from a point 1 above the man's own position, where his arms are.
        if (Distance(place, manToucher->object->WorldAt() + Vec2{0, 1}) > ARMS) return;
        if (manCanCatchFish) Take();
        else _isExpected = true;
    }

    // The fish to the stork, and on to Tarvo.
    Task<> Carry() {
        co_await Until([this] { return !grip->IsPressing || Input::IsAt(birdTransform, 0.6f); });
        // The stork may have met the fish during the wait, and a second Catch would start a second
        // flight.
        if (grip->IsPressing && birdDragger->isActive) Catch();
    }

    // Through the fish and on to Tarvo without letting go.
    Task<> GoOn() {
        if (Input::Touches().empty()) co_return;  // it jumped into a stork that waited
        Vec2 finger;
        // Once the finger is lifted there is no touch left to ask, so the last position is noted
        // in each frame.
        while (!Input::Touches().empty()) {
            finger = Input::Touches()[0].at;
            co_await NextFrame();
        }
        BringTo(finger);
    }

    Task<> Catch() {
        // Not awaited: it follows the finger while the flight below is already under way.
        GoOn();
        manToucher->Get<Collider>()->SetEnabled(true);
        birdDragger->CancelDrag(false);
        birdDragger->isActive = false;
        birdTransform->Get<Toucher>()->isActive = true;
        // Otherwise the next round would show the leaping fish again.
        fishCoroutine.Cancel();
        Tweens::Kill(birdDragger);
        catchSFX.Play();
        birdTransform->scale.x *= -1;
        Show(birdFish);
        Hide(fishTransform);
        Say(birdTransform, "Express delivery! Is anybody at home?");
        co_await MoveTo(birdTransform, birdFlyPointTransform->WorldAt(), 1);
        co_await MoveTo(birdTransform, birdLeftPointTransform->WorldAt(), 5).SetEase(Ease::Linear);
        // Each further pass takes 7 seconds, one of waiting at the right point and six of flying.
        for (;;) {
            birdTransform->SetWorldAt(birdRightPointTransform->WorldAt());
            co_await Seconds(1);
            co_await MoveTo(birdTransform, birdLeftPointTransform->WorldAt(), 6).SetEase(Ease::Linear);
        }
    }

    void Take() {
        if (!manCanCatchFish) {
            float way = birdTransform->WorldAt().x - manToucher->object->WorldAt().x;
            // Only a stork to his right and less than 3.2 away counts as coming: at x = 2 with the
            // man at -1 the way is 3 and he will take it on entry, while a negative way means it
            // has gone by.
            _isExpected = way > 0 && way < 3.2f;
            tarvo->ShowMood("jump_higher", 0.8f);
            Say(manToucher, _isExpected ? "Here! HERE! Shall I jump?" : "Hop! … Nobody up there.");
            return;
        }
        manToucher->isActive = birdTransform->Get<Toucher>()->isActive = false;
        Show(manFish);
        // The stork keeps flying after this, but without its fish the trigger handlers no longer
        // react to it.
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
