// A bar of chocolate that shows one row and one column. The rest is in the paper, and stays there.
#include "game/play/Level.h"

class Level499 : public LevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(SceneObject*, lastPiece);
    FIELD(CharacterAnimController*, tarvo);

    void OnStart() override {
        numberKeyboard->onSubmit += [this](int number) {
            if (number != 25) {
                Fail(0);
                return;
            }
            Hide(lastPiece);
            tarvo->PlayAnim("chocolate_face");
            Win(0);
        };
    }
};
