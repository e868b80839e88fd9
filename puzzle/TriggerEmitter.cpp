#include "puzzle/TriggerEmitter.h"

#include "engine/touch/Form.h"
#include "puzzle/Answers.h"
#include "puzzle/Dragger.h"

COMPONENT(TriggerEmitter)

static bool IsCarried(const SceneObject* object) {
    for (; object; object = object->Parent())
        if (auto* dragger = object->Get<Dragger>(); dragger && dragger->IsDragging) return true;
    return false;
}

void TriggerEmitter::OnTriggerEnter2D(Collider& other) {
    if (waitsForDrop && (IsCarried(other.object) || IsCarried(object))) _passing.push_back({&other, other.object->WorldAt() - object->WorldAt()});
    else Tell(onTriggerEnter2D, other);
}

void TriggerEmitter::OnTriggerStay2D(Collider& other) {
    constexpr float STILL = 0.15f, A_MOMENT = 0.35f;
    auto passing = std::ranges::find(_passing, &other, &Passing::area);
    if (passing == _passing.end()) return Tell(onTriggerStay2D, other);
    Vec2 at = other.object->WorldAt() - object->WorldAt();
    if (Distance(at, passing->at) > STILL) *passing = {&other, at};
    passing->rested += Time::delta;
    if (passing->rested < A_MOMENT && (IsCarried(other.object) || IsCarried(object))) return;
    _passing.erase(passing);
    Tell(onTriggerEnter2D, other);
}

void TriggerEmitter::OnTriggerExit2D(Collider& other) {
    auto passing = std::ranges::find(_passing, &other, &Passing::area);  // once for each of our own areas
    if (passing == _passing.end()) Tell(onTriggerExit2D, other);
    else _passing.erase(passing);
}

// Who hears of a dropped thing, the nearest first.
struct Near { float way; TriggerEmitter* emitter; Collider* area; };

static float WayBetween(const Rect& a, const Rect& b) {
    return Length(Vec2{std::max({a.min.x - b.max.x, b.min.x - a.max.x, 0.0f}), std::max({a.min.y - b.max.y, b.min.y - a.max.y, 0.0f})});
}

// The things that lie where it was dropped: they were meant, and not their neighbours.
static std::vector<const SceneObject*> Below(const SceneObject& thing) {
    constexpr float SCENERY = 8;
    std::vector<const SceneObject*> all;
    Vec2 middle = DrawnInWorld(thing).Center();
    for (auto& object : thing.scene->Objects()) {
        if ((!object->Get<Answers>() && !object->Get<Dragger>()) || !object->IsShown() || object->IsInside(&thing)) continue;
        Rect his = DrawnInWorld(*object);
        if (his.Contains(middle) && his.Size().x * his.Size().y < SCENERY) all.push_back(object.get());
    }
    return all;
}

static void AddNear(std::vector<Near>& all, TriggerEmitter& emitter, const SceneObject& thing) {
    constexpr float A_BIT = 0.4f;
    auto own = emitter.object->GetAll<Collider>();
    bool isCarried = emitter.object->IsInside(&thing);
    for (Collider* area : Contacts::AreasOf(*thing.scene)) {
        if (!Contacts::IsThere(*area) || area->object->IsInside(&thing) == isCarried) continue;
        float way = A_BIT;
        for (Collider* each : own) way = each->Overlaps(*area) ? -1 : std::min(way, WayBetween(each->WorldBounds(), area->WorldBounds()));
        if (way >= 0 && way < A_BIT) all.push_back({way, &emitter, area});
    }
}

bool TriggerEmitter::Dropped(const SceneObject& thing) {
    std::vector<Near> here, beside;
    for (auto* emitter : thing.scene->root->GetInParts<TriggerEmitter>()) {
        std::erase_if(emitter->_passing, [&](auto& one) {
            bool isMeant = one.area->object->IsInside(&thing) || emitter->object->IsInside(&thing);
            Vec2 middle = emitter->object->Get<Collider>()->WorldBounds().Center();
            if (isMeant) here.push_back({Distance(middle, one.area->WorldBounds().Center()), emitter, one.area});
            return isMeant;
        });
        if (emitter->IsKind()) AddNear(beside, *emitter, thing);
    }
    long before = Scene::deeds;
    auto below = Below(thing);
    std::erase_if(beside, [&](auto& near) {
        auto* other = near.emitter->object->IsInside(&thing) ? near.area->object : near.emitter->object;
        Rect his = other->template Get<Collider>()->WorldBounds();
        auto belongTogether = [&](auto* one) {
            Rect drawn = DrawnInWorld(*one);
            return one->IsInside(other) || other->IsInside(one) || drawn.Contains(his.Center()) || his.Contains(drawn.Center());
        };
        return !below.empty() && std::ranges::none_of(below, belongTogether);
    });
    for (auto* all : {&here, &beside}) {
        std::ranges::sort(*all, {}, &Near::way);
        for (auto& [way, emitter, area] : *all) {
            if (!area->IsOn() || !emitter->IsOn()) continue;  // the first may have taken them all
            emitter->Tell(emitter->onTriggerEnter2D, *area);
            if (all == &beside && Scene::deeds != before) return true;
        }
        if (Scene::deeds != before) return false;
    }
    return false;
}
