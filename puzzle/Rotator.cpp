#include "puzzle/Rotator.h"

COMPONENT(Rotator)
COMPONENT(SnapWhenRotating)

void Rotator::ReadAngle() {
    Angle = std::fmod(reverseRotationAxis ? -object->turn : object->turn, 360.0f);
    if (Angle < 0) Angle += 360;
}

void Rotator::Pressed(const Touch& touch) {
    if (!isActive) return;
    ReadAngle();
    _toFinger = touch.at - object->WorldAt();
    onPress();
}

void Rotator::Held(const Touch& touch) {
    if (!isActive || touch.isOverInterface) return;
    Vec2 toFinger = touch.at - object->WorldAt();
    Angle += DeltaAngle(AngleOf(_toFinger), AngleOf(toFinger));
    _toFinger = toFinger;
    if (clampAngle) {
        if (minAngle < 0) Angle = DeltaAngle(0, Angle);
        Angle = std::max(std::min(Angle, maxAngle), minAngle);
    }
    SetTurn(Angle);
    Log::Info(object->name, " : ", Angle);
    onRotate(Angle);
}

void SnapWhenRotating::OnStart() {
    auto snapAt = [this](float Rotator::* limit) {
        _rotator->onRotate += [this, limit](float angle) {
            if (std::abs(angle - _rotator->*limit) >= offsetAngle) return;
            _rotator->isActive = false;
            _rotator->WaitForNewPress();
            if (limit == &Rotator::minAngle) _rotator->RotateToMinAngle();
            else _rotator->RotateToMaxAngle();
            onSnapped();
        };
    };
    if (snapMinAngle) snapAt(&Rotator::minAngle);
    if (snapMaxAngle) snapAt(&Rotator::maxAngle);
}
