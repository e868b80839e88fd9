// Four friends on a photo. The fifth took it, and her shadow is on it.
#include "game/play/Level.h"

class Level337 : public MainLevelBase {
    FIELD(NumberSelector*, numberKeyboard);
    FIELD(SceneObject*, friend2, shadowOnSand, fifth, crab, crabShadow);
    FIELD(SoundGroup, _giggleSFX);

    void OnCreate() override {
        _giggleSFX.Play();
        numberKeyboard->onSubmit += [this](int number) {
            if (number != 5) {
                if (number == 4) Say(shadowOnSand, "Four? And who am I?");
                else Say(friend2, "Count again! Cheese!");
                Fail(0);
                return;
            }
            ReplaceWith(shadowOnSand, fifth);
            ReplaceWith(crab, crabShadow);       // somebody has to press the button
            Say(crabShadow, "Say cheese! Click-clack!");
            Win(2);
        };
    }
};
