// Three cats on a wall, and a question that isn't about their legs.
#include "game/play/Level.h"

class Level375 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(SceneObject*, _spokesCat);

    void OnCreate() override {
        numberKeyboard->onSubmit += [this](int number) {
            if (number == 27) {
                Win(0);
                return;
            }
            Say(_spokesCat, number == 3 ? "One each? We aren't DOGS!" : number == 9 ? "Nine EACH, please!" : "Count again. We've got time. Lots.");
            Fail(0);
        };
    }
};
