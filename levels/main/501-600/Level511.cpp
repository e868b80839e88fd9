// Four monkeys, and one of them hides something behind his back.
#include "game/play/Level.h"

class Level511 : public LevelBase {
    FIELD(ShakeDetector*, shakeDetector);
    FIELD(std::vector<Toucher*>, wrongs);
    FIELD(Toucher*, correct, monkey1);
    FIELD(SceneObject*, king);
    FIELD(SoundGroup, monkeySFX, dropSFX);

    void OnCreate() override {
        shakeDetector->onShake += [this](auto&&...) {
            if (!std::exchange(shakeDetector->isActive, false)) return;
            ReplaceWith(monkey1, correct, false);
            dropSFX.Play();
        };
        for (Toucher* monkey : wrongs) {
            monkey->onPress += [this, monkey] {
                if (IsOver) return;
                monkeySFX.Play();
                Say(monkey, "Me? Search me!");
                Fail(0);
            };
        }
        correct->onPress += [this] {
            Say(king, "MY BANANA!");
            Win(0);
        };
    }
};
