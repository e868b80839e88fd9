// Three houses in a row, and a number plate that has lost one of its nails.
#include "game/play/Level.h"

class Level325 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(SceneObject*, digit, letter);
    FIELD(Toucher*, hanging);
    FIELD(CharacterAnimController*, postman);

    void OnCreate() override {
        numberSelector->onSubmit += [this](int number) {
            if (number != 9) {
                Say(postman, number == 6 ? "A 6? Between 8 and 10?" : "I've rung there already. Wrong house!");
                return Fail(0);
            }
            TurnTo(digit, 180, 0.5f).SetEase(Ease::OutBack);
            postman->PlayAnim("cheering");
            JumpTo(letter, {0, -1.3f}, 0.8f, 1, 0.6f);
            Say(postman, "Nine! After four years!");
            Win(0.9f);
        };
        hanging->onClick += [this] { GoRound(); };
    }

    // Once round its last nail, and upside down it takes a rest.
    Task<> GoRound() {
        hanging->isActive = false;
        Answer(hanging, "poke");
        co_await TurnTo(hanging, 180, 0.4f);
        postman->PlayAnim("surprised");
        co_await Seconds(0.8f);
        Say(postman, "Wait! What was that?");
        co_await Seconds(0.4f);
        postman->PlayAnim("confused");
        co_await TurnTo(hanging, 360, 0.5f).SetEase(Ease::OutBack);
        hanging->object->turn = 0;
        hanging->isActive = true;
    }
};
