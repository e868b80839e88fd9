// Legs to count. The furniture has some, too.
#include "game/play/Level.h"

class Level209 : public MainLevelBase {
    FIELD(NumberKeyboard*, _numberKeyboard);

    FIELD(SceneObject*, granny, stool);

    void OnCreate() override {
        _numberKeyboard->onSubmit += [this](int number) {
            if (number == 4 || number == 12) Say(stool, "And what about me?");
            else if (number == 8 || number == 11) Say(granny, "And we stand on nothing, dear?");
            number == 15 ? Win(0) : Fail(0);
        };
    }
};
