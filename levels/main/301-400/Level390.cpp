// A treasure map torn across. The upper half of 12 in Roman numbers is a 7.
#include "game/play/Level.h"

class Level390 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);

    void OnCreate() override {
        numberKeyboard->onSubmit += [this](int number) { number == 12 ? Win(0) : Fail(0); };
    }
};
