// You take 2 of 3 apples. How many have you got?
#include "game/play/Level.h"

class Level330 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);

    void OnCreate() override {
        numberKeyboard->onSubmit += [this](int number) { number == 2 ? Win(0) : Fail(0); };
    }
};
