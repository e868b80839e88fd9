// The shark eats everything but garlic, so the swimmer should smell of it.
#include "game/play/Level.h"

class Level52 : public MainLevelBase {
    FIELD(TriggerEmitter*, human, mouth);
    FIELD(SceneObject*, shark, manHappyEyes, manSadEyes, blood);
    FIELD(SoundGroup, injectSFX, sharkSFX, eatSFX);

    void OnCreate() override {
        human->onTriggerEnter2D += [this](Collider& other) {
            if (!other.HasTag("CustomTag1")) return;
            human->isActive = false;
            ReplaceWith(manHappyEyes, manSadEyes);
            Show(blood);
            injectSFX.Play();
            sharkSFX.Play(0.5f);
            MoveToX(shark, 1.5f, 2).SetDelay(0.5f).OnStart([this] { shark->scale.x = -shark->scale.x; });
            Win(2);
        };
        mouth->onTriggerEnter2D += [this](Collider& other) { Offer(other); };
    }

    // He eats everything and is hungry still. Only one thing makes him shudder.
    void Offer(Collider& food) {
        if (food.HasTag("CustomTag1")) {
            ShakeTurn(shark, 0.5f);
            return Say(shark, "Garlic? Yuck! Who eats that?");
        }
        Hide(food.object);
        Juice::Squeeze(shark);
        Say(shark, food.object->name == "buoy" ? "Chewy! And now the main course." : "Burp! And now the main course.");
        eatSFX.Play();
    }
};
