// Animals that run after a dragged thing or the finger.
#pragma once
#include "puzzle/Dragger.h"

ENUM(TargetType, Default, Dragger, Finger)
ENUM(FollowerState, None, Following, Reached)

class Follower : public ToolBase {
public:
    float reachOffset = 0.1f;                // nearer than that is there
    float movementSpeed = 1;
    float rotationSpeed = 180;
    bool reversedDirection = false;          // drawn looking left
    bool rotateTowardsTarget = true;
    Dragger* target = nullptr;
    bool followIfDragging = false;           // rests while its target is not being dragged
    TargetType targetType = TargetType::Default;  // Default: the target when there is one, else the finger
    MORE_FIELDS(ToolBase, reachOffset, movementSpeed, rotationSpeed, reversedDirection, rotateTowardsTarget, target, followIfDragging,
                targetType)

    Event<FollowerState> onStateChanged;
    FollowerState State() const { return _state; }

    void OnFrame() override;

private:
    void SetState(FollowerState state);
    void Follow(Vec2 place);
    FollowerState _state = FollowerState::None;
};
