// One and one, put together, are eleven.
#include "game/play/Level.h"

class Level118 : public MainLevelBase {
    FIELD(NumberKeyboard*, _keyboard);

    void OnStart() override {
        _keyboard->onSubmit += [this](int number) { number == 11 ? Win(0) : Fail(0); };
    }
};
