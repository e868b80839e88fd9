// A man and a shark in the same water. One of them should not taste good.
#include "game/Level.h"

class Level52 : public MainLevelBase {
    TriggerEmitter* human;
    SceneObject *shark, *manHappyEyes, *manSadEyes, *blood;
    SoundGroup injectSFX, sharkSFX;
    LEVEL(Level52, human, shark, manHappyEyes, manSadEyes, blood, injectSFX, sharkSFX)

    void OnCreate() override {
        human->onTriggerEnter2D += [this](Collider& other) {
            if (!other.HasTag("CustomTag1")) return;
            human->isActive = false;
            ReplaceWith(manHappyEyes, manSadEyes);
            Show(blood);
            injectSFX.Play();
            sharkSFX.Play(0.5f);
            MoveToX(shark, 1.5f, 2).SetDelay(0.5f);
            Win(2);
        };
    }
};
