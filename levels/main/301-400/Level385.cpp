// When I was 4, my sister was half my age. She is still two years younger.
#include "game/play/Level.h"

class Level385 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(CharacterAnimController*, brother, sister);

    void OnCreate() override {
        numberKeyboard->onSubmit += [this](int number) {
            bool isRight = number == 40;
            brother->PlayAnim(isRight ? "laughing" : "surprised");
            sister->PlayAnim(isRight ? "guilty" : number < 40 ? "loving" : "furious");
            Say(sister, isRight ? "Psst! Officially I'm 29." : number < 40 ? "That young? You charmer!" : "How old?!");
            isRight ? Win(0.5f) : Fail(0.5f);
        };
    }
};
