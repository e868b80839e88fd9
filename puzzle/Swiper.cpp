/*
 * Measures the straight way from where a press began and raises an event as soon as it is long
 * enough, without waiting for the release. Held checks each option's sector and length first, then
 * the swipe in any direction. The IsEventSent flags keep each event to one per press, and End
 * clears them for the next.
 */
#include "puzzle/Swiper.h"

COMPONENT(Swiper)
COMPONENT(SwiperMultiTouch)

void Swiper::OnPointerEnter(const Touch& touch) {
    if (touch.phase == TouchPhase::Moved && _finger == NO_FINGER) Input::HandOver(*object);
}

void Swiper::Pressed(const Touch& touch) {
    if (!isActive) return;
    _start = touch.at;
    _isPressing = true;
}

static bool IsInside(const SwipeOption& option, float angle) {
    // Lets a sector cross 180: for 170 to 190 an angle of -175 is read as 185 and lies inside.
    // With an angleMin of -45, an angle of -30 stays as it is.
    float turned = angle < 0 && option.angleMin >= 0 ? angle + 360 : angle;
    return turned > option.angleMin && turned < option.angleMax;
}

// Sectors exclude their borders. Where two of them meet, or the ends of a whole circle, the first one takes the swipe.
static const SwipeOption* OnSeam(const std::vector<SwipeOption>& options, float angle) {
    const SwipeOption* first = nullptr;
    bool begins = false, ends = false;
    for (auto& option : options) {
        if (IsInside(option, angle)) return nullptr;
        // DeltaAngle treats 0 and 360 as the same border. With sectors 0 to 90 and 90 to 180, an
        // angle of 90 ends one and begins the other, so the first is taken; 180 only ends one and
        // belongs to none.
        bool beginsHere = std::abs(DeltaAngle(option.angleMin, angle)) < 0.01f, endsHere = std::abs(DeltaAngle(option.angleMax, angle)) < 0.01f;
        if (!first && (beginsHere || endsHere)) first = &option;
        begins = begins || beginsHere;
        ends = ends || endsHere;
    }
    return begins && ends ? first : nullptr;
}

// Whoever swipes as he should has done something, also when it only counts.
static void TellSwipe(const SceneObject& swiped, Event<>& event) {
    if (event.IsEmpty()) return;
    Telling telling(&swiped);
    ++Scene::deeds;
    event();
}

void Swiper::Held(const Touch& touch) {
    if (!isActive || !_isPressing || touch.isOverInterface) return;
    Vec2 way = touch.at - _start;
    float length = Length(way), angle = AngleOf(way);
    Log::Info("Angle:", angle, ", Magnitude:", length);
    const SwipeOption* seam = OnSeam(swipeOptions, angle);
    for (auto& option : swipeOptions) {
        if (option.IsEventSent || (!IsInside(option, angle) && &option != seam) || length < option.dragSize) continue;
        // Set before the event, since a handler that hides the object runs End, which clears the
        // flag again.
        option.IsEventSent = true;
        TellSwipe(*object, option.onSwiped);
        if (!_isPressing) return;            // it was hidden or removed
    }
    if (IsEventSent || length < dragSize) return;
    IsEventSent = true;
    TellSwipe(*object, onSwiped);
}

void Swiper::End() {
    _isPressing = IsEventSent = false;
    for (auto& option : swipeOptions) option.IsEventSent = false;
}
