// A lady in white, a dog and a lot of mud. The branch is no bridge: the dog runs after it, with whoever holds the lead.
#include "game/play/Level.h"

// Gets the woman across the mud by letting the dog pull her, which needs her on the lead before
// the branch goes over. She gets there by snapping, by being dropped on the dog, by the dog being
// dropped near her, or by waiting at her spot until he returns; all of these end in TakeLead. The
// branch starts MoveDog, either by snapping or by being given to her. There isWomanSnapped decides
// between the crossing and a run without her, from which he comes back the first time.
class Level619 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, failTE);
    FIELD(Snapper*, womanSnapper, branchSnapper);
    FIELD(Dragger*, womanDragger);
    FIELD(SceneObject*, releasedDogRope, womanHoldingIdleDogRope, jumpingDogRope, heldRope);
    FIELD(SceneObject*, womanStanding, womanJumping, womanCrossed, womanHandRope, womanMuddy, dots);
    FIELD(TriggerEmitter*, branchTarget);
    FIELD(SceneObject*, womanSpot, branchSpot);
    FIELD(SceneObject*, dogStanding, dogRunning, dogParent, dogCrossPointTransform, womanFailMudPoint, caught);
    FIELD(SoundGroup, barkSFX, splatSFX, runSFX, whoopSFX);

    bool isWomanSnapped = false, _isWarned = false, _isExcited = false, _hasFetched = false, _isWaiting = false;

    void OnStart() override {
        for (TriggerEmitter* mud : failTE)
            mud->OnEnter("CustomTag1", [this](Collider& woman) { Touch(woman); });
        womanSnapper->onSnapped += [this](TriggerEmitter*) { TakeLead(); };
        auto* dog = dogParent->Get<Dragger>();
        dog->onDragEnded += [this, dog] {        // the dog may come to her as well
            if (dogParent->WorldAt().x > -0.4f) Say(dogStanding, "Woof! Not without a stick!");
            if (isWomanSnapped || Distance(dogParent->WorldAt(), womanDragger->object->WorldAt()) > 2) return;
            // The dog goes back to his place first, since GoToLead sends her to a fixed spot and
            // not to wherever he was dropped.
            dog->ResetPosition();
            GoToLead();
        };
        womanDragger->onDragEnded += [this] {    // he's away, but he'll be back
            // The finger counts here, not her position. The snapper is off while the dog is away,
            // so an active one means that there is a lead to take.
            if (womanSnapper->isActive && !isWomanSnapped && DrawnInWorld(*dogStanding).Contains(Input::At())) return GoToLead();
            // Only noted for now; BringBack looks at it once the dog is home and lets her take the
            // lead then.
            if (!womanSnapper->isActive && Distance(womanDragger->object->WorldAt(), womanSpot->WorldAt()) < 1.2f) _isWaiting = true;
        };
        branchSnapper->Get<Dragger>()->onDragStarted += [this] {
            // The lead is tested first, so the remark isn't used up while she is holding him.
            if (!isWomanSnapped && !std::exchange(_isExcited, true)) Say(dogStanding, "A STICK! A STICK! And nobody's holding me!");
        };
        branchSnapper->Get<Dragger>()->onDragEnded += [this] {
            Vec2 at = branchSnapper->object->WorldAt();
            // Measured from a point 0.8 above her position. The cast drops the task, so the
            // handler returns nothing and the throw runs on by itself.
            if (isWomanSnapped && Distance(at, womanDragger->object->WorldAt() + Vec2{0, 0.8f}) < 1.25f) return (void)Throw();
            if (at.x < -0.6f && at.y > -0.6f) Say(womanStanding, "The party is over there. So is the mud. Here.");
        };
        branchSnapper->onSnapped += [this](TriggerEmitter*) {
            branchSnapper->Get<Picture>()->order = 1;
            MoveDog();
        };
    }

    Task<> Throw() {                             // given to her, who has a hand free
        branchSnapper->Get<Dragger>()->isActive = false;
        co_await JumpTo(branchSnapper, branchSpot->WorldAt(), 1, 1, 0.5f);
        MoveDog();
    }

    void GoToLead() {
        womanDragger->isActive = false;
        MoveTo(womanDragger, womanSpot->WorldAt(), 0.5f);
        TakeLead();
    }

    void TakeLead() {
        isWomanSnapped = true;
        dogParent->Get<Dragger>()->isActive = false;
        ReplaceWith(releasedDogRope, womanHoldingIdleDogRope);
        Show(womanHandRope);
        AnswerLater(dogParent);
        Say(womanStanding, "Good dog. Nice and slowly, please!");
    }

    void Touch(Collider& woman) {
        // On the lead she may touch the mud, as she does when the dog pulls her over it.
        if (isWomanSnapped) return;
        womanDragger->CancelDrag(false);
        if (!std::exchange(_isWarned, true)) {   // everybody tries that once
            womanDragger->ResetPosition();
            Say(womanStanding, "Eek! Not through the mud! Not in white!");
            return;
        }
        // Off before the jump, because landing in the mud would set off the same triggers again.
        woman.SetEnabled(false);
        womanDragger->isActive = false;
        splatSFX.Play(0.4f);
        JumpTo(womanDragger, womanFailMudPoint->WorldAt(), 1, 1, 0.5f).OnComplete([this] { Show(womanMuddy); });
        TurnTo(womanDragger, 40, 0.5f);
        Fail(0.5f);
    }

    Task<> MoveDog() {
        constexpr float SECONDS = 1.5f;
        // Read before the dragger is switched off below. While a finger holds him, his position is
        // just where the finger is, so home has to be the place where he started.
        bool isHeldByFinger = dogParent->Get<Dragger>()->IsDragging;    // nearly: a lead is held, but not by her
        Vec2 home = isHeldByFinger ? dogParent->Get<Dragger>()->InitialPosition : dogParent->WorldAt();
        dogParent->Get<Dragger>()->isActive = womanSnapper->isActive = false;  // no lead to take while he's away
        barkSFX.Play();
        runSFX.Play(0.1f);
        ReplaceWith(dogStanding, dogRunning);
        if (isWomanSnapped) {
            ReplaceWith(womanHoldingIdleDogRope, jumpingDogRope);
            Hide(womanHandRope);
            ReplaceWith(womanStanding, womanJumping);
            whoopSFX.Play();
            Win(SECONDS + 3);
        } else {
            ReplaceWith(releasedDogRope, jumpingDogRope);
            Say(womanStanding, "And me?");
            // The second free run loses the level. A run out of the player's hand doesn't count.
            if (_hasFetched && !isHeldByFinger) Fail(1);
        }
        // Halfway, after 0.75 of the 1.5 seconds, the branch changes into the one he has caught.
        WaitAndDo(SECONDS / 2, [this] { ReplaceWith(branchSnapper, caught); });
        co_await MoveTo(dogParent, dogCrossPointTransform->WorldAt(), SECONDS).SetEase(Ease::Linear);
        ReplaceWith(dogRunning, dogStanding);
        ReplaceWith(jumpingDogRope, isWomanSnapped ? heldRope : releasedDogRope);
        // The order matters: when he was held by a finger, _hasFetched isn't touched and he comes
        // back regardless. Otherwise the first run sets it and brings him back, and the second
        // finds it set and leaves him over there.
        if (isWomanSnapped) ShakeHimself();
        else if (isHeldByFinger || !std::exchange(_hasFetched, true)) BringBack(home, isHeldByFinger);
    }

    // She has come through without a spot. But whoever comes out of the mud …
    Task<> ShakeHimself() {
        ReplaceWith(womanJumping, womanCrossed);
        co_await Seconds(0.8f);
        splatSFX.Play();
        // Eight swings there and back, an even number, so he ends at the angle he began with,
        // after 0.56 seconds.
        co_await TurnBy(dogStanding, 14, 0.07f).SetLoops(8, Loop::Yoyo);
        Show(dots);
        Say(womanCrossed, "Dots. They're in fashion.");
    }

    // Once he brings it back. The second time he keeps it.
    Task<> BringBack(Vec2 home, bool isHeldByFinger) {
        co_await MoveTo(dogParent, home, 1);
        ReplaceWith(caught, branchSnapper);
        auto* branch = branchSnapper->Get<Dragger>();
        branchSnapper->object->SetWorldAt(branch->InitialPosition);
        // Undoes what MoveDog and Throw have switched off, so that everything can be tried again.
        branch->isActive = branchTarget->isActive = dogParent->Get<Dragger>()->isActive = womanSnapper->isActive = true;
        if (_isWaiting) GoToLead();
        else if (isHeldByFinger) Say(womanStanding, "And me?");
        else Say(dogStanding, "Woof! Again! But hold my lead!");
    }
};
