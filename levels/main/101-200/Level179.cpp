// Seven o'clock, seen on a clock that counts to twenty-four. The moon tells which seven.
#include "game/play/Level.h"

class Level179 : public MainLevelBase {
    FIELD(NumberKeyboard*, _keyboard);

    void OnStart() override {
        _keyboard->onSubmit += [this](int number) { number == 19 ? Win(0) : Fail(0); };
    }
};
