// Animals that run after a dragged thing or the finger.
#pragma once
#include "puzzle/Dragger.h"

ENUM(TargetType, Default, Dragger, Finger)
ENUM(FollowerState, None, Following, Reached)

// How a thing that was drawn looking right turns towards a place: mirrored when it lies to the left, so that it never
// stands on its head.
struct Look {
    float turn;
    bool isRight;
};
Look LookFor(Vec2 from, Vec2 to);
Look LookAt2D(Thing thing, Vec2 target);     // turns it at once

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
