// A shirt with three tears. It had some holes before.
#include "game/play/Level.h"

class Level312 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _drAnimController);
    FIELD(NumberKeyboard*, _nKeyboard);

    void OnStart() override {
        _drAnimController->PlayStandardAnim("level116_drzanth_thinking");
        _nKeyboard->onSubmit += [this](int number) {
            if (number == 10) {
                _drAnimController->PlayAnim("cheering");
                Say(_drAnimController, "Ten! And my arm is in the wrong one!");
                return Win(1.2f);
            }
            Say(_drAnimController, number == 3   ? "And where does my head go?"
                                   : number == 6 ? "And how do I get in?"
                                   : number == 7 ? "Have you seen its back?"
                                                 : "That many? Let me count …");
            Fail(0.8f);
        };
    }
};
