// Swipes that start on a thing. They are told while the finger still moves, once for each press.
#pragma once
#include "puzzle/ToolBase.h"

// One direction: right is 0, up 90, left 180, down 270. An angleMin below 0 counts from -180 to 180 instead.
struct SwipeOption {
    FIELD(float, angleMin) = 0;              // both excluded
    FIELD(float, angleMax) = 180;
    FIELD(float, dragSize) = 0.1f;

    Event<> onSwiped;
    bool IsEventSent = false;
};

class Swiper : public PointerTool {
public:
    using SwipeOption = ::SwipeOption;
    FIELD(float, dragSize) = 0.1f;           // how long a swipe in any direction is
    FIELD(std::vector<SwipeOption>, swipeOptions);

    Event<> onSwiped;                        // in any direction
    bool IsEventSent = false;

    void OnPointerEnter(const Touch& touch) override;  // a swipe may begin beside it, with a finger that holds nothing
    void OnHidden() override { End(); }

protected:
    void Pressed(const Touch& touch) override;
    void Held(const Touch& touch) override;
    void Released(const Touch&, bool) override { End(); }
    void LetGo() override { End(); }

private:
    void End();
    Vec2 _start;
    bool _isPressing = false;
};

// One of several things that are swiped at the same time.
class SwiperMultiTouch : public Swiper {};
