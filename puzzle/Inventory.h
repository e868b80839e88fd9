// A bar of slots for things that the player collects and uses.
#pragma once
#include "engine/Singletons.h"
#include "puzzle/Dragger.h"
#include "puzzle/Toucher.h"

class Inventory : public ToolBase {
public:
    struct Slot {
        FIELD(SceneObject*, transform) = nullptr;  // where it is

        bool IsEmpty() const { return !_toolObject || !_toolObject->IsAlive(); }
        bool HasTool(SceneObject* toolObject) const { return toolObject && _toolObject == toolObject; }
        void AddTool(SceneObject* toolObject, bool activateOnAdd);
        void RemoveTool(bool deactivateOnRemove);

    private:
        SceneObject* _toolObject = nullptr;
    };
    // What lies in the scene, and what it becomes in the bar.
    using ToolDict = OrvaloSerializedDictionary<Toucher*, SceneObject*>;

    static Inventory* Current;               // of the loaded level, if it has one

    FIELD(SceneObject*, watchRewardedAd) = nullptr;  // the bar's own button for an ad
    FIELD(std::vector<Slot>, slots);
    SceneObject* WatchRewardedAd() const { return watchRewardedAd; }

    void Initialize(const ToolDict& toolDict);                       // a pressed thing goes into the bar
    bool Wants(const SceneObject& thing) const { return std::ranges::count(_found, &thing) > 0; }
    bool HasToolFor(const SceneObject& who) const { return _inHand && _inHand->IsShown() && !who.IsInside(_inHand); }  // tapped before
    bool AddTool(Thing toolObject, bool activateOnAdd = true);       // false when the bar is full
    bool RemoveTool(Thing toolObject, bool deactivateOnRemove = true);
    void RemoveAll(bool deactivateOnRemove = true);

    void OnCreate() override { Current = this; }
    void OnDestroy() override { if (Current == this) Current = nullptr; }
    void OnFrame() override;                 // a tool that is tapped is used on what is tapped next

private:
    std::vector<const SceneObject*> _found;      // what becomes a tool when it is pressed
    SceneObject *_tapped = nullptr, *_inHand = nullptr;
};
