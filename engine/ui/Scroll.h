// What can be pulled with the finger: lists that are longer than their place, and cards to leaf through.
//
//     rows: {scroll: Down, list: Down, size: [900, 1200], parts: {…}}      # also grid
//     cards: {carousel: 480, size: [0, 1000], parts: {…}}                  # the middles lie 480 apart
//
// A finger that pulls presses no button. The wheel works where the mouse is.
#pragma once
#include "engine/ui/Box.h"

class Scroll : public Component, public Fitting {
public:
    Way scroll = Way::Down;
    float snap = 0;                          // comes to rest at multiples of it; 0: anywhere
    void ReadFields(FieldReader& read) override;

    Event<> onMoved;
    Event<Vec2> onTapped;                    // where, in the object's own space; a pull is none
    float Position() const { return _position; }  // 0 at the beginning
    float Length() const { return _length; } // how far it goes
    void MoveTo(float position);             // at once
    void GlideTo(float position);
    bool IsPulled() const { return _isPulled; }

    static Scroll* Around(const SceneObject* object);  // the nearest one that it lies in
    static bool Turn(Vec2 world, float steps);         // the wheel there; false: nothing scrolls there

    bool TakesPointer() const override { return true; }
    void OnAdded() override;
    void OnHidden() override;
    void OnFrame() override;
    void Fit(Vec2 size) override;
    void SetLength(float ofAll);             // told by what lays its parts out

private:
    float Along(Vec2 world) const;           // a place, in points the way it scrolls
    void Follow(const Touch& touch);
    void Rest();
    float _position = 0, _length = 0, _goal = 0, _speed = 0, _haste = 0;
    int _finger = -1;
    float _grabbedAt = 0, _pulledFrom = 0;
    bool _isPulled = false;
};

// Cards side by side; the one in front is the largest, and the others give way.
class Carousel : public Arranger {
public:
    float carousel = 480;
    void ReadFields(FieldReader& read) override;
    void OnAdded() override;
    void OnCreate() override;

    Event<int> onFront;                      // another card has come to the front
    int Front() const { return _front; }
    const std::vector<SceneObject*>& Cards() const { return _cards; }
    void MoveTo(int card);                   // at once
    void GlideTo(int card);
    float LayOutParts(Vec2 size, float scrolled) override;

private:
    std::vector<SceneObject*> _cards;        // in their own order, whatever order they are drawn in
    int _front = -1;
};

// Moves at once so that the middle of the target lies `offset` behind the left edge, or -offset below the upper one.
void ScrollHorizontallyTo(Scroll* scroll, Thing target, float offset = 0);
void ScrollVerticallyTo(Scroll* scroll, Thing target, float offset = 0);
