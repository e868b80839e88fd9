// Only a fright wakes him. Balloon, hat and jacket make a man in the wardrobe, but they hang and lie in two rooms.
#include "game/play/Level.h"

// Two things, a balloon and a hat, have to be hung on the jacket in the open wardrobe before the
// sleeper is woken. Doors turn the page when clicked and pass on a thing that is dragged into
// them, and the boy blows up the balloon, which can't be hung before that. Dress sets a flag for
// each thing, and IsComplete joins the two. Pokes, shakes and releases lead to Wake, which wins if
// both flags are set and otherwise leaves it to WakeGently to give a hint or, in the end, to fail.
class LevelM23 : public MainLevelBase {
    using Things = std::vector<SceneObject*>;
    FIELD(Toucher*, wardrobeToucher, sleepingGuyToucher);
    FIELD(Dragger*, balloonDragger, hatDragger);
    FIELD(SceneObject*, zzz, balloonBlowRef, balloonReadyRef, balloonPlaceRef, hatPlaceRef, wardrobeOpen, faceSleeping, faceHappy,
          faceScared, boyArm1, boyArm2, boyMouth1, boyMouth2);
    FIELD(Things, leftRoomObjectTargetPositions, rightRoomObjectTargetPositions);
    FIELD(TriggerEmitter*, leftDoorTE, rightDoorTE, boyTE, jacketTE);
    FIELD(PageChanger*, pageChanger);
    FIELD(SoundGroup, openSFX, doorSFX, blowSFX, placeSFX, screamSFX, happySFX);

    Things leftDoorHangedObjects, rightDoorHangedObjects;
    int _pokes = 0;
    bool balloonIsFilled = false, balloonIsPlaced = false, hatIsPlaced = false;
    bool IsComplete() const { return balloonIsPlaced && hatIsPlaced; }

    void OnCreate() override {
        wardrobeToucher->onClick += [this] {
            wardrobeToucher->isActive = false;
            wardrobeToucher->Get<Collider>()->SetEnabled(false);
            Hide(wardrobeToucher->object->Find("doors"));
            Show(wardrobeOpen);
            openSFX.Play();
        };
        sleepingGuyToucher->onClick += [this] { Wake(); };
        // Without this test a shake would count as a poke and could lose the level.
        GetOrAdd<ShakeDetector>()->onShake += [this] {
            if (IsComplete()) Wake();
        };
        leftDoorTE->GetOrAdd<Toucher>()->onClick += [this] { pageChanger->MovePage(true); };
        rightDoorTE->GetOrAdd<Toucher>()->onClick += [this] { pageChanger->MovePage(false); };
        balloonDragger->onDragEnded += [this] {
            if (balloonIsPlaced) return;
            Vec2 at = balloonDragger->object->WorldAt();
            bool isAtHat = !hatIsPlaced && Distance(at, hatDragger->object->WorldAt()) < 0.8f;
            bool isAtSleeper = balloonIsFilled && Distance(at, sleepingGuyToucher->object->WorldAt()) < 1.2f;
            if (isAtHat || isAtSleeper) Answer(balloonDragger, "hatItem");  // a grim face, but he can't see it in his sleep
        };
        // The sides are crossed: what goes through the left door is listed and hung in the right
        // room, and the other way round.
        GoThrough(leftDoorTE, rightDoorHangedObjects, rightRoomObjectTargetPositions);
        GoThrough(rightDoorTE, leftDoorHangedObjects, leftRoomObjectTargetPositions);
        boyTE->onTriggerEnter2D += [this](Collider& thing) {
            if (thing.object->name == "BalloonAnchor") Blow();
        };
        jacketTE->onTriggerEnter2D += [this](Collider& thing) {
            // While the wardrobe is shut, nothing can be hung, not even by chance in passing.
            if (!wardrobeOpen->IsShownItself()) return;
            if (thing.object->name == "BalloonAnchor" && balloonIsFilled && !balloonIsPlaced) {
                Dress(balloonDragger, balloonPlaceRef, balloonIsPlaced);
                AnswerLater(jacketTE);
            } else if (thing.object->name == "Hat" && !hatIsPlaced) {      // it may hang there first
                Dress(hatDragger, hatPlaceRef, hatIsPlaced);
            } else {
                return;
            }
            // Passed just once: with both flags set, whatever comes later ends in the branch
            // above. So the release handlers aren't added twice.
            if (!IsComplete()) return;
            Answer(sleepingGuyToucher, "pillow");  // he hasn't seen him yet
            for (SceneObject* boss : {jacketTE->object, balloonDragger->object, hatDragger->object, sleepingGuyToucher->object})
                boss->GetOrAdd<Toucher>()->onRelease += [this] { Wake(); };   // his "Boo!" is as good as a poke
        };
        pageChanger->onPageChanged += [this](int page) {
            // From the first page change on, exactly one of the doors is active.
            leftDoorTE->isActive = page == 1;
            rightDoorTE->isActive = page != 1;
        };
    }

    void Wake() {
        // When the man is complete, one tap on the sleeper may call this by release and by click,
        // and the second call must do nothing.
        if (IsOver) return;
        if (!IsComplete()) return WakeGently();
        Hide(zzz);
        ReplaceWith(faceSleeping, faceScared);
        screamSFX.Play();
        WaitAndDo(0.8f, [this] { Say(balloonDragger, "You're LATE!"); });
        Win(2.8f);
    }

    // Half a man frightens nobody. What he lacks is told, and nobody loses by trying.
    void WakeGently() {
        // The flags are never taken back, so once one thing hangs, pokes bring only hints and
        // can't fail the level.
        if (balloonIsPlaced) return Say(sleepingGuyToucher, "Grandpa's hat.");
        if (hatIsPlaced) return Answer(jacketTE, "poke");
        // Counts only pokes made while nothing hangs: the first and second are answered, the third
        // fails.
        if (++_pokes < 3) return Answer(sleepingGuyToucher, "pillow");
        Hide(zzz);
        ReplaceWith(faceSleeping, faceHappy);
        happySFX.Play();
        Say(sleepingGuyToucher, "How gently you wake me! I'll turn over again.");
        Fail(1.8f);
    }

    // What is taken through a door hangs on its other side, on the first free hook.
    void GoThrough(TriggerEmitter* doorway, Things& hanging, const Things& hooks) {
        doorway->OnEnter("CustomTag1", [this, doorway, &hanging, &hooks](Collider& part) {
            // The collider may sit on the thing itself or on a child of it. If neither it nor its
            // parent had a Dragger, the next line would fail.
            auto* dragger = part.Get<Dragger>() ? part.Get<Dragger>() : part.object->Parent()->Get<Dragger>();
            // Only a thing in the player's hand passes. One that is put on a hook near the other
            // door isn't sent back.
            if (!dragger->isActive || !dragger->IsDragging) return;
            if (Distance(hatDragger->object->WorldAt(), balloonDragger->object->WorldAt()) < 0.6f)
                return Answer(balloonDragger, "hatItem");  // one is put on the other
            // Taken off both lists before it is entered again, so that no thing is listed twice.
            for (Things* side : {&leftDoorHangedObjects, &rightDoorHangedObjects}) std::erase(*side, dragger->object);
            size_t free = 0;
            while (free < hanging.size() && hanging[free]) ++free;
            if (free == hanging.size()) hanging.push_back(nullptr);
            hanging[free] = dragger->object;
            dragger->CancelDrag();
            dragger->isActive = false;
            doorSFX.Play();
            // An index beyond the last hook falls back to the last one, so the list of hooks must
            // not be empty. Dragger and hook are captured by value, as the move ends after this
            // handler has returned.
            MoveTo(dragger, doorway->object->WorldAt(), 0.2f).OnComplete([dragger, hook = hooks[std::min(free, hooks.size() - 1)]] {
                dragger->object->SetWorldAt(hook->WorldAt());
                dragger->isActive = true;
            });
        });
    }

    Task<> Blow() {
        // Not switched on again, so the balloon is blown up only once and a second touch can't
        // start this anew.
        boyTE->isActive = false;
        balloonDragger->CancelDrag();
        balloonDragger->isActive = false;
        SceneObject* balloon = balloonDragger->object;
        co_await MoveLocalTo(balloon, balloonBlowRef->at, 0.2f);
        ReplaceWith(balloon->Part(2), balloon->Part(0));
        ReplaceWith(boyArm1, boyArm2);
        ReplaceWith(boyMouth1, boyMouth2);
        blowSFX.Play();
        co_await ScaleTo(balloon->Part(0), 1, 1.5f);
        // Set only at full size. The balloon can't be dragged until the last move has ended, so it
        // can't be carried off halfway.
        balloonIsFilled = true;
        AnswerLater(balloon);
        co_await Seconds(0.5f);
        ReplaceWith(boyArm2, boyArm1);
        ReplaceWith(boyMouth2, boyMouth1);
        Show(balloon->Part(1));
        co_await MoveLocalTo(balloon, balloonReadyRef->at, 0.4f);
        balloonDragger->isActive = true;
    }

    void Dress(Dragger* thing, SceneObject* place, bool& isDone) {
        thing->CancelDrag();
        thing->isActive = false;
        placeSFX.Play();
        TurnTo(thing, place->WorldTurn(), 0.2f);
        MoveTo(thing, place->WorldAt(), 0.2f);
        // Set at once, not when the move ends, because the caller asks IsComplete right after
        // this.
        isDone = true;
    }
};
