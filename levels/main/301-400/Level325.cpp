// Three houses in a row, and a number plate that has lost one of its nails.
#include "game/play/Level.h"

class Level325 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);

    void OnCreate() override {
        numberSelector->onSubmit += [this](int number) { number == 9 ? Win(0) : Fail(0); };
    }
};
