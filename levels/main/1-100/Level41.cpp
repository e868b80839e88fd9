// A straw has one hole, not two.
#include "game/play/Level.h"

class Level41 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(SceneObject*, straw);

    void OnCreate() override {
        numberSelector->onSubmit += [this](int number) {
            if (number == 1) Win(0);
            else {
                Say(straw, number == 0 ? "Then how would you drink?" : number == 2 ? "Where does one end and the other begin?" : "I'm a straw, not a flute!");
                Fail(0);
            }
        };
    }
};
