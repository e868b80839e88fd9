/*
 * Draws a scene object's pictures, shapes, lines and masks in the object's own space, where y
 * points up, and tells where they lie and whether they cover a place. Each Draw turns the
 * component's fields into stretches of a picture or into rings and rows of coloured corners, and
 * hands those to the Painter. Soft edges are one pixel wide, so the corners depend on the
 * Painter's PixelsPerUnit. A picture's box, hit test and drawing all start from Bounds and treat
 * cuts and flips in the same order, so a change to one of them must be carried into the others.
 */
#include "engine/draw/Draw.h"

#include "engine/Engine.h"
#include "engine/draw/Painter.h"

COMPONENT_WORD(Picture, "picture")
COMPONENT_WORD(Line, "line")
COMPONENT_WORD(Shape, "shape")
COMPONENT_WORD(Mask, "mask")
COMPONENT(SortingGroup)
COMPONENT(FlipBook)

Rect Drawable::WorldBounds() const {
    return object->World().Around(Bounds());
}

// The object's own drawable decides alone. Only without one are the parts walked, and their boxes
// carried through each Placement on the way down into this object's space.
Rect DrawnOf(const SceneObject& object) {
    if (auto* own = object.Get<Drawable>()) return own->SeenBounds();
    std::vector<Vec2> corners;
    // A lambda can't name itself, so it gets itself passed in as `again`.
    auto add = [&](auto& again, const SceneObject& part, const Affine& inObject) -> void {
        for (auto* drawable : part.GetAll<Drawable>()) {
            if (dynamic_cast<Particles*>(drawable)) continue;
            Rect bounds = drawable->SeenBounds();
            // All four corners are needed because a part may be turned: of a square turned by 45
            // degrees, the lower left and upper right corners alone would span a box without
            // width.
            for (Vec2 corner : {bounds.min, bounds.max, Vec2{bounds.min.x, bounds.max.y}, Vec2{bounds.max.x, bounds.min.y}})
                corners.push_back(inObject * corner);
        }
        // A hidden part is left out with everything below it. The object that was asked about
        // isn't tested itself.
        for (auto* inner : part.Parts())
            if (inner->IsShownItself()) again(again, *inner, inObject * inner->Placement());
    };
    add(add, object, {});
    return corners.empty() ? Rect{} : Rect::Of(corners);
}

static void CheckPicture(const Node& node, const std::string& name, const std::vector<std::string>& others = {}) {
    // `others` are words that are allowed besides the pictures, as box and circle are for a mask.
    // On failure they stand first among the right names.
    if (Pictures::Exists(name) || std::find(others.begin(), others.end(), name) != others.end()) return;
    auto right = Pictures::Names();
    right.insert(right.begin(), others.begin(), others.end());
    node.FailUnknown("picture", name, right);
}

void Reader<PictureName>::Read(FieldReader&, const Node& node, PictureName& value) {
    value.name = node.Text();
    if (node) CheckPicture(node, value.name);
}

// A single number is the length of the longer side.
static Vec2 ReadSize(FieldReader& read, Vec2 usual) {
    Node size = read.options["size"];
    if (!size) return usual;
    // `size: 2` becomes {2, 0}. The 0 leaves the height open, and FittedSize or the mask's own
    // rule fills it in.
    return size.IsText() ? Vec2{ReadValue<float>(read, size), 0} : ReadValue<Vec2>(read, size);
}

// Pictures.

void Picture::ReadFields(FieldReader& read) {
    Drawable::ReadFields(read);
    read.known.insert("size");
    size = ReadSize(read, size);
    CheckPicture(read.options["picture"], picture);
}

// What is not said follows from the drawing.
static Vec2 FittedSize(const std::string& picture, Vec2 size) {
    // With a drawing of 2 by 4, {1, 0} gives {0.5, 1}, since the longer side becomes 1, and {0, 0}
    // gives 2 by 4. A height that is set leaves both numbers as they are.
    if (size.y != 0) return size;
    Vec2 drawn = Pictures::Get(picture).size;
    return size.x == 0 ? drawn : drawn * (size.x / std::max(drawn.x, drawn.y));
}

Vec2 Picture::Size() const { return FittedSize(picture, size); }

void Picture::SetState(const std::string& state) {
    // What follows a # outlives the change of state: "cupboard/open#2" set to "closed" becomes
    // "cupboard/closed#2". Without a #, find returns npos, and the min turns that into the end of
    // the name.
    size_t hash = std::min(picture.find('#'), picture.size());
    picture = picture.substr(0, std::min(picture.find('/'), hash)) + "/" + state + picture.substr(hash);
}

Rect Picture::Bounds() const {
    Vec2 whole = Size(), half = whole / 2;
    Vec2 middle;
    // The box is moved so that the fixed edge runs through the object's place: a picture 2 wide
    // with Left fixed reaches from 0 to 2.
    switch (fixedEdge) {
        case Edge::Center: break;
        case Edge::Left: middle.x = half.x; break;
        case Edge::Right: middle.x = -half.x; break;
        case Edge::Up: middle.y = -half.y; break;
        case Edge::Down: middle.y = half.y; break;
    }
    return Rect::Around(middle, whole);
}

Rect Picture::SeenBounds() const {
    Rect whole = Bounds();
    // Slices and tiles don't spread the drawing evenly over the box, so its empty edges can't be
    // carried over and the whole box counts.
    if (mode != DrawMode::Simple) return whole;
    Rect part = Pictures::SeenPart(Pictures::Get(picture));
    // Mirroring swaps the ends as well, so min stays the smaller one: 0.1 to 0.6 becomes 0.4 to
    // 0.9.
    if (flipX) part = {{1 - part.max.x, part.min.y}, {1 - part.min.x, part.max.y}};
    if (flipY) part = {{part.min.x, 1 - part.max.y}, {part.max.x, 1 - part.min.y}};
    return {whole.min + whole.Size() * part.min, whole.min + whole.Size() * part.max};
}

bool Picture::Covers(Vec2 place) const {
    Rect whole = Bounds();
    Vec2 size = whole.Size();
    // A box without width or height must leave here, before the division by its size.
    if (size.x <= 0 || size.y <= 0 || !whole.Contains(place)) return false;
    Vec2 part = (place - whole.min) / size;
    // Cuts are measured in the box, before any flip is undone, just as Cut applies them after
    // mirroring. cutLeft is thus the left side as seen.
    if (part.x < cutLeft || part.x > 1 - cutRight || part.y < cutDown || part.y > 1 - cutUp) return false;
    if (mode != DrawMode::Simple) return true;
    // Flips are undone to find the spot in the drawing that shows at this place.
    return Pictures::Covers(Pictures::Get(picture), {flipX ? 1 - part.x : part.x, flipY ? 1 - part.y : part.y});
}

// One stretch of a picture along one axis: from where to where it lies, and what of the drawing it shows, both 0 to 1.
struct Stretch { float from, to, partFrom, partTo; };

// The outer thirds as long as drawn, what lies between as long as needed.
static std::vector<Stretch> Slices(float drawnLength) {
    // drawnLength is the share of the box that one unstretched drawing takes. 0.6 gives ends of
    // 0.2 and a middle from 0.2 to 0.8; 1 gives three equal thirds, so nothing is stretched.
    float end = std::min(drawnLength / 3, 0.5f);
    return {{0, end, 0, 1 / 3.f}, {end, 1 - end, 1 / 3.f, 2 / 3.f}, {1 - end, 1, 2 / 3.f, 1}};
}

static std::vector<Stretch> Tiles(float drawnLength, float halfPixel) {
    std::vector<Stretch> tiles;
    // A length of 0.4 gives tiles from 0, 0.4 and 0.8, the last showing only half the drawing.
    // Stopping just short of 1 keeps rounding from adding a sliver. drawnLength must be above 0,
    // or the loop wouldn't move on.
    for (float from = 0; from < 0.9999f; from += drawnLength) {
        float to = std::min(from + drawnLength, 1.0f), part = (to - from) / drawnLength;
        // Where tiles meet, the soft edge of the drawing is left out.
        tiles.push_back({from, to, from > 0 ? halfPixel : 0, to < 1 ? part - halfPixel : part});
    }
    return tiles;
}

static std::vector<Stretch> Cut(std::vector<Stretch> stretches, float fromStart, float fromEnd, bool flips) {
    // A mirrored stretch changes sides and shows its part backwards: {0, 0.2, 0, 1/3} becomes
    // {0.8, 1, 1/3, 0}. This comes before the cutting, so that the cuts stay on their own sides of
    // the box.
    if (flips)
        for (auto& s : stretches) s = {1 - s.to, 1 - s.from, s.partTo, s.partFrom};
    std::vector<Stretch> left;
    for (auto& s : stretches) {
        // A shortened stretch shows less of the drawing instead of squeezing it: 0 to 1 cut by
        // 0.25 at the start shows 0.25 to 1. It is called only where from < to, so the stretch has
        // a length to divide by.
        auto partAt = [&](float place) { return Lerp(s.partFrom, s.partTo, (place - s.from) / (s.to - s.from)); };
        float from = std::max(s.from, fromStart), to = std::min(s.to, 1 - fromEnd);
        if (from < to) left.push_back({from, to, partAt(from), partAt(to)});
    }
    return left;
}

void Picture::Draw(Painter& painter) {
    const Drawing& drawing = Pictures::Around(Pictures::Get(picture), around, ball);
    Rect box = Bounds();
    Vec2 whole = box.Size(), drawn = whole;
    if (whole.x <= 0 || whole.y <= 0) return;
    std::vector<Stretch> across{{0, 1, 0, 1}}, up = across;
    if (mode != DrawMode::Simple) {
        // One copy keeps its proportions and is as large as the box allows. A drawing of 1 by 1 in
        // a box of 4 by 2 is drawn 2 by 2, so length is {0.5, 1}: two tiles across and one up.
        drawn = drawing.size * std::min(whole.x / drawing.size.x, whole.y / drawing.size.y);
        Vec2 length = drawn / whole, halfPixel = Vec2{0.5f, 0.5f} / (drawn * painter.PixelsPerUnit());
        across = mode == DrawMode::Sliced ? Slices(length.x) : Tiles(length.x, halfPixel.x);
        up = mode == DrawMode::Sliced ? Slices(length.y) : Tiles(length.y, halfPixel.y);
    }
    // The stamp is asked for at the size of one copy, not of the whole box, which differs for
    // slices and tiles.
    const Stamp& stamp = painter.StampOf(drawing, drawn);
    for (auto& y : Cut(up, cutDown, cutUp, flipY))
        for (auto& x : Cut(across, cutLeft, cutRight, flipX)) {
            Rect place{box.min + whole * Vec2{x.from, y.from}, box.min + whole * Vec2{x.to, y.to}};
            Rect part{{x.partFrom, y.partFrom}, {x.partTo, y.partTo}};
            // Flipped stretches arrive with their part backwards. Swapping both pairs puts the
            // part in order and leaves the mirroring to the place.
            if (part.min.x > part.max.x) std::swap(part.min.x, part.max.x), std::swap(place.min.x, place.max.x);
            if (part.min.y > part.max.y) std::swap(part.min.y, part.max.y), std::swap(place.min.y, place.max.y);
            painter.Draw(stamp, place, part);
        }
}

void FlipBook::OnShown() {
    // Turning at once puts the first page up without waiting for the next frame.
    _time = 0;
    Turn();
}

void FlipBook::OnFrame() {
    _time += Time::delta;
    Turn();
}

void FlipBook::Turn() {
    auto* picture = Get<Picture>();
    // Without pages there is nothing to divide by or to clamp to below.
    if (!picture || pictures.empty()) return;
    // At 8 per second, 0.7 seconds give page 5. Of three pictures a loop then shows the one at
    // index 2, 5 % 3; without loops the last one stays.
    size_t page = size_t(_time * perSecond);
    picture->Become(pictures[loops ? page % pictures.size() : std::min(page, pictures.size() - 1)]);
}

// Shapes.

// The corners of a box with round corners, drawn in by `inset`; always as many for the same steps.
static std::vector<Painter::Corner> RoundBox(Vec2 size, float corner, float inset, int steps, const std::function<Color(Vec2)>& color) {
    std::vector<Painter::Corner> corners;
    // The rounding shrinks with the inset and grows with a negative one, so that rings of
    // different insets run side by side. Beyond the corner's radius it stays at 0, and the corners
    // of that quarter all fall on one point.
    float radius = std::max(corner - inset, 0.0f);
    Vec2 middle = size / 2 - Vec2{inset + radius, inset + radius};
    // An inset of more than half the size closes the ring in the middle instead of turning it
    // inside out.
    middle = {std::max(middle.x, 0.0f), std::max(middle.y, 0.0f)};
    for (int quarter = 0; quarter < 4; ++quarter)
        for (int step = 0; step <= steps; ++step) {
            // The quarters go counterclockwise from the upper right, and each has both its ends,
            // which makes 4 * (steps + 1) corners.
            float angle = (float(quarter) + float(step) / float(steps)) * PI / 2;
            Vec2 side{quarter == 0 || quarter == 3 ? 1.0f : -1.0f, quarter < 2 ? 1.0f : -1.0f};
            Vec2 at = middle * side + Vec2{std::cos(angle), std::sin(angle)} * radius;
            corners.push_back({at, color(at)});
        }
    return corners;
}

static void DrawRoundBox(Painter& painter, Vec2 size, float corner, const std::function<Color(Vec2)>& fill, float outline = 0, Color ink = {}) {
    // No corner is rounder than half the shorter side, so a corner that is too large gives a pill,
    // or a circle when both sides are equal.
    corner = std::min({corner, size.x / 2, size.y / 2});
    // Edges run out over one pixel.
    float half = 0.5f / painter.PixelsPerUnit();
    // Larger corners get more steps, by the root of their radius in half pixels: 64 of them give
    // int(8 * 0.9) = 7. At least 1 is needed, since RoundBox divides by it.
    int steps = std::clamp(int(std::sqrt(corner / half) * 0.9f), 1, 24);
    auto inked = [&](Vec2) { return ink; };
    auto clear = [](Color color) { return color.WithAlpha(0); };
    std::vector<std::vector<Painter::Corner>> rings;
    if (outline > 0) {
        // From the inside out: fill, then ink from one pixel further out, ink up to just inside
        // the edge, and clear ink just outside it. Each change thus takes one pixel, centred on
        // its border.
        rings = {RoundBox(size, corner, outline + half, steps, fill), RoundBox(size, corner, outline - half, steps, inked),
                 RoundBox(size, corner, half, steps, inked), RoundBox(size, corner, -half, steps, [&](Vec2) { return clear(ink); })};
    } else {
        rings = {RoundBox(size, corner, half, steps, fill), RoundBox(size, corner, -half, steps, [&](Vec2 at) { return clear(fill(at)); })};
    }
    painter.DrawRings(rings);
}

void Shape::Draw(Painter& painter) {
    // color.a fades fill, outline and shadow together by way of the tint. The fill is made opaque
    // below so that it doesn't fade twice.
    painter.Tint(WHITE.WithAlpha(color.a));
    // A red below 0 means that no lower colour was given, and the whole shape has one colour.
    Color top = color.WithAlpha(1), foot = lower.r < 0 ? top : lower;
    auto fill = [&](Vec2 at) { return Lerp(foot, top, std::clamp(at.y / shape.y + 0.5f, 0.0f, 1.0f)); };
    // The shadow is drawn first to lie underneath, and the space must be put back before the shape
    // itself follows.
    if (shadow > 0) {
        painter.Within({{1, 0}, {0, 1}, {0, -shadow}});
        DrawRoundBox(painter, shape, corner, [](Vec2) { return INK.WithAlpha(0.35f); });
        painter.Within({});
    }
    DrawRoundBox(painter, shape, corner, fill, outline, outlineColor);
}

Rect Shape::Bounds() const { return Rect::Around({}, shape); }

// A smooth curve through the points.
static std::vector<Vec2> Smooth(const std::vector<Vec2>& points) {
    constexpr int STEPS = 12;
    std::vector<Vec2> curve;
    // Places past the end give the last point, and the first one stands in for its own forerunner,
    // so the outer spans have neighbours too. There must be at least one point.
    auto point = [&](size_t i) { return points[std::min(i, points.size() - 1)]; };
    for (size_t i = 0; i + 1 < points.size(); ++i)
        for (int step = 0; step < STEPS; ++step)
            curve.push_back(OnCurve(point(i ? i - 1 : 0), point(i), point(i + 1), point(i + 2), float(step) / STEPS));
    // Each span leaves out its end, where the next one begins, so the very last point is added by
    // hand: three points give 2 * 12 + 1 = 25.
    curve.push_back(points.back());
    return curve;
}

void Line::Draw(Painter& painter) {
    std::vector<Vec2> points = isCurved && line.size() > 2 ? Smooth(line) : line;
    // Equal neighbours would have no direction between them for sideOf to normalize.
    points.erase(std::unique(points.begin(), points.end()), points.end());
    if (points.empty()) return;
    // A lone point gets a neighbour just beside it, which gives it a direction and makes it a
    // round dot.
    if (points.size() == 1) points.push_back(points[0] + Vec2{1e-4f, 0});

    // Rows across the line, each with two soft edges. At corners and ends they turn about the point.
    float half = 0.5f / painter.PixelsPerUnit(), radius = std::max(width / 2, half);
    int steps = std::clamp(int(std::sqrt(radius / half) * 1.5f), 2, 16);
    std::vector<Painter::Corner> rows;
    auto row = [&](Vec2 middle, Vec2 side, float reach) {
        // Four corners to a row, clear, full, full, clear; DrawRows below is told the same 4.
        for (auto [edge, alpha] : {std::pair(-reach - half, 0.0f), {-reach + half, 1.0f}, {reach - half, 1.0f}, {reach + half, 0.0f}})
            rows.push_back({middle + side * edge, WHITE.WithAlpha(alpha)});
    };
    // The way along the line turned left by a quarter: {1, 0} gives {0, 1}.
    auto sideOf = [&](size_t i) { Vec2 d = Normalized(points[i + 1] - points[i]); return Vec2{-d.y, d.x}; };
    // Rows move along the line by the sine and reach to the sides by the cosine, which makes half
    // a circle. From -90 to 0 it grows from a point behind the start; from 0 to 90 it closes
    // beyond the end.
    auto end = [&](Vec2 middle, Vec2 side, float from, float to) {
        for (int step = 0; step <= steps; ++step) {
            float angle = Lerp(from, to, float(step) / float(steps)) * RADIANS;
            row(middle + Vec2{side.y, -side.x} * (radius * std::sin(angle)), side, radius * std::cos(angle));
        }
    };
    end(points[0], sideOf(0), -90, 0);
    for (size_t i = 1; i + 1 < points.size(); ++i) {
        Vec2 before = sideOf(i - 1), after = sideOf(i);
        float turn = DeltaAngle(AngleOf(before), AngleOf(after)), first = AngleOf(before);
        // A bend of 40 degrees gives 2 turns, with rows at 0, 20 and 40 degrees. A straight joint
        // still gets 1, since the loop divides by it.
        int turns = std::max(1, int(std::abs(turn) / 15));
        for (int step = 0; step <= turns; ++step) {
            float angle = (first + turn * float(step) / float(turns)) * RADIANS;
            row(points[i], {std::cos(angle), std::sin(angle)}, radius);
        }
    }
    end(points.back(), sideOf(points.size() - 2), 0, 90);
    painter.DrawRows(rows, 4);
}

bool Line::Covers(Vec2 place) const {
    for (size_t i = 0; i + 1 < line.size(); ++i) {
        Vec2 way = line[i + 1] - line[i];
        // length is squared here, which makes `on` the share of the way to the nearest spot: from
        // {0, 0} to {2, 0}, place {1, 0.03} gives 2 / 4 = 0.5 and a distance of 0.03. A segment
        // without length is tested at its point.
        float length = Dot(way, way), on = length > 0 ? std::clamp(Dot(place - line[i], way) / length, 0.0f, 1.0f) : 0;
        if (Distance(place, line[i] + way * on) <= width / 2) return true;
    }
    return false;
}

Rect Line::Bounds() const {
    if (line.empty()) return {};
    Rect bounds = Rect::Of(line);
    Vec2 edge{width / 2, width / 2};
    return {bounds.min - edge, bounds.max + edge};
}

// Masks.

void Mask::ReadFields(FieldReader& read) {
    read("mask", mask);
    read.known.insert("size");
    size = ReadSize(read, size);
    CheckPicture(read.options["mask"], mask, {"box", "circle"});
    // `size: 3` makes a box of 3 by 3. A circle takes its width for both sides in any case, and a
    // picture's outline gets its open side from the drawing.
    if (mask == "circle" || (mask == "box" && size.y == 0)) size.y = size.x;
    else size = FittedSize(mask, size);
}

void Mask::Draw(Painter& painter) const {
    auto white = [](Vec2) { return WHITE; };
    if (mask == "box") DrawRoundBox(painter, size, 0, white);
    else if (mask == "circle") DrawRoundBox(painter, size, size.x, white);
    else painter.Draw(painter.StampOf(Pictures::Get(mask), size), Rect::Around({}, size));
}

bool Mask::Covers(Vec2 world) const {
    // Measured in sizes of the mask from its middle, so the box ends at 0.5 each way and the
    // circle has radius 0.5.
    Vec2 place = object->ToLocal(world) / size;
    if (!IsOn() || object->World().IsFlat() || std::abs(place.x) > 0.5f || std::abs(place.y) > 0.5f) return false;
    if (mask == "box") return true;
    if (mask == "circle") return Length(place) <= 0.5f;
    return Pictures::Covers(Pictures::Get(mask), place + Vec2{0.5f, 0.5f});
}

bool SortingGroup::ShowsAt(const SceneObject& object, Vec2 world) {
    // Begins at the parent, because a group cuts off its parts and not what is drawn on its own
    // object; Collect in Order.cpp does the same.
    for (auto* around = object.Parent(); around; around = around->Parent()) {
        auto* group = around->Get<SortingGroup>();
        if (group && group->IsOn() && group->cut != Vec2{} && !Rect::Around({}, group->cut).Contains(around->ToLocal(world))) return false;
    }
    return true;
}

bool Mask::ShowsAt(const Drawable& drawable, Vec2 world) {
    if (drawable.masked == MaskUse::None) return true;
    // One covering mask of the same scene is enough to decide. Where none covers the place, Inside
    // shows nothing and Outside shows.
    for (auto& object : drawable.object->scene->Objects())
        for (Mask* mask : object->GetAll<Mask>())
            if (mask->Covers(world)) return drawable.masked == MaskUse::Inside;
    return drawable.masked == MaskUse::Outside;
}
