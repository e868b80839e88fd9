// Four red apples. One is somebody's home, and one goes clonk.
#include "game/play/Level.h"

class Level330 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(CharacterAnimController*, granny);
    FIELD(Dragger*, home, wooden);
    FIELD(SceneObject*, worm);

    void OnCreate() override {
        home->onDragStarted += [this] { Show(worm); };
        numberKeyboard->onSubmit += [this](int number) {
            granny->PlayAnim(number == 2 ? "laughing" : "surprised");
            Explain(number);
            number == 2 ? Win(0.8f) : Fail(0);
        };
    }

    void Explain(int number) {
        if (number == 2) {
            Show(worm);
            JumpBy(worm, {}, 0.3f, 2, 0.7f);
            return Say(worm, "Phew! I'm staying!");
        }
        if (number < 2) return Say(granny, "Don't be shy, dear!");
        if (number > 4) return Say(granny, "I've only got one tree, dear!");
        if (number == 3 && worm->IsShown()) return Say(wooden, "Not me! Mind your teeth!");
        Show(worm);
        Say(worm, "Not this one! I live here!");
    }
};
