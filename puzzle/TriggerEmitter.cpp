#include "puzzle/TriggerEmitter.h"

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
    if (std::erase_if(_passing, [&](auto& one) { return one.area == &other; }) == 0) Tell(onTriggerExit2D, other);
}

void TriggerEmitter::Dropped(const SceneObject& thing) {
    for (auto* emitter : thing.scene->root->GetInParts<TriggerEmitter>())
        if (!emitter->_passing.empty()) emitter->Arrive(thing);
}

void TriggerEmitter::Arrive(const SceneObject& thing) {
    std::vector<Collider*> arrived;
    std::erase_if(_passing, [&](auto& one) {
        bool isMeant = one.area->object->IsInside(&thing) || object->IsInside(&thing);
        if (isMeant) arrived.push_back(one.area);
        return isMeant;
    });
    for (Collider* area : arrived)
        if (area->IsOn()) Tell(onTriggerEnter2D, *area);  // the first may have taken them all
}
