// A row that can be read in both directions. A mouse has hung her picture in front of the line that counts.
#include "game/play/Level.h"

class Level421 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _drZaradAnimController);
    FIELD(NumberKeyboard*, _numberKeyboard);
    FIELD(Text*, lines4);
    FIELD(SceneObject*, mouse, tower);
    FIELD(SoundGroup, popSFX);

    void OnStart() override {
        _drZaradAnimController->PlayAnim("level22_blackboard");
        _numberKeyboard->onSubmit += [this](int number) {
            if (IsOver) return;
            if (number == 5) {
                lines4->Set("1 = 5");
                Win(1.2f);
                Multiply();
                return;
            }
            Say(_drZaradAnimController, "But I've already written it!");
            Fail(0);
        };
    }

    // Who has one cheese now has five.
    Task<> Multiply() {
        co_await Seconds(0.4f);
        for (SceneObject* cheese : tower->Parts()) {
            Show(cheese);
            popSFX.Play();
            co_await Seconds(0.15f);
        }
        Say(mouse, "FIVE cheeses!");
    }
};
