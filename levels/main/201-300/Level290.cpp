// A girl who gets up for the light only to switch it off. The third time she takes the bulb to bed.
#include "game/play/Level.h"

class Level290 : public MainLevelBase {
    FIELD(Toucher*, closeDrawer, wallSwitch);
    FIELD(TriggerEmitter*, bulb);
    FIELD(SceneObject*, openDrawer, btnOn, btnOff, lampOn, lampOff, girlWalking, girlWalkingArm, girlWalkingTarget);
    FIELD(SceneObject*, girlOnBed, girlOnBedArm, lampInHand, sleepingGirl, girlTarget2, clock, quilt, _shade);
    FIELD(SoundGroup, _switchSFX, _whirrSFX, _drawerSFX, _metalSFX);

    Vec2 girlWalkingPos;
    int count = 0;

    void OnStart() override {
        girlWalkingPos = girlWalking->WorldAt();
        closeDrawer->onPress += [this] {
            ReplaceWith(closeDrawer, openDrawer);
            _drawerSFX.Play();
        };
        wallSwitch->onPress += [this] { SwitchOn(); };
        clock->Get<Dragger>()->onDragEnded += [this] {  // somebody else in her bed, while she is up
            if (girlWalking->IsShown() && Distance(clock->WorldAt(), sleepingGirl->WorldAt()) < 1.5f) Say(girlWalking, "Finger off!");
        };
        bulb->OnEnter("CustomTag1", [this](Collider& spare) { Fit(spare.object); });
    }

    Task<> SwitchOn() {
        _switchSFX.Play();
        wallSwitch->isActive = false;
        ++count;
        ReplaceWith(btnOff, btnOn);
        ReplaceWith(lampOff, lampOn);
        co_await Seconds(1);
        co_await Until([this] { return sleepingGirl->IsShown(); });
        co_await (count <= 2 ? WalkToSwitch() : GrabBulb());
    }

    Task<> WalkToSwitch() {
        float pace = count == 1 ? 0.8f : 0.4f;   // the second time she stamps
        girlWalking->SetWorldAt(girlWalkingPos);
        girlWalkingArm->turn = 0;
        ReplaceWith(sleepingGirl, girlWalking);
        if (count == 2) Say(girlWalking, "Once more, and …!");
        co_await JumpTo(girlWalking, girlWalkingTarget->WorldAt(), count == 1 ? 0 : 0.25f, 3, pace);
        girlWalkingArm->turn = 70;
        co_await TurnTo(girlWalkingArm, 100, pace);
        co_await Seconds(0.3f);
        if (wallSwitch->IsPressing) Say(girlWalking, "Finger off!");
        ReplaceWith(btnOn, btnOff);
        ReplaceWith(lampOn, lampOff);
        _switchSFX.Play();
        wallSwitch->isActive = true;             // before she is back in bed, if you like
        co_await TurnTo(girlWalkingArm, 0, pace);
        co_await MoveTo(girlWalking, girlWalkingPos, pace);
        ReplaceWith(girlWalking, sleepingGirl);
        if (count == 1) Say(sleepingGirl, "Mmh. Dark again. Good night!");
    }

    Task<> GrabBulb() {
        ReplaceWith(sleepingGirl, girlOnBed);
        _whirrSFX.Play();
        Say(girlOnBed, "ENOUGH!");
        co_await TurnTo(girlOnBedArm, 20, 1);
        Hide(lampOn);
        co_await Seconds(0.5f);
        Show(lampInHand);
        closeDrawer->isActive = bulb->isActive = true;
        co_await Seconds(0.5f);
        co_await TurnTo(girlOnBedArm, -60, 1);
        co_await Seconds(0.5f);
        ReplaceWith(girlOnBed, sleepingGirl);
        AnswerLater(wallSwitch);
        AnswerLater(_shade);
    }

    Task<> Fit(SceneObject* spare) {
        _metalSFX.Play();
        bulb->isActive = false;
        Hide(spare);
        Hide(wallSwitch);                        // it has said all it knows
        Show(lampOn);
        co_await Seconds(1);
        co_await Until([this] { return sleepingGirl->IsShown(); });
        girlWalking->SetWorldAt(girlWalkingPos);
        girlWalkingArm->turn = 0;
        ReplaceWith(sleepingGirl, girlWalking);
        co_await MoveTo(girlWalking, girlTarget2->WorldAt(), 1);
        Win(2.4f);
        clock->Get<Dragger>()->isActive = false;
        Show(quilt);
        co_await JumpTo(clock, {-1.75f, -1.7f}, 0.8f, 1, 0.7f);  // a free bed!
        TurnTo(clock, 75, 0.3f);
        Say(clock, "Zzz. Wake me at noon.");
    }
};
