// A racer sleeps in a car that lacks a wheel. Next door a wheel is held back by a wedge, and a rooster sleeps in a garage.
#include "game/play/Level.h"

// Joins two independent tasks, waking the racer and freeing the wheel, which may be done in either
// order. Bang counts the blows on the garage door and KnockWedge those on the wedge; each sets its
// flag at the end and calls CheckWin. A page change calls it too, so the final scene starts only
// while page 1 is open and both flags are set.
class LevelM27 : public MainLevelBase {
    static constexpr int ENOUGH = 3;             // bangs for the rooster to come out
    FIELD(SceneObject*, garageDoorTransform, garageDoorOpenPointTransform, garageDoorClosePointTransform, soundWavePivot, sleepingRacer, awakeRacer,
          wedgeJumpPointTransform, standingWheelObject, animatingWheelObject, mountedWheelObject, wheelTransformEndPoint, carFormula,
          sleepingSign, rooster, roosterPlace, passenger, bodywork);
    FIELD(Toucher*, garageToucher, wedgeToucher);
    FIELD(PageChanger*, pageChanger);
    FIELD(Text*, knocks);
    FIELD(SoundGroup, bangSFX, wakeSFX, wedgeSFX, rollSFX, mountSFX, driveSFX);

    // The page is -1 until the first change is reported, and until then CheckWin does nothing.
    int garageDoorSoundCount = 0, _bangsToCome = 0, wedgeClickCount = 0, currentPage = -1;
    bool racerIsWokeUp = false, wheelIsMounted = false, _isBanging = false, _isWobbling = false;

    void OnStart() override {
        pageChanger->onPageChanged += [this](int page) {
            currentPage = page;
            CheckWin();
        };
        garageToucher->onPress += [this] { Bang(); };
        wedgeToucher->onClick += [this] { KnockWedge(); };
        wedgeToucher->Get<Swiper>()->onSwiped += [this] {  // pulled away
            // The count is raised once more in KnockWedge, so 2 becomes 3 and the swipe skips both
            // wobbles.
            if (wedgeToucher->isActive) wedgeClickCount = 2, KnockWedge();
        };
    }

    Task<> Bang() {
        // One bang runs at a time. Presses during it are saved up and played one after the other.
        if (std::exchange(_isBanging, true)) {
            ++_bangsToCome;                      // a quick finger isn't forgotten
            co_return;
        }
        bangSFX.Play();
        // The wave grows with the blow about to be counted: 1/3, 2/3, then full size.
        ScaleTo(soundWavePivot, float(garageDoorSoundCount + 1) / float(ENOUGH), 0.8f).SetEase(Ease::Linear);
        co_await MoveLocalTo(garageDoorTransform, garageDoorOpenPointTransform->at, 0.4f);
        co_await MoveLocalTo(garageDoorTransform, garageDoorClosePointTransform->at, 0.4f).SetEase(Ease::InQuad);
        ShakePlace(garageDoorTransform, 0.15f, {0.05f, 0.05f});
        knocks->SetVariable("count", std::to_string(++garageDoorSoundCount));
        knocks->Set("{count} × BANG!");
        if (garageDoorSoundCount < ENOUGH) {
            Answer(rooster, "poke");
            _isBanging = false;
            // The flag must be cleared first, or this call would only add to the waiting ones. Of
            // three quick presses the first runs and two wait; the first end leaves one waiting,
            // the second none, and the third blow reaches ENOUGH.
            if (_bangsToCome) --_bangsToCome, Bang();
            co_return;
        }
        garageToucher->Get<Collider>()->SetEnabled(false);   // who wipes there turns the page
        racerIsWokeUp = true;
        ReplaceWith(sleepingRacer, awakeRacer);
        Hide(sleepingSign);
        MoveLocalTo(garageDoorTransform, garageDoorOpenPointTransform->at, 0.4f);
        rooster->Get<Drawable>()->order = 8;     // in front of the house now
        JumpTo(rooster, roosterPlace->WorldAt(), 0.6f, 2, 0.6f);
        wakeSFX.Play();
        AnswerLater(rooster);
        Answer(rooster, "poke");
        CheckWin();
    }

    Task<> KnockWedge() {
        wedgeSFX.Play();
        // Counted before the wobble is looked at, so a tap during a wobble adds to the count but
        // starts no second one. The shake has strength 0.1 or 0.2, depending on the count when it
        // starts.
        if (++wedgeClickCount < 3) {             // quick taps count, too
            Answer(standingWheelObject, "poke");
            if (std::exchange(_isWobbling, true)) co_return;
            co_await ShakePlace(wedgeToucher, 0.4f, Vec2{0.1f, 0.1f} * float(wedgeClickCount), 30).SetEase(Ease::Linear);
            _isWobbling = false;
            co_return;
        }
        wedgeToucher->isActive = false;
        // A wobble may still be moving the wedge and would compete with the jump.
        Tweens::Kill(wedgeToucher);
        JumpTo(wedgeToucher, wedgeJumpPointTransform->WorldAt(), 1, 1, 0.4f);
        co_await Seconds(0.2f);
        ReplaceWith(standingWheelObject, animatingWheelObject);
        rollSFX.Play();
        TurnBy(animatingWheelObject, 1080, 2).SetEase(Ease::Linear);
        // This difference between world positions is used as a local offset, which fits as long as
        // the wheel's parent is neither turned nor scaled. The 1080 degrees are three full turns
        // in the same two seconds.
        Vec2 way = wheelTransformEndPoint->WorldAt() - animatingWheelObject->WorldAt();
        co_await MoveLocalBy(animatingWheelObject, way, 2).SetEase(Ease::Linear);  // who turns the page sees it come
        ReplaceWith(animatingWheelObject, mountedWheelObject);
        wheelIsMounted = true;
        AnswerLater(bodywork);
        mountSFX.Play();
        TurnTo(carFormula, 0, 0.2f);
        CheckWin();
    }

    void CheckWin() {
        if (currentPage != 1) return;
        if (racerIsWokeUp) Hide(soundWavePivot);
        // Whichever of the three callers comes last finds everything fulfilled; once IsOver holds,
        // further calls end here.
        if (!racerIsWokeUp || !wheelIsMounted || IsOver) return;
        driveSFX.Play();
        Show(passenger);                         // at the wheel
        awakeRacer->at.x = 1.1f;
        Say(passenger, "You sleep. I drive!");
        Win(4);
        DriveALap();
    }

    Task<> DriveALap() {
        Vec2 start = carFormula->at;
        co_await Seconds(1.4f);
        co_await MoveLocalBy(carFormula, {-6, 0}, 1.2f).SetEase(Ease::InQuad);
        // Out on the left and in again on the right: from a start at x = 0 the car drives to -6,
        // is set to 6 and rolls back to 0.
        carFormula->at = start + Vec2{6, 0};
        co_await MoveLocalTo(carFormula, start, 0.9f).SetEase(Ease::OutQuad);
    }
};
