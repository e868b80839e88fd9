/*
 * Moves a dragged object onto a target when the right collider enters that target's trigger.
 * OnCreate hooks each config's emitter to Snap, which checks the state of the drag, takes the
 * object from the finger and lets Place set position, turn and scale. onSnapped is raised last,
 * when everything is in place.
 */
#include "puzzle/Snapper.h"

COMPONENT(Snapper)

void Snapper::OnCreate() {
    for (auto& config : snapConfigs) {
        if (!config.triggerEmitter) {
            Log::Error(object->name, ": a Snapper needs a triggerEmitter for each of its targets");
            continue;
        }
        config.triggerEmitter->waitsForDrop = false;             // it pulls in what comes near
        // The handler keeps a reference into snapConfigs, so the vector must not grow, shrink or
        // be reordered after this.
        config.triggerEmitter->onTriggerEnter2D += [this, &config](Collider& entering) { Snap(config, entering); };
    }
}

void Snapper::Snap(const SnapConfigs& config, Collider& entering) {
    // WaitForNewPress below is what makes this true, so one drag snaps once even if it crosses
    // several targets.
    bool isSnapped = _dragger->_isWaiting && _dragger->_finger != Dragger::NO_FINGER;  // in this drag
    if (!isActive || !IsOn() || isSnapped || (config.checkIsDragging && !_dragger->IsDragging)) return;
    if (config.overriddenTriggerCollider ? &entering != config.overriddenTriggerCollider : entering.object != object) return;

    // A finger that is still down moves it no further, even when the level switches the dragger on again.
    _dragger->WaitForNewPress();
    _dragger->_return.Kill();
    if (config.deactivateDraggerOnSnap) _dragger->isActive = false;
    else _dragger->CancelDrag();
    if (config.deactivateTriggerEmitterOnSnap) config.triggerEmitter->isActive = false;
    Place(config);
    Juice::Bounce(object);
    onSnapped(config.triggerEmitter);
}

// A targetPoint wins over positionOffset, which then counts for nothing. Turn and scale are copied
// from the point only if their flags ask for it; otherwise the config's own values apply unless
// the keep flags are set.
void Snapper::Place(const SnapConfigs& config) {
    SceneObject* target = config.targetPoint ? config.targetPoint : config.triggerEmitter->object;
    Vec3 offset = config.targetPoint ? Vec3{} : config.positionOffset;
    object->SetWorldAt(target->WorldAt() + offset);
    object->SetWorldZ(target->WorldZ() + offset.z);

    if (config.targetPoint && config.useTargetPointRotation) object->SetWorldTurn(target->WorldTurn());
    else if (!config.keepRotationSame) object->SetWorldTurn(config.rotation);

    if (config.targetPoint && config.useTargetPointScale) object->scale = target->scale;
    else if (!config.keepScaleSame) object->scale = config.scale;
}
