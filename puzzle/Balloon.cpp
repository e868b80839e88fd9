/*
 * Puts a sentence beside whoever says it, with a tail that ends at his head. Balloon::Say builds
 * the parts, takes the head from HeadOf, lets WhatCounts weigh the free screen in small squares,
 * and tries letters, widths and places until Badness finds the cheapest. That search is done once;
 * what it leaves behind, the way from the head and the gap before it, is what OnAfterFrame follows
 * a moving speaker with. The tail is a drawable of its own and takes its colours and its edge from
 * the Shape on the same object.
 */
#include "puzzle/Balloon.h"

#include <array>

#include "engine/draw/Painter.h"
#include "puzzle/Answers.h"
#include "puzzle/Character.h"
#include "puzzle/Dragger.h"
#include "puzzle/Voices.h"

COMPONENT_WORD(Tail, "tail")
COMPONENT(Balloon)

// The tail.

constexpr float ROOT = 0.13f;                    // half of its width

// It leaves the edge upright, bends, and gets narrower. Its white hides the line of the ground between its sides.
void Tail::Draw(Painter& painter) {
    constexpr int STEPS = 16;
    auto* ground = Get<Shape>();
    if (!ground) return;
    Vec2 edge = ground->shape / 2;
    if (Rect{-edge, edge}.Contains(tail)) return;
    // From the side only when it lies there and not lower or higher.
    bool isBeside = std::abs(tail.x) - edge.x > std::abs(tail.y) - edge.y && std::abs(tail.y) < edge.y + 0.1f;
    Vec2 out = isBeside ? Vec2{std::copysign(1.0f, tail.x), 0} : Vec2{0, std::copysign(1.0f, tail.y)};
    // How far the root may slide along an edge before it comes into a rounded corner: 2.4 wide
    // with a corner of 0.28 leaves 1.2 - 0.28 - 0.078 = 0.842 to either side. A small ground
    // leaves 0, not a box turned inside out.
    Vec2 room{std::max(edge.x - ground->corner - ROOT * 0.6f, 0.0f), std::max(edge.y - ground->corner - ROOT * 0.6f, 0.0f)};
    Vec2 root = Rect{-room, room}.Clamp(tail * 0.7f);
    // Half a pixel, for soft edges. The root is then set inside the edge by the line's width and
    // one pixel more, so that the tail's inside covers the line there.
    float half = 0.5f / painter.PixelsPerUnit(), line = ground->outline;
    (isBeside ? root.x : root.y) = Dot(out, edge) - (isBeside ? out.x : out.y) * (line + half * 2);
    // The middle point of a quadratic curve. It lies straight out from the root, which is why the
    // tail leaves the edge at a right angle wherever the tip is.
    Vec2 bend = root + out * (std::abs(Dot(tail - root, out)) * 0.6f);

    std::vector<Painter::Corner> rows;
    for (int step = 0; step <= STEPS; ++step) {
        // The ink narrows from 0.13 to 0.6 of a line, and the inside is what remains of it within
        // the line. With a line of 0.036 nothing remains from about t = 0.87 on, and the tip is
        // ink alone.
        float t = float(step) / STEPS, reach = Lerp(ROOT, line * 0.6f, t), white = std::max(reach - line, 0.0f);
        Vec2 middle = Lerp(Lerp(root, bend, t), Lerp(bend, tail, t), t), ahead = Normalized(Lerp(bend - root, tail - bend, t));
        Vec2 side{-ahead.y, ahead.x};
        Color ink = ground->outlineColor, inside = white > half ? ground->color : ink;
        for (auto [at, color] : {std::pair(-reach - half, ink.WithAlpha(0)), {-reach + half, ink}, {-white - half, ink}, {-white + half, inside},
                                 {white - half, inside}, {white + half, ink}, {reach - half, ink}, {reach + half, ink.WithAlpha(0)}})
            rows.push_back({middle + side * at, color});
    }
    painter.Tint(WHITE.WithAlpha(ground->color.a));
    painter.DrawRows(rows, 8);
}

// Reaches from the tip to the object's own middle. The root lies between these two, and so does
// the middle line of the curve.
Rect Tail::Bounds() const {
    Rect bounds{tail, tail};
    bounds.Add({});
    return bounds;
}

// Heads.

static CharacterAnimController* PersonOf(SceneObject* who) {
    // Upwards first, so that a hand or a hat leads to the person it belongs to. Only then
    // downwards, for a group with somebody in it, and there who is switched off doesn't count.
    for (auto* around = who; around; around = around->Parent())
        if (auto* person = around->Get<CharacterAnimController>()) return person;
    for (auto* person : who->GetInParts<CharacterAnimController>())
        if (person->IsOn()) return person;
    return nullptr;
}

// In a drawing: what is called a head or a face, or else the largest picture.
static Picture* FaceOf(SceneObject* who) {
    Picture* best = nullptr;
    float most = 0;
    for (auto* picture : who->GetInParts<Picture>()) {
        if (!picture->IsOn() || picture->color.a < 0.5f) continue;
        Vec2 size = picture->WorldBounds().Size();
        float area = size.x * size.y;
        // The score is the area plus 100 for each hit, in the object's name and in the picture's.
        // A head of 1 by 1 gets at least 101 and beats a body of 4 by 5 on the object itself,
        // which gets 20 + 50.
        for (const std::string& name : {picture->object->name, picture->picture})
            for (const char* word : {"head", "Head", "face", "Face"})
                if (name.find(word) != std::string::npos) area += 100;
        if (picture->object == who) area += 50;
        if (area > most) best = picture, most = area;
    }
    return best;
}

Head HeadOf(SceneObject* who) {
    if (auto* person = PersonOf(who))
        if (auto* face = person->object->Find(person->object->name + "Face"); face && face->Get<Picture>()) {
            Rect bounds = face->Get<Picture>()->WorldBounds();
            return {bounds.Center(), bounds.Size().y * 0.5f};
        }
    auto* picture = FaceOf(who);
    if (!picture) {
        auto* area = who->GetInParts<Drawable>().empty() ? who->Get<Collider>() : nullptr;  // a part of somebody else's drawing
        Rect drawn = area ? area->WorldBounds() : DrawnInWorld(*who);
        return {drawn.Center(), std::min(drawn.Size().x, drawn.Size().y) / 2};
    }
    Rect seen = picture->SeenBounds();
    std::string side = SideOfHead(picture->picture);
    Vec2 part{0.5f, 0.55f};
    // Seen from the side, the head is near one end of the picture, and flipping swaps the ends:
    // "left" is at 0.2 of the width, and at 0.8 when flipped.
    if (!side.empty()) part = {(side == "left") != picture->flipX ? 0.2f : 0.8f, 0.7f};
    Vec2 size = picture->object->World().Around(seen).Size();
    return {picture->object->ToWorld(seen.min + seen.Size() * part), std::min(size.x, size.y) * (side.empty() ? 0.45f : 0.25f)};
}

// What lies under a balloon.

namespace {
const Rect FREE{{-2.65f, -3.3f}, {2.65f, 2.3f}};  // between question and buttons

constexpr float FACE = 12, COUNTS = 4, ELSE = 0.8f;  // how much is missed of it, per unit

// The free part of the screen in small squares, and how much each would be missed.
class WhatCounts {
public:
    WhatCounts(SceneObject* speaker, const SceneObject* balloon);
    float At(Vec2 place) const { return _worth[Row(place.y)][Column(place.x)]; }
    float Under(const Rect& box) const;

private:
    static constexpr float SIDE = 0.14f;
    // These follow from FREE and SIDE and must change with them: 5.3 / 0.14 needs 38 columns, 5.6
    // / 0.14 needs 40 rows. Places outside are counted to the squares at the rim.
    static constexpr int COLUMNS = 38, ROWS = 40;
    static size_t Column(float x) { return size_t(std::clamp(int((x - FREE.min.x) / SIDE), 0, COLUMNS - 1)); }
    static size_t Row(float y) { return size_t(std::clamp(int((y - FREE.min.y) / SIDE), 0, ROWS - 1)); }
    template <class Covers> void Paint(const Rect& bounds, float worth, const Covers& covers);

    std::array<std::array<float, COLUMNS>, ROWS> _worth{};
    std::array<std::array<float, COLUMNS + 1>, ROWS + 1> _sums{};  // of all to the left and below
};
}

// Sets the worth and doesn't add to it, so what is painted later replaces what lies under it. A
// square is asked at its middle.
template <class Covers> void WhatCounts::Paint(const Rect& bounds, float worth, const Covers& covers) {
    if (!bounds.Overlaps(FREE)) return;
    for (size_t row = Row(bounds.min.y); row <= Row(bounds.max.y); ++row)
        for (size_t column = Column(bounds.min.x); column <= Column(bounds.max.x); ++column)
            if (covers(FREE.min + Vec2{float(column) + 0.5f, float(row) + 0.5f} * SIDE)) _worth[row][column] = worth;
}

static bool Counts(const Drawable& drawable) {
    if (!drawable.object->GetInParts<Text>().empty()) return true;  // words, and the sign that they stand on
    if (auto* shape = dynamic_cast<const Shape*>(&drawable); shape && shape->outline > 0) return true;  // cards, keys, what is counted
    auto* picture = dynamic_cast<const Picture*>(&drawable);
    if (picture && !VoiceOf(picture->picture).empty()) return true;
    // Stops before the root, which has no parent. Otherwise a component there would make whatever
    // is in the level count.
    for (auto* object = drawable.object; object->Parent(); object = object->Parent())
        if (object->TakesPointer() || object->Get<CharacterAnimController>() || object->Get<Answers>()) return true;
    return false;
}

// What nobody wanted slides home, and counts there.
static Vec2 WayHome(const SceneObject* part) {
    // The nearest dragged thing around the part decides. From (3, 0) with its home at (1, 0) the
    // way is (-2, 0); without such a thing it is zero.
    for (auto* object = part; object; object = object->Parent()) {
        auto* dragger = object->isPassing ? object->Get<Dragger>() : nullptr;
        if (!dragger || dragger->letGo.value_or(WhenLetGo::Home) != WhenLetGo::Home) continue;
        bool isLocal = dragger->autoResetSpace == Space::Local && object->Parent();
        return (isLocal ? object->Parent()->ToWorld(dragger->InitialPosition) : dragger->InitialPosition) - object->WorldAt();
    }
    return {};
}

WhatCounts::WhatCounts(SceneObject* speaker, const SceneObject* balloon) {
    std::vector<SceneObject*> heads{speaker};
    for (auto& seen : SeenInOrder()) {
        auto& drawable = *seen.drawable;
        if (drawable.object->scene != speaker->scene || drawable.object->IsInside(balloon) || drawable.color.a * seen.alpha < 0.4f) continue;
        Rect bounds = seen.space.Around(drawable.SeenBounds());
        Vec2 way = WayHome(drawable.object);
        // Scenery is painted too, with 0, because it hides what was painted before it.
        bool isScenery = drawable.layer == Layer::BeforeDefault || (bounds.Size().x > 4.5f && bounds.Size().y > 2.5f);
        float worth = isScenery ? 0 : Counts(drawable) ? COUNTS : ELSE;
        Affine inside = seen.space.Inverse();
        // Painted where the thing will be, but asked where it is now, hence the step back by the
        // same way.
        Paint({bounds.min + way, bounds.max + way}, worth, [&](Vec2 place) {
            place = place - way;
            return seen.cut.Contains(place) && drawable.Covers(inside * place) && Mask::ShowsAt(drawable, place);
        });
        if (!isScenery && drawable.object->Get<CharacterAnimController>()) heads.push_back(drawable.object);
        auto* picture = dynamic_cast<Picture*>(&drawable);
        if (picture && !isScenery && !VoiceOf(picture->picture).empty()) heads.push_back(drawable.object);
    }
    for (auto& object : speaker->scene->Objects())
        if (object->IsShown() && object->Get<CharacterAnimController>()) heads.push_back(object.get());
    // Heads come last, so that nothing painted before can make them cheaper. Somebody who is in
    // the list twice is painted twice with the same worth, which changes nothing.
    for (auto* who : heads) {
        Head head = HeadOf(who);
        head.middle += WayHome(who);
        Paint(Rect::Around(head.middle, Vec2{2, 2} * head.radius), FACE, [&](Vec2 place) { return Distance(place, head.middle) < head.radius; });
    }
    for (size_t row = 0; row < ROWS; ++row)
        for (size_t column = 0; column < COLUMNS; ++column)
            _sums[row + 1][column + 1] = _worth[row][column] + _sums[row][column + 1] + _sums[row + 1][column] - _sums[row][column];
}

// The sum over a box from its four corners, without going through the squares. The upper ends are
// one further because _sums[n] ends before row n. Two by two squares of a face give 4 * 12 *
// 0.0196 = 0.94.
float WhatCounts::Under(const Rect& box) const {
    size_t left = Column(box.min.x), right = Column(box.max.x) + 1, low = Row(box.min.y), high = Row(box.max.y) + 1;
    return (_sums[high][right] - _sums[low][right] - _sums[high][left] + _sums[low][left]) * SIDE * SIDE;
}

// How bad a place is for a balloon: by what it hides, by its tail, and a little by taste.
static float Badness(const WhatCounts& below, const Rect& box, const Head& head) {
    Vec2 root = box.Clamp(head.middle), way = head.middle - root;
    float length = Length(way) - head.radius;
    float bad = below.Under({box.min - Vec2{0.06f, 0.06f}, box.max + Vec2{0.06f, 0.06f}});
    // The best tail is 0.2 long. Too near costs sixteen times as much as too far: a length of 0
    // costs 1.6, and 1.2 costs 0.5.
    bad += length < 0.2f ? (0.2f - length) * 8 : (length - 0.2f) * 0.5f;
    if (box.min.y < head.middle.y) bad += box.max.y < head.middle.y ? 0.5f : 0.25f;  // above him is best
    bad += std::abs(std::abs(box.Center().x - head.middle.x) - 0.4f) * 0.05f;
    // Each step stands for a piece of tail 0.1 long and 0.4 wide, so that crossing a face costs 12
    // * 0.04 = 0.48 a step.
    for (float at = 0.1f; at < length; at += 0.1f) bad += below.At(root + Normalized(way) * at) * 0.1f * 0.4f;
    return bad;
}

// The balloon.

constexpr float LETTERS[] = {0.32f, 0.28f, 0.24f};
const Vec2 FRAME{0.45f, 0.3f};

// How far from the middle of his head the drawing ends, on the way to a place.
static float EndOfDrawing(SceneObject* who, const Head& head, Vec2 to) {
    // The circle of a head is only a guess. From its rim inwards, the first place that a drawing
    // covers is where the tail may end; if there is none, the rim will do.
    auto drawn = who->GetInParts<Drawable>();
    for (float far = head.radius; far > 0; far -= 0.04f) {
        Vec2 place = head.middle + Normalized(to - head.middle) * far;
        for (auto* one : drawn)
            if (one->IsOn() && one->Covers(one->object->ToLocal(place))) return far;
    }
    return head.radius;
}

void Balloon::Say(SceneObject* who, const std::string& words, const std::map<std::string, std::string>& variables) {
    _speaker = who;
    _ground = object->Add<Shape>();
    _ground->corner = 0.28f;
    _ground->outline = 0.036f;
    _tail = object->Add<Tail>();
    _text = object->scene->AddObject("words", object)->Add<Text>();
    _text->text = words;
    for (auto& [name, value] : variables) _text->SetVariable(name, value);
    _text->speaker = who;
    _text->order = 2;

    WhatCounts below(who, object);
    Head head = HeadOf(who);
    struct { float bad = 1e9f, letters; Vec2 box, place, size; } best;
    for (float letters : LETTERS) {
        float small = (LETTERS[0] - letters) * 6;
        Vec2 before;
        for (float width : {2.4f, 3.4f, 1.8f, 1.3f}) {
            _text->size = letters;
            _text->box = {width, 0};
            Vec2 size = _text->Bounds().Size() + FRAME;
            if (_text->DrawnSize() < letters - 0.001f || size == before) continue;  // a word is too long for it, or nothing changes
            before = size;
            // Where the middle may be, so that the whole balloon stays in the free part.
            Rect middles{FREE.min + size / 2, FREE.max - size / 2};
            float shape = small + (size.x > 2.9f ? 0.1f : 0) + std::max(size.y - size.x * 0.8f, 0.0f) * 0.5f;  // neither a ribbon nor a tower
            for (float y = middles.min.y; y <= middles.max.y; y += 0.14f)
                for (float x = middles.min.x; x <= middles.max.x; x += 0.14f)
                    if (float bad = shape + Badness(below, Rect::Around({x, y}, size), head); bad < best.bad) best = {bad, letters, _text->box, {x, y}, size};
        }
    }
    // The text still has the last size and box that were tried, so the best ones have to be put
    // back.
    _text->size = best.letters;
    _text->box = best.box;
    _ground->shape = best.size;
    _fromHead = best.place - head.middle;
    object->SetWorldAt(best.place);
    _gap = EndOfDrawing(who, head, Rect::Around(best.place, best.size).Clamp(head.middle)) + 0.06f;
    PointTo(head);
}

// The tip lies on the line from the nearest point of the balloon to the head, _gap before its
// middle, and is told from the balloon's own middle. With the head at (0, 0), the nearest point at
// (0, 1) and a gap of 0.5 it is at (0, 0.5).
void Balloon::PointTo(const Head& head) {
    Vec2 place = object->WorldAt(), way = head.middle - Rect::Around(place, _ground->shape).Clamp(head.middle);
    _tail->tail = head.middle - Normalized(way) * _gap - place;
}

void Balloon::OnAfterFrame() {
    constexpr float SLACK = 0.5f, SPEED = 7;
    if (!_speaker || !_speaker->IsShown() || Time::delta <= 0) return;
    Head head = HeadOf(_speaker);
    constexpr float HIGH = 5;                    // half a screen
    bool isInView = std::abs(head.middle.x) < SCREEN_WIDTH / 2 + head.radius && std::abs(head.middle.y) < HIGH + head.radius;
    // Only the step from in view to out of view counts. Who speaks from outside from the start
    // keeps his tail, because the flag begins as false.
    if (std::exchange(_isSpeakerInView, isInView) && !isInView) {  // he has left, and his last words stay
        _tail->SetEnabled(false);
        _speaker = nullptr;
        return;
    }
    Vec2 place = object->WorldAt(), wanted = head.middle + _fromHead, off = place - wanted;
    // It may lag behind by SLACK, but come only 0.1 nearer to the head than it was laid. With
    // _fromHead (0, 2), an off of (0, -0.4) becomes (0, -0.1).
    if (float nearer = -Dot(off, Normalized(_fromHead)); nearer > 0.1f) off += Normalized(_fromHead) * (nearer - 0.1f);
    if (Length(off) > SLACK) off = Normalized(off) * SLACK;
    Rect middles{FREE.min + _ground->shape / 2, FREE.max - _ground->shape / 2};
    // As long as off wasn't shortened, wanted + off is the place where it is already, and it lies
    // still while he only wobbles.
    object->SetWorldAt(MoveTowards(place, middles.Clamp(wanted + off), SPEED * Time::delta));
    PointTo(head);
}
