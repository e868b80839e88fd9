// A row that can be read in both directions.
#include "game/play/Level.h"

class Level421 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _drZaradAnimController);
    FIELD(NumberKeyboard*, _numberKeyboard);
    FIELD(Text*, lines4);

    void OnStart() override {
        _drZaradAnimController->PlayAnim("level22_blackboard");
        _numberKeyboard->onSubmit += [this](int number) {
            if (IsOver) return;
            if (number != 5) Say(_drZaradAnimController, "But I've already written it!");
            if (number == 5) lines4->Set("1 = 5");
            number == 5 ? Win(0) : Fail(0);
        };
    }
};
