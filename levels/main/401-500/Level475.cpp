// Four squares who do acrobatics. When they stand like this, there is a fifth one.
#include "game/play/Level.h"

class Level475 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(SceneObject*, bigBrother, director);
    FIELD(SoundGroup, cheerSFX);

    void OnStart() override {
        numberKeyboard->onSubmit += [this](int number) {
            if (number == 5) {
                Show(bigBrother);
                Say(bigBrother, "FIVE!");
                cheerSFX.Play();
                Win(0.3f);
            } else {
                Say(director, number == 4 ? "And the big one?" : number > 5 ? "Don't count the keys! They only play the music." : "They all keep still. Count again!");
                Fail(0);
            }
        };
    }
};
