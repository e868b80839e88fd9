// Four friends on a photo. The fifth took it, and her shadow is on it.
#include "game/play/Level.h"

class Level337 : public MainLevelBase {
    FIELD(NumberSelector*, numberKeyboard);
    FIELD(SoundGroup, _giggleSFX);

    void OnCreate() override {
        _giggleSFX.Play();
        numberKeyboard->onSubmit += [this](int number) { number == 5 ? Win(0) : Fail(0); };
    }
};
