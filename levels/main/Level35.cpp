// A typed answer, and the answer is 6.
#include "game/Level.h"

class Level35 : public MainLevelBase {
    LetterKeyboard* letterKeyboard;
    LEVEL(Level35, letterKeyboard)

    void OnCreate() override {
        letterKeyboard->onSubmit += [this](const std::string& answer) {
            if (answer == "6") Win(0);
            else Fail(0);
        };
    }
};
