// Four squares who do acrobatics. When they stand like this, there is a fifth one.
#include "game/play/Level.h"

class Level475 : public LevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);

    void OnStart() override {
        numberKeyboard->onSubmit += [this](int number) {
            if (number == 5) Win(0);
            else Fail(0);
        };
    }
};
