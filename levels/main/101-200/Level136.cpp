// A nine on the ground, and somebody who stands on the other side of it.
#include "game/play/Level.h"

class Level136 : public MainLevelBase {
    FIELD(NumberKeyboard*, _keyboard);
    FIELD(SceneObject*, mirsa);

    void OnStart() override {
        _keyboard->onSubmit += [this](int number) {
            if (number == 6) {
                Win(0);
                return;
            }
            Say(mirsa, "Not from where I stand!");
            Fail(0);
        };
    }
};
