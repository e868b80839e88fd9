// One, a moth, and one.
#include "game/play/Level.h"

class Level414 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(Toucher*, moth);
    FIELD(SceneObject*, board);
    FIELD(std::vector<SceneObject*>, ones);
    FIELD(CharacterAnimController*, teacher);
    FIELD(SoundGroup, flutterSFX);

    void OnCreate() override {
        moth->onPress += [this] { FlyAway(); };
        numberKeyboard->onSubmit += [this](int number) {
            if (IsOver) return;
            if (number == 2) Say(teacher, "Two? I never wrote a plus!");
            if (number != 2 && number != 11) Say(teacher, "Read it again. All of it!");
            if (number == 11) {
                if (moth->isActive) FlyAway();
                teacher->PlayAnim("clapping");
                for (SceneObject* one : ones) MoveToX(one, one->WorldAt().x * 0.35f, 0.4f);
            }
            number == 11 ? Win(0) : Fail(0);
        };
    }

    Task<> FlyAway() {
        moth->isActive = false;
        AnswerLater(board);
        flutterSFX.Play();
        Say(teacher, "Hey! Who was that?");
        co_await MoveAlong(moth, {{0.6f, 1.5f}, {-0.4f, 0.2f}, {1.2f, 1.9f}, {1.8f, -0.2f}}, 1.6f);
        Say(teacher, "Is there something on my nose?");
    }
};
