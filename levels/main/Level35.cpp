// Five chicks can be seen, and the hen sits on one more: the answer is 6.
#include "game/Level.h"

class Level35 : public MainLevelBase {
    LetterKeyboard* letterKeyboard;
    Dragger* hen;
    SoundGroup cluckSFX;
    LEVEL(Level35, letterKeyboard, hen, cluckSFX)

    void OnCreate() override {
        hen->onDragStarted += [this] { cluckSFX.Play(); };
        letterKeyboard->onSubmit += [this](const std::string& answer) {
            if (answer == "6") Win(0);
            else Fail(0);
        };
    }
};
