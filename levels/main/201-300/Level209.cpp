// Legs to count. The furniture has some, too.
#include "game/play/Level.h"

class Level209 : public LevelBase {
    FIELD(NumberKeyboard*, _numberKeyboard);

    void OnCreate() override {
        _numberKeyboard->onSubmit += [this](int number) { number == 15 ? Win(0) : Fail(0); };
    }
};
