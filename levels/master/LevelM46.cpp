// Two wheels that never stop, and a cloud that can be parked. A bird hops from one to the next, and home.
#include "game/play/Level.h"

// Takes a bird from anchor to anchor until it is home. TakeSeat ties it to an anchor and allows
// the next Jump; Jump frees it and starts FlyOn. On the way the triggers decide: a new anchor
// seats it, thunder leads to Crash, home to LandHome, and if it meets nothing, FlyOn counts a
// miss. The cloud is an anchor that can be dragged, and GetOff ends the ride near the door.
// _flight and birdJumpTween hold the current flight, so whoever interrupts it stops both.
class LevelM46 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, circles);
    FIELD(SceneObject*, bird, birdFlyingLegs, birdLandingLegs, birdFlyingWings, birdLandingWings, birdGlobalParent, fallRef, birdHomeRef);
    FIELD(TriggerEmitter*, birdsTE, homeTE, lastCircleTE);
    FIELD(Dragger*, cloud);
    FIELD(Toucher*, birdJumpToucher);
    FIELD(SoundGroup, hopSFX, flapSFX, crashSFX, parkSFX, homeSFX);

    Tween birdJumpTween;
    SceneObject* currentCircle = nullptr;
    Sequence flyingSequence;
    Task<> _flight;
    int _misses = 0;
    bool _isSooty = false, _isFlyingBack = false;

    void OnCreate() override {
        for (SceneObject* circle : circles) TurnBy(circle, 360, 5).SetEase(Ease::Linear).SetLoops(FOREVER);
        birdsTE->OnEnter("CustomTag1", [this](Collider& anchor) {
            // Touching the anchor it started from is no landing: on the way back that would clear
            // _misses, and they would never add up to three.
            if (IsOver || anchor.object == currentCircle) return;
            _misses = 0;
            TakeSeat(anchor.object);
            if (anchor.object->name != "CircleAnchor3") return;
            anchor.object->Get<Dragger>()->isActive = true;
            AnswerLater(anchor.object);
            Answer(anchor.object, "poke");
        });
        birdsTE->OnEnter("CustomTag5", [this] { Crash(); });
        birdJumpToucher->onPress += [this] { Jump(); };
        bird->Get<Toucher>()->onClick += [this] {
            bool isPassenger = currentCircle == cloud->object && cloud->isActive;  // where it is pulled, the cloud takes it
            if (isPassenger && Input::IsAt(birdHomeRef, 1.7f)) TakeHome();
            else if (isPassenger && Input::At().x < 1.2f) Park();
            else Jump();
        };
        // OnStay and not OnEnter, so that a bird carried into the zone sitting can still land when
        // it takes off inside it.
        homeTE->OnStay("CustomTag2", [this] {
            if (birdFlyingWings->IsShownItself()) LandHome();
        });
        cloud->onDragEnded += [this] { GetOff(); };
        lastCircleTE->OnEnter("CustomTag1", [this](Collider& anchor) {
            if (anchor.object == cloud->object && cloud->isActive) Park();
        });
    }

    void Park() {
        cloud->CancelDrag(false);
        if (!std::exchange(cloud->isActive, false)) return;  // where it was let go, it has found its way already
        MoveTo(cloud, lastCircleTE->object->WorldAt(), 0.3f);
        parkSFX.Play();
    }

    // Whoever takes the cloud for a taxi is right, too.
    void GetOff() {
        Vec2 door = birdHomeRef->WorldAt();
        float way = std::min(Distance(bird->WorldAt(), door), Distance(cloud->object->WorldAt(), door));     // over the roof, too
        if (IsOver || _isFlyingBack || currentCircle != cloud->object) return;
        if (way > 1.5f) {
            if (cloud->isActive && cloud->object->WorldAt().x < 1.2f) Park();  // high above the sign
            return;
        }
        cloud->isActive = false;
        Hide(currentCircle->Parts()[2]);
        // Freed before the cloud moves off, or the bird would ride along to the parking place.
        bird->SetParent(birdGlobalParent);
        MoveTo(cloud, lastCircleTE->object->WorldAt(), 0.7f);  // and then it parks
        Fly();
        LandHome();
    }

    Task<> TakeHome() {
        cloud->isActive = birdJumpToucher->isActive = false;
        // The stop is about 0.78 from the door (0.6 across, 0.5 down), inside the 1.5 that GetOff
        // allows, so the call below lets the bird out.
        co_await MoveTo(cloud, birdHomeRef->WorldAt() + Vec2{0.6f, -0.5f}, 0.8f);
        GetOff();
    }

    void TakeSeat(SceneObject* anchor) {
        if (currentCircle) hopSFX.Play();
        // The flight is cancelled before its tween is killed, so that FlyOn can't go on to count a
        // miss for a bird that has landed. A tween left alive would pull the bird off its new
        // seat.
        _flight.Cancel();
        birdJumpTween.Kill();
        StopFlying();
        currentCircle = anchor;
        bird->SetParent(anchor->Parts()[0], false);
        bird->at = {};
        bird->turn = 0;
        Show(anchor->Parts()[2]);                // where the next hop leads
        birdJumpToucher->isActive = true;
    }

    void Jump() {
        if (IsOver || !birdJumpToucher->isActive || !currentCircle) return;
        birdJumpToucher->isActive = false;
        Fly();
        Hide(currentCircle->Parts()[2]);
        bird->SetParent(birdGlobalParent);
        // The target is read once, at take-off. A wheel that turns 360 degrees in 5 s swings it by
        // 72 degrees a second, so the moment of the press decides the direction.
        _flight = FlyOn(currentCircle->Parts()[1]->WorldAt());
    }

    Task<> FlyOn(Vec2 to) {
        birdJumpTween = MoveTo(bird, to, 1.8f);
        co_await birdJumpTween;
        if (IsOver) co_return;
        // Misses 1 and 2 lead back to the seat, the third goes on to Fail. A new anchor starts the
        // count again, a return to the old one doesn't.
        if (++_misses < 3) {                     // twice it finds its way back
            bool isTooFar = currentCircle == cloud->object || Distance(to, birdHomeRef->WorldAt()) < 1.8f || Distance(to, cloud->object->WorldAt()) < 1.8f;
            Say(bird, _misses == 1 && !isTooFar ? "Nobody there! I fly where my head points." : "Puff! Too far! Back again!");
            // _flight still holds this very coroutine, so the next one is assigned from outside
            // it.
            WaitAndDo(0, [this] { _flight = FlyBack(); });
            co_return;
        }
        Say(bird, "Puff! Too far!");
        StopFlying();
        MoveToY(bird, fallRef->WorldAt().y, 0.8f).SetEase(Ease::InQuad);
        crashSFX.Play();
        Fail(0);
    }

    Task<> FlyBack() {
        if (IsOver) co_return;
        _isFlyingBack = true;
        // Aims at where the seat is now. If it turns on during these 0.8 s, TakeSeat makes up the
        // difference by placing the bird under it again.
        birdJumpTween = MoveTo(bird, currentCircle->Parts()[0]->WorldAt(), 0.8f);
        co_await birdJumpTween;
        _isFlyingBack = false;
        WaitAndDo(0, [this] { TakeSeat(currentCircle); });
    }

    void Fly() {
        ReplaceWith(birdLandingLegs, birdFlyingLegs, false);
        ReplaceWith(birdLandingWings, birdFlyingWings, false);
        SceneObject *left = birdFlyingWings->Parts()[0], *right = birdFlyingWings->Parts()[1];
        flyingSequence = Sequence();
        // One beat is 0.1 s out and 0.1 s back. It repeats FOREVER, so StopFlying has to kill it.
        flyingSequence.Append(TurnTo(left, 15, 0.1f)).Join(TurnTo(right, -15, 0.1f)).Append(TurnTo(left, 0, 0.1f)).Join(TurnTo(right, 0, 0.1f)).SetLoops(FOREVER);
        flapSFX.Play();
    }

    void StopFlying() {
        flyingSequence.Kill();
        ReplaceWith(birdFlyingLegs, birdLandingLegs, false);
        ReplaceWith(birdFlyingWings, birdLandingWings, false);
    }

    void Crash() {
        if (IsOver || _isFlyingBack) return;
        _flight.Cancel();
        birdJumpTween.Kill();
        crashSFX.Play();
        Say(bird, "Eek! Thunder!");
        if (!std::exchange(_isSooty, true)) {    // the first time it only gets black
            for (Drawable* part : bird->GetInParts<Drawable>()) part->color = {0.35f, 0.33f, 0.4f, part->color.a};
            WaitAndDo(0, [this] { _flight = FlyBack(); });
            return;
        }
        StopFlying();
        MoveToY(bird, fallRef->WorldAt().y, 2.5f);
        Fail(0);
    }

    void LandHome() {
        if (IsOver) return;
        _flight.Cancel();
        birdJumpTween.Kill();
        homeSFX.Play();
        Land();
        Win(4.2f);
    }

    // LandHome doesn't wait for this. The turn starts after 0.2 + 0.9 = 1.1 s and ends at 3.5 s,
    // inside the 4.2 given to Win; the bird has to be a child of homeTE by then to go round with
    // it.
    Task<> Land() {
        MoveTo(bird, birdHomeRef->WorldAt(), 0.2f);
        co_await TurnTo(bird, birdHomeRef->turn, 0.2f);
        StopFlying();
        Say(bird, "Still turning …");
        co_await Seconds(0.9f);
        bird->SetParent(homeTE->object);         // and it's right
        TurnBy(homeTE, 360, 2.4f).SetEase(Ease::InOutSine);
        co_await Seconds(1.3f);
        Say(cloud, "Two feathers, please.");
    }
};
