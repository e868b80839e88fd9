// Puts a dragged thing in place as soon as it touches one of its targets.
#pragma once
#include "puzzle/Dragger.h"
#include "puzzle/TriggerEmitter.h"

struct SnapConfigs {
    TriggerEmitter* triggerEmitter = nullptr;          // the target
    Collider* overriddenTriggerCollider = nullptr;     // the area that must touch it, when that is not the thing's own
    SceneObject* targetPoint = nullptr;                // where it goes; none: the target's place plus positionOffset
    Vec3 positionOffset;
    float rotation = 0;                                // it is set upright unless told otherwise
    Vec2 scale;
    bool keepRotationSame = false, keepScaleSame = true, useTargetPointRotation = false, useTargetPointScale = false;
    bool checkIsDragging = true;                       // nothing snaps on its own
    bool deactivateTriggerEmitterOnSnap = true, deactivateDraggerOnSnap = true;
    FIELDS(triggerEmitter, overriddenTriggerCollider, targetPoint, positionOffset, rotation, scale, keepRotationSame, keepScaleSame,
           useTargetPointRotation, useTargetPointScale, checkIsDragging, deactivateTriggerEmitterOnSnap, deactivateDraggerOnSnap)
};

class Snapper : public DraggerCompanion {
public:
    std::vector<SnapConfigs> snapConfigs;
    MORE_FIELDS(ToolBase, snapConfigs)

    Event<TriggerEmitter*> onSnapped;        // with the target

    void OnCreate() override;

private:
    void Snap(const SnapConfigs& config, Collider& entering);
    void Place(const SnapConfigs& config);
};
