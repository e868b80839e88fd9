// Three things in a freezer. The one that melts does so after two seconds outside.
#include "game/play/Level.h"

class Level2 : public MainLevelBase {
    FIELD(TriggerEmitter*, correctItem);
    FIELD(SceneObject*, meltedItem, drops);
    FIELD(SoundGroup, meltSFX);

    void OnCreate() override {
        auto* timer = correctItem->GetOrAdd<TimerBehaviour>();
        correctItem->OnExit("CustomTag1", [this, timer] {
            Show(drops);
            timer->StartTimer(2, [this] { Melt(); });
        });
        correctItem->OnEnter("CustomTag1", [this, timer] {
            Hide(drops);
            timer->StopTimer();
        });
    }

    void Melt() {
        meltedItem->SetWorldAt(correctItem->object->WorldAt());
        ReplaceWith(correctItem, meltedItem);
        meltSFX.Play();
        Win(0);
    }
};
