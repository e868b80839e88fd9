#include "puzzle/Swiper.h"

COMPONENT(Swiper)
COMPONENT(SwiperMultiTouch)

void Swiper::Pressed(const Touch& touch) {
    if (!isActive) return;
    _start = touch.at;
    _isPressing = true;
}

void Swiper::Held(const Touch& touch) {
    if (!isActive || !_isPressing || touch.isOverInterface) return;
    Vec2 way = touch.at - _start;
    float length = Length(way), angle = AngleOf(way);
    Log::Info("Angle:", angle, ", Magnitude:", length);
    for (auto& option : swipeOptions) {
        float turned = angle < 0 && option.angleMin >= 0 ? angle + 360 : angle;
        if (option.IsEventSent || turned <= option.angleMin || turned >= option.angleMax || length < option.dragSize) continue;
        option.IsEventSent = true;
        option.onSwiped();
        if (!_isPressing) return;            // it was hidden or removed
    }
    if (IsEventSent || length < dragSize) return;
    IsEventSent = true;
    onSwiped();
}

void Swiper::End() {
    _isPressing = IsEventSent = false;
    for (auto& option : swipeOptions) option.IsEventSent = false;
}
