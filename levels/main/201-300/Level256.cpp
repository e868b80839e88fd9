// A robot that moves its arms as the doctor does. On the way up one of them presses the wrong button.
#include "game/play/Level.h"

// Lets the player turn the doctor's arms, which the robot's arms copy frame by frame, until both
// red buttons have been pressed. Once the prop is placed, each red button locks its arm and sets a
// flag, and OnFrame() wins and starts Score() when it finds both set. Without the prop, the green
// button or the right arm's red one leads to OpenPipe(), which fails the level. So the prop has to
// be in place before the right arm goes up.
class Level256 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _drAnimController);
    FIELD(SceneObject*, _drAnimController2, _robotLeftArm, _robotRightArm, _ball, _crashSign, trunk);
    FIELD(CharacterAnimController*, _doctorHit);
    FIELD(TriggerEmitter*, _greenPiece, _redButton1, _redButton2, _greenButton);
    FIELD(std::vector<SceneObject*>, _supports, lids);
    FIELD(std::vector<Toucher*>, copying);
    FIELD(Rotator*, _drLeftArm, _drRightArm);
    FIELD(SoundGroup, _bonkSFX, _metalSFX, _buttonSFX);

    bool leftDone = false, rightDone = false, supportPlaced = false;

    void OnStart() override {
        _drAnimController->DisableAnimator();    // his arms are the player's
        _drAnimController->Get<Swiper>()->swipeOptions[0].onSwiped += [this] {  // out from under it
            if (!IsOver) Answer(_drAnimController, supportPlaced ? "poke" : "prop");
        };
        for (Rotator* arm : {_drLeftArm, _drRightArm}) arm->onRelease += [this, arm] {  // not high enough for a cheer
            // The turn can have either sign, hence the absolute value: a release at -35 gets the
            // line, one at 15 doesn't.
            if (!IsOver && std::abs(arm->object->turn) > 20) Say(_drAnimController, "Hip, hip …");
        };
        for (Toucher* arm : copying) arm->onClick += [this] { Answer(trunk, "poke"); };
        _greenPiece->OnEnter("Object", [this](Collider& prop) {
            Hide(prop.object);
            ReplaceWith(_supports[0], _supports[1]);
            supportPlaced = true;
            _metalSFX.Play();
        });
        _greenButton->OnEnter("Object2", [this] {
            if (!supportPlaced && !IsOver) OpenPipe();
        });
        // The flag is passed by reference, so that Press() sets the member itself.
        _redButton1->OnEnter("Object2", [this] { Press(rightDone, _drRightArm); });
        _redButton2->OnEnter("Object2", [this] { Press(leftDone, _drLeftArm); });
    }

    void Press(bool& isDone, Rotator* arm) {
        // Only the right arm needs the prop. The left one may press its button earlier, and
        // leftDone then stays set.
        if (!supportPlaced && arm == _drRightArm) return void(OpenPipe());    // too quick to be seen at the green one
        isDone = true;
        arm->isActive = false;
        _buttonSFX.Play();
    }

    void OnFrame() override {
        if (IsOver) return;
        _robotLeftArm->turn = _drLeftArm->object->turn;
        _robotRightArm->turn = _drRightArm->object->turn;
        // Both flags stay set from here on, so it is the IsOver check above that has to keep Win()
        // and Score() from running again in the next frame.
        if (!leftDone || !rightDone) return;
        // The animator has been off since OnStart() and has to be back before an animation is
        // played.
        _drAnimController->EnableAnimator();
        _drAnimController->PlayAnim("level201_drzanth_arm_lift_idle");
        Say(trunk, "HIP-HIP-HOO-RAY!");
        Win(3.4f);
        Score();
    }

    // So much joy is too much for the prop.
    Task<> Score() {
        co_await Seconds(1);
        // The right arm can't be done without the prop, so by now _supports[1] has taken the place
        // of _supports[0].
        MoveBy(_supports[1], {0, -2.5f}, 0.4f).SetEase(Ease::InQuad);
        ReplaceWith(lids[0], lids[1]);
        co_await MoveTo(_ball, {-1.55f, -0.75f}, 0.4f).SetEase(Ease::InQuad);
        _bonkSFX.Play();
        _drAnimController->PlayAnim("dizzy");
        co_await JumpTo(_ball, {1.25f, -0.4f}, 1.2f, 1, 0.7f);
        Say(trunk, "GOAL!");
    }

    Task<> OpenPipe() {
        _buttonSFX.Play();
        Answer(_greenButton, "poke");            // that was it
        _drLeftArm->isActive = _drRightArm->isActive = false;
        Fail(2);
        ReplaceWith(_drAnimController, _drAnimController2);
        _doctorHit->PlayAnim("level201_drzanth_worried_idle");
        ReplaceWith(lids[0], lids[1]);
        TurnTo(_ball, 180, 1);
        MoveTo(_ball, _crashSign->WorldAt(), 1).SetEase(Ease::InSine);
        co_await Seconds(0.5f);
        int milliseconds = _doctorHit->PlayAnimAndGetLength("level201_drzanth_gets_hit");
        co_await Seconds(0.5f);
        _bonkSFX.Play();
        Show(_crashSign);
        WaitAndDo(0.5f, [this] { Hide(_crashSign); });
        JumpTo(_ball, _crashSign->WorldAt() + Vec2{-1, -3}, 3, 1, 1.5f);
        TurnTo(_ball, 0, 1.5f);
        // Half a second of the clip has already passed, so this ends 50 milliseconds before the
        // clip does: a length of 1200 leaves 650 to wait, 1150 in all. The max() keeps a clip
        // shorter than 550 from giving a negative wait.
        co_await Seconds(float(std::max(0, milliseconds - 550)) / 1000);
        _doctorHit->DisableAnimator();
    }
};
