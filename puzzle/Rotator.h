// Things that the finger turns about their middle.
#pragma once
#include "puzzle/ToolBase.h"

class Rotator : public PointerTool {
public:
    FIELD(bool, clampAngle) = true;
    FIELD(float, minAngle) = 0;
    FIELD(float, maxAngle) = 45;
    FIELD(bool, reverseRotationAxis) = false;  // for what lies in a mirrored thing, to follow the finger there too

    Event<> onPress, onRelease;
    Event<float> onRotate;
    float Angle = 0;

    void RotateToMinAngle() { SetTurn(minAngle); }
    void RotateToMaxAngle() { SetTurn(maxAngle); }

    void OnStart() override { ReadAngle(); }

protected:
    void Pressed(const Touch& touch) override;
    void Held(const Touch& touch) override;
    void Released(const Touch&, bool) override { if (isActive) onRelease(); }

private:
    void ReadAngle();
    void SetTurn(float angle) { object->turn = reverseRotationAxis ? -angle : angle; }
    float Pulled(float turned) const;
    Vec2 _toFinger, _heldAt;                 // from the middle, now and at the press
    float _turned = 0, _pressedAngle = 0;    // as far as the finger went round
};

// Locks a Rotator as soon as it comes near one of its limits.
class SnapWhenRotating : public ToolBase {
public:
    FIELD(bool, snapMinAngle) = false;
    FIELD(bool, snapMaxAngle) = false;
    FIELD(float, offsetAngle) = 5;

    Event<> onSnapped;

    void OnAdded() override { _rotator = GetOrAdd<Rotator>(); }
    void OnStart() override;

private:
    Rotator* _rotator = nullptr;
};
