// A bus that stops for nothing but a bus stop.
#include "game/play/Level.h"

class Level513 : public LevelBase {
    FIELD(TriggerEmitter*, bus);
    FIELD(CharacterAnimController*, granny);
    FIELD(SoundGroup, brakeSFX);

    void OnCreate() override {
        bus->OnEnter("CustomTag1", [this] {
            if (IsOver) return;
            bus->Get<TweenAnimation>()->Kill();
            brakeSFX.Play();
            granny->PlayAnim("cheering");
            Say(bus, "All aboard!");
            Win(0);
        });
    }
};
