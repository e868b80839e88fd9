// Three things in a freezer. The one that melts does so after two seconds outside.
#include "game/play/Level.h"

class Level2 : public MainLevelBase {
    FIELD(TriggerEmitter*, correctItem);
    FIELD(SceneObject*, meltedItem);
    FIELD(SoundGroup, meltSFX);

    void OnCreate() override {
        auto* timer = correctItem->GetOrAdd<TimerBehaviour>();
        correctItem->onTriggerExit2D += [this, timer](Collider& other) {
            if (other.HasTag("CustomTag1")) timer->StartTimer(2, [this] { Melt(); });
        };
        correctItem->onTriggerEnter2D += [timer](Collider& other) {
            if (other.HasTag("CustomTag1")) timer->StopTimer();
        };
    }

    void Melt() {
        meltedItem->SetWorldAt(correctItem->object->WorldAt());
        ReplaceWith(correctItem, meltedItem);
        meltSFX.Play();
        Win(0);
    }
};
