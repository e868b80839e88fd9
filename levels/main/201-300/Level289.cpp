// Nine dogs in front of a fence, and one behind it.
#include "game/play/Level.h"

class Level289 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(SoundGroup, _barkSFX);

    void OnCreate() override {
        _barkSFX.Play();
        numberSelector->onSubmit += [this](int number) { number == 10 ? Win(0) : Fail(0); };
    }
};
