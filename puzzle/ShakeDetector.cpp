#include "puzzle/ShakeDetector.h"

COMPONENT(ShakeDetector)

static constexpr float ACCELEROMETER_UPDATE_INTERVAL = 1 / 60.0f;

void ShakeDetector::OnFrame() {
    if (!isActive) return;
    Vec3 now = Input::Acceleration();
    _usual = _usual + (now - _usual) * std::clamp(ACCELEROMETER_UPDATE_INTERVAL / lowPassKernelWidthInSeconds, 0.0f, 1.0f);
    if (Length(now - _usual) >= shakeDetectionThreshold) onShake();
}
