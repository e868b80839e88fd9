// Three pigs sell three brick houses. Two of them are only painted, and a good shake tells.
#include "game/play/Level.h"

class Level509 : public LevelBase {
    FIELD(ShakeDetector*, shakeDetector);
    FIELD(Toucher*, correctBuilding);
    FIELD(SceneObject*, buildings1, buildings2);
    FIELD(CharacterAnimController*, wolf);
    FIELD(SoundGroup, quakeSFX, soldSFX);

    void OnCreate() override {
        shakeDetector->onShake += [this](auto&&...) {
            if (!std::exchange(shakeDetector->isActive, false)) return;
            ReplaceWith(buildings1, buildings2);
            quakeSFX.Play();
            Say(wolf, "Hey! I haven't even blown!");
        };
        correctBuilding->onPress += [this] {
            wolf->PlayAnim("cheering");
            soldSFX.Play();
            Win(0);
        };
    }
};
