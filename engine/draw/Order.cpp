// What lies in front of what, and how things give way under a finger.
#include <algorithm>
#include <deque>
#include <map>
#include <optional>
#include <tuple>

#include "engine/Engine.h"

COMPONENT_WORD(Beckons, "beckons")

namespace {
struct Place {
    int layer = 0, order = 0;
    float depth = 0;                             // what is higher lies further back
    bool operator==(const Place&) const = default;
    bool operator<(const Place& other) const { return Key() < other.Key(); }

private:
    // The depth is negated so that a greater one sorts earlier and is drawn first.
    std::tuple<int, int, float> Key() const { return {layer, order, -depth}; }
};

// The numbers of Layer don't follow the drawing order: BeforeDefault is 10 and Default 0, so
// comparing them directly would put them the wrong way round. A value outside the enum ranks as
// Default.
int Rank(Layer layer) {
    switch (layer) {
        case Layer::BeforeDefault: return 0;
        case Layer::Default: return 1;
        case Layer::AfterDefault: return 2;
        case Layer::Interface: return 3;
    }
    return 1;
}

// Serves drawables and sorting groups alike, since both have a layer and an order.
template <class Ordered> Place PlaceOf(const Ordered& ordered, const SceneObject& object) {
    return {Rank(ordered.layer), ordered.order, object.WorldZ()};
}

// Either a single drawable or a group. Sort tells them apart by seen.drawable, which is null for a
// group.
struct Item {
    Place place;
    Seen seen;
    std::vector<Item> group;                     // what a sorting group draws in its stead
};
}

static void GoOnArriving();
static Affine Arriving(const SceneObject& object, const Affine& world);
static Affine Squashed(const SceneObject& object, const Affine& world);
static Affine Living(const SceneObject& object, const Affine& space);
static std::string_view LifeOf(const Picture& picture);

// What groups around a thing do to it.
struct Around {
    Affine space;
    float alpha = 1;
    Rect cut = EVERYWHERE, soft;
};
// Parts that leave their groups, put off by Collect until SeenInOrder comes to them.
static std::vector<std::pair<const SceneObject*, Around>> s_apart;

// A lamp's cord leads up to a ceiling that no screen shows.
static std::deque<Line> s_cords;
static Line* CordAbove(const Picture& lamp) {
    Rect box = lamp.Bounds();
    float top = box.max.y - box.Size().y * 0.1f;
    // A deque doesn't move its elements when it grows at the end, so the pointers handed out stay
    // good until SeenInOrder clears it.
    Line& cord = s_cords.emplace_back();
    // The cord is no component of any object, so its object is set by hand.
    cord.object = lamp.object;
    cord.line = {{0, top}, {0, top + 12}};
    cord.width = 0.05f;
    cord.color = Color::Hex(0x46536E);
    return &cord;
}

static void Collect(const SceneObject& object, Around around, std::vector<Item>& items) {
    if (!object.IsShown()) return;
    // `around` is a copy, so what changes here reaches this object and its parts but not its
    // siblings.
    auto& [above, alpha, cut, soft] = around;
    // Arriving and Squashed work on the space from outside, Living within the object's own axes.
    // Parts get the result as their space and so move along.
    Affine space = Living(object, Squashed(object, Arriving(object, above * object.Placement())));
    auto* list = &items;
    auto* group = object.Get<SortingGroup>();
    if (group && group->IsOn()) {
        alpha *= group->alpha;
        // A group that has faded out takes everything below it along, also parts that would lie
        // apart.
        if (alpha <= 0) return;
        // The pointer into the new item stays good because this call adds nothing more to `items`;
        // all that follows goes into `list`.
        list = &items.emplace_back(Item{PlaceOf(*group, object), {}, {}}).group;
    }
    for (auto& component : object.Components())
        if (auto* drawable = dynamic_cast<Drawable*>(component.get()); drawable && drawable->IsOn() && drawable->color.a > 0)
            if (cut == EVERYWHERE || cut.Overlaps(space.Around(drawable->Bounds())))
                list->push_back({PlaceOf(*drawable, object), {drawable, space, alpha, cut, soft}, {}});
    // The cord has the lamp's place in the order and its space, so it sways with it.
    if (auto* picture = object.Get<Picture>(); picture && picture->IsOn() && LifeOf(*picture) == "hang")
        list->push_back({PlaceOf(*picture, object), {CordAbove(*picture), space, alpha, cut, soft}, {}});
    // This follows the object's own drawables, so only the parts are cut. A cut within a cut
    // leaves what both have in common, and the soft widths are brought to world lengths by the
    // scale along x.
    if (group && group->IsOn() && group->cut != Vec2{}) {
        cut = cut.Common(space.Around(Rect::Around({}, group->cut)));
        soft = {group->soft.min * Length(space.x), group->soft.max * Length(space.x)};
    }
    for (auto* part : object.Parts()) {
        auto* own = part->Get<SortingGroup>();
        // A part that lies apart keeps the space and the fading of what is around it but escapes
        // the cut.
        if (own && own->isApart) s_apart.push_back({part, {space, alpha, EVERYWHERE, {}}});
        else Collect(*part, {space, alpha, cut, soft}, *list);
    }
}

static void Sort(std::vector<Item>& items, std::vector<Seen>& sorted) {
    // The sort must be stable: at equal places the order of collecting decides, which is that of
    // the tree.
    std::stable_sort(items.begin(), items.end(), [](auto& a, auto& b) { return a.place < b.place; });
    for (auto& item : items) {
        // A group is sorted by itself and laid down in one piece, so nothing from outside gets
        // between its parts.
        if (!item.seen.drawable) Sort(item.group, sorted);
        else if (!item.seen.space.IsFlat()) sorted.push_back(item.seen);
    }
}

// The result points at drawables and at the cords kept here, so it mustn't be used after the next
// call.
std::vector<Seen> SeenInOrder() {
    std::vector<Item> items;
    std::vector<Seen> sorted;
    GoOnArriving();
    s_apart.clear();
    s_cords.clear();
    for (Scene* scene : Scene::All()) Collect(*scene->root, {}, items);
    // Collect may add to s_apart during this loop, when one group apart holds another. Hence the
    // index, and a copy of the entry instead of a reference.
    for (size_t i = 0; i < s_apart.size(); ++i) {
        auto [object, around] = s_apart[i];
        Collect(*object, around, items);
    }
    Sort(items, sorted);
    return sorted;
}

// What decides over an object's place: the sorting groups around it, the outermost first, then itself.
static std::vector<std::pair<Place, const SceneObject*>> PlacesOf(const SceneObject& object) {
    const Drawable* drawable = nullptr;
    // An object that draws nothing borrows layer and order from the nearest drawable above it, but
    // keeps its own depth.
    for (auto* o = &object; o && !drawable; o = o->Parent()) drawable = o->Get<Drawable>();
    std::vector<std::pair<Place, const SceneObject*>> places;
    places.emplace_back(drawable ? PlaceOf(*drawable, object) : Place{Rank(Layer::Default), 0, object.WorldZ()}, &object);
    for (auto* o = &object; o; o = o->Parent())
        if (auto* group = o->Get<SortingGroup>(); group && group->IsOn()) {
            places.emplace(places.begin(), PlaceOf(*group, *o), o);
            // A group apart is sorted among the outermost, as in SeenInOrder, so the groups around
            // it have no say.
            if (group->isApart) break;
        }
    return places;
}

// The way to it through the tree: the place among siblings at each step, from the scenes down.
static std::vector<long> PathTo(const SceneObject& object) {
    // Paths compare number by number: an object comes before its own parts, and those before its
    // next sibling.
    if (object.Parent()) {
        auto path = PathTo(*object.Parent());
        path.push_back(object.PlaceAmongSiblings());
        return path;
    }
    auto& scenes = Scene::All();
    return {std::find(scenes.begin(), scenes.end(), object.scene) - scenes.begin()};
}

bool IsInFront(const SceneObject& a, const SceneObject& b) {
    auto ofA = PlacesOf(a), ofB = PlacesOf(b);
    for (size_t i = 0; i < std::min(ofA.size(), ofB.size()); ++i) {
        // The outermost difference decides. The same place and the same object means a group that
        // both lie in, so the next step inwards is compared; the same place with two objects is
        // left to the tree.
        if (ofA[i].first != ofB[i].first) return ofB[i].first < ofA[i].first;
        if (ofA[i].second != ofB[i].second) break;
    }
    return PathTo(b) < PathTo(a);
}

// The outermost entry decides, so a picture in the default layer counts when its outermost group
// is on the interface.
bool IsOnInterface(const SceneObject& object) { return PlacesOf(object).front().first.layer == Rank(Layer::Interface); }

// Juice.

namespace {
struct Answer {
    const SceneObject* object;
    double since;
    Vec2 squash;                                 // how much of width and height it loses at first
    float foot;                                  // where it stays: 0 in the middle, -1 at its foot
    float turn = 0, shift = 0;                   // how far it leans and goes to the side, in degrees and units
    float swings = 1, seconds = 0.35f;
    // NAN until Squashed first needs the point; it is then worked out once and kept.
    Vec2 still{NAN, 0};                          // that point, in the object
};
std::vector<Answer> s_answers;

// The box of everything that is drawn is taken in the world, so that -1 means the lowest edge as
// seen, even when the object is turned.
Vec2 StillPoint(const SceneObject& object, float foot) {
    std::optional<Rect> all;
    for (auto* drawable : object.GetInParts<Drawable>()) {
        if (!drawable->IsOn()) continue;
        Rect bounds = drawable->object->World().Around(drawable->SeenBounds());
        if (all) all->Add(bounds.min), all->Add(bounds.max);
        else all = bounds;
    }
    if (!all) return {};
    return object.ToLocal(all->Center() + Vec2{0, all->Size().y / 2 * foot});
}

void Begin(Answer answer) {
    // An object has one answer at a time, and the newest wins. Those that have run out are cleared
    // away here as well, since Squashed only skips them.
    std::erase_if(s_answers, [&](auto& old) { return old.object == answer.object || std::abs(Time::realNow - old.since) > old.seconds; });
    if (answer.object) s_answers.push_back(answer);
}
}

void Juice::Squeeze(Thing thing) { Begin({thing, Time::realNow, {0.12f, 0.12f}, 0}); }
// A negative loss is a gain: at first it grows wider while it gets lower.
void Juice::Bounce(Thing thing) { Begin({thing, Time::realNow, {-0.12f, 0.18f}, -1}); }
void Juice::Wobble(Thing thing) { Begin({.object = thing, .since = Time::realNow, .squash = {-0.05f, 0.08f}, .foot = -1, .turn = 9, .swings = 2, .seconds = 0.6f}); }
void Juice::Shake(Thing thing) { Begin({.object = thing, .since = Time::realNow, .squash = {}, .foot = 0, .shift = 0.08f, .swings = 3, .seconds = 0.7f}); }

namespace {
struct Arrival {
    const SceneObject* object;
    Vec2 from;
    float size, age;                             // in seconds; below 0 it is not seen yet
};
std::vector<Arrival> s_arrivals;
}

void Juice::Arrive(Thing thing, Vec2 from, float size, float after) {
    std::erase_if(s_arrivals, [&](auto& old) { return old.object == thing; });
    // The age starts below 0 and has to climb to 0 first, which makes the wait.
    s_arrivals.push_back({thing, from, size, -after});
}

void Juice::Settle() {
    s_answers.clear();
    s_arrivals.clear();
}

// Pictures that are drawn for the first time take a while; nothing of the way is lost by that.
static void GoOnArriving() {
    static long s_frame = -1;
    // Only the first call in a frame moves the arrivals on, however often SeenInOrder is asked.
    if (std::exchange(s_frame, Time::frame) == Time::frame) return;
    for (auto& arrival : s_arrivals) arrival.age += std::min(Time::realDelta, 1 / 30.0f);
    std::erase_if(s_arrivals, [](auto& arrival) { return arrival.age > 0.45f; });
}

static Affine Arriving(const SceneObject& object, const Affine& world) {
    for (auto& arrival : s_arrivals) {
        if (arrival.object != &object) continue;
        // OutBack runs past 1 before it settles, so the thing overshoots a little. While it waits
        // its size is 0, which makes its space flat, and Sort leaves it out.
        float there = Eased(Ease::OutBack, std::clamp(arrival.age / 0.45f, 0.0f, 1.0f)), size = arrival.age < 0 ? 0 : Lerp(arrival.size, 1, there);
        Affine way{{size, 0}, {0, size}, {}};
        // way.origin is still zero on the right side, so the thing scales about its own place and
        // is then set off by what remains of the way. At the end `there` is 1 and nothing is
        // changed.
        way.origin = world.origin - way * world.origin + arrival.from * (1 - there);
        return way * world;
    }
    return world;
}

static Affine Squashed(const SceneObject& object, const Affine& world) {
    for (auto& answer : s_answers) {
        float time = float(Time::realNow - answer.since) / answer.seconds;
        if (answer.object != &object || time < 0 || time > 1) continue;
        if (std::isnan(answer.still.x)) answer.still = StillPoint(object, answer.foot);
        // Gives way at once, springs back beyond its size, and rests.
        float swing = std::sin(time * answer.swings * 2 * PI) * (1 - time), lean = answer.turn * swing * RADIANS;
        // Squeeze a quarter of the way through: the swing is 1 * 0.75, so both sides are 1 - 0.12
        // * 0.75 = 0.91 of their size.
        Vec2 still = world * answer.still, scale = Vec2{1, 1} - answer.squash * swing;
        Affine give{Vec2{std::cos(lean), std::sin(lean)} * scale.x, Vec2{-std::sin(lean), std::cos(lean)} * scale.y, {}};
        // The origin makes up for what leaning and scaling do to the still point, so that it moves
        // only by the shift.
        give.origin = still - give * still + Vec2{answer.shift * swing, 0};
        return give * world;
    }
    return world;
}

// Popups stop the game, not themselves.
static float NowOf(const Scene& scene) {
    auto* screen = scene.root->Get<SortingGroup>();
    return float(screen && screen->layer == Layer::Interface ? Time::realNow : scene.now);
}

// Animals breathe, plants sway and lamps hang on their cords without anybody's doing; art/alive.yaml names them.
static std::string_view LifeOf(const Picture& picture) {
    // Read once, at the first question, and turned round from way to names into name to way. The
    // views handed out point into this table, which stays for good.
    static const auto table = [] {
        std::map<std::string, std::string, std::less<>> ways;
        Node file = Node::Load("art/alive.yaml");
        for (auto& [way, names] : file.Pairs())
            for (auto& name : names.Items()) ways[name.Text()] = way;
        return ways;
    }();
    // All states of a drawing live alike: "cat/asleep" is looked up as "cat".
    auto found = table.find(std::string_view(picture.picture).substr(0, picture.picture.find_first_of("/#")));
    return found == table.end() ? std::string_view() : found->second;
}

static Affine Living(const SceneObject& object, const Affine& space) {
    if (auto* calls = object.Get<Beckons>()) {
        // The wave runs between 0 and 1, so 0.04 swells to 1.04 and back in about 1.6 seconds. An
        // object that beckons has no other life beside it.
        float larger = 1 + calls->beckons * (0.5f - 0.5f * std::cos(NowOf(*object.scene) * 4));
        return space * Affine{{larger, 0}, {0, larger}, {}};
    }
    auto* picture = object.Get<Picture>();
    if (!picture || picture->mode != DrawMode::Simple) return space;
    auto life = LifeOf(*picture);
    if (life.empty()) return space;
    float now = NowOf(*object.scene), time = now + 7 * (object.at.x + object.at.y);  // not all together
    Rect bounds = picture->Bounds();
    Affine moved;
    if (life == "breathe") {
        float breath = 0.018f * std::sin(time * 2.4f);
        // The origin makes up for the stretching at the lower edge, so the foot stays on the
        // ground.
        moved = {{1 - breath / 2, 0}, {0, 1 + breath}, {0, -bounds.min.y * breath}};
    } else if (life == "sway") {
        float bow = 0.035f * std::sin(time * 1.3f) + 0.012f * std::sin(time * 3.1f);
        // The sideways shift is bow times the height above the lower edge, so the foot stands
        // still and the top goes furthest.
        moved = {{1, 0}, {bow, 1}, {-bounds.min.y * bow, 0}};
    } else if (life == "turn") {
        // 12 degrees a second, once round in 30 seconds. It goes by `now`, so things that turn do
        // so in step.
        float angle = std::fmod(now * 12, 360.0f) * RADIANS, c = std::cos(angle), s = std::sin(angle);
        moved = {{c, s}, {-s, c}, {}};
        moved.origin = bounds.Center() - moved * bounds.Center();
    } else if (life == "hang") {
        // The point that stays still lies 3 units above the picture, so the whole lamp swings
        // below it.
        float bow = 0.012f * std::sin(time * 1.1f), above = bounds.max.y + 3;
        moved = {{1, 0}, {bow, 1}, {-above * bow, 0}};
    } else {
        // Any other way in the table bobs up and down by 3 percent of the picture's height.
        moved.origin.y = 0.03f * bounds.Size().y * std::sin(time * 2);
    }
    return space * moved;
}

Affine Juice::World(const SceneObject& object) {
    // Goes up to the root first, so that a squeezed parent carries its parts along here too.
    return Squashed(object, (object.Parent() ? World(*object.Parent()) : Affine{}) * object.Placement());
}
