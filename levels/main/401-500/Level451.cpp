// A sweets machine wants to know how many: leaves, hours and fingers. Its blue counter has lent its 6 and 7 to the seaside.
#include "game/play/Level.h"

class Level451 : public MainLevelBase {
    FIELD(Toucher*, green, blue, red, reset);
    FIELD(Text*, greenText, blueText, redText);
    FIELD(SceneObject*, betty, machine);
    FIELD(std::vector<SceneObject*>, sweets);
    FIELD(SoundGroup, _firstNoteSFX, _secondNoteSFX, _thirdNoteSFX, rattleSFX);

    int greenCount = 0, blueCount = 0, redCount = 0;

    void OnStart() override {
        green->onClick += [this] { Count(greenCount, greenCount + 1, greenText, _firstNoteSFX); };
        blue->onClick += [this] {
            if (blueCount == 5) Say(machine, "6 and 7 are on holiday.");
            Count(blueCount, blueCount == 5 ? 8 : blueCount + 1, blueText, _secondNoteSFX);
        };
        red->onClick += [this] { Count(redCount, redCount + 1, redText, _thirdNoteSFX); };
        reset->onClick += [this] {
            greenCount = blueCount = redCount = 0;
            for (Text* text : {greenText, blueText, redText}) text->Set("0");
        };
    }

    void Count(int& count, int next, Text* text, SoundGroup& note) {
        count = next;
        text->Set(std::to_string(count));
        note.Play();
        IsWin();
    }

    void IsWin() {
        if (greenCount == 1 && blueCount == 1 && redCount == 1) Say(betty, "One glove, one clock … no, it wants more than that!");
        if (greenCount > 12 || redCount > 12 || blueCount > 12) Say(machine, "My dear! There's a reset button.");
        if (greenCount != 3 || blueCount != 12 || redCount != 5) return;
        for (Toucher* button : {green, blue, red, reset}) button->isActive = false;
        Pour();
        Win(0.9f);
    }

    Task<> Pour() {
        rattleSFX.Play();
        Say(betty, "Yippee!");
        for (SceneObject* sweet : sweets) {
            Vec2 end = sweet->at;
            sweet->at = {end.x * 0.3f, -0.9f};
            Show(sweet);
            MoveLocalTo(sweet, end, 0.45f).SetEase(Ease::OutBounce);
            co_await Seconds(0.05f);
        }
    }
};
