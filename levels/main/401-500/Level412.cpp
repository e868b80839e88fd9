// Fish in the air, on a plate and on a sign. In the water there is none.
#include "game/play/Level.h"

class Level412 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(SceneObject*, granny);

    void OnCreate() override {
        numberSelector->onSubmit += [this](int value) {
            if (value != 0 && !IsOver) Say(granny, "In the WATER, dear?");
            value == 0 ? Win(0) : Fail(0);
        };
    }
};
