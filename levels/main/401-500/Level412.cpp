// Fish in the air, on a plate and on a sign. In the water there is only a wooden one, and that's the bait.
#include "game/play/Level.h"

class Level412 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(SceneObject*, granny, fried);
    FIELD(SoundGroup, splashSFX);

    void OnCreate() override {
        numberSelector->onSubmit += [this](int value) {
            if (IsOver) return;
            if (value == 0) {
                Win(1.3f);
                JumpIn();
                return;
            }
            Say(granny, value == 1 || value == 2 ? "That one is made of wood, dear!" : "In the WATER, dear?");
            Fail(0);
        };
    }

    // The answer was right for a second.
    Task<> JumpIn() {
        TurnBy(fried, 360, 0.9f);
        co_await JumpTo(fried, {0.1f, -2}, 1.6f, 1, 0.9f);
        splashSFX.Play();
        Say(fried, "NOW it's one!");
    }
};
