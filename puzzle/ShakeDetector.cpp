/*
 * Raises onShake when the acceleration differs enough from its slowly following average, or when
 * the phone has just been turned upside down.
 */
#include "puzzle/ShakeDetector.h"

COMPONENT(ShakeDetector)

static constexpr float ACCELEROMETER_UPDATE_INTERVAL = 1 / 60.0f;

void ShakeDetector::OnFrame() {
    if (Time::delta <= 0) return;                // a paused game feels nothing
    Vec3 now = Input::Acceleration();
    _usual = _usual + (now - _usual) * std::clamp(ACCELEROMETER_UPDATE_INTERVAL / lowPassKernelWidthInSeconds, 0.0f, 1.0f);
    bool isUpsideDown = Input::orientation == Orientation::UpsideDown;
    // The exchange comes before the isActive check, so a turn made while this is off isn't
    // reported later.
    bool isTurned = !std::exchange(_isUpsideDown, isUpsideDown) && isUpsideDown && feelsTurns;
    if (!isActive || (!isTurned && Length(now - _usual) < shakeDetectionThreshold)) return;
    Telling telling(object);
    onShake();
}
