// A cat on a scale, which can only be read in the mirror.
#include "game/play/Level.h"

class Level394 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(SceneObject*, vexed, proud, glass);
    FIELD(SoundGroup, eatSFX);

    void OnCreate() override {
        numberKeyboard->onSubmit += [this](int number) {
            if (number != 15) {
                if (number == 51) Answer(glass, "poke");     // each of them turned round, but not which comes first
                else Say(vexed, number == 21 ? "TWENTY-ONE? How rude!" : number == 12 ? "Nearly! But turn the 2 round, too!" : "Can't you read?");
                Fail(0);
                return;
            }
            ReplaceWith(vexed, proud);
            Say(proud, "I knew it! Dinner!");
            Win(3);
            WaitAndDo(1.3f, [this] {
                eatSFX.Play();
                ReplaceWith(proud, vexed);
                Say(vexed, "Mmh! Don't look now!");
            });
        };
    }
};
