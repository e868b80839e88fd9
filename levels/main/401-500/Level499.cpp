// A bar of chocolate that shows one row and one column. The rest was in the paper, until Tarvo found it.
#include "game/play/Level.h"

class Level499 : public LevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(SceneObject*, wrapper, nothingLeft);
    FIELD(CharacterAnimController*, tarvo);
    FIELD(SoundGroup, paperSFX);

    void OnStart() override {
        numberKeyboard->onSubmit += [this](int number) {
            if (number != 25) {
                Say(tarvo, number == 9 ? "Nine! Right! Nothing is missing!" : "Perhaps. But DON'T look inside!");
                Fail(0);
                return;
            }
            paperSFX.Play();
            Show(nothingLeft);
            MoveBy(wrapper, {0.6f, -7}, 1).SetEase(Ease::InBack);
            tarvo->PlayAnim("chocolate_face");
            Win(0);
        };
    }
};
