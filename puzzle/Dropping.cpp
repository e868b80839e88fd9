// Who hears that a finger has let go of a thing: who waits where it lies, or else a bit beside.
#include "engine/touch/Form.h"
#include "puzzle/Answers.h"
#include "puzzle/Character.h"
#include "puzzle/Snapper.h"

// Who may hear of a dropped thing. `other` is the one of the two that was not carried.
struct Hearer { float way; TriggerEmitter* emitter; Collider* area; SceneObject* other; };

static Vec2 Middle(const SceneObject& object) { return object.Get<Collider>()->WorldBounds().Center(); }

static float WayBetween(const Rect& a, const Rect& b) {
    return Length(Vec2{std::max({a.min.x - b.max.x, b.min.x - a.max.x, 0.0f}), std::max({a.min.y - b.max.y, b.min.y - a.max.y, 0.0f})});
}

// What is large is only scenery.
static bool IsThing(const Rect& drawn) {
    constexpr float SCENERY = 8;
    return drawn.Area() < SCENERY;
}

// Who gets something gets it anywhere from head to foot.
static bool IsThingAt(const Rect& drawn, Vec2 at) { return drawn.Contains(at) && IsThing(drawn); }

// Whether two stand side by side, or one on the other: not only corner to corner.
static bool AreTouching(const Rect& a, const Rect& b) {
    constexpr float AIR = 0.05f;                 // around a drawing
    Vec2 way = a.Center() - b.Center(), one = a.Size(), other = b.Size(), reach = (one + other) / 2 - Vec2{AIR, AIR};
    bool isAbove = std::abs(way.x) < std::max(one.x, other.x) / 2, isBeside = std::abs(way.y) < std::max(one.y, other.y) / 2;
    return std::abs(way.x) < reach.x && std::abs(way.y) < reach.y && (isAbove || isBeside);
}

// What is seen of it; an area without a picture belongs to the smallest thing around it.
static Rect PictureOf(const SceneObject& object) {
    Rect own = DrawnInWorld(object);
    if (own.Size().x > 0) return own;
    Vec2 middle = Middle(object);
    Rect found{middle, middle};
    for (auto& other : object.scene->Objects()) {
        if (!other->Get<Answers>() || !other->IsShown()) continue;
        Rect drawn = DrawnInWorld(*other);
        if (IsThingAt(drawn, middle) && (found.Area() == 0 || drawn.Area() < found.Area())) found = drawn;
    }
    return found;
}

// A hat that is held above a head: what touches in the picture has met, unless it did so before it was moved.
static bool HasMetInPicture(const SceneObject& thing, const SceneObject& other) {
    Rect drawn = DrawnInWorld(thing), picture = PictureOf(other);
    if (!IsThing(drawn) || !IsThing(picture) || !AreTouching(drawn, picture)) return false;
    auto* dragger = thing.Get<Dragger>();
    if (!dragger || dragger->autoResetSpace == Space::Local) return false;
    Vec2 fromHome = thing.WorldAt() - dragger->InitialPosition;
    return !AreTouching({drawn.min - fromHome, drawn.max - fromHome}, picture);
}

// Somebody, or what has a use for the thing or words about it. A shelf hasn't.
static bool MayWant(const SceneObject& object, const SceneObject& thing) {
    auto* answers = object.Get<Answers>();
    return object.Get<TriggerEmitter>() || object.Get<CharacterAnimController>() || (answers && answers->Knows(thing.name));
}

// Who lies right below it was meant, and not its neighbour, unless the two belong together.
static bool IsMeant(const SceneObject& neighbour, const SceneObject& thing) {
    Vec2 dropped = DrawnInWorld(thing).Center();
    Rect his = neighbour.Get<Collider>()->WorldBounds();
    bool isSomebodyBelow = false;
    for (auto& object : thing.scene->Objects()) {
        if ((!object->Get<Answers>() && !object->Get<Dragger>()) || !object->IsShown() || object->IsInside(&thing)) continue;
        Rect drawn = DrawnInWorld(*object);
        if (!IsThingAt(drawn, dropped)) continue;
        if (object->IsInside(&neighbour) || neighbour.IsInside(object.get()) || drawn.Contains(his.Center()) || his.Contains(drawn.Center())) return true;
        isSomebodyBelow |= MayWant(*object, thing);
    }
    return !isSomebodyBelow;
}

static void AddNeighbours(std::vector<Hearer>& all, TriggerEmitter& emitter, const SceneObject& thing) {
    constexpr float A_BIT = 0.4f;
    auto own = emitter.object->GetAll<Collider>();
    if (own.empty()) return;
    Vec2 dropped = DrawnInWorld(thing).Center();
    bool isCarried = emitter.object->IsInside(&thing);
    for (Collider* area : Contacts::AreasOf(*thing.scene)) {
        if (!Contacts::IsThere(*area) || area->object->IsInside(&thing) == isCarried) continue;
        SceneObject* other = isCarried ? area->object : emitter.object;
        float way = A_BIT;
        for (Collider* each : own) way = std::min(way, WayBetween(each->WorldBounds(), area->WorldBounds()));
        if (way < A_BIT || IsThingAt(DrawnInWorld(*other), dropped) || HasMetInPicture(thing, *other)) all.push_back({way, &emitter, area, other});
    }
}

// Where it would snap into place.
static bool IsTargetOf(const SceneObject& thing, const TriggerEmitter& emitter) {
    auto snappers = thing.GetAll<Snapper>();
    return std::ranges::any_of(snappers, [&](auto* snapper) {
        return emitter.IsOn() && emitter.isActive && std::ranges::any_of(snapper->snapConfigs, [&](auto& config) { return config.triggerEmitter == &emitter; });
    });
}

bool TriggerEmitter::Dropped(const SceneObject& thing) {
    long before = Scene::deeds;
    auto emitters = thing.scene->root->GetInParts<TriggerEmitter>();
    std::vector<Hearer> here, beside;
    for (auto* emitter : emitters)
        std::erase_if(emitter->_passing, [&](auto& one) {
            bool isMeant = one.area->object->IsInside(&thing) || emitter->object->IsInside(&thing);
            if (isMeant) here.push_back({Distance(Middle(*emitter->object), one.area->WorldBounds().Center()), emitter, one.area, nullptr});
            return isMeant;
        });
    std::ranges::sort(here, {}, &Hearer::way);
    for (auto& one : here)
        if (one.area->IsOn() && one.emitter->IsOn()) one.emitter->Tell(one.emitter->onTriggerEnter2D, *one.area);  // the first may have taken them all
    if (Scene::deeds != before) return false;

    for (auto* emitter : emitters)
        if (emitter->IsKind() || IsTargetOf(thing, *emitter)) AddNeighbours(beside, *emitter, thing);
    // Who has met it before, and had no use for it then, may have one now. Who has just heard of it hasn't.
    std::erase_if(beside, [&](auto& one) { return std::ranges::any_of(here, [&](auto& told) { return told.emitter == one.emitter && told.area == one.area; }); });
    std::ranges::sort(beside, {}, &Hearer::way);
    for (auto& one : beside) {
        if (IsMeant(*one.other, thing)) one.emitter->Tell(one.emitter->onTriggerEnter2D, *one.area);
        if (Scene::deeds != before) return true;
    }
    return false;
}
