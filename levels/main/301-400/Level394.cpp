// A cat on a scale, which can only be read in the mirror.
#include "game/play/Level.h"

class Level394 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(SceneObject*, vexed, proud);

    void OnCreate() override {
        numberKeyboard->onSubmit += [this](int number) {
            if (number != 15) {
                Say(vexed, number == 21 ? "TWENTY-ONE? How rude!" : "Can't you read?");
                Fail(0);
                return;
            }
            ReplaceWith(vexed, proud);
            Say(proud, "I knew it! Dinner!");
            Win(0);
        };
    }
};
