/*
 * Tells listeners about areas that enter, stay and leave, but holds back an enter while either
 * side is being dragged. Such an area waits in _passing, where each stay step updates its path
 * until it is let go, rests or turns; only then is the enter told. If it leaves earlier, neither
 * enter nor exit is heard.
 */
#include "puzzle/TriggerEmitter.h"

#include "puzzle/Dragger.h"

COMPONENT(TriggerEmitter)

static bool IsCarried(const SceneObject* object) {
    for (; object; object = object->Parent())
        if (auto* dragger = object->Get<Dragger>(); dragger && dragger->IsDragging) return true;
    return false;
}

// Where the finger holds one of the two. The other one may walk about.
static Vec2 HeldAt(const SceneObject& other, const SceneObject& own) { return IsCarried(&other) ? other.WorldAt() : own.WorldAt(); }

void TriggerEmitter::OnTriggerEnter2D(Collider& other) {
    if (waitsForDrop && (IsCarried(other.object) || IsCarried(object))) _passing.push_back({&other, HeldAt(*other.object, *object)});
    else Tell(onTriggerEnter2D, other);
}

void TriggerEmitter::OnTriggerStay2D(Collider& other) {
    constexpr float STILL = 0.15f, A_MOMENT = 0.35f;
    auto passing = std::ranges::find(_passing, &other, &Passing::area);
    if (passing == _passing.end()) return Tell(onTriggerStay2D, other);
    Vec2 at = HeldAt(*other.object, *object);
    passing->way += Distance(std::exchange(passing->at, at), at);
    if (Distance(at, passing->restsAt) > STILL) passing->restsAt = at, passing->rested = 0;
    passing->rested += Time::STEP;
    // Moving 0.3 in and 0.3 back gives way 0.6 at distance 0, more than the 0.4 needed; on a
    // straight pass way equals distance, which never counts as a turn.
    bool isMeant = passing->rested >= A_MOMENT || passing->HasTurned();
    if (!isMeant && (IsCarried(other.object) || IsCarried(object))) return;
    // Removed before the event, so the iterator isn't needed once a handler may have changed
    // _passing.
    _passing.erase(passing);
    Tell(onTriggerEnter2D, other);
}

void TriggerEmitter::OnTriggerExit2D(Collider& other) {
    auto passing = std::ranges::find(_passing, &other, &Passing::area);  // once for each of our own areas
    if (passing == _passing.end()) Tell(onTriggerExit2D, other);
    else _passing.erase(passing);
}
