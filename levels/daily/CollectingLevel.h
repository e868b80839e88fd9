// What is found goes into a bar at the foot of the scene, and from there to where it is used.
#pragma once
#include "game/play/Level.h"

class CollectingLevel : public MainLevelBase {
protected:
    FIELD(Inventory*, inventory);
    FIELD(Inventory::ToolDict, toolDict);        // what lies in the scene, and what it becomes in the bar
    FIELD(SoundGroup, _dragSFX);

    void OnCreate() override {
        inventory->Initialize(toolDict);
        for (auto& [found, tool] : toolDict) found->onPress += [this] { _dragSFX.Play(); };
    }

    // Two tools become one while a finger holds either, and not when one slides home across the other.
    static bool IsOneHeld(Thing a, Thing b) { return a->Get<Dragger>()->IsDragging || b->Get<Dragger>()->IsDragging; }
};
