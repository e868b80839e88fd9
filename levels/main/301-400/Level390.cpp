// A treasure map torn across. The upper half of 12 in Roman numbers is a 7.
#include "game/play/Level.h"

class Level390 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(CharacterAnimController*, pirate);
    FIELD(SceneObject*, hole, treasure, sock);

    void OnCreate() override {
        numberKeyboard->onSubmit += [this](int number) {
            if (number != 12) {
                Say(pirate, number == 7 ? "At seven I only found a sock!" : "Nothing. Only sand.");
                Fail(0);
                return;
            }
            pirate->PlayAnim("cheering");
            ReplaceWith(hole, treasure);
            Win(3);
            WaitAndDo(0.9f, [this] {             // what he has really been looking for
                Show(sock);
                JumpBy(sock, {0, 0.6f}, 0.9f, 1, 0.7f);
                Say(pirate, "The other sock! Now I've got a PAIR!");
            });
        };
    }
};
