// A nine on the ground, and somebody who stands on the other side of it.
#include "game/play/Level.h"

class Level136 : public MainLevelBase {
    FIELD(NumberKeyboard*, _keyboard);
    FIELD(SceneObject*, mirsa, tarvo, number, feet);
    FIELD(Swiper*, tile);
    FIELD(SoundGroup, turnSFX, walkSFX);

    bool _isTurning = false, _isTurned = false, _isSeen = false;

    void OnStart() override {
        tile->onSwiped += [this] { TurnRound(); };
        _keyboard->onSubmit += [this](int number) {
            bool isNineSix = _isTurned || Input::orientation == Orientation::UpsideDown;  // then the keys stand on their heads, too
            if (number == 6 || (number == 9 && isNineSix)) {
                WalkOff();
                return;
            }
            Say(mirsa, "Not from where I stand!");
            Fail(0);
        };
    }

    void OnFrame() override {
        if (Input::orientation == Orientation::UpsideDown && !std::exchange(_isSeen, true) && !IsOver) Say(mirsa, "Now you see it, too!");
    }

    Task<> TurnRound() {
        if (IsOver || std::exchange(_isTurning, true)) co_return;
        turnSFX.Play();
        _isTurned = true;                        // and she sees a nine, for as long as it takes to type it
        co_await TurnBy(number, 180, 0.4f);
        Say(tarvo, "Hey! Now I see a six! Turn it back!");
        co_await Seconds(4);
        co_await Until([this] { return _keyboard->inputText->text.empty(); });  // not under who is typing
        if (IsOver) co_return;
        co_await TurnBy(number, -180, 0.4f);
        _isTurning = _isTurned = false;
    }

    // Two quarrel, and the third has had enough.
    Task<> WalkOff() {
        Win(4);
        Juice::Shake(mirsa);
        Juice::Shake(tarvo);
        Say(mirsa, _isTurned ? "Nine!" : "Six!");
        co_await Seconds(0.7f);
        Say(tarvo, _isTurned ? "Six!" : "Nine!");
        co_await Seconds(0.7f);
        number->turn = 0;
        Show(feet);
        co_await JumpBy(number, {0, 0}, 0.3f, 1, 0.4f);
        Say(number, "That's enough! I'm leaving.");
        walkSFX.Play();
        co_await JumpBy(number, {-4.5f, 0}, 0.2f, 7, 2.2f);
    }
};
