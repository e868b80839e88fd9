// A car on its roof.
#include "game/play/Level.h"

class Level422 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(SceneObject*, driver, car);

    void OnCreate() override {
        numberKeyboard->onSubmit += [this](int number) {
            if (number == 666) Say(driver, "Only from where YOU stand!");
            else if (number != 999) Say(driver, "Come and read it from up here!");
            if (number == 999) {
                TurnTo(car, 180, 0.7f).SetEase(Ease::OutBack);
                MoveBy(car, {0, 0.55f}, 0.7f);
            }
            number == 999 ? Win(0) : Fail(0);
        };
    }
};
