/*
 * Fills the first free slot of a bar with the tool that belongs to a pressed thing, and lets a
 * tool be used by two taps instead of a drag. A slot holds its tool as a child at its own place,
 * so that the tool's dragger can bring it back there. OnFrame keeps the tapped tool in hand until
 * the next tap says where it goes.
 */
#include "puzzle/Inventory.h"

#include "puzzle/Answers.h"

COMPONENT(Inventory)

Inventory* Inventory::Current = nullptr;

void Inventory::Slot::AddTool(SceneObject* toolObject, bool activateOnAdd) {
    if (activateOnAdd) toolObject->Show();
    toolObject->SetParent(transform);
    toolObject->at = {};
    toolObject->z = 0;
    _toolObject = toolObject;
}

void Inventory::Slot::RemoveTool(bool deactivateOnRemove) {
    if (IsEmpty()) return;
    if (deactivateOnRemove) _toolObject->Hide();
    _toolObject->SetParent(nullptr);
    _toolObject = nullptr;
}

void Inventory::Initialize(const ToolDict& toolDict) {
    if (!isActive) return;
    for (auto [toucher, toolObject] : toolDict) {
        _found.push_back(toucher->object);
        toucher->onPress += [this, toucher, toolObject] {
            // With a full bar the thing stays in the scene and can be pressed again later.
            if (AddTool(toolObject)) Hide(toucher);
        };
    }
}

bool Inventory::AddTool(Thing toolObject, bool activateOnAdd) {
    auto slot = std::find_if(slots.begin(), slots.end(), [](auto& s) { return s.IsEmpty(); });
    if (!isActive || slot == slots.end()) return false;
    slot->AddTool(toolObject, activateOnAdd);
    if (auto* dragger = toolObject->Get<Dragger>()) {
        dragger->autoResetSpace = Space::Local;
        dragger->autoResetPositionOnRelease = true;
        // Has to come after the slot has taken the tool and the space is Local, since home is then
        // its place within the slot.
        dragger->UpdateAutoResetPosition();
    }
    return true;
}

bool Inventory::RemoveTool(Thing toolObject, bool deactivateOnRemove) {
    auto slot = std::find_if(slots.begin(), slots.end(), [&](auto& s) { return s.HasTool(toolObject); });
    if (!isActive || slot == slots.end()) return false;
    slot->RemoveTool(deactivateOnRemove);
    return true;
}

void Inventory::RemoveAll(bool deactivateOnRemove) {
    if (!isActive) return;
    for (auto& slot : slots) slot.RemoveTool(deactivateOnRemove);
}

void Inventory::OnFrame() {
    constexpr float STILL = 0.2f, SLOT = 0.6f;
    for (const Touch& touch : Input::Touches()) {
        if (touch.phase == TouchPhase::Began) _tapped = Input::PressedAt(touch.at);
        if (touch.phase != TouchPhase::Ended || Distance(touch.startedAt, touch.at) > STILL) continue;
        bool isTool = _tapped && _tapped->IsInside(object);
        bool isInBar = std::ranges::any_of(slots, [&](auto& slot) { return Distance(slot.transform->WorldAt(), touch.at) < SLOT; });
        // Each tap empties the hand. A second tap on the same tool takes it up again, while one on
        // another tool in the bar sends the first to it.
        SceneObject* tool = std::exchange(_inHand, nullptr);
        if (isTool && !isInBar) continue;        // only just found
        if (tool && tool != _tapped && tool->IsShown()) DragByItself(tool->WorldAt(), touch.at);
        else if (isTool) _inHand = _tapped;
    }
}
