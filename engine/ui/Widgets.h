// What screens are made of. All of them can stand on one object, which then is all of them at once:
//
//     playButton: {frame: green, label: Play, size: [420, 150], Button: {}}
//     hintButton: {icon: light-bulb, label: Hint, size: [240, 200], Button: {}}
//
// An icon and a label share the room inside the frame. What is not said follows from the size and the colours.
//
// Also from art/pieces: `use: hand` points at its place, `use: confetti` is a party when code says Play. Bulbs that fly from
// one place to another are CurrencyAnimator's; the hidden icon that it copies lies in no list.
#pragma once
#include "engine/ui/Box.h"

// `frame: white`: a card or a button with an ink line, round corners and a small shadow. What is pressed there doesn't
// reach what lies below, unless it says `letsThrough: yes`.
class Frame : public Shape, public Fitting {
public:
    float shadow = 9;
    bool letsThrough = false;
    bool TakesPointer() const override { return !letsThrough; }
    void ReadFields(FieldReader& read) override;
    void Fit(Vec2 size) override;
    void Draw(Painter& painter) override;
private:
    float _corner = -1;                      // -1: as suits the size
};

// `label: Hello`: a text that keeps to its box. White on strong colours, else ink.
class Label : public Text, public Fitting {
public:
    void ReadFields(FieldReader& read) override;
    Vec2 Needs(Vec2 said, Vec2 room) override;
    void Fit(Vec2 size) override;
    void Draw(Painter& painter) override;
    Rect Bounds() const override;
private:
    float LetterSize(float height) const;
    float _letters = 0;                      // 0: as suits the frame
    Color _usual = INK;
    Vec2 _middle;
};

// `icon: gear`: a picture that keeps its proportions and to its box. Without a frame it stands right before its words.
class Icon : public Picture, public Fitting {
public:
    void ReadFields(FieldReader& read) override;
    void Fit(Vec2 size) override;
    Rect Bounds() const override;
private:
    Vec2 _room, _middle;
    bool _isAtWords = false;
};

// `bar: 0.4`: how far something has come. A part named `handle` stays at its end.
class Bar : public Drawable, public Fitting {
public:
    float value = 0, min = 0, max = 1;
    Color ground = Color::Hex(0xDDE5F0);
    void ReadFields(FieldReader& read) override;
    float Fraction() const { return max > min ? std::clamp((value - min) / (max - min), 0.0f, 1.0f) : 0; }
    bool IsFull() const { return Fraction() >= 1 - 1e-6f; }
    Vec2 Needs(Vec2 said, Vec2 room) override;
    void Fit(Vec2 size) override;
    void Draw(Painter& painter) override;
    Rect Bounds() const override { return Rect::Around({}, _size); }
private:
    Vec2 _size;
};

// `dots: 5`: one for each page, the present one larger.
class Dots : public Drawable, public Fitting {
public:
    int dots = 1, page = 0;                  // the first page is 0
    void ReadFields(FieldReader& read) override;
    Vec2 Needs(Vec2, Vec2 room) override { return {std::min(float(dots) * 44, room.x), 40}; }
    void Fit(Vec2 size) override { _width = size.x; }
    void Draw(Painter& painter) override;
    Rect Bounds() const override { return Rect::Around({}, {Step() * float(dots), 40}); }
private:
    float Step() const { return std::min(44.0f, _width / float(std::max(dots, 1))); }
    float _width = 0;
};

// `backdrop: rays-blue` or `backdrop: "#2B3A55A0"`: covers the whole window, and takes what is pressed there.
class Backdrop : public Drawable, public Fitting {
public:
    std::string picture;                     // none: plain colour
    void ReadFields(FieldReader& read) override;
    void OnAdded() override;
    bool TakesPointer() const override { return true; }
    Vec2 Needs(Vec2, Vec2) override { return {20000, 20000}; }
    void Fit(Vec2 size) override;
    void Draw(Painter& painter) override;
    Rect Bounds() const override { return Rect::Around({}, {20000, 20000}); }
};

// `rays: blue`: a backdrop in a light shade of that colour, with beams that turn slowly.
class Rays : public Backdrop {
public:
    void ReadFields(FieldReader& read) override;
    void Draw(Painter& painter) override;
};

// `Button: {}`: can be clicked. Sinks under the finger; pale when it can't be used.
class Button : public Component, public Fitting {
public:
    FIELD(bool, isInteractable) = true;
    Event<> onClick;
    bool IsPressed() const { return _isPressed; }

    bool TakesPointer() const override { return true; }
    void OnAdded() override;
    void OnShown() override;
    void OnHidden() override { _isPressed = false; }
    void OnAfterFrame() override;
    void OnPress(const Touch& touch) override;
    void OnHold(const Touch& touch) override;
    void OnRelease(const Touch& touch, bool isOverSameObject) override;
    void OnLetGo(const Touch&) override { _isPressed = false; }
    void Fit(Vec2 size) override;
    void Click();
private:
    bool _isPressed = false;
};

// `ButtonGroup: {}` around buttons: switches all of them at once, without a change of their looks. What is tapped too early
// is clicked as soon as it can be.
class ButtonGroup : public Component {
public:
    FIELD(bool, isInteractable) = true;
    void OnFrame() override;
    void OnHidden() override { _tapped = nullptr; }
private:
    friend class Button;
    Button* _tapped = nullptr;
};

// `StopsTime: {}`: game time stands still as long as any of these is shown.
class StopsTime : public Component {
public:
    void OnShown() override;
    void OnHidden() override;
};

// A few words that come up over everything and go by themselves.
namespace Notice {
void Show(const std::string& text, float seconds = 2.2f, const std::map<std::string, std::string>& variables = {});
}

// 5025 seconds: "01:23:45". Whole days are not shown.
std::string ClockText(double seconds);
