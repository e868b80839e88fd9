// A hungry chameleon, flies behind a shut window, and a roast under a cover.
#include "game/play/Level.h"

// Waits for two things that may come in either order: the open window and the lifted cover.
// OpenWindow and Uncover each set their flag, play their own scene and then call Finale, which
// goes on only when both flags are set. OpenWindow catches a repeated call itself, while Uncover
// leaves that to its callers.
class Level301 : public MainLevelBase {
    FIELD(Swiper*, chickenPlateSwiper, windowSwiper);
    FIELD(Toucher*, windowToucher, cover);
    FIELD(SceneObject*, fly, windowOpenPoint, openingWindow, lizardNormal, lizardWithTongue, _smell, plane);
    FIELD(std::vector<SceneObject*>, flies);
    FIELD(Dragger*, roast);
    FIELD(TweenAnimation*, chickenPlate, butterFly);
    FIELD(SoundGroup, _furnitureSFX, _metalSFX, _fliesSFX, _whistSFX);

    bool plateSwiped = false, windowOpened = false, _hasBegun = false, _hasKnocked = false;

    void OnCreate() override {
        windowToucher->onClick += [this] { OpenWindow(); };
        windowSwiper->onSwiped += [this] { OpenWindow(); };  // pushed open, however far the finger goes
        cover->onClick += [this] {               // a second knock lifts it
            // The first click finds _hasKnocked false, sets it and gets only an answer. The second
            // finds it true and goes on to Uncover; after that plateSwiped stops both branches.
            if (!plateSwiped && !std::exchange(_hasKnocked, true)) Answer(chickenPlate, "poke");
            else if (!plateSwiped) Uncover();
        };
        roast->onDragEnded += [this] {           // they smell it, but through the pane they can't get at it
            if (!windowOpened && Distance(roast->object->WorldAt(), windowToucher->object->WorldAt()) < 1.2f) Answer(fly, "poke");
        };
        chickenPlateSwiper->swipeOptions[0].onSwiped += [this] { Uncover(); };
    }

    Task<> OpenWindow() {
        if (std::exchange(windowOpened, true)) {  // they could come in now, but what for?
            // Another touch gets an answer only until Finale has begun, so that it doesn't disturb
            // the ending.
            if (!_hasBegun) Answer(fly, "poke");
            co_return;
        }
        _furnitureSFX.Play();
        for (SceneObject* hungry : flies) AnswerLater(hungry);
        AnswerLater(lizardNormal);
        MoveTo(openingWindow, windowOpenPoint->WorldAt(), 0.5f);
        co_await Seconds(0.5f);
        Finale();
    }

    Task<> Uncover() {
        _metalSFX.Play();
        // Swiper and flag are set before the first wait, since a further swipe or click would
        // otherwise start all this a second time.
        chickenPlateSwiper->isActive = false;
        plateSwiped = true;
        chickenPlate->Play();
        Show(_smell);
        co_await Seconds(0.25f);
        ReplaceWith(lizardNormal, lizardWithTongue);             // it flies, doesn't it?
        _whistSFX.Play();
        co_await Seconds(0.3f);
        ReplaceWith(lizardWithTongue, lizardNormal);
        Say(lizardNormal, "Ow! Too crunchy.");
        // With the waits above this makes 2 seconds, so an already open window doesn't bring the
        // flies before his complaint has been read.
        co_await Seconds(1.45f);
        Finale();
    }

    Task<> Finale() {
        // The order matters: _hasBegun is set only if both flags hold. Asked first, it would be
        // used up by the call that comes too early, and the ending would never play.
        if (!plateSwiped || !windowOpened || std::exchange(_hasBegun, true)) co_return;
        _fliesSFX.Play();
        Show(butterFly);
        co_await Seconds(2);
        ReplaceWith(lizardNormal, lizardWithTongue);
        _whistSFX.Play();
        co_await Seconds(0.5f);
        ReplaceWith(lizardWithTongue, lizardNormal);
        Hide(butterFly);
        Say(lizardNormal, "Mmh. Next!");
        // What follows takes 0.8 + 0.7 + 0.5 + 1.3 = 3.3 seconds, just under the time given here.
        Win(3.4f);
        co_await Seconds(0.8f);
        Show(plane);
        co_await MoveTo(plane, {-1, 0.15f}, 0.7f).SetEase(Ease::OutQuad);
        ReplaceWith(lizardNormal, lizardWithTongue);  // that flies, too
        _whistSFX.Play();
        Say(lizardWithTongue, "Too big! Too BIG!");
        co_await Seconds(0.5f);
        // Both get the same way, time and ease, so the tongue stays on the plane.
        for (SceneObject* flyer : {plane, lizardWithTongue}) MoveBy(flyer, {-6.5f, 2.5f}, 1.3f).SetEase(Ease::InQuad);
    }
};
