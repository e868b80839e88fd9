// Seven o'clock, seen on a clock that counts to twenty-four. Behind the curtain, the moon tells which seven.
#include "game/play/Level.h"

class Level179 : public MainLevelBase {
    FIELD(NumberKeyboard*, _keyboard);
    FIELD(Toucher*, curtain);
    FIELD(SceneObject*, drawn, traveller);
    FIELD(SoundGroup, swishSFX);

    void OnStart() override {
        _keyboard->onSubmit += [this](int number) {
            if (number == 19 || number == 1900) return Win(0);
            Answer(traveller, "poke");
            Fail(0);
        };
        curtain->onPress += [this] {
            ReplaceWith(curtain, drawn);
            swishSFX.Play();
        };
    }
};
