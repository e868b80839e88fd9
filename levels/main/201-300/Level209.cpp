// Legs to count. The furniture has some, too, and takes a walk when somebody has noticed.
#include "game/play/Level.h"

class Level209 : public MainLevelBase {
    FIELD(NumberKeyboard*, _numberKeyboard);

    FIELD(CharacterAnimController*, granny, andy);
    FIELD(SceneObject*, stool, dog, cake, _desk);
    FIELD(SoundGroup, _walkSFX);

    void OnCreate() override {
        _numberKeyboard->onSubmit += [this](int number) {
            if (number == 15) {
                WalkOut();
                return;
            }
            Complain(number);
            Fail(0);
        };
    }

    void Complain(int number) {
        if (number == 4 || number == 8 || number == 12) Say(stool, "And what about me?");
        else if (number == 11) Say(granny, "And we stand on nothing, dear?");
        else if (number == 7) Say(dog, "Woof? And my four?");
        else if (number == 13) Say(andy, "You forgot mine!");
        else if (number == 16) Say(dog, "The tail doesn't count!");
        else Say(_desk, "Count again. I'll stand still.");
    }

    // The table first, with the cake, and everybody after it.
    Task<> WalkOut() {
        Win(3.6f);
        _walkSFX.Play();
        Say(_desk, "Right! And now I'll use mine!");
        cake->SetParent(_desk);
        TurnBy(_desk, 5, 0.14f).SetLoops(FOREVER, Loop::Yoyo);
        MoveBy(_desk, {6, 0}, 2.4f).SetEase(Ease::InQuad);
        co_await Seconds(0.8f);
        andy->object->scale.x *= -1;             // he looked at the table
        for (auto* eater : {granny, andy}) eater->PlayAnim("run");
        for (SceneObject* one : {granny->object, andy->object, dog}) MoveBy(one, {6, 0}, 2).SetEase(Ease::InQuad);
        co_await Seconds(1);
        JumpBy(stool, {0.9f, 0}, 0.3f, 3, 1);
        Say(stool, "Wait! I've only got three!");
    }
};
