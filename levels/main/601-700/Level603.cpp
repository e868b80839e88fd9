// A picture book in which a rock rolls at Joe. On this page it can only end badly, so turn it.
#include "game/play/Level.h"

// Plays two pages in turn. On the first a rock rolls for 22 seconds while Joe can step between his
// standing points, and his trigger fails the level if it goes off before TurnPage. TurnPage puts
// page 2 in place, attaches its handlers and starts a second, growing rock. There Hit fails the
// level, while JoinPicnic wins it, whether the man reached safety or the rock arrived without
// hitting him. The active state of secondPageManTE tells the handlers of page 2 that neither has
// happened yet.
class Level603 : public MainLevelBase {
    FIELD(SceneObject*, page1, page2);
    FIELD(Swiper*, pageChanger, manSwiper);
    FIELD(std::vector<Swiper*>, paper);          // a long swipe turns the page from anywhere
    FIELD(SceneObject*, firstPageRock, firstPageRockFinalPoint, firstPageManPivotPoint, joe);
    FIELD(std::vector<SceneObject*>, manStandingPoint);
    FIELD(TriggerEmitter*, firstPageManTE, secondPageManTE);
    FIELD(SceneObject*, secondPageRockEndPoint, secondPageRockTransform, secondPageMovingManTransform, secondPageManHappy, hungryLook, fullLook, lunch);
    FIELD(Dragger*, rubber, pen);
    FIELD(Toucher*, safety, leaving);
    FIELD(Swiper*, picnicPage);
    FIELD(Text*, tale1);
    FIELD(SoundGroup, rollSFX, pageSFX, bonkSFX, stepSFX, safeSFX, munchSFX);

    Vec2 rockOriginalPosition;
    // Counts from 1, while manStandingPoint counts from 0: step 3 is index 2. The swipe handlers
    // keep it between 1 and 5, so the list needs five points.
    int manCurrentStep = 3;
    Sound _rolling;
    Task<> _coming;                              // the rock, on page 8

    void OnStart() override {
        rockOriginalPosition = firstPageRock->WorldAt();
        MoveFirstPageRock();
        MoveManToStep(manCurrentStep);
        pageChanger->swipeOptions[0].onSwiped += [this] { TurnPage(); };
        pageChanger->Get<Toucher>()->onClick += [this] {
            if (Input::At().y < -2.3f) TurnPage();   // the corner, not the edge, where the rock lies
        };
        for (Swiper* part : paper) part->swipeOptions[0].onSwiped += [this] { TurnPage(); };
        for (Swiper* part : paper)
            part->swipeOptions[1].onSwiped += [this] { Say(firstPageRock, "Rumble! I've been rolling since page 3!"); };  // no other way is out
        leaving->onRelease += [this] {           // he goes by himself, at the corner or the edge
            Vec2 at = Input::At();
            if (pageChanger->Get<Collider>()->Contains(at) || (at.x > 2.35f && at.y < -0.2f)) TurnPage();
        };
        manSwiper->swipeOptions[0].onSwiped += [this] { if (manCurrentStep > 1) Step(-1); };
        manSwiper->swipeOptions[1].onSwiped += [this] { if (manCurrentStep <= 4) Step(1); };
        rubber->onDragEnded += [this] {
            // Both tools write the whole sentence anew, so the pen works without the rubber.
            // Dropped below 1.3, they change nothing.
            if (rubber->object->WorldAt().y < 1.3f) return;
            tale1->Set("… and Joe saw a very, very       rock.");
            Say(firstPageRock, "You can rub out the word. I'm still BIG!");
        };
        pen->onDragEnded += [this] {
            if (pen->object->WorldAt().y < 1.3f) return;
            tale1->Set("… and Joe saw a very, very hungry rock.");
            Say(firstPageRock, "HUNGRY? How do you know?");
        };
        firstPageManTE->OnEnter("CustomTag1", [this] {
            if (IsOver) return;
            bonkSFX.Play();
            TurnTo(firstPageManPivotPoint, 100, 0.5f).SetEase(Ease::Linear);
            JumpBy(firstPageManPivotPoint, {-0.8f, -0.8f}, 0.5f, 1, 1).SetEase(Ease::Linear);
            Say(joe, "I KNEW I wouldn't like this page!");
            Fail(1);
        });
    }

    void MoveFirstPageRock() {
        _rolling = rollSFX.Start();
        Tweens::Kill(firstPageRock);
        firstPageRock->SetWorldAt(rockOriginalPosition);
        // The spin below loops forever, so the end of the way has to kill it. At 3 seconds a turn
        // the rock makes seven and a third turns in 22 seconds.
        MoveTo(firstPageRock, firstPageRockFinalPoint->WorldAt(), 22).SetEase(Ease::Linear).OnComplete([this] { Tweens::Kill(firstPageRock); });
        TurnThrough(firstPageRock, 360, 3).SetEase(Ease::Linear).SetLoops(FOREVER);
    }

    // Hands the tween back so that Step can wait for it; OnStart just lets it run.
    Tween MoveManToStep(int stepNumber) {
        return MoveTo(firstPageManPivotPoint, manStandingPoint[size_t(stepNumber - 1)]->WorldAt(), 0.3f).SetEase(Ease::Linear);
    }

    Task<> Step(int by) {
        manCurrentStep += by;
        stepSFX.Play();
        // Off for the 0.3 seconds of the move, so that a second swipe can't start another move in
        // between.
        manSwiper->isActive = false;
        co_await MoveManToStep(manCurrentStep);
        manSwiper->isActive = true;
        if (manCurrentStep == 1 && !IsOver) Say(joe, "The stairs end here. And the page, too!");
    }

    void TurnPage() {
        // The corner, the paper and Joe himself lead here. The exchange lets the first one through
        // and switches pageChanger off, so the handlers below are not attached twice.
        if (IsOver || !std::exchange(pageChanger->isActive, false)) return;
        pageSFX.Play();
        Hide(page1);
        page2->SetWorldAt({0, page2->WorldAt().y});
        secondPageMovingManTransform->Get<Dragger>()->UpdateDragBounds();  // they came along with the page
        _coming = MoveSecondPageRock();
        secondPageMovingManTransform->Get<Dragger>()->onDragEnded += [this] {
            if (!secondPageManTE->isActive || IsOver) return;
            // Roughly far enough will do: let go at x 0.5 he slides the rest of the way to safety,
            // at 0.2 he complains.
            if (secondPageMovingManTransform->WorldAt().x > 0.3f) MoveTo(secondPageMovingManTransform, safety->object->WorldAt(), 0.4f);
            else Say(secondPageMovingManTransform, "But the picnic is over THERE!");
        };
        WaitAndDo(0.6f, [this] {                     // the finger that turned page 7 is gone; there is no page 9 yet
            picnicPage->onSwiped += [this] {
                if (secondPageManTE->isActive && !IsOver) Say(secondPageMovingManTransform, "But the picnic is over THERE!");
            };
            safety->onRelease += [this] {            // pointed at is as good as carried there
                if (secondPageManTE->isActive) MoveTo(secondPageMovingManTransform, safety->object->WorldAt(), 0.5f);
            };
        });
        secondPageManTE->OnEnter("CustomTag1", [this] { Hit(); });
        secondPageManTE->OnEnter("CustomTag2", [this] {
            // Stops the task that waits for the rock to arrive, or it could call JoinPicnic a
            // second time.
            _coming.Cancel();
            JoinPicnic();
        });
    }

    Task<> MoveSecondPageRock() {
        constexpr float WAY = 14;                // seconds; one wants to read the page first
        ScaleBy(secondPageRockTransform, {0.4f, 0.4f}, WAY).SetEase(Ease::Linear);
        co_await MoveTo(secondPageRockTransform, secondPageRockEndPoint->WorldAt(), WAY).SetEase(Ease::Linear);
        // Getting here without a hit means that the man kept out of the way, and that wins as
        // well.
        if (!IsOver) JoinPicnic();
    }

    // It has been rolling since page 3. That makes hungry.
    Task<> JoinPicnic() {
        secondPageMovingManTransform->Get<Dragger>()->CancelDrag(false);
        secondPageManTE->isActive = safety->isActive = false;
        ReplaceWith(secondPageMovingManTransform, secondPageManHappy);
        safeSFX.Play();
        Win(4);
        // Ends the approach and the growing, which would pull against the jump and the shrinking
        // that follow.
        Tweens::Kill(secondPageRockTransform);
        ScaleTo(secondPageRockTransform, 0.38f, 1);
        co_await JumpTo(secondPageRockTransform, {0.6f, -2.3f}, 0.6f, 2, 1);
        _rolling.Stop();
        Show(hungryLook);
        Say(secondPageRockTransform, "Phew! Is there a sandwich left?");
        co_await Seconds(1.5f);
        munchSFX.Play();
        Hide(lunch);
        Show(fullLook);
        Hide(hungryLook);
    }

    Task<> Hit() {
        if (IsOver) co_return;
        bonkSFX.Play();
        // He is taken from the finger and can't be picked up again, because the fall below moves
        // him itself.
        secondPageMovingManTransform->Get<Dragger>()->CancelDrag(false);
        secondPageMovingManTransform->Get<Dragger>()->isActive = false;
        secondPageManTE->isActive = false;
        Say(secondPageMovingManTransform, "I should have gone to the picnic!");
        Fail(1);
        TurnTo(secondPageMovingManTransform, -100, 0.5f).SetEase(Ease::Linear);
        co_await JumpBy(secondPageMovingManTransform, {1.2f, -0.5f}, 1, 1, 0.5f).SetEase(Ease::Linear);
        // Done after the fall. Each picture of the rock goes up by the same 10, which keeps their
        // order among themselves.
        for (auto* drawn : secondPageRockTransform->GetInParts<Picture>()) drawn->order += 10;
    }
};
