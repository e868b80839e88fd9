// Puts a dragged thing in place as soon as it touches one of its targets.
#pragma once
#include "puzzle/Dragger.h"
#include "puzzle/TriggerEmitter.h"

struct SnapConfigs {
    FIELD(TriggerEmitter*, triggerEmitter) = nullptr;  // the target
    FIELD(Collider*, overriddenTriggerCollider) = nullptr;  // the area that must touch it, when that is not the thing's own
    FIELD(SceneObject*, targetPoint) = nullptr;  // where it goes; none: the target's place plus positionOffset
    FIELD(Vec3, positionOffset);
    FIELD(float, rotation) = 0;              // it is set upright unless told otherwise
    FIELD(Vec2, scale);
    FIELD(bool, keepRotationSame) = false;
    FIELD(bool, keepScaleSame) = true;
    FIELD(bool, useTargetPointRotation) = false;
    FIELD(bool, useTargetPointScale) = false;
    FIELD(bool, checkIsDragging) = true;     // nothing snaps on its own
    FIELD(bool, deactivateTriggerEmitterOnSnap) = true;
    FIELD(bool, deactivateDraggerOnSnap) = true;
};

class Snapper : public DraggerCompanion {
public:
    FIELD(std::vector<SnapConfigs>, snapConfigs);

    Event<TriggerEmitter*> onSnapped;        // with the target

    void OnCreate() override;

private:
    void Snap(const SnapConfigs& config, Collider& entering);
    void Place(const SnapConfigs& config);
};
