#include "puzzle/Rotator.h"

COMPONENT(Rotator)
COMPONENT(SnapWhenRotating)

// A turn has many names: the one between the limits counts, or else the nearest to them.
void Rotator::ReadAngle() {
    Angle = reverseRotationAxis ? -object->turn : object->turn;
    if (!clampAngle) Angle = std::fmod(Angle, 360.0f) + (std::fmod(Angle, 360.0f) < 0 ? 360 : 0);
    else if (Angle < minAngle || Angle > maxAngle) Angle -= 360 * std::round((Angle - (minAngle + maxAngle) / 2) / 360);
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
    if (clampAngle) Angle = std::max(std::min(Angle, maxAngle), minAngle);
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
