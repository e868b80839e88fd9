// What tweens can move, and the ways that are not straight.
#include "engine/Extensions.h"
#include "engine/motion/TweenState.h"

// Reads and writes the place in the world, while LocalPlace uses the one within the parent; both
// are of the kind PLACE. The 3 has one bit for each number in use, here the first two.
static Property Place(SceneObject* o) {
    return {o, Property::PLACE, 3, [o] { Vec2 at = o->WorldAt(); return Value{at.x, at.y}; },
            [o](const Value& v) { o->SetWorldAt({v[0], v[1]}); }};
}
// The pointer to a field lets one function serve place, scale and tilt. Both lambdas hold the bare
// object, so they may run only while it lives.
static Property Of(SceneObject* o, Property::Kind kind, Vec2 SceneObject::*field) {
    return {o, kind, 3, [o, field] { return Value{(o->*field).x, (o->*field).y}; },
            [o, field](const Value& v) { o->*field = {v[0], v[1]}; }};
}
static Property LocalPlace(SceneObject* o) { return Of(o, Property::PLACE, &SceneObject::at); }
static Property Scale(SceneObject* o) { return Of(o, Property::SCALE, &SceneObject::scale); }
static Property Turn(SceneObject* o) {
    return {o, Property::TURN, 1, [o] { return Value{o->turn}; }, [o](const Value& v) { o->turn = v[0]; }};
}
static Property Tint(Drawable* d) {
    return {d, Property::COLOR, 15, [d] { return Value{d->color.r, d->color.g, d->color.b, d->color.a}; },
            [d](const Value& v) { d->color = {v[0], v[1], v[2], v[3]}; }};
}

// Each bit stands for a position in Value: 1 for the first number, 2 for the second, 8 for the
// fourth, which is alpha in Tint.
constexpr unsigned X = 1, Y = 2, ALPHA = 8, ALL = ~0u;

// Fills in a motion but does not start it, so that callers can set the fields of their own kind
// before Tweens::Start.
template <class Kind = Motion> static std::shared_ptr<Kind> Make(SceneObject* owner, Property property, Value to, float seconds, unsigned axes = ALL) {
    auto motion = std::make_shared<Kind>();
    motion->object = owner;
    motion->property = std::move(property);
    motion->given = to;
    motion->seconds = seconds;
    motion->axes = axes;
    return motion;
}
static Tween To(Thing thing, Property property, Value to, float seconds, unsigned axes = ALL) {
    return Tweens::Start(Make(thing, std::move(property), to, seconds, axes));
}
static Tween By(Thing thing, Property property, Value by, float seconds, unsigned axes = ALL) {
    auto motion = Make(thing, std::move(property), by, seconds, axes);
    // Has to be set before the start; the numbers are then a distance and not a goal.
    motion->isBy = true;
    return Tweens::Start(motion);
}
// Something may walk along x and bob along y at once.
static unsigned AxesOf(Vec2 by) { return (by.x != 0 ? X : 0) | (by.y != 0 ? Y : 0); }

Tween MoveTo(Thing thing, Vec2 to, float seconds) { return To(thing, Place(thing), {to.x, to.y}, seconds); }
Tween MoveBy(Thing thing, Vec2 by, float seconds) { return By(thing, Place(thing), {by.x, by.y}, seconds, AxesOf(by)); }
// The 0 is no goal: the mask holds X alone, and y stays free for others.
Tween MoveToX(Thing thing, float x, float seconds) { return To(thing, Place(thing), {x, 0}, seconds, X); }
Tween MoveToY(Thing thing, float y, float seconds) { return To(thing, Place(thing), {0, y}, seconds, Y); }
Tween MoveLocalTo(Thing thing, Vec2 to, float seconds) { return To(thing, LocalPlace(thing), {to.x, to.y}, seconds); }
Tween MoveLocalBy(Thing thing, Vec2 by, float seconds) { return By(thing, LocalPlace(thing), {by.x, by.y}, seconds, AxesOf(by)); }
Tween MoveLocalToX(Thing thing, float x, float seconds) { return To(thing, LocalPlace(thing), {x, 0}, seconds, X); }
Tween MoveLocalToY(Thing thing, float y, float seconds) { return To(thing, LocalPlace(thing), {0, y}, seconds, Y); }

struct ShortTurn : Motion {
    void TakeUp() override {
        Motion::TakeUp();
        // The start is moved by whole turns and the goal stays as given. From 350 to 10 the short
        // way is 20, so the start becomes -10. The base has to run first, as it fills in both
        // ends.
        from[0] = to[0] - DeltaAngle(from[0], to[0]);
    }
};
Tween TurnTo(Thing thing, float degrees, float seconds) {
    return Tweens::Start(Make<ShortTurn>(thing, Turn(thing), {degrees}, seconds));
}
// Takes the numbers as they are: from 350 to 10 it runs back through 340 degrees, where TurnTo
// goes forward through 20.
Tween TurnThrough(Thing thing, float degrees, float seconds) { return To(thing, Turn(thing), {degrees}, seconds); }
Tween TurnBy(Thing thing, float degrees, float seconds) { return By(thing, Turn(thing), {degrees}, seconds); }
Tween TiltTo(Thing thing, Vec2 degrees, float seconds) {
    return To(thing, Of(thing, Property::TILT, &SceneObject::tilt), {degrees.x, degrees.y}, seconds);
}
Tween DoHit(Thing thing, float seconds) {
    // Ends at a turn of 0, whatever the turn was before the hit. OutBack swings a little past 0
    // before it settles.
    return Sequence().Append(TurnTo(thing, -30, seconds / 2)).Append(TurnTo(thing, 0, seconds / 2).SetEase(Ease::OutBack)).Belong(thing);
}

Tween ScaleTo(Thing thing, Vec2 to, float seconds) { return To(thing, Scale(thing), {to.x, to.y}, seconds); }
Tween ScaleBy(Thing thing, Vec2 by, float seconds) { return By(thing, Scale(thing), {by.x, by.y}, seconds, AxesOf(by)); }
Tween ScaleToX(Thing thing, float to, float seconds) { return To(thing, Scale(thing), {to, 0}, seconds, X); }
Tween ScaleToY(Thing thing, float to, float seconds) { return To(thing, Scale(thing), {0, to}, seconds, Y); }

Tween ColorTo(Drawable* drawable, Color to, float seconds) { return To(drawable, Tint(drawable), {to.r, to.g, to.b, to.a}, seconds); }
// The three zeros are not a color; the mask lets alpha alone through.
Tween FadeTo(Drawable* drawable, float alpha, float seconds) { return To(drawable, Tint(drawable), {0, 0, 0, alpha}, seconds, ALPHA); }
Tween SizeTo(Picture* picture, Vec2 to, float seconds) {
    return To(picture, {picture, Property::SIZE, 3, [picture] { Vec2 size = picture->Size(); return Value{size.x, size.y}; },
                        [picture](const Value& v) { picture->SetSize({v[0], v[1]}); }}, {to.x, to.y}, seconds);
}

// All at once, each from the alpha that it has.
Tween FadeTreeTo(Thing thing, float alpha, float seconds) {
    // Shared by the two lambdas below: the first fills it, the second reads it. It holds bare
    // pointers, so the drawables in it have to outlive the fade.
    auto all = std::make_shared<std::vector<std::pair<Drawable*, float>>>();
    // Reading the start value is also what collects the drawables and their alphas, so it has to
    // happen before the first fade. Parts added later are not in the list, and clearing it first
    // keeps a second start from listing them twice.
    auto takeUp = [all, object = &*thing] {
        all->clear();
        for (auto* drawable : object->GetInParts<Drawable>()) all->emplace_back(drawable, drawable->color.a);
        return Value{0};
    };
    auto fade = [all, alpha](const Value& v) {
        // The tween itself runs from 0 to 1. Halfway to an alpha of 0.2, a drawable that began at
        // 0.8 has 0.5, and one that began at 0.4 has 0.3.
        for (auto& [drawable, start] : *all) drawable->SetAlpha(start * (1 - v[0]) + alpha * v[0]);
    };
    return To(thing, {nullptr, Property::OTHER, 1, takeUp, fade}, {1}, seconds);
}

// Has no object to belong to, so whatever the two functions reach must outlive the tween.
Tween Animate(std::function<float()> get, std::function<void(float)> set, float to, float seconds) {
    return Tweens::Start(Make(nullptr, {nullptr, Property::OTHER, 1, [get] { return Value{get()}; }, [set](const Value& v) { set(v[0]); }},
                              {to}, seconds));
}
Tween Animate(Thing owner, float from, float to, float seconds, std::function<void(float)> set) {
    // The start is the given number and is not read from anywhere, so `set` alone knows what is
    // moved.
    return To(owner, {nullptr, Property::OTHER, 1, [from] { return Value{from}; }, [set](const Value& v) { set(v[0]); }}, {to}, seconds);
}

// Hops of one height; the ground between them may rise or fall.
struct Jump : Motion {
    float height;
    int jumps;
    Value At(float progress) const override {
        Value value = Motion::At(progress);
        // Counts the hops done so far, and the next line keeps the part within the present one.
        // Fewer than one jump counts as one.
        float hop = progress * float(std::max(jumps, 1));
        hop -= std::floor(hop);
        // A parabola that is 0 at both ends of a hop and `height` in its middle. With a height of
        // 2 and 2 jumps, a progress of 0.25 is half of the first hop and adds 4 * 2 * 0.5 * 0.5 =
        // 2. At a progress of 1 it adds nothing, so the thing lands on its goal.
        value[1] += 4 * height * hop * (1 - hop);
        return value;
    }
};
static Tween StartJump(Thing thing, Property property, Vec2 to, bool isBy, float height, int jumps, float seconds) {
    // Y is in the mask even when the jump leads straight to the side, because the hop itself needs
    // it: a jump by {3, 0} uses both axes.
    auto jump = Make<Jump>(thing, std::move(property), {to.x, to.y}, seconds, isBy ? AxesOf(to) | Y : ALL);
    jump->isBy = isBy;
    jump->height = height;
    jump->jumps = jumps;
    // At an even pace each hop takes the same time.
    jump->ease = Ease::Linear;
    return Tweens::Start(jump);
}
Tween JumpTo(Thing thing, Vec2 to, float height, int jumps, float seconds) {
    return StartJump(thing, Place(thing), to, false, height, jumps, seconds);
}
Tween JumpBy(Thing thing, Vec2 by, float height, int jumps, float seconds) {
    return StartJump(thing, Place(thing), by, true, height, jumps, seconds);
}
Tween JumpLocalTo(Thing thing, Vec2 to, float height, int jumps, float seconds) {
    return StartJump(thing, LocalPlace(thing), to, false, height, jumps, seconds);
}
Tween JumpLocalBy(Thing thing, Vec2 by, float height, int jumps, float seconds) {
    return StartJump(thing, LocalPlace(thing), by, true, height, jumps, seconds);
}

// A way through points, run at an even pace.
struct Path : Motion {
    std::vector<Vec2> points;
    PathKind kind;
    bool faces, isLocal;
    std::vector<Vec2> way;                   // drawn in short straight lines,
    std::vector<float> far;                  // and how far each of their ends lies from the start

    // The way can be drawn only now, since it begins wherever the thing is when the motion takes
    // up.
    void TakeUp() override {
        Motion::TakeUp();
        // Points that lie on the stop before them are left out: they would make a line without
        // length, and At divides by that length.
        std::vector<Vec2> stops{{from[0], from[1]}};
        for (Vec2 point : points)
            if (Distance(stops.back(), point) > 1e-5f) stops.push_back(point);
        way = {stops[0]};
        for (size_t i = 1; i < stops.size(); ++i) AddPiece(stops, i);
        // Keeps one entry for each point of the way: lines of 3 and 4 units give 0, 3 and 7.
        far = {0};
        for (size_t i = 1; i < way.size(); ++i) far.push_back(far.back() + Distance(way[i - 1], way[i]));
        // The last point as it was given, even if it was left out of the stops above; with no
        // points the thing stays where it is.
        to = points.empty() ? from : Value{points.back().x, points.back().y};
    }

    // Adds the way from the stop before `end` up to `end`. The first of the two is in the way
    // already.
    void AddPiece(const std::vector<Vec2>& stops, size_t end) {
        Vec2 a = stops[end - 1], b = stops[end];
        // With just two stops there is nothing to bend round, and the piece stays a straight line.
        if (kind == PathKind::Curved && stops.size() > 2) {
            size_t last = stops.size() - 1;
            bool isRound = Distance(stops[0], stops[last]) < 1e-3f;  // no corner where a lap closes
            // The curve needs a neighbour on either side. In a closed lap the first and last stops
            // are the same place, so the one next to it is taken from the other end. In an open
            // way the missing one is mirrored: for a = {0, 0} and b = {2, 0} it is {-2, 0}.
            Vec2 before = end > 1 ? stops[end - 2] : isRound ? stops[last - 1] : a * 2 - b;
            Vec2 after = end < last ? stops[end + 1] : isRound ? stops[1] : b * 2 - a;
            constexpr int LINES = 16;
            for (int i = 1; i < LINES; ++i) way.push_back(OnCurve(before, a, b, after, float(i) / LINES));
        }
        // The stop itself closes the piece, so the way goes exactly through it, and a curved piece
        // has 15 points before it and 16 lines.
        way.push_back(b);
    }

    // Gives the index at which the line ends. With 0, 3 and 7 in `far`, a distance of 4 gives 2,
    // and the full 7 is held at 2 as well. There must be at least one line, which both callers
    // check first.
    size_t LineAt(float distance) const {
        size_t end = size_t(std::upper_bound(far.begin(), far.end(), distance) - far.begin());
        return std::clamp<size_t>(end, 1, far.size() - 1);
    }

    Value At(float progress) const override {
        // Past the end it stays on the goal, and below 0 on the start, so an ease that swings over
        // does not leave the way.
        if (progress >= 1 || way.size() < 2) return to;
        float distance = std::max(progress, 0.0f) * far.back();
        size_t end = LineAt(distance);
        // Half of a way with 0, 3 and 7 is 3.5, which lies (3.5 - 3) / 4 = 0.125 along the second
        // line.
        Vec2 at = Lerp(way[end - 1], way[end], (distance - far[end - 1]) / (far[end] - far[end - 1]));
        return {at.x, at.y};
    }

    // May be asked only after TakeUp, which puts at least a 0 into `far`.
    float WayLength() const override { return far.back(); }

    void Place(float progress) override {
        Motion::Place(progress);
        if (!faces || way.size() < 2 || lost) return;
        size_t end = LineAt(std::clamp(progress, 0.0f, 1.0f) * far.back());
        Vec2 ahead = way[end] - way[end - 1];
        // A way in the world has its direction in the world too, and it is brought into the space
        // of the parent before the thing is faced. A local way is there already.
        if (!isLocal) ahead = object->Parent()->World().Inverse().Direction(ahead);
        // Going back, the line is run from its end to its start, so the thing has to look the
        // other way.
        Face(object, IsGoingBack() ? -ahead : ahead);
    }
};
static Tween StartPath(Thing thing, bool isLocal, std::vector<Vec2> points, float seconds, PathKind kind, bool faces) {
    // No goal is given here, because TakeUp sets it from the points.
    auto path = Make<Path>(thing, isLocal ? LocalPlace(thing) : Place(thing), {}, seconds);
    path->points = std::move(points);
    path->kind = kind;
    path->faces = faces;
    path->isLocal = isLocal;
    return Tweens::Start(path);
}
Tween MoveAlong(Thing thing, std::vector<Vec2> points, float seconds, PathKind kind, bool faces) {
    return StartPath(thing, false, std::move(points), seconds, kind, faces);
}
Tween MoveLocalAlong(Thing thing, std::vector<Vec2> points, float seconds, PathKind kind, bool faces) {
    return StartPath(thing, true, std::move(points), seconds, kind, faces);
}

// Swings from one offset to the next and ends where it began.
struct Swing : Motion {
    std::function<std::vector<Vec2>()> makeOffsets;
    std::vector<Vec2> offsets;
    void TakeUp() override {
        Motion::TakeUp();
        // Start and goal are the same, and all the movement comes from the offsets. They are made
        // anew at each take-up, so random ones differ from one time to the next.
        to = from;
        offsets = makeOffsets();
    }
    Value At(float progress) const override {
        float place = std::clamp(progress, 0.0f, 1.0f) * float(offsets.size() - 1);
        // Keeps i + 1 within the list at the very end: with 3 offsets and a progress of 1, i is 1
        // and t is 1. There must be two offsets or more; StartSwing makes at least three.
        size_t i = std::min(size_t(place), offsets.size() - 2);
        float t = place - float(i);
        // The curve of t is flat at 0 and at 1, so the swing comes to rest at each offset before
        // it turns.
        Vec2 offset = Lerp(offsets[i], offsets[i + 1], t * t * (3 - 2 * t));
        return {from[0] + offset.x, from[1] + offset.y};
    }
    bool OnlyBorrows() const override { return true; }
};
// `offset` tells how far the i-th swing goes; they grow weaker towards the end.
static Tween StartSwing(Thing thing, Property property, float seconds, int vibrato, bool fadesOut, std::function<Vec2(int)> offset) {
    auto swing = Make<Swing>(thing, std::move(property), {}, seconds);
    swing->makeOffsets = [=] {
        // Half a second at a vibrato of 10 gives 5 stretches and so 6 offsets. The first and the
        // last are not filled in below, which brings the thing back to its start.
        int count = std::max(2, int(std::lround(seconds * float(vibrato))));
        std::vector<Vec2> offsets(size_t(count) + 1);
        // With 5 stretches the four swings weigh 1, 0.8, 0.6 and 0.4.
        for (int i = 1; i < count; ++i) offsets[size_t(i)] = offset(i) * (fadesOut ? 1 - float(i - 1) / float(count) : 1);
        return offsets;
    };
    swing->ease = Ease::Linear;
    return Tweens::Start(swing);
}
static Tween Shake(Thing thing, Property property, float seconds, Vec2 strength, int vibrato, float randomness, bool fadesOut) {
    return StartSwing(thing, std::move(property), seconds, vibrato, fadesOut, [=, angle = 0.0f](int i) mutable {
        // Each swing goes roughly opposite to the one before, off by up to `randomness` degrees:
        // after 30 comes 210, more or less. The angle is carried from call to call, so i has to
        // count up from 1, where a new one is drawn.
        angle = i == 1 ? Random::Range(0.0f, 360.0f) : angle + 180 + Random::Range(-randomness, randomness);
        return DegreeToVector2(angle) * strength;
    });
}
static Tween Punch(Thing thing, Property property, Vec2 by, float seconds, int vibrato, float elasticity) {
    // Odd swings go the full way and even ones back past the start by the share `elasticity`. By
    // 10, with 0.5 and 5 stretches, the offsets after fading are 10, -4, 6 and -2.
    return StartSwing(thing, std::move(property), seconds, vibrato, true, [=](int i) { return by * (i % 2 ? 1 : -elasticity); });
}

Tween ShakePlace(Thing thing, float seconds, Vec2 strength, int vibrato, float randomness, bool fadesOut) {
    // Shakes the place within the parent, so the parent can move in the meantime and carry the
    // shaking thing along.
    return Shake(thing, LocalPlace(thing), seconds, strength, vibrato, randomness, fadesOut);
}
Tween ShakeScale(Thing thing, float seconds, float strength, int vibrato, bool fadesOut) {
    // Both axes take their share from one angle, so a swing can stretch one while it shrinks the
    // other.
    return Shake(thing, Scale(thing), seconds, {strength, strength}, vibrato, 90, fadesOut);
}
Tween ShakeTurn(Thing thing, float seconds, float degrees, int vibrato, bool fadesOut) {
    return StartSwing(thing, Turn(thing), seconds, vibrato, fadesOut,
                      [=](int i) { return Vec2{(i % 2 ? degrees : -degrees) * Random::Range(0.6f, 1.0f), 0}; });
}
Tween PunchPlace(Thing thing, Vec2 by, float seconds, int vibrato, float elasticity) {
    return Punch(thing, LocalPlace(thing), by, seconds, vibrato, elasticity);
}
Tween PunchTurn(Thing thing, float degrees, float seconds, int vibrato, float elasticity) {
    return Punch(thing, Turn(thing), {degrees, 0}, seconds, vibrato, elasticity);
}
Tween PunchScale(Thing thing, Vec2 by, float seconds, int vibrato, float elasticity) {
    return Punch(thing, Scale(thing), by, seconds, vibrato, elasticity);
}
