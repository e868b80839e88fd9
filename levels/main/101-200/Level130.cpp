// Somebody has eaten from the chocolate. The grooves still tell how much there was.
#include "game/play/Level.h"

class Level130 : public MainLevelBase {
    FIELD(NumberKeyboard*, _keyboard);

    void OnStart() override {
        _keyboard->onSubmit += [this](int number) { number == 32 ? Win(0) : Fail(0); };
    }
};
