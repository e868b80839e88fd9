// Feels the phone being shaken, or turned upside down, which does the same to all that stands loosely.
#pragma once
#include "puzzle/ToolBase.h"

class ShakeDetector : public ToolBase {
public:
    FIELD(float, lowPassKernelWidthInSeconds) = 1;
    FIELD(float, shakeDetectionThreshold) = 2;  // g more or less than before
    FIELD(bool, feelsTurns) = true;

    Event<> onShake;                         // in every frame of a shake: switch it off to hear it once

    void OnStart() override { _usual = Input::Acceleration(); }
    void OnFrame() override;

private:
    Vec3 _usual;                             // slowly follows what is felt
    bool _isUpsideDown = false;
};
