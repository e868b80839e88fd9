#include "puzzle/Follower.h"

#include "engine/Extensions.h"

COMPONENT(Follower)

void Follower::SetState(FollowerState state) {
    if (state == _state) return;
    _state = state;
    onStateChanged(state);
}

void Follower::OnFrame() {
    if (!isActive || Time::delta == 0) return;  // a finger on a popup feeds nobody
    if (targetType != TargetType::Finger && target) {
        if (followIfDragging && !target->IsDragging) SetState(FollowerState::None);
        else Follow(target->object->WorldAt());
    } else if (targetType != TargetType::Dragger && Input::IsDown()) {
        Follow(Input::At());
    } else {
        SetState(FollowerState::None);
    }
}

void Follower::Follow(Vec2 place) {
    Vec2 here = object->WorldAt();
    // Who is there holds on a little, or it would come and go with every frame of a slow finger.
    constexpr float HOLDS_ON = 0.15f;
    if (Distance(here, place) < std::max(reachOffset, 0.1f) + (_state == FollowerState::Reached ? HOLDS_ON : 0)) {
        SetState(FollowerState::Reached);
        return;
    }
    bool isRight;
    float turn = LookAt2D(object, place, isRight).y;
    object->tilt.y = isRight != reversedDirection ? 0 : 180;
    SetState(FollowerState::Following);
    object->SetWorldAt(MoveTowards(here, place, movementSpeed * Time::delta));
    if (!rotateTowardsTarget) return;
    float left = DeltaAngle(object->turn, reversedDirection ? -turn : turn);
    object->turn += std::clamp(left, -rotationSpeed * Time::delta, rotationSpeed * Time::delta);
}
