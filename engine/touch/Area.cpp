/*
 * Turns the box, circle or polygon of an area into convex pieces in world space, and answers from
 * them what lies at a point and which areas overlap. InWorld is the hub: it rebuilds the shared
 * Form when the object's transform or a field differs from what the Form was made from, and
 * Contains, Overlaps and WorldBounds read the result. An area without a shape of its own is first
 * measured from its picture, so fitting has to come before that comparison. The pieces hold Box2D
 * points, which Form::Overlap passes to b2Distance.
 */
#include "engine/touch/Area.h"

#include "engine/Engine.h"
#include "engine/draw/Draw.h"
#include "engine/touch/Form.h"

COMPONENT(Collider)

static long s_lastNumber = 0;

// The Form is made at once, because InWorld dereferences it without asking. Numbers grow with each
// area made, and the contact code sorts by them.
Collider::Collider() : number(++s_lastNumber), _form(std::make_unique<Form>()) {}
// Defaulted here and not in the header, where Form is incomplete and a unique_ptr couldn't delete
// it.
Collider::~Collider() = default;

void Collider::ReadFields(FieldReader& read) {
    std::string picture;
    read("box, circle, polygon, at, turn, solid, picture", box, circle, polygon, at, turn, solid, picture);
    if (!picture.empty() && picture != "picture") read.options["picture"].FailUnknown("form of an area", picture, {"picture"});
    if (!polygon.empty() && polygon.size() < 3) read.options["polygon"].Fail("a polygon has at least three corners");
    // With no shape given the area follows its picture, whether or not the word "picture" was
    // written: `{solid: true}` is enough.
    _isPicture = box == Vec2{} && circle == 0 && polygon.empty();
}

Rect Collider::Drawn() const { return DrawnOf(*object); }

// Measured when somebody first asks, which may be before it is shown. Then it follows its picture, unless code has given it
// another size or place.
void Collider::Fit() {
    // At the first fit `at` is still a shift from the picture's middle and is kept as such.
    // Setting _fittedAt to it lets the comparison in the next line pass this once. A shift of (0,
    // 1) and a picture centred on (2, 0) give an `at` of (2, 1).
    if (!_isFitted) _shift = _fittedAt = at;
    // A box or place that differs from the last measurement was set by code. The area then stops
    // following, and stays so until its fields are read again.
    _isPicture = _isPicture && box == _fittedBox && at == _fittedAt;
    if (!_isPicture) return;
    _isFitted = true;
    Rect drawn = Drawn();
    box = _fittedBox = drawn.Size();
    at = _fittedAt = _shift + drawn.Center();
}

// InWorld fits just the first time, so a picture that grows later is noticed here.
void Collider::OnFrame() { Fit(); }

// Cutting a polygon into convex pieces.

static bool IsConvex(const std::vector<Vec2>& corners) {
    // Corners on a straight line have a cross product of 0 and count for neither side.
    int left = 0, right = 0;
    float turned = 0;
    for (size_t i = 0, n = corners.size(); i < n; ++i) {
        Vec2 in = corners[(i + 1) % n] - corners[i], out = corners[(i + 2) % n] - corners[(i + 1) % n];
        float cross = Cross(in, out);
        if (cross > 0) ++left;
        if (cross < 0) ++right;
        turned += std::atan2(cross, Dot(in, out));
    }
    // A simple outline turns by 2 PI in all, a five-pointed star drawn in one stroke by 4 PI, so 3
    // PI lies between them.
    return (left == 0 || right == 0) && std::abs(turned) < 3 * PI;  // a star turns the same way all the time, but twice
}

// The shoelace formula: positive when the corners run counterclockwise, negative when clockwise.
// (0, 0), (1, 0), (0, 1) add up to 1, which makes 0.5.
static float SignedSize(const std::vector<Vec2>& corners) {
    float doubled = 0;
    for (size_t i = 0, n = corners.size(); i < n; ++i) doubled += Cross(corners[i], corners[(i + 1) % n]);
    return doubled / 2;
}

// One ear after the other: a corner that turns outwards, with no other corner in its triangle.
static std::vector<std::vector<Vec2>> CutIntoConvex(std::vector<Vec2> corners) {
    if (IsConvex(corners)) return {corners};
    // The ear test below takes a left turn as outwards, which holds just for counterclockwise
    // corners.
    if (SignedSize(corners) < 0) std::reverse(corners.begin(), corners.end());
    std::vector<std::vector<Vec2>> pieces;
    while (corners.size() > 3) {
        // If no corner passes the test, ear stays 0 and corner 0 is cut, so the loop still loses a
        // corner each round and ends.
        size_t n = corners.size(), ear = 0;
        for (size_t i = 0; i < n; ++i) {
            Vec2 a = corners[(i + n - 1) % n], b = corners[i], c = corners[(i + 1) % n];
            bool isEar = Cross(b - a, c - b) >= 0;
            for (Vec2 p : corners)
                if (p != a && p != b && p != c && Cross(b - a, p - a) >= 0 && Cross(c - b, p - b) >= 0 && Cross(a - c, p - c) >= 0)
                    isEar = false;
            if (isEar) {
                ear = i;
                break;
            }
        }
        pieces.push_back({corners[(ear + n - 1) % n], corners[ear], corners[(ear + 1) % n]});
        // The tip goes and its neighbours become adjacent. Six corners lose three this way and
        // leave a last triangle: four pieces.
        corners.erase(corners.begin() + long(ear));
    }
    pieces.push_back(corners);
    return pieces;
}

// Where it is in the world.

static Piece Placed(const std::vector<Vec2>& corners, const Affine& place) {
    Piece piece;
    for (Vec2 corner : corners) piece.points.push_back(ToBox2D(place * corner));
    return piece;
}

static Piece PlacedCircle(float radius, const Affine& place) {
    float x = Length(place.x), y = Length(place.y);
    // Evenly scaled axes at right angles keep it a circle: radius 0.5 at scale 2 becomes 1. The
    // comparisons are strict, so at scale 0 they fail and the corners below collapse into one
    // point, which InWorld then drops.
    if (std::abs(x - y) < 1e-3f * x && std::abs(Dot(place.x, place.y)) < 1e-3f * x * y) return {{ToBox2D(place.origin)}, radius * x};
    constexpr int CORNERS = 24;                  // squashed
    Piece piece;
    for (int i = 0; i < CORNERS; ++i) {
        float angle = 2 * PI * float(i) / CORNERS;
        piece.points.push_back(ToBox2D(place * (Vec2{std::cos(angle), std::sin(angle)} * radius)));
    }
    return piece;
}

bool Piece::IsThinnerThan(float width) const {
    if (points.size() == 1) return radius < width;
    // Adds up the triangles fanned out from the first corner and compares them with a strip of the
    // given width, as long as the farthest corner is away. The second test is for corners that all
    // coincide, where 0 < 0 would say no.
    float size = 0, longest = 0;
    for (size_t i = 1; i < points.size(); ++i) {
        b2Vec2 side = points[i] - points[0];
        longest = std::max(longest, side.Length());
        size += std::abs(b2Cross(points[i - 1] - points[0], side)) / 2;
    }
    return size < width * longest || longest < width;
}

const Form& Collider::InWorld() const {
    // Somebody may ask before the first frame. Fitting writes box and at, hence the cast, and must
    // precede the comparison with the source.
    if (_isPicture && !_isFitted) const_cast<Collider*>(this)->Fit();
    // Rewritten in place: a reference from an earlier call shows the new state too.
    Form& form = *_form;
    auto& source = form._source;
    Affine world = object->World();
    // Version 0 means never built, so an area whose fields equal an empty source is still built
    // once. A change of solid or holdsBackOnly also counts, and raises the version.
    bool isSameShape = form.version > 0 && source.box == box && source.at == at && source.circle == circle && source.turn == turn &&
                       source.polygon == polygon && source.solid == solid && source.holdsBackOnly == holdsBackOnly;
    if (isSameShape && source.world == world) return form;
    // Compared before the source is overwritten. The cut stays in object units, so an area that
    // merely moves isn't cut again.
    if (source.polygon != polygon) form._cut = CutIntoConvex(polygon);
    source = {world, box, at, circle, turn, polygon, solid, holdsBackOnly};
    ++form.version;

    // The turned x axis; the y axis is the same a quarter turn on. A turn of 90 gives (0, 1) and
    // (-1, 0).
    Vec2 x{std::cos(turn * RADIANS), std::sin(turn * RADIANS)};
    Affine place = world * Affine{x, {-x.y, x.x}, at};
    form.pieces.clear();
    // A circle wins over a polygon, and a polygon over a box.
    if (circle > 0) {
        form.pieces.push_back(PlacedCircle(circle, place));
    } else if (!polygon.empty()) {
        for (auto& corners : form._cut) form.pieces.push_back(Placed(corners, place));
    } else {
        Vec2 half = box / 2;
        form.pieces.push_back(Placed({-half, {half.x, -half.y}, half, {-half.x, half.y}}, place));
    }
    // What is squashed to a line, as by a scale of 0, can't be touched.
    std::erase_if(form.pieces, [](auto& piece) { return piece.IsThinnerThan(1e-5f); });

    std::vector<Vec2> corners;
    // A corner has radius 0 and is added twice, which does no harm to the bounds. A circle at (1,
    // 1) with radius 0.5 adds (0.5, 0.5) and (1.5, 1.5).
    for (auto& piece : form.pieces)
        for (b2Vec2 point : piece.points)
            for (float reach : {-piece.radius, piece.radius}) corners.push_back(FromBox2D(point) + Vec2{reach, reach});
    form.bounds = corners.empty() ? Rect{place.origin, place.origin} : Rect::Of(corners);
    return form;
}

static b2DistanceProxy ProxyOf(const std::vector<b2Vec2>& points, float radius) {
    b2DistanceProxy proxy;
    // The proxy keeps the pointer and copies nothing, so the points must outlive it.
    proxy.Set(points.data(), int32(points.size()), radius);
    return proxy;
}

bool Form::Overlap(const Form& a, const Form& b, Vec2 wayStart, Vec2 wayEnd) {
    constexpr float INSIDE = 0.999f;             // what only lies side by side doesn't touch
    for (auto& pieceOfA : a.pieces) {
        b2Vec2 middle{0, 0};
        for (b2Vec2 point : pieceOfA.points) middle += 1 / float(pieceOfA.points.size()) * point;
        // What a convex piece covers on a straight way is the hull of its corners at both ends.
        std::vector<b2Vec2> points;
        for (b2Vec2 point : pieceOfA.points) {
            // Drawn in towards the middle: two unit boxes side by side are then 0.0005 apart, far
            // more than the limit for the distance below.
            b2Vec2 inside = middle + INSIDE * (point - middle);
            points.push_back(inside + ToBox2D(wayStart));
            if (wayStart != wayEnd) points.push_back(inside + ToBox2D(wayEnd));
        }
        for (auto& pieceOfB : b.pieces) {
            b2DistanceInput input;
            input.proxyA = ProxyOf(points, INSIDE * pieceOfA.radius);
            input.proxyB = ProxyOf(pieceOfB.points, pieceOfB.radius);
            input.transformA.SetIdentity();
            input.transformB.SetIdentity();
            input.useRadii = true;
            // Zeroed, because b2Distance would take a count above 0 as a start from an earlier
            // call.
            b2SimplexCache cache{};
            b2DistanceOutput output;
            b2Distance(&output, &cache, &input);
            if (output.distance < 10 * b2_epsilon) return true;
        }
    }
    return false;
}

static bool Covers(const Piece& piece, Vec2 place) {
    if (piece.points.size() == 1) return Distance(FromBox2D(piece.points[0]), place) <= piece.radius;
    bool isLeft = false, isRight = false;
    for (size_t i = 0, n = piece.points.size(); i < n; ++i) {
        Vec2 from = FromBox2D(piece.points[i]), to = FromBox2D(piece.points[(i + 1) % n]);
        float side = Cross(to - from, place - from);
        isLeft = isLeft || side > 0;
        isRight = isRight || side < 0;
    }
    // Inside a convex piece all edges see the place on the same side. Accepting either side makes
    // it work for mirrored objects, whose corners run the other way; a place on an edge counts as
    // inside.
    return !isLeft || !isRight;
}

bool Collider::Contains(Vec2 world) const {
    const Form& form = InWorld();
    return form.bounds.Contains(world) && std::any_of(form.pieces.begin(), form.pieces.end(), [&](auto& p) { return Covers(p, world); });
}

bool Collider::Overlaps(const Collider& other) const {
    const Form &mine = InWorld(), &others = other.InWorld();
    return mine.bounds.Overlaps(others.bounds) && Form::Overlap(mine, others);
}

Rect Collider::WorldBounds() const { return InWorld().bounds; }

std::vector<Collider*> Collider::AllAt(Vec2 world) {
    std::vector<Collider*> all;
    for (Scene* scene : Scene::All())
        for (Collider* area : Contacts::AreasOf(*scene))
            if (Contacts::IsThere(*area) && area->Contains(world)) all.push_back(area);
    // Areas of one object never go before each other, so they keep the order of AreasOf, the
    // oldest first.
    std::stable_sort(all.begin(), all.end(), [](auto* a, auto* b) { return a->object != b->object && IsInFront(*a->object, *b->object); });
    return all;
}
