// Five chicks walk about and one is kept warm: the typed answer must be 6.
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
