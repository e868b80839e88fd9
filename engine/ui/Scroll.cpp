/*
 * Turns fingers, the wheel and calls from code into one position along a view, and lays cards out
 * by it. OnFrame hands the touches to Follow, which sets the position itself while a finger pulls;
 * with no finger on it, the position glides to _goal, which Rest or GlideTo has set. Goals are
 * clamped to the length that SetLength worked out last, so the parts have to be laid out first. A
 * carousel works through the Scroll on its own object: it sets its way and snap, and places its
 * cards from the scrolled position.
 */
#include "engine/ui/Scroll.h"

COMPONENT_WORD(Scroll, "scroll")
COMPONENT_WORD(Carousel, "carousel")

constexpr float PULL = 24;                       // points that a finger may move without pulling

void Scroll::ReadFields(FieldReader& read) {
    read("scroll, snap", scroll, snap);
    BoxFor(read);
}

void Scroll::OnAdded() {
    object->GetOrAdd<Collider>();
    object->GetOrAdd<SortingGroup>();
}

void Scroll::Fit(Vec2 size) {
    Get<Collider>()->box = size;
    if (!Get<Carousel>()) Get<SortingGroup>()->cut = size;  // cards may be seen up to the window's edge
}

void Scroll::SetLength(float ofAll) {
    Vec2 size = Get<Box>()->Size();
    // Parts 2000 long in a view of 1200 give 800. What fits gives 0, and then Follow lets nothing
    // be pulled.
    _length = std::max(ofAll - (scroll == Way::Down ? size.y : size.x), 0.0f);
    // Where it goes on, it fades out; pages end by themselves.
    float soft = snap > 0 ? 0 : 70;
    // No fade is deeper than what is hidden there: at 30 of 800 the beginning fades over 30
    // points, the end over 70.
    float before = std::clamp(_position, 0.0f, soft), behind = std::clamp(_length - _position, 0.0f, soft);
    Get<SortingGroup>()->soft = scroll == Way::Down ? Rect{{0, behind}, {0, before}} : Rect{{before, 0}, {behind, 0}};
}

// Ends a glide at its goal, so that it doesn't go on when this is shown again.
void Scroll::OnHidden() {
    _finger = -1;
    _isPulled = false;
    _position = _goal = std::clamp(_goal, 0.0f, _length);
}

void Scroll::MoveTo(float position) {
    _position = _goal = std::clamp(position, 0.0f, _length);
    _speed = 0;
    // Before the event, so that listeners find the parts in their new places.
    Get<Box>()->LayOutParts();
    onMoved.Raise();
}

void Scroll::GlideTo(float position) {
    _goal = std::clamp(position, 0.0f, _length);
    _haste = 9;
}

float Scroll::Along(Vec2 world) const {
    Vec2 place = object->ToLocal(world);
    return scroll == Way::Down ? place.y : -place.x;
}

void Scroll::Follow(const Touch& touch) {
    if (touch.phase == TouchPhase::Began && _finger < 0) {
        SceneObject* under = Input::TopmostAt(touch.at);
        // Of scroll views inside each other, only the innermost takes the finger.
        if (Input::isLocked || !under || !under->IsInside(object) || Around(under) != this) return;
        _finger = touch.id;
        _grabbedAt = Along(touch.at);
        _pulledFrom = _position;
        _goal = _position;
        _speed = 0;
        _isPulled = false;
    }
    if (touch.id != _finger) return;
    float pulled = Along(touch.at) - _grabbedAt;
    if (!_isPulled && std::abs(pulled) > PULL && _length > 0) {
        _isPulled = true;
        // The first 24 points are taken off, so that nothing jumps: after 30 points of finger the
        // content has moved 6.
        _grabbedAt += std::copysign(PULL, pulled);
        pulled -= std::copysign(PULL, pulled);
    }
    if (_isPulled) {
        float wanted = _pulledFrom + pulled, there = std::clamp(wanted, 0.0f, _length);
        float position = there + (wanted - there) * 0.35f;   // gives way beyond its ends
        if (Time::realDelta > 0) _speed = Lerp(_speed, (position - _position) / Time::realDelta, 0.4f);
        _position = _goal = position;
    }
    if (touch.phase != TouchPhase::Ended) return;
    Rest();
    // Rest leaves _isPulled as it was, so it can still be asked here; the next OnFrame clears it.
    if (!_isPulled) onTapped.Raise(object->ToLocal(touch.at));
}

// Rolls out, and comes to rest at an end or a card.
void Scroll::Rest() {
    _finger = -1;
    constexpr float ROLL = 0.32f;                // seconds' worth of its speed
    // With this haste the glide begins at the finger's own speed: at 1000 points a second it has
    // 320 to go.
    _haste = 1 / ROLL;
    _goal = _position + _speed * ROLL;
    if (snap > 0 && _isPulled) {
        // One pull turns one card at most: from 960 with a snap of 480, a goal of 2000 becomes
        // 1440.
        float from = std::round(_pulledFrom / snap);
        _goal = std::clamp(std::round(_goal / snap), from - 1, from + 1) * snap;
    }
    if (snap > 0 || _goal < 0 || _goal > _length) _haste = 9;
    _goal = std::clamp(_goal, 0.0f, _length);
}

void Scroll::OnFrame() {
    float before = _position;
    bool isHeld = false;
    if (_finger < 0) _isPulled = false;
    for (auto& touch : Input::Touches()) {
        Follow(touch);
        isHeld = isHeld || touch.id == _finger;
    }
    // The touch may be gone without having ended; the view would stay held.
    if (_finger >= 0 && !isHeld) Rest();
    if (_finger < 0) {
        // The length may have shrunk since the goal was set.
        _goal = std::clamp(_goal, 0.0f, _length);
        // The exponent makes the glide equally fast at any frame rate.
        _position = Lerp(_position, _goal, 1 - std::exp(-_haste * Time::realDelta));
        if (std::abs(_goal - _position) < 0.5f) _position = _goal;
    }
    if (_position != before) onMoved.Raise();
}

Scroll* Scroll::Around(const SceneObject* object) {
    for (; object; object = object->Parent())
        if (auto* scroll = object->Get<Scroll>()) return scroll;
    return nullptr;
}

bool Scroll::Turn(Vec2 world, float steps) {
    Scroll* scroll = Around(Input::TopmostAt(world));
    if (!scroll) return false;
    // Counted from the goal, not the position, so quick turns add up: three steps make 600 points.
    scroll->GlideTo(scroll->_goal - steps * (scroll->snap > 0 ? scroll->snap : 200));
    return true;
}

// Cards.

void Carousel::ReadFields(FieldReader& read) {
    read("carousel", carousel);
    BoxFor(read);
    Get<Scroll>()->scroll = Way::Across;
    Get<Scroll>()->snap = carousel;
}

void Carousel::OnAdded() { object->GetOrAdd<Scroll>(); }

void Carousel::OnCreate() {
    Get<Scroll>()->onTapped += [this](Vec2 at) {
        // A tap 300 right of the middle, with cards 480 apart, rounds to 1: the next card.
        int card = _front + int(std::round(at.x / carousel));
        if (card != _front && card >= 0 && card < int(_cards.size())) GlideTo(card);
    };
}

void Carousel::MoveTo(int card) {
    Get<Box>()->LayOutParts();                   // so that it knows how many there are
    Get<Scroll>()->MoveTo(float(card) * carousel);
}

void Carousel::GlideTo(int card) { Get<Scroll>()->GlideTo(float(card) * carousel); }

float Carousel::LayOutParts(Vec2 size, float scrolled) {
    // New cards go to the end, so a card keeps its index even if Boxes gives another order.
    for (Box* box : Boxes())
        if (std::find(_cards.begin(), _cards.end(), box->object) == _cards.end()) _cards.push_back(box->object);
    for (size_t i = 0; i < _cards.size(); ++i) {
        float away = float(i) * carousel - scrolled, distance = std::abs(away) / carousel, far = std::min(distance, 1.0f);
        auto* box = _cards[i]->Get<Box>();
        box->Place(box->Wanted(size), {away, 0});
        _cards[i]->z = far;
        // A neighbour has scale 0.8, a card 1.75 places away 0.4, and from 2 places on nothing is
        // left.
        _cards[i]->scale = Vec2{1, 1} * (1 - 0.2f * far) * std::clamp((2 - distance) * 2, 0.0f, 1.0f);  // the next but one is still to come
    }
    int front = std::clamp(int(std::round(scrolled / carousel)), 0, std::max(int(_cards.size()) - 1, 0));
    if (std::exchange(_front, front) != front) onFront.Raise(front);
    // SetLength takes size.x off again, so four cards 480 apart scroll by 1440 and the last one
    // reaches the middle.
    return size.x + carousel * float(_cards.size() - 1);
}

// The middle of the target in the scroll view, laid out as it is now.
static Vec2 MiddleOf(Scroll* scroll, Thing target) {
    SceneObject* screen = scroll->object;
    while (screen->Parent()) screen = screen->Parent();
    if (auto* canvas = screen->Get<Canvas>()) canvas->LayOut();
    return scroll->object->ToLocal(target->WorldAt());
}

void ScrollHorizontallyTo(Scroll* scroll, Thing target, float offset) {
    // In a view 900 wide, a target 100 right of the middle lies 550 from the left edge; an offset
    // of 450 moves on by 100. MoveTo clamps, so near an end the target may lie elsewhere.
    if (target) scroll->MoveTo(scroll->Position() + MiddleOf(scroll, target).x + scroll->Get<Box>()->Size().x / 2 - offset);
}

void ScrollVerticallyTo(Scroll* scroll, Thing target, float offset) {
    if (target) scroll->MoveTo(scroll->Position() - MiddleOf(scroll, target).y + scroll->Get<Box>()->Size().y / 2 + offset);
}
