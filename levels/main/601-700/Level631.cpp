// A press for the biggest fruit there is. Who stands beside it without a glass is the glass.
#include "game/play/Level.h"

// Crushes a melon under a press and ends the level well or badly by whether the man holds a glass
// when the juice arrives. Two flags are filled in by the trigger and the snapper, in either order.
// Lever, swipe and stamp meet in Pull, which reads the melon's flag at its start and hands on to
// ActivateWatermelonSplash, which reads the glass's flag later. The bouncing balls and the spider
// are side shows and touch neither flag.
class Level631 : public MainLevelBase {
    FIELD(TriggerEmitter*, manStandingTE);
    FIELD(Snapper*, watermelonSnapper);
    FIELD(Collider*, pressPlace);
    FIELD(Toucher*, leverToucher, stampToucher); // the stamp may be pushed down by hand
    FIELD(Swiper*, leverSwiper);                 // a lever may also be pulled
    FIELD(SceneObject*, leverPivot, pressTransform, snappedWatermelonView, splashFirst, splashSecond);
    FIELD(SceneObject*, manIdle, manIdleWithGlass, manDrinkingWithGlass, LoserManSplashed, WinnerManSplashed);
    FIELD(SceneObject*, glass, spider, guest, guestPlace, machine);
    FIELD(Dragger*, football, basketball);
    FIELD(SoundGroup, leverSFX, pressSFX, splashSFX, slurpSFX, boingSFX);

    bool manWithGlass = false, waterMelonSnapped = false;

    void OnCreate() override {
        manStandingTE->OnEnter("CustomTag1", [this](Collider& filled) {
            Hide(filled.object);
            ReplaceWith(manIdle, manIdleWithGlass);
            manWithGlass = true;
        });
        watermelonSnapper->onSnapped += [this](TriggerEmitter*) {
            waterMelonSnapped = true;
            ReplaceWith(watermelonSnapper, snappedWatermelonView);
            if (!manWithGlass) Say(manStandingTE, "Er … and where does the juice go?");
        };
        leverToucher->onClick += [this] { Pull(); };
        // With a melon in and no glass the stamp refuses, so the losing splash is started from the
        // lever. Without a melon it gives a dry press like the lever.
        stampToucher->onClick += [this] {        // who is only curious spills nothing
            if (waterMelonSnapped && !manWithGlass) return Say(manStandingTE, "Er … and where does the juice go?");
            Pull();
        };
        leverSwiper->swipeOptions[0].onSwiped += [this] { Pull(); };
        for (Dragger* ball : {football, basketball})
            ball->onDragEnded += [this, ball] {
                if (Distance(ball->object->WorldAt(), pressPlace->object->WorldAt()) < 1.1f) Bounce(ball);
            };
        // The drag reports again and again, so Escape keeps its own latch and the spider thanks
        // once.
        glass->Get<Dragger>()->onDrag += [this] {
            if (Distance(glass->WorldAt(), glass->Get<Dragger>()->InitialPosition) > 0.3f) Escape();
        };
    }

    // The machine wants no leather. Its tray has a spring.
    Task<> Bounce(Dragger* ball) {
        // The ball flies home to where it lay at first, not to where it was dropped, and can't be
        // grabbed until it has landed there.
        Vec2 home = ball->InitialPosition;
        ball->isActive = false;
        Answer(machine, ball->object->name);
        boingSFX.Play();
        co_await JumpTo(ball, manStandingTE->object->WorldAt() + Vec2{0, 2.7f}, 0.9f, 1, 0.5f);
        boingSFX.Play();
        PunchScale(manStandingTE, {0.08f, -0.12f}, 0.4f);
        co_await JumpTo(ball, home, 1.2f, 1, 0.7f);
        ball->isActive = true;
    }

    void Escape() {
        if (std::exchange(_isSpiderFree, true)) return;
        AnswerLater(spider);
        AnswerLater(glass);
        Say(spider, "Free! Thank you!");
        MoveBy(spider, {2, 0.1f}, 2).SetDelay(0.8f);
    }

    void SwitchTools(bool isOn) { leverToucher->isActive = leverSwiper->isActive = isOn; }

    Task<> Pull() {
        // The lever's toucher serves as the lock for all three ways in. SwitchTools doesn't switch
        // the stamp off, so without this check a push on it would start a second press during the
        // first.
        if (!leverToucher->isActive) co_return;
        SwitchTools(false);
        bool isSplashing = waterMelonSnapped;    // what is put in meanwhile waits for the next time
        leverSFX.Play();
        co_await MoveLocalToY(leverPivot, -2, 0.3f);
        pressSFX.Play();
        co_await MoveBy(pressTransform, {0, -1.24f}, 0.4f).SetEase(Ease::Linear);
        // Not awaited, so the press goes up again while the juice still runs.
        if (isSplashing) ActivateWatermelonSplash();
        else Say(manStandingTE, "Fresh air juice. No, thanks.");
        co_await Seconds(0.3f);
        MoveBy(pressTransform, {0, 1.24f}, 1).SetEase(Ease::Linear);
        // After a splash the lever stays down and the tools stay off, as the level is being
        // decided. Only a dry press gives them back.
        if (isSplashing) co_return;
        MoveLocalToY(leverPivot, 0, 0.3f);
        SwitchTools(true);
    }

    Task<> ActivateWatermelonSplash() {
        ReplaceWith(snappedWatermelonView, splashFirst);
        splashSFX.Play();
        co_await Seconds(0.5f);
        ReplaceWith(splashFirst, splashSecond);
        // Asked now and not at the pull: a glass handed over within about 0.3 + 0.4 + 0.5 = 1.2
        // seconds of the pull still counts.
        if (!manWithGlass) {
            ReplaceWith(manIdle, LoserManSplashed);
            Say(manStandingTE, "Delicious. But I did say: in a GLASS.");
            Fail(1.5f);
            co_return;
        }
        ReplaceWith(manIdleWithGlass, WinnerManSplashed);
        co_await Seconds(0.4f);
        ReplaceWith(WinnerManSplashed, manDrinkingWithGlass);
        slurpSFX.Play();
        Win(2.6f);
        Show(guest);
        co_await MoveTo(guest, guestPlace->WorldAt(), 0.9f).SetEase(Ease::OutBack);
        Say(guest, "That was MY glass. So we share!");
        slurpSFX.Play();
    }

    bool _isSpiderFree = false;
};
