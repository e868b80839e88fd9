// A sweets machine wants to know how many: leaves, hours and fingers. Its 6 and 7 are at the seaside.
#include "game/play/Level.h"

class Level451 : public MainLevelBase {
    FIELD(Toucher*, green, blue, red, reset);
    FIELD(Text*, greenText, blueText, redText);
    FIELD(CharacterAnimController*, betty);
    FIELD(SceneObject*, machine, six, seven, clover, clock, glove);
    FIELD(std::vector<SceneObject*>, sweets);
    FIELD(SoundGroup, _firstNoteSFX, _secondNoteSFX, _thirdNoteSFX, rattleSFX);

    int greenCount = 0, blueCount = 0, redCount = 0;
    int _press = 0;                                  // counts them, so that an old one stops
    bool _wasHeld = false;
    Task<> _thinking;

    void OnStart() override {
        Bind(green, greenCount, greenText, _firstNoteSFX);
        Bind(blue, blueCount, blueText, _secondNoteSFX);
        Bind(red, redCount, redText, _thirdNoteSFX);
        reset->onClick += [this] {
            greenCount = blueCount = redCount = 0;
            for (Text* text : {greenText, blueText, redText}) text->Set("0");
        };
    }

    void Bind(Toucher* button, int& count, Text* text, SoundGroup& note) {
        button->onPress += [=, this, &count, &note] { CountWhileHeld(button, count, text, note); };
        button->onClick += [=, this, &count, &note] { if (!std::exchange(_wasHeld, false)) Count(count, text, note); };
    }

    Task<> CountWhileHeld(Toucher* button, int& count, Text* text, SoundGroup& note) {
        int press = ++_press;
        _wasHeld = false;
        for (float wait = 0.6f;; wait = 0.35f) {
            co_await Seconds(wait);
            if (!button->IsPressing || !button->isActive || press != _press) co_return;
            _wasHeld = true;
            Count(count, text, note);
        }
    }

    void Count(int& count, Text* text, SoundGroup& note) {
        if (count == 5) Say(machine, "Sorry, 6 and 7 are on holiday.");
        count = count == 5 ? 8 : count + 1;
        text->Set(std::to_string(count));
        note.Play();
        _thinking.Cancel();
        if (!IsWin()) _thinking = Think();
    }

    // Whoever stops pressing wants to know what is wrong.
    Task<> Think() {
        co_await Seconds(1.6f);
        if (greenCount > 12 || redCount > 12 || blueCount > 12) Say(machine, "My dear! There's a reset button.");
        else if (greenCount == 0 || blueCount == 0 || redCount == 0) {
            co_await Seconds(2.4f);                      // it still waits for a number
            Answer(machine, "poke");
        } else if (greenCount == 1 && blueCount == 1 && redCount == 1) Say(betty, "One glove, one clock … no, it wants more than that!");
        else if (blueCount == 8 || blueCount == 10) Say(machine, "How MANY, not how LATE!");  // eight presses show 10
        else if (blueCount == 2) Say(machine, "I didn't ask for the HANDS!");
        else if (greenCount == 4) Say(machine, "Four? You should be so lucky.");
        else if (blueCount == 12 && redCount == 5) Answer(clover, "poke");       // only one isn't right yet, and says what it counts
        else if (greenCount == 3 && redCount == 5) Answer(clock, "poke");
        else if (greenCount == 3 && blueCount == 12) Answer(glove, "poke");
        else Say(machine, "Bzzt. Not quite. Look closer!");
    }

    bool IsWin() {
        if (greenCount != 3 || blueCount != 12 || redCount != 5) return false;
        for (Toucher* button : {green, blue, red, reset}) button->isActive = false;
        Pour();
        Win(3.2f);
        return true;
    }

    Task<> Pour() {
        rattleSFX.Play();
        betty->PlayAnim("cheering");
        for (SceneObject* sweet : sweets) {
            Vec2 end = sweet->at;
            sweet->at = {end.x * 0.3f, -0.9f};
            Show(sweet);
            MoveLocalTo(sweet, end, 0.45f).SetEase(Ease::OutBounce);
            co_await Seconds(0.05f);
        }
        co_await Seconds(0.5f);
        for (SceneObject* digit : {six, seven}) {        // just in time for the sweets
            digit->SetParent(object);
            ScaleTo(digit, 2, 0.6f);
            JumpTo(digit, {digit == six ? -1 : -0.4f, 1.75f}, 0.6f, 1, 0.6f);
        }
        co_await Seconds(0.6f);
        Say(seven, "We're back! Did anybody miss us?");
    }
};
