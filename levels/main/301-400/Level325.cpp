// Three houses in a row, and a number plate that has lost one of its nails.
#include "game/play/Level.h"

class Level325 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(SceneObject*, digit);

    void OnCreate() override {
        numberSelector->onSubmit += [this](int number) {
            if (number != 9) return Fail(0);
            TurnTo(digit, 180, 0.5f).SetEase(Ease::OutBack);
            Win(0.8f);
        };
    }
};
