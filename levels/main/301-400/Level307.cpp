// A typewriter with a gap among its keys.
#include "game/play/Level.h"

class Level307 : public MainLevelBase {
    FIELD(LetterKeyboard*, letterKeyboard);

    void OnCreate() override {
        letterKeyboard->onSubmit += [this](const std::string& text) { text == "R" ? Win(0) : Fail(0); };
    }
};
