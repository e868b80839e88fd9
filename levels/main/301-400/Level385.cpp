// When I was 4, my sister was half my age. She is still two years younger.
#include "game/play/Level.h"

class Level385 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);

    void OnCreate() override {
        numberKeyboard->onSubmit += [this](int number) { number == 40 ? Win(0.5f) : Fail(0.5f); };
    }
};
