// A podium for those who hide best. The winner is so good that his place looks empty.
#include "game/play/Level.h"

class Level350 : public MainLevelBase {
    FIELD(Toucher*, circleToucher);
    FIELD(CharacterAnimController*, andy);

    void OnCreate() override {
        auto* seen = circleToucher->Get<Picture>();
        seen->SetEnabled(false);
        circleToucher->onClick += [this, seen] {
            circleToucher->isActive = false;
            seen->SetEnabled(true);
            Say(circleToucher, "How did you find me?!");
            andy->PlayAnim("surprised");
            Win(0.5f);
        };
    }
};
