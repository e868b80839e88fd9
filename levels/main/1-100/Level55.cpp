// The cocoa stands too high. The screw brings it down the wrong way; a long straw brings it to the mouth.
#include "game/play/Level.h"

class Level55 : public MainLevelBase {
    FIELD(Snapper*, snapper);
    FIELD(Toucher*, screw, board);
    FIELD(SceneObject*, shelf, cup, cupTarget, kidSuffering, hitSign);
    FIELD(CharacterAnimController*, kidIdle);
    FIELD(SoundGroup, screwSFX, slideSFX, slurpingSFX, crunchSFX);

    Vec2 _cupPlace;
    bool _isDrinking = false;

    void OnCreate() override {
        _cupPlace = cup->WorldAt();
        screw->onPress += [this] { Loosen(); };
        board->onClick += [this] {               // also who pulls the shelf down
            if (screw->object->IsShown()) Loosen();
        };
        snapper->onSnapped += [this](TriggerEmitter*) {
            _isDrinking = true;
            if (kidSuffering->IsShown()) TidyUp();
            kidIdle->PlayAnim("happy");
            slurpingSFX.Play();
            WaitAndDo(1, [this] { EatStraw(); });
            Win(4.8f);
            WaitAndDo(3, [this] {                // the cup is still up there, and his straw isn't
                kidIdle->PlayAnim("begging");
                Say(kidIdle, "Oh. And how do I drink the rest?");
            });
        };
    }

    // It is a candy cane, after all.
    void EatStraw() {
        auto* straw = snapper->Get<Picture>();
        float y = straw->object->at.y, length = straw->Size().y;
        crunchSFX.Play();
        Animate(straw, 0, 1, 1.3f, [=](float eaten) {
            straw->cutDown = eaten;
            straw->object->at.y = y - eaten * length;
        });
        Say(kidIdle, "Crunch! Peppermint!");
    }

    Task<> Loosen() {
        screwSFX.Play();
        slideSFX.Play();
        Hide(screw);
        TurnTo(shelf, -45, 0.5f);
        TurnTo(cup, 20, 1);
        co_await MoveTo(cup, cupTarget->WorldAt(), 1);
        if (!_isDrinking) {
            ReplaceWith(kidIdle, kidSuffering);
            Show(hitSign);
            co_await Seconds(2.5f);
        }
        if (screw->object->IsShown()) co_return;
        TidyUp();
        if (!_isDrinking) Say(kidIdle, "Please leave it up there!");
    }

    // Everything goes back to where it can be tried again.
    void TidyUp() {
        if (kidSuffering->IsShown()) ReplaceWith(kidSuffering, kidIdle);
        Hide(hitSign);
        Show(screw);
        TurnTo(shelf, 0, 0.5f);
        TurnTo(cup, 0, 0.5f);
        MoveTo(cup, _cupPlace, 0.5f);
    }
};
