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
        for (auto& [found, tool] : toolDict)
            found->onPress += [this, found, tool] {
                _dragSFX.Play();
                TakeAlong(found, tool);
            };
    }

    // One drag from where it was found is enough; it goes into the bar when it is let go.
    static void TakeAlong(Thing found, Thing tool) {
        if (found->IsShown()) return;            // the bar was full
        tool->SetWorldAt(found->WorldAt());
        Input::HandOver(*tool);
    }

    // Two tools become one while a finger holds either, and not when one slides home across the other.
    static bool IsOneHeld(Thing a, Thing b) { return a->Get<Dragger>()->IsDragging || b->Get<Dragger>()->IsDragging; }
};
