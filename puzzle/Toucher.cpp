/*
 * Turns the finger hooks of PointerTool into press, release and click events, and adds a switch
 * and a variant for several things held at once. A press that is refused leaves IsPressing false,
 * and the release that follows then does nothing. Press, release and click events run inside a
 * Telling, so that their effects can be recorded.
 */
#include "puzzle/Toucher.h"

#include "puzzle/Answers.h"

COMPONENT(Toucher)
COMPONENT(Toggler)
COMPONENT(ToucherMultiTouch)

void Toucher::Pressed(const Touch& touch) {
    if (!isActive || touch.isOverInterface) return;
    IsPressing = true;
    Juice::Squeeze(object);
    // A sound alone is an answer, unless there are words that go with it.
    auto* answers = Get<Answers>();
    bool hasWords = answers && answers->Knows("poke");
    if (hasWords && pressSFX) pressSFX.Play();
    // What plays before this line is left out of the Telling's count; a sound played after it can
    // be part of it.
    Telling telling(object);
    if (!hasWords && pressSFX) pressSFX.Play();
    onPress();
}

void Toucher::Held(const Touch& touch) {
    if (!slides || touch.phase != TouchPhase::Moved) return;
    auto* there = Input::TopmostAt(touch.at);
    auto* other = there && there != object ? there->Get<Toucher>() : nullptr;
    if (other && other->slides) Input::SlideTo(*there, touch);
}

// The finger slipped, or pulled at it and let go where nothing else waits for a finger.
static bool IsPulled(const SceneObject& thing, const Touch& touch) {
    constexpr float SLIP = 0.7f;
    auto* there = Input::TopmostAt(touch.at);
    if (there == &thing || PointerTool::HearPulls(thing)) return false;
    // Over empty space any distance counts; over another thing only a slip does: 0.5 is a click,
    // 0.9 is not.
    return !there || Distance(touch.startedAt, touch.at) < SLIP;
}

void Toucher::Released(const Touch& touch, bool isOverSameObject) {
    bool wasPressing = std::exchange(IsPressing, false);
    if (!wasPressing || !isActive || touch.isOverInterface) return;
    bool isClick = isOverSameObject || IsPulled(*object, touch);
    if (isClick && bounceOnClick) Bounce();
    Telling telling(object);
    onRelease();
    if (isClick) onClick();
}

void Toucher::Bounce() {
    // Finishes a running bounce first, so the next one doesn't take a half-grown scale as its
    // base.
    _bounce.Complete();
    _bounce = ScaleTo(object, object->scale + bounceAmount, bounceDuration).SetLoops(2, Loop::Yoyo);
}

void Toggler::OnCreate() {
    onClick += [this] {
        isOn = !isOn;
        onValueChanged(isOn);
    };
}

void ToucherMultiTouch::OnPress(const Touch& touch) {
    if (!isActive || touch.isOverInterface) return;
    _finger = touch.id;
    IsPressing = true;
    Telling telling(object);
    onPress();
}

void ToucherMultiTouch::OnRelease(const Touch& touch, bool) {
    // A finger that a later one has replaced no longer matches, so its release changes nothing.
    if (touch.id != _finger || !std::exchange(IsPressing, false)) return;
    Telling telling(object);
    if (isActive) onRelease();
}

void ToucherMultiTouch::OnLetGo(const Touch& touch) {
    if (touch.id == _finger) IsPressing = false;
}
