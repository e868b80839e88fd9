// Animals that run after a dragged thing or the finger.
#pragma once
#include "puzzle/Dragger.h"

ENUM(TargetType, Default, Dragger, Finger)
ENUM(FollowerState, None, Following, Reached)

class Follower : public ToolBase {
public:
    FIELD(float, reachOffset) = 0.1f;        // nearer than that is there
    FIELD(float, movementSpeed) = 1;
    FIELD(float, rotationSpeed) = 180;
    FIELD(bool, reversedDirection) = false;  // drawn looking left
    FIELD(bool, rotateTowardsTarget) = true;
    FIELD(Dragger*, target) = nullptr;
    FIELD(bool, followIfDragging) = false;   // rests while its target is not being dragged
    FIELD(TargetType, targetType) = TargetType::Default;  // Default: the target when there is one, else the finger

    Event<FollowerState> onStateChanged;
    FollowerState State() const { return _state; }

    void OnFrame() override;

private:
    void SetState(FollowerState state);
    void Follow(Vec2 place);
    FollowerState _state = FollowerState::None;
};
