// A lift whose door opens two seconds late. Who wants it open upstairs has to tap it downstairs.
#include "game/play/Level.h"

class Level526 : public MainLevelBase {
    FIELD(SceneObject*, closeDoor, openDoor, thugShooting, thugFell, alexSus, alexHappy, granny, rider, gangster, bell);
    FIELD(Toucher*, doorToucher, shaft);
    FIELD(Text*, counter);
    FIELD(SoundGroup, liftSFX, dingSFX, bonkSFX, wrongSFX);

    static constexpr float UPSTAIRS = 1.08f;
    bool _hasLeft = false;
    bool _isBusy = false, _isWanted = false;
    bool _isWarned = false;                 // the first time at the wrong floor is only laughed at

    void OnStart() override {
        Tweens::Pause(openDoor->Parent());                // it waits upstairs, and leaves as soon as somebody wants it
        WaitAndDo(4, [this] { Leave(); });
        for (Toucher* button : {doorToucher, shaft})      // it moves, and a finger may stay down
            button->onPress += [this] {
                if (!_isBusy) return void(Open());
                _isWanted = openDoor->IsShown();          // down here is right, only the door is still open
                PunchTurn(bell, 25, 0.6f);
            };
    }

    void Leave() {
        if (std::exchange(_hasLeft, true)) return;
        liftSFX.Play();
        Tweens::Play(openDoor->Parent());
    }

    Task<> Open() {
        Leave();
        _isBusy = true;
        Tweens::Play(openDoor->Parent());
        ShakePlace(closeDoor, 0.5f, {0.1f, 0.1f});
        dingSFX.Play();
        counter->Set("2");
        bell->SetWorldAt({bell->WorldAt().x, closeDoor->WorldAt().y});        // it stays where it was rung
        Show(bell);
        PunchTurn(bell, 25, 0.6f);
        co_await Seconds(1);
        counter->Set("1");
        co_await Seconds(1);
        if (IsOver || openDoor->IsShown()) co_return;
        counter->Set("!");
        ReplaceWith(closeDoor, openDoor);
        if (openDoor->Parent()->WorldAt().y <= -0.4f) {
            wrongSFX.Play();
            Say(thugShooting, "Wrong floor! Ha ha!");
            WaitAndDo(1.3f, [this] { if (!IsOver) Say(granny, "It rang up THERE, dear. But it opened down HERE."); });
            if (std::exchange(_isWarned, true)) {
                Fail(0);
                co_return;
            }
            Tweens::Pause(openDoor->Parent());
            co_await Seconds(1.8f);
            Hide(bell);
            ReplaceWith(openDoor, closeDoor);
            counter->Set("…");
            _isBusy = false;
            if (_isWanted) {
                Open();
                co_return;
            }
            co_await Seconds(2.1f);                       // time to think, and to ring down here
            Tweens::Play(openDoor->Parent());
            co_return;
        }
        Tweens::Kill(openDoor->Parent());
        MoveToY(openDoor->Parent(), UPSTAIRS, 0.15f);
        bonkSFX.Play();
        co_await Seconds(0.5f);
        ReplaceWith(thugShooting, thugFell);
        ReplaceWith(alexSus, alexHappy);
        Say(granny, "Typical. Now it's upstairs.");
        Win(3.2f);
        co_await Seconds(1.3f);
        ReplaceWith(rider, gangster, true);
        co_await JumpTo(gangster, {0.35f, 0.95f}, 0.6f, 1, 0.6f);
        Say(gangster, "Hands up! Where's the FISH?");
    }
};
