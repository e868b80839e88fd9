// Two fingers make a thing bigger or smaller.
#pragma once
#include "puzzle/ToolBase.h"

class Pincher : public PointerTool {
public:
    FIELD(float, scaleMin) = 0.5f;
    FIELD(float, scaleMax) = 1.5f;

    Event<float> onPinch;                    // 0 at the smallest, 1 at the biggest
    Event<> onPressed, onReleased;           // told even when it is off

    void OnFrame() override;

protected:
    bool HearsPulls() const override { return false; }
    void Pressed(const Touch&) override;
    void Released(const Touch&, bool) override;
    void LetGo() override { _isPressing = false; }

private:
    bool _isPressing = false;
    float _startDistance = 0;                // between the fingers; 0: not measured yet
    Vec2 _startScale;
};
