// How many holes are in a moth-eaten shirt? Those that everybody forgets are the ones that one puts it on with.
#include "game/play/Level.h"

class LevelD15 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(std::vector<Text*>, holeIndicators);
    FIELD(SceneObject*, granny, moth, bite);
    FIELD(SoundGroup, munchSFX);

    void OnCreate() override {
        numberSelector->onSubmit += [this](int number) {
            if (number != 8) {
                Answer(granny, number == 6 ? "shirt" : number > 8 ? "sock" : "moth");
                Fail(1.2f);
                return;
            }
            for (Text* hole : holeIndicators) {
                Show(hole);
                FadeTo(hole, 0, 0.5f).From();
            }
            Win(4.2f);
            Bite();
        };
    }

    // Eight was right for a moment.
    Task<> Bite() {
        co_await Seconds(1.2f);
        moth->Get<TweenAnimation>()->Kill();
        co_await MoveTo(moth, bite->WorldAt() + Vec2{0.4f, 0.25f}, 0.8f);
        munchSFX.Play();
        Show(bite);
        Answer(moth, "shirt");
    }
};
