// Things that are pressed and tapped.
#pragma once
#include "puzzle/ToolBase.h"

class Toucher : public PointerTool {
public:
    FIELD(bool, bounceOnClick) = false;
    FIELD(Vec2, bounceAmount) = {0.2f, 0.2f};
    FIELD(float, bounceDuration) = 0.1f;
    FIELD(SoundGroup, pressSFX);             // the answer of things that do nothing else
    FIELD(bool, slides) = false;             // a thumb that goes on to another one like it presses that

    Event<> onPress, onRelease;
    Event<> onClick;                         // tapped, or pulled though it can only be tapped; comes after onRelease
    Event<> onEnter, onExit;
    bool IsPressing = false;

    void OnPointerEnter(const Touch& touch) override { if (isActive && !touch.isOverInterface) onEnter(); }
    void OnPointerExit(const Touch& touch) override { if (isActive && !touch.isOverInterface) onExit(); }

protected:
    bool HearsPulls() const override { return false; }
    void Pressed(const Touch& touch) override;
    void Held(const Touch& touch) override;
    void Released(const Touch& touch, bool isOverSameObject) override;
    void LetGo() override { IsPressing = false; }

private:
    void Bounce();
    Tween _bounce;
};

// A switch: every click turns it on or off.
class Toggler : public Toucher {
public:
    FIELD(bool, isOn) = false;
    Event<bool> onValueChanged;

    void OnCreate() override;
};

// One of several things that are held at the same time. Of two fingers on it the later one counts.
class ToucherMultiTouch : public ToolBase {
public:
    Event<> onPress, onRelease;
    bool IsPressing = false;

    bool TakesPointer() const override { return true; }
    void OnPress(const Touch& touch) override;
    void OnRelease(const Touch& touch, bool isOverSameObject) override;
    void OnLetGo(const Touch& touch) override;

protected:
    bool NeedsArea() const override { return true; }

private:
    int _finger = -1;
};
