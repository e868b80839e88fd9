/*
 * Gives puzzle tools a touch area, lets each PointerTool follow one finger, and records which
 * events had an effect. An area is added only when a tool needs one and its object has no
 * Collider. A Telling brackets an event: if Scene::deeds changed between its start and its end, it
 * adds an entry to the ToldThings on the scene's root, unless the scene is unloading. Both
 * CameToSomething queries read that list later.
 */
#include "puzzle/ToolBase.h"

// The box of what is seen of an object. Fingers are thick: what they should hit is never small.
class OwnArea : public Collider {
public:
    OwnArea() { _isPicture = true; }

private:
    mutable std::optional<Rect> _ofParts;    // once, since people never stand still

    Rect Drawn() const override {
        constexpr float SMALLEST = 0.8f;
        if (!object->Get<Drawable>() && !_ofParts) _ofParts = DrawnOf(*object);
        Rect drawn = _ofParts ? *_ofParts : DrawnOf(*object);
        Vec2 scale = object->WorldScale(), size = drawn.Size();
        if (!object->TakesPointer() || scale.x == 0 || scale.y == 0) return drawn;
        // The minimum is divided by the scale because the box is local: at scale 0.5 it is 0.8 /
        // 0.5 = 1.6 units, which is 0.8 in the world.
        return Rect::Around(drawn.Center(), {std::max(size.x, SMALLEST / scale.x), std::max(size.y, SMALLEST / scale.y)});
    }
};

void ToolBase::OnAdded() {
    if (NeedsArea() && !object->Get<Collider>()) object->Add<OwnArea>();
}

// What came to something, kept on the root of the scene.
class ToldThings : public Component {
public:
    struct Told { const SceneObject* tool; const Collider* met; double at; };
    std::vector<Told> all;
};

static const std::vector<ToldThings::Told>& ToldIn(const Scene& scene) { return scene.root->GetOrAdd<ToldThings>()->all; }

Telling::Telling(const SceneObject* tool, const Collider* met) : _tool(tool), _met(met), _before(Scene::deeds) {}
Telling::~Telling() {
    if (Scene::deeds == _before || _tool->scene->IsUnloading()) return;
    constexpr double LONG_AGO = 30;
    auto& all = _tool->scene->root->GetOrAdd<ToldThings>()->all;
    // Old entries go only when a new one comes, and a query whose since lies more than 30 seconds
    // back may miss some.
    std::erase_if(all, [](auto& told) { return told.at < Time::realNow - LONG_AGO; });
    all.push_back({_tool, _met, Time::realNow});
}

bool Telling::CameToSomething(const Scene& scene, double since) {
    auto& all = ToldIn(scene);
    return std::any_of(all.begin(), all.end(), [&](auto& told) { return !told.met && told.at >= since; });
}

bool Telling::CameToSomething(const SceneObject& brought, double since) {
    for (auto& told : ToldIn(*brought.scene)) {
        if (!told.met || told.at < since || (!told.tool->IsInside(&brought) && !told.met->object->IsInside(&brought))) continue;
        // The overlap is tested as things lie now, so what has been moved off since no longer
        // counts.
        for (auto* area : told.tool->GetAll<Collider>())
            if (area->Overlaps(*told.met)) return true;  // also when it was eaten
    }
    return false;
}

bool PointerTool::HearPulls(const SceneObject& thing) {
    auto tools = thing.GetAll<PointerTool>();
    return std::ranges::any_of(tools, [](auto* tool) { return tool->isActive && tool->HearsPulls(); });
}

void PointerTool::OnPress(const Touch& touch) {
    if (_finger != NO_FINGER) return;
    _finger = touch.id;
    _isWaiting = false;
    Pressed(touch);
}

void PointerTool::OnHold(const Touch& touch) {
    if (touch.id == _finger && !_isWaiting) Held(touch);
}

void PointerTool::OnRelease(const Touch& touch, bool isOverSameObject) {
    if (touch.id != _finger) return;
    // Freed before the hook runs, so whatever Released sets off already finds the tool ready for
    // another finger.
    _finger = NO_FINGER;
    Released(touch, isOverSameObject);
}

void PointerTool::OnLetGo(const Touch& touch) {
    if (touch.id != _finger) return;
    _finger = NO_FINGER;
    LetGo();
}
