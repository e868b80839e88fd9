/*
 * Scales a pressed object by the distance between two fingers. Pressed and Released keep the flag
 * that OnFrame asks for; the first frame with two touches stores distance and scale, and later
 * ones work from these.
 */
#include "puzzle/Pincher.h"

COMPONENT(Pincher)

void Pincher::Pressed(const Touch&) {
    _isPressing = true;
    onPressed();
}

void Pincher::Released(const Touch&, bool) {
    _isPressing = false;
    onReleased();
}

void Pincher::OnFrame() {
    auto& touches = Input::Touches();
    if (touches.size() != 2) _startDistance = 0;
    if (!isActive || !_isPressing || touches.size() != 2 || touches[0].isOverInterface || Time::delta == 0) return;

    auto either = [&](TouchPhase phase) { return touches[0].phase == phase || touches[1].phase == phase; };
    float distance = Distance(touches[0].at, touches[1].at);
    if (_startDistance == 0 || either(TouchPhase::Began)) {
        _startDistance = distance;
        _startScale = object->scale;
    } else if (either(TouchPhase::Moved)) {
        // Measured from the start, so errors don't add up: fingers going from 2 to 3 apart turn
        // 0.8 into 1.2, and with the default limits onPinch gets 0.7.
        Vec2 scale = _startScale * (distance / _startDistance);
        object->scale = {std::clamp(scale.x, scaleMin, scaleMax), std::clamp(scale.y, scaleMin, scaleMax)};
    }
    onPinch((object->scale.x - scaleMin) / (scaleMax - scaleMin));
}
