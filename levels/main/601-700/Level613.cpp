// A monkey sits on the cross that marks the treasure. The first banana makes him dance, the second makes room.
#include "game/play/Level.h"

// Two bananas clear the monkey off the cross, and then the woman can dig there. Feed eats a banana
// and leads to a dance after the first and to JumpMonkey after the second, which switches the
// cross on for Dig. The isActive flags of monkeyTE and crossSignTE are the locks: each is closed
// before a coroutine waits, so the repeating OnStay can't start it twice. Lure only moves bananas
// into the monkey's trigger, and TryHere replies to digging elsewhere.
class Level613 : public MainLevelBase {
    FIELD(SceneObject*, map, holes, crossSign, shovelTransform, shovelTransformFinalPoint, treasureObject);
    FIELD(TriggerEmitter*, crossSignTE, monkeyTE);
    FIELD(Toucher*, asked);
    FIELD(SceneObject*, monkeyParentTransform, monkeyIdle, monkeyTurning, monkeyJumpPoint, monkeyMouthPoint);
    FIELD(SceneObject*, womanArmWithShowel, womanArmWithoutShowel, womanHapyFace);
    FIELD(Dragger*, womanDragger);
    FIELD(std::vector<Dragger*>, bananas);
    FIELD(SceneObject*, womanEndPoint, womanDiggingPoint);
    FIELD(SoundGroup, eatSFX, danceSFX, jumpSFX, digSFX, treasureSFX);

    int eatenBananaAmount = 0;

    void OnStart() override {
        asked->onClick += [this] { Answer(womanDragger, "map"); };  // there are X's in the question, too
        crossSignTE->isActive = false;
        // With OnStay, a spade that is already there when the cross is switched on counts without
        // having to leave and come back.
        crossSignTE->OnStay("CustomTag1", [this] { if (crossSignTE->isActive) Dig(); });
        crossSignTE->Get<Toucher>()->onClick += [this] {     // found, and pointed at
            if (!crossSignTE->isActive) return;
            Answer(crossSign, "poke");
            Dig();
        };
        // What lies there while he dances counts afterwards.
        monkeyTE->OnStay("CustomTag2", [this](Collider& banana) {
            if (monkeyTE->isActive && eatenBananaAmount < 2) Feed(banana.object);
        });
        monkeyTE->GetOrAdd<ShakeDetector>()->onShake += [this] {  // one falls from the palm
            // Finds the first banana not eaten yet; AnimateBananaEat switches the draggers of the
            // others off.
            auto banana = std::ranges::find(bananas, true, &Dragger::isActive);
            // With a reach of 99 the distance hardly matters, and a banana already on its way
            // isn't sent again by further shaking.
            if (monkeyTE->isActive && banana != bananas.end() && !Tweens::IsMoving(*banana)) Lure(*banana, 99);
        };
        womanDragger->onDragEnded += [this] { if (womanDragger->isActive) TryHere(); };
        for (Dragger* banana : bananas) banana->onDragEnded += [this, banana] { Lure(banana); };
    }

    // One that is laid down beside him, or comes while he still dances, he gets as well.
    void Lure(Dragger* banana, float smells = 2.8f) {  // as far as the sand goes
        Vec2 seat = monkeyTE->object->WorldAt();
        // Moving it to his seat is enough, as the trigger there does the feeding as soon as he is
        // ready.
        if (banana->isActive && Distance(banana->object->WorldAt(), seat) < smells) MoveTo(banana, seat, 0.3f);
    }

    // She digs wherever she is taken. On the right spot there's more to it.
    void TryHere() {
        Vec2 spade = shovelTransform->WorldAt() - Vec2{0, 0.4f};
        bool isMoved = womanDragger->WayFromHome() > 0.3f;
        // Nothing is dug when she has hardly moved, when the spade is above y = -2, or when it is
        // within 0.7 of the cross.
        if (!isMoved || spade.y > -2 || Distance(spade, crossSign->WorldAt()) < 0.7f) return;
        if (crossSignTE->isActive && crossSign->Get<Collider>()->Overlaps(*womanDragger->Get<Collider>())) return;
        digSFX.Play();
        // The order decides where circles overlap: map first, then holes, then anywhere else.
        if (Distance(spade, map->WorldAt()) < 0.9f) Answer(womanDragger, "map");
        else if (Distance(spade, holes->WorldAt()) < 0.6f) Answer(holes, "poke");
        else Answer(womanDragger, "poke");
    }

    Task<> Feed(SceneObject* banana) {
        monkeyTE->isActive = false;
        co_await AnimateBananaEat(banana);
        // Counted once it is eaten: 1 makes him dance, 2 makes him jump. After the jump monkeyTE
        // stays off, so no third one is taken.
        if (++eatenBananaAmount == 1) TurnMonkeyAround();
        else JumpMonkey();
    }

    Task<> AnimateBananaEat(SceneObject* banana) {
        auto* dragger = banana->Get<Dragger>();
        dragger->CancelDrag(false);
        dragger->isActive = false;
        // Lure may still be moving the banana towards his seat, which would compete with the way
        // to his mouth.
        Tweens::Kill(banana);
        eatSFX.Play();
        MoveTo(banana, monkeyMouthPoint->WorldAt(), 0.3f);
        co_await ScaleTo(banana, 0, 0.3f);
        Hide(banana);
    }

    Task<> TurnMonkeyAround() {
        ReplaceWith(monkeyIdle, monkeyTurning);
        danceSFX.Play();
        co_await TurnThrough(monkeyParentTransform, 360, 1).SetEase(Ease::Linear);
        // A whole turn looks like none, so going back to 0 can't be seen.
        monkeyParentTransform->turn = 0;
        ReplaceWith(monkeyTurning, monkeyIdle);
        monkeyTE->isActive = true;
        Say(monkeyIdle, "Ook! That was worth ONE dance. Another banana?");
    }

    void JumpMonkey() {
        Show(crossSign);
        crossSignTE->isActive = true;
        jumpSFX.Play();
        AnswerLater(womanDragger);
        Say(monkeyIdle, "Ook! All yours.");
        JumpTo(monkeyParentTransform, monkeyJumpPoint->WorldAt(), 1, 1, 1);
    }

    Task<> Dig() {
        crossSignTE->isActive = false;
        womanDragger->CancelDrag(false);
        womanDragger->isActive = false;
        co_await MoveTo(womanDragger, womanDiggingPoint->WorldAt(), 0.5f);
        // Hung one level higher, the shovel is no longer carried along by its former parent and
        // can go to its own final place.
        shovelTransform->SetParent(shovelTransform->Parent()->Parent());
        digSFX.Play();
        digSFX.Play(0.6f);
        // Four loops of a yoyo are two stabs, 1.2 seconds in all, and end where they began.
        co_await MoveLocalBy(shovelTransform, {0, -0.5f}, 0.3f).SetEase(Ease::Linear).SetLoops(4, Loop::Yoyo);
        MoveTo(shovelTransform, shovelTransformFinalPoint->WorldAt(), 0.5f);
        TurnTo(shovelTransform, shovelTransformFinalPoint->turn, 0.5f);
        Show(treasureObject);
        Hide(crossSign);
        ReplaceWith(womanArmWithShowel, womanArmWithoutShowel);
        MoveTo(womanDragger, womanEndPoint->WorldAt(), 1);
        Show(womanHapyFace);
        treasureSFX.Play();
        // No offset, so he hops four times on the spot.
        JumpBy(monkeyParentTransform, {0, 0}, 0.4f, 4, 1.6f);
        Say(monkeyIdle, "Ook! MY savings!");
        Win(1.6f);
    }
};
