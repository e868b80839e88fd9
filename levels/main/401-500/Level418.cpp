// Three heads and four tails.
#include "game/play/Level.h"

class Level418 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(SceneObject*, sofa, mouse, darkTail, darkFace);
    FIELD(SoundGroup, meowSFX);

    void OnCreate() override {
        numberSelector->onSubmit += [this](int value) {
            if (value == 4) {
                ReplaceWith(darkTail, darkFace);     // she turns round
                Say(darkFace, "Who's been counting tails?");
                meowSFX.Play();
                Win(0.8f);
                return;
            }
            if (value == 0) Say(sofa, "None? Then who is scratching me?");
            else if (value == 3) Say(sofa, "And whose is the dark tail?");
            else if (value == 5) Say(mouse, "Five? Do I look like a cat?");
            else if (value == 7) Say(sofa, "Every cat has two ends!");
            else Say(mouse, "I'd count again. It matters to me!");
            Fail(0);
        };
    }
};
