// You take 2 of 3 apples. How many have you got?
#include "game/play/Level.h"

class Level330 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(CharacterAnimController*, granny);

    void OnCreate() override {
        numberKeyboard->onSubmit += [this](int number) {
            granny->PlayAnim(number == 2 ? "laughing" : "surprised");
            Say(granny, number == 2 ? "Enjoy them, dear!" : number == 1 ? "One? That's what I've got!" : "You took two, dear!");
            number == 2 ? Win(0) : Fail(0);
        };
    }
};
