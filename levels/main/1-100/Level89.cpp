// The biscuits on a jar are only painted.
#include "game/play/Level.h"

class Level89 : public MainLevelBase {
    FIELD(NumberKeyboard*, _numberKeyboard);
    FIELD(Toucher*, jar);
    FIELD(SceneObject*, turnedJar, zaffi);
    FIELD(SoundGroup, jarSFX);

    void OnCreate() override {
        _numberKeyboard->onSubmit += [this](int number) {
            if (number == 0) return Win(0);
            Answer(zaffi, "_numberKeyboard");
            Fail(0);
        };
        jar->onPress += [this] {                 // who looks inside knows
            ReplaceWith(jar, turnedJar);
            jarSFX.Play();
            AnswerLater(zaffi);
        };
    }
};
