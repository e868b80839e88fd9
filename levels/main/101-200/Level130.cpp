// Somebody has eaten from the chocolate. The grooves still tell how much there was.
#include "game/play/Level.h"

class Level130 : public MainLevelBase {
    FIELD(NumberKeyboard*, _keyboard);
    FIELD(SceneObject*, tarvo);

    void OnStart() override {
        _keyboard->onSubmit += [this](int number) {
            if (number == 32) {
                Win(0);
                return;
            }
            Say(tarvo, number == 16 ? "That's what it HAS. It had more." : "Are you counting my teeth?");
            Fail(0);
        };
    }
};
