// Three houses in a row, and a number plate that has lost one of its nails.
#include "game/play/Level.h"

class Level325 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(SceneObject*, digit, letter);
    FIELD(CharacterAnimController*, postman);

    void OnCreate() override {
        numberSelector->onSubmit += [this](int number) {
            if (number != 9) return Fail(0);
            TurnTo(digit, 180, 0.5f).SetEase(Ease::OutBack);
            postman->PlayAnim("cheering");
            JumpTo(letter, {0, -1.3f}, 0.8f, 1, 0.6f);
            Say(postman, "Nine! After four years!");
            Win(0.9f);
        };
    }
};
