// The biscuits on a jar are only painted.
#include "game/play/Level.h"

class Level89 : public MainLevelBase {
    FIELD(NumberKeyboard*, _numberKeyboard);
    FIELD(Toucher*, jar);
    FIELD(SceneObject*, turnedJar);
    FIELD(SoundGroup, jarSFX);

    void OnCreate() override {
        _numberKeyboard->onSubmit += [this](int number) { number == 0 ? Win(0) : Fail(0); };
        jar->onPress += [this] {                 // who looks inside knows
            ReplaceWith(jar, turnedJar);
            jarSFX.Play();
        };
    }
};
