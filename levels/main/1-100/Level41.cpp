// A straw has one hole, not two.
#include "game/play/Level.h"

class Level41 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);

    void OnCreate() override {
        numberSelector->onSubmit += [this](int number) {
            if (number == 1) Win(0);
            else Fail(0);
        };
    }
};
