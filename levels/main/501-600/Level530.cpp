// A cannon, for one mouse on a shelf. A ladder would have done.
#include "game/play/Level.h"

// Works as a chain of triggers: the swiped matchbox switches matchSide on, matchSide swaps the
// stick for the burning one, the cannon's trigger calls Fire, and the shelf's trigger calls Tip,
// which wins. Fire can run again once its ball is hidden, but Tip runs once, guarded by _hasHit.
// The handlers for the whole box and the ladder just make somebody talk.
class Level530 : public MainLevelBase {
    FIELD(Swiper*, matchBox);
    FIELD(Toucher*, wholeBox, ladder);           // the box, again
    FIELD(TriggerEmitter*, cannon, matchSide, shelf);
    FIELD(SceneObject*, mouse, cannonBall, ballTarget, mouseTarget, cheese, cheesePlace, firePoint);
    FIELD(SceneObject*, cat, openMatchBox, matchStick, burningStick, catFace, catGlad);
    FIELD(SoundGroup, openSFX, igniteSFX, fireSFX, hitSFX, slideSFX, purrSFX);

    bool _hasHit = false;

    void OnStart() override {
        matchSide->isActive = false;
        matchBox->swipeOptions[0].onSwiped += [this] {
            Show(openMatchBox);
            matchBox->isActive = false;
            matchSide->isActive = true;
            AnswerLater(matchBox);
            openSFX.Play();
        };
        matchSide->OnEnter("CustomTag1", [this] {
            // The finger still holds matchStick, so burningStick is put next to it first and then
            // takes over the running drag.
            burningStick->SetWorldAt(matchStick->WorldAt() + Vec2{0.4f, 0});
            ReplaceWith(matchStick, burningStick);
            Input::HandOver(*burningStick);
            igniteSFX.Play();
        });
        matchStick->Get<Dragger>()->onDragEnded += [this] {    // put down on the box, or rubbed just above it
            // A second way to light it, without HandOver because the drag is already over. If
            // matchSide has swapped the sticks before, this must not do it again.
            if (burningStick->IsShown() || !Input::IsAt(matchBox, 0.9f)) return;
            ReplaceWith(matchStick, burningStick);
            igniteSFX.Play();
        };
        cannon->OnEnter("CustomTag2", [this] { Fire(); });
        shelf->OnEnter("CustomTag3", [this] { if (!std::exchange(_hasHit, true)) Tip(); });
        wholeBox->onRelease += [this] {
            if (Input::IsAt(cannon, 1.2f) && !burningStick->IsShown())
                Say(cannon, "Not the whole box! ONE match. And burning, please.");
        };
        ladder->onRelease += [this] {
            if (Input::IsAt(mouse, 1.4f) && !_hasHit) Say(cat, "A ladder? Where's the fun in that?");
        };
    }

    Task<> Fire() {
        if (cannonBall->IsShown()) co_return;
        fireSFX.Play();
        Hide(burningStick);
        cannonBall->SetWorldAt(firePoint->WorldAt());
        Show(cannonBall);
        // Doubling the way lets the ball fly on through its target: if that is 3 units off, the
        // ball goes 6 in one second and passes it after half a second.
        co_await MoveBy(cannonBall, (ballTarget->WorldAt() - firePoint->WorldAt()) * 2, 1).SetEase(Ease::Linear);
        Hide(cannonBall);
    }

    Task<> Tip() {
        hitSFX.Play();
        TurnTo(shelf, -45, 0.5f);
        cheese->SetParent(nullptr);
        cheese->turn = 0;
        MoveTo(cheese, cheesePlace->WorldAt(), 0.8f).SetEase(Ease::OutBounce);
        co_await Seconds(0.4f);
        slideSFX.Play();
        co_await MoveTo(mouse, mouseTarget->WorldAt(), 0.75f);
        ReplaceWith(catFace, catGlad);
        purrSFX.Play();
        Say(mouse, "You do know that you've got a LADDER?");
        // After this come 1.7 seconds of waiting and jumps of 0.6 and 0.5, 2.8 in total, which is
        // less than the 4.4 given to Win.
        Win(4.4f);
        co_await Seconds(1.7f);
        FlyBackUp();
    }

    // It was too much fun to do it only once.
    Task<> FlyBackUp() {
        co_await JumpTo(mouse, cannon->object->WorldAt() + Vec2{0.55f, 0.8f}, 0.8f, 1, 0.6f);
        fireSFX.Play();
        co_await JumpTo(mouse, {-1.75f, 1.85f}, 0.6f, 1, 0.5f);
        ReplaceWith(catGlad, catFace);
        Say(mouse, "Wheee! And now from HERE!");
    }
};
