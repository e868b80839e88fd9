// An electrician guards his switches. He isn't afraid of anything but mice, and he drops his plan as he runs.
#include "game/play/Level.h"

// Runs a row of switches with a guard in front: a flip while he is there fails the level, and once
// he is gone the row has to match a stored pattern. Scare(), started from the mice or from the
// guard himself, sets isTechnicianScared. Flip() toggles a switch first, then looks at that flag,
// and only then compares the whole row.
class Level254 : public MainLevelBase {
    struct SwitchFeature {
        FIELD(SceneObject*, SwitchOn, SwitchOff);
        FIELD(bool, isSwitchOn);
        FIELD(Toucher*, SwitchToucher);
    };
    FIELD(Toucher*, miceHouseToucher);
    FIELD(SceneObject*, technicianBoy, technicianBoyScaredFace, technicianBoyNormalFace, miceTransform, backPage, frontPage);
    FIELD(SceneObject*, cell, doorOpenObject, boySadFace, technicianHeadNormal, technicianHeadLookingRight, hardHats);
    FIELD(std::vector<SwitchFeature>, switches);
    FIELD(std::vector<bool>, correctSwitchOrder);
    FIELD(SoundGroup, scaredSFX, switchSFX, tikirtSFX);

    bool isTechnicianScared = false;

    void OnCreate() override {
        miceHouseToucher->onRelease += [this] { Scare(); };  // a pull to him counts, too
        technicianBoy->Get<Toucher>()->onRelease += [this] {  // pulled to the mice
            if (!isTechnicianScared && Input::IsAt(miceHouseToucher, 0.6f)) Scare();
        };
        // The handler keeps a reference into the vector, so switches must not grow or be
        // reassigned after this.
        for (SwitchFeature& knob : switches) knob.SwitchToucher->onRelease += [this, &knob] { Flip(knob); };
    }

    Task<> Scare() {
        scaredSFX.Play();
        miceHouseToucher->isActive = false;
        AnswerLater(miceHouseToucher);
        // Set before the first wait, so the switches are free at once, while he is still on his
        // way out, and a later release on him can't start the scene again.
        isTechnicianScared = true;
        for (SceneObject* each : {technicianBoy, backPage}) each->Remove(each->Get<Answers>());  // no time for a chat
        Show(miceTransform);
        ReplaceWith(technicianBoyNormalFace, technicianBoyScaredFace);
        co_await MoveBy(technicianBoy, {0, 2}, 1);
        // Not awaited, as the plan is swapped during the fall: after 1 of the 3 seconds he has
        // come down 2 units, back to the height he started from.
        MoveBy(technicianBoy, {0, -6}, 3).SetEase(Ease::Linear).OnComplete([this] { Hide(technicianBoy); });
        co_await Seconds(1);
        frontPage->SetWorldAt(backPage->WorldAt());
        ReplaceWith(backPage, frontPage);
    }

    void Flip(SwitchFeature& knob) {
        if (IsOver) return;
        switchSFX.Play();
        knob.isSwitchOn = !knob.isSwitchOn;
        knob.isSwitchOn ? ReplaceWith(knob.SwitchOff, knob.SwitchOn) : ReplaceWith(knob.SwitchOn, knob.SwitchOff);
        if (!isTechnicianScared) {
            ReplaceWith(technicianHeadNormal, technicianHeadLookingRight);
            Say(technicianBoy, "Nobody touches them while I'm here!");
            Fail(1.5f);
            return;
        }
        int on = 0;
        bool isRight = true;
        // Each switch needs an entry at the same index in correctSwitchOrder. For a plan of on,
        // off, on, a row with all three on gives on = 3 and isRight = false, which brings the
        // answer below; with two wrong ones on, nothing happens.
        for (size_t i = 0; i < switches.size(); ++i) {
            on += switches[i].isSwitchOn;
            isRight &= switches[i].isSwitchOn == correctSwitchOrder[i];
        }
        if (!isRight) {
            if (on > 2) Answer(cell, "poke");    // enough of them, but not as on the plan
            return;
        }
        Show(doorOpenObject);
        Hide(boySadFace);
        tikirtSFX.Play();
        Win(1.5f);
        WaitAndDo(1, [this] {
            Show(hardHats);
            Say(miceTransform, "And now hands off OUR switches!");
        });
    }
};
