// A shirt with three tears. It had some holes before.
#include "game/play/Level.h"

class Level312 : public LevelBase {
    FIELD(DrZaradAnimController*, _drAnimController);
    FIELD(NumberKeyboard*, _nKeyboard);

    void OnStart() override {
        _drAnimController->PlayStandardAnim("level116_drzanth_thinking");
        _nKeyboard->onSubmit += [this](int number) { number == 10 ? Win(0) : Fail(0); };
    }
};
