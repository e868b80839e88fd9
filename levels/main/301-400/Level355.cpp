// Which months have 28 days? February isn't the only one. It's only the one that stops there.
#include "game/play/Level.h"

class Level355 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _months);
    FIELD(Toucher*, correctAnswer);
    FIELD(Color, red, green);
    FIELD(CharacterAnimController*, _teacher);

    void OnCreate() override {
        for (Toucher* month : _months) month->onClick += [this, month] {
            month->Get<Text>()->color = red;
            Answer(month, "poke");
            Fail(0);
        };
        correctAnswer->onClick += [this] {
            correctAnswer->Get<Text>()->color = green;
            for (Toucher* month : _months) month->Get<Text>()->color = Color::Hex(0x2BA36D);
            _teacher->PlayAnim("clapping");
            Win(0);
        };
    }
};
