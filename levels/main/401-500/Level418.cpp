// Three heads and four tails.
#include "game/play/Level.h"

class Level418 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(SceneObject*, sofa);

    void OnCreate() override {
        numberSelector->onSubmit += [this](int value) {
            if (value == 3) Say(sofa, "And whose is the dark tail?");
            value == 4 ? Win(0) : Fail(0);
        };
    }
};
