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
    _turned = _pressedAngle = Angle;
    _toFinger = _heldAt = touch.at - object->WorldAt();
    onPress();
}

void Rotator::Held(const Touch& touch) {
    if (!isActive || touch.isOverInterface) return;
    Vec2 toFinger = touch.at - object->WorldAt();
    _turned += DeltaAngle(AngleOf(_toFinger), AngleOf(toFinger));
    _toFinger = toFinger;
    if (clampAngle) _turned = std::max(std::min(_turned, maxAngle), minAngle);
    Angle = Pulled(_turned);
    SetTurn(Angle);
    Log::Info(object->name, " : ", Angle);
    onRotate(Angle);
}

// Who pulls a barrier down pulls straight down, not round its post. So what turns until it locks, from one end to the other,
// goes along with the finger: the point that is held never stays behind it on the way that it was pulled.
float Rotator::Pulled(float turned) const {
    constexpr float LEVER = 0.4f;                // nearer to the middle a pull has no strength
    float length = Length(_heldAt);
    if (!clampAngle || length < LEVER || !object->Get<SnapWhenRotating>()) return turned;
    bool isFromMin = std::abs(_pressedAngle - minAngle) < 1;
    if (!isFromMin && std::abs(_pressedAngle - maxAngle) >= 1) return turned;
    Vec2 along = _heldAt / length;
    float side = Cross(along, _toFinger) / length * (isFromMin != reverseRotationAxis ? 1 : -1);
    float pulled = std::acos(std::clamp(Dot(along, _toFinger) / length, -1.0f, 1.0f)) - std::asin(std::clamp(-side, 0.0f, 1.0f));
    pulled = std::max(pulled, 0.0f) / RADIANS;
    return isFromMin ? std::min(std::max(turned, minAngle + pulled), maxAngle) : std::max(std::min(turned, maxAngle - pulled), minAngle);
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
