/*
 * Keeps a scene's tree of objects and takes their components through life, from creation to the
 * last call. Whether a component is on follows from its own switch, its object's shown flag and
 * its removal; a change to one of these leads to Refresh, which compares old and new state and
 * makes the calls. StartNew later starts what came on, and ForEachOn steps only components that
 * are on and started. Destroy just marks an object; BuryDead makes the last calls and moves the
 * dead to _graves, where pointers to them still hold.
 */
#include "engine/Object.h"

#include "engine/Engine.h"

// A mistake in one component must not stop the others.
template <class Call> static void Guarded(Component& component, Call call) {
    try {
        call();
    } catch (const std::exception& e) {
        Log::Error(component.object->name, ": ", e.what());
    }
}

void Component::SetEnabled(bool isEnabled) {
    _isEnabled = isEnabled;
    if (object) Refresh();
}

// Brings the component in line with its switch and its object, and tells it so.
void Component::Refresh() {
    // Being disabled doesn't prevent OnCreate; only a shown object counts. The flag is set before
    // the call, so a Refresh from within OnCreate can't run it twice.
    if (object->_isShown && !_isCreated && !_isRemoved) {
        _isCreated = true;
        Guarded(*this, [&] { OnCreate(); });
    }
    // Worked out after OnCreate, which may itself have disabled the component or hidden the
    // object.
    bool shouldBeOn = _isEnabled && object->_isShown && !_isRemoved;
    if (shouldBeOn == _isOn) return;
    // Stored before the calls below, so a nested Refresh with the same outcome returns early.
    _isOn = shouldBeOn;
    if (_isOn) {
        // A component that goes off and on again before its start is listed twice; StartNew skips
        // the second entry.
        if (!_isStarted) object->scene->_toStart.push_back(this);
        Guarded(*this, [&] { OnShown(); });
    } else {
        Guarded(*this, [&] { OnHidden(); });
        Contacts::Forget(*this);
        Guarded(*this, [&] { Input::Forget(*this); });
    }
}

Affine SceneObject::Placement() const {
    float c = std::cos(turn * RADIANS), s = std::sin(turn * RADIANS);
    float across = tilt.y == 0 ? 1 : std::cos(tilt.y * RADIANS), along = tilt.x == 0 ? 1 : std::cos(tilt.x * RADIANS);
    // The two axes, then the origin. Tilt acts after the turn, along the parent's axes: tilt.y
    // shrinks or mirrors the x parts, tilt.x the y parts. With turn 0, scale 1 and tilt.y 180 the
    // x axis becomes (-1, 0).
    return {{c * scale.x * across, s * scale.x * along}, {-s * scale.y * across, c * scale.y * along}, anchor + at};
}

Affine SceneObject::World() const { return _parent ? _parent->World() * Placement() : Placement(); }

void SceneObject::SetPlacement(const Affine& inParent) {
    at = inParent.origin - anchor;
    Vec2 flip{std::cos(tilt.y * RADIANS), std::cos(tilt.x * RADIANS)};
    // Only half turns can be kept: of others nobody could say how much of the width is tilt and how much scale.
    if (std::abs(std::abs(flip.x) - 1) > 1e-5f || std::abs(std::abs(flip.y) - 1) > 1e-5f) {
        tilt = {};
        flip = {1, 1};
    }
    // A flip of 1 or -1 is its own inverse, so multiplying once more takes the tilt out.
    Vec2 x = inParent.x * flip, y = inParent.y * flip;
    // A length has no sign, so the old scale.x supplies it. With scale.x at -2 and an x axis of
    // (-2, 0), width is -2 and turn comes out as 0 instead of 180.
    float width = std::copysign(Length(x), scale.x);
    // An axis without length has no direction; the old turn stays, and nothing is divided by zero.
    if (width != 0) turn = AngleOf(x / width);
    // The height is the y axis measured along the turned upright, so a mirrored one comes out
    // negative. At turn 90, y = (-3, 0) against (-1, 0) gives 3. Any slant is lost.
    scale = {width, Dot(y, {-std::sin(turn * RADIANS), std::cos(turn * RADIANS)})};
}

void SceneObject::SetWorldAt(Vec2 place) { at = (_parent ? _parent->World().Inverse() * place : place) - anchor; }
float SceneObject::WorldZ() const { return _parent ? _parent->WorldZ() + z : z; }
void SceneObject::SetWorldZ(float depth) { z = _parent ? depth - _parent->WorldZ() : depth; }

float SceneObject::WorldTurn() const {
    Vec2 x{std::cos(turn * RADIANS) * std::cos(tilt.y * RADIANS), std::sin(turn * RADIANS) * std::cos(tilt.x * RADIANS)};
    return AngleOf(_parent ? _parent->World().Direction(x) : x);
}

void SceneObject::SetWorldTurn(float degrees) {
    Vec2 x{std::cos(degrees * RADIANS), std::sin(degrees * RADIANS)};
    if (_parent) x = _parent->World().Inverse().Direction(x);
    // Multiplying by the cosines undoes the tilt only where they are 1 or -1, that is for half
    // turns.
    turn = AngleOf({x.x * std::cos(tilt.y * RADIANS), x.y * std::cos(tilt.x * RADIANS)});
}

Vec2 SceneObject::WorldScale() const {
    Affine world = World();
    return {Length(world.x), Length(world.y)};
}

bool SceneObject::IsInside(const SceneObject* ancestor) const {
    for (const SceneObject* o = this; o; o = o->_parent)
        if (o == ancestor) return true;
    return false;
}

void SceneObject::SetParent(SceneObject* parent, bool keepWorldPlace) {
    if (!parent) parent = scene->root;
    // Moving below itself or one of its own parts would close a ring, and the walks up and down
    // the tree would never end.
    if (parent == _parent || parent->IsInside(this)) return;
    // World place and depth must be taken while the old parent is still linked.
    Affine world = World();
    float depth = WorldZ();
    if (_parent) std::erase(_parent->_parts, this);
    _parent = parent;
    parent->_parts.push_back(this);
    // A flat parent has no inverse. Then, as without keepWorldPlace, the numbers stay and count
    // from the new parent.
    if (Affine above = parent->World(); keepWorldPlace && !above.IsFlat()) {
        SetPlacement(above.Inverse() * world);
        SetWorldZ(depth);
    }
    UpdateShown();
}

int SceneObject::PlaceAmongSiblings() const {
    return _parent ? int(std::find(_parent->_parts.begin(), _parent->_parts.end(), this) - _parent->_parts.begin()) : 0;
}

void SceneObject::SetPlaceAmongSiblings(int index) {
    if (!_parent) return;
    auto& siblings = _parent->_parts;
    std::erase(siblings, this);
    // The index counts without the object itself, which is already taken out. In A, B, C, moving A
    // to 5 is clamped to 2 and gives B, C, A.
    siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), this);
}

// Looks through the direct parts first, then into each in turn, so a near match beats a deeper
// one. Whatever lies below a destroyed part is passed over too.
SceneObject* SceneObject::Find(std::string_view wanted) const {
    for (auto* part : _parts)
        if (part->name == wanted && !part->_isDead) return part;
    for (auto* part : _parts)
        if (auto* found = part->_isDead ? nullptr : part->Find(wanted)) return found;
    return nullptr;
}

void SceneObject::SetShown(bool isShown) {
    if (_isShownItself == isShown) return;
    _isShownItself = isShown;
    ++Scene::deeds;
    UpdateShown();
}

void SceneObject::UpdateShown() {
    // First all flags, then all calls, parts before what they belong to: whoever is called sees the new state.
    std::vector<SceneObject*> changed;
    auto mark = [&](auto& again, SceneObject* object) -> void {
        bool isShown = object->_isShownItself && (object->_parent ? object->_parent->_isShown : true);
        // The parts' flags depend on this one, so where it stays the same, nothing below needs a
        // visit.
        if (isShown == object->_isShown) return;
        object->_isShown = isShown;
        for (auto* part : object->_parts) again(again, part);
        changed.push_back(object);
    };
    mark(mark, this);
    if (changed.empty()) return;
    Scene::Busy busy(scene);
    for (auto* object : changed)
        for (size_t i = 0; i < object->_components.size(); ++i) object->_components[i]->Refresh();
    if (!_isShown)
        Run::CancelAll([](const Run& run) { return run.endsWhenHidden && run.owner && !run.owner->object->IsShown(); });
}

void SceneObject::Destroy() {
    _isDead = true;
    scene->_hasDead = true;
}

void SceneObject::Bury() {
    if (!IsAlive()) {
        _isDead = true;
        // Hiding comes before the loop below, so components that are on get OnHidden before
        // OnDestroy.
        SetShown(false);
    }
    for (size_t i = 0; i < _components.size(); ++i) {
        Component& component = *_components[i];
        if (!_isDead && !component._isRemoved) continue;
        component._isRemoved = true;
        // BuryDead may pass here several times; clearing the flag keeps OnDestroy to one call.
        if (std::exchange(component._isCreated, false)) Guarded(component, [&] { component.OnDestroy(); });
        Run::CancelAll([&](const Run& run) { return run.owner == &component; });
    }
}

Component* SceneObject::Add(std::unique_ptr<Component> component) {
    Component* added = component.get();
    added->object = this;
    _components.push_back(std::move(component));
    Scene::Busy busy(scene);
    // The component is already in the list, so Get finds it here. On a shown object, Refresh then
    // runs OnCreate and OnShown at once, while OnStart waits for StartNew.
    added->OnAdded();
    added->Refresh();
    return added;
}

void SceneObject::Remove(Component* component) {
    component->_isRemoved = true;
    scene->_hasDead = true;
    Scene::Busy busy(scene);
    // The removal mark makes this switch the component off now; OnDestroy follows in Bury.
    component->Refresh();
}

bool SceneObject::TakesPointer() const {
    return std::any_of(_components.begin(), _components.end(), [](auto& c) { return !c->_isRemoved && c->TakesPointer(); });
}

void SceneObject::Tell(const std::function<void(Component&)>& call, bool isEnd) {
    Scene::Busy busy(scene);
    // The count is fixed beforehand: components added by a call don't hear this one.
    for (size_t i = 0, count = _components.size(); i < count; ++i) {
        Component& component = *_components[i];
        bool hears = isEnd ? component._isEnabled && (_isDead || (component._isCreated && !component._isRemoved)) : component._isOn;
        if (hears) Guarded(component, [&] { call(component); });
    }
}

long Scene::deeds = 0;
Scene *Scene::current = nullptr, *Scene::sheet = nullptr;
static std::vector<Scene*> s_scenes;
const std::vector<Scene*>& Scene::All() { return s_scenes; }

Scene::Scene(std::string name) : name(std::move(name)) {
    s_scenes.push_back(this);
    root = _objects.emplace_back(std::make_unique<SceneObject>()).get();
    root->name = this->name;
    root->scene = this;
    // The root has no parent to take the flag from, so it is set directly.
    root->_isShown = true;
}

Scene::~Scene() {
    Busy busy(this);
    _isUnloading = true;
    Contacts::Unload(*this);
    Physics::Unload(*this);
    Input::Unload(*this);
    // Newest objects first. The flags are used directly instead of through Refresh, and those in
    // _graves had their last calls in Bury.
    for (size_t i = _objects.size(); i-- > 0;)
        for (size_t j = 0; j < _objects[i]->_components.size(); ++j) {
            Component& component = *_objects[i]->_components[j];
            if (std::exchange(component._isOn, false)) Guarded(component, [&] { component.OnHidden(); });
            if (component._isCreated) Guarded(component, [&] { component.OnDestroy(); });
        }
    Run::CancelAll([this](const Run& run) { return run.scene == this; });
    Tweens::Unload(*this);
    Audio::StopScene(*this);
    std::erase(s_scenes, this);
}

SceneObject* Scene::AddObject(std::string objectName, SceneObject* parent) {
    auto* object = _objects.emplace_back(std::make_unique<SceneObject>()).get();
    object->name = std::move(objectName);
    object->scene = this;
    object->_parent = parent ? parent : root;
    object->_parent->_parts.push_back(object);
    // Copies the parent's flag without any calls, as there are no components yet; Add refreshes
    // each one later.
    object->_isShown = object->_parent->_isShown;
    return object;
}

void Scene::ForEachOn(void (Component::*step)()) {
    if (StandsStill(this)) return;
    Busy busy(this);
    // By index: steps may add objects and components.
    for (size_t i = 0, count = _objects.size(); i < count; ++i) {
        SceneObject& object = *_objects[i];
        if (!object._isShown) continue;
        for (size_t j = 0; j < object._components.size(); ++j) {
            Component& component = *object._components[j];
            if (component._isOn && component._isStarted) Guarded(component, [&] { (component.*step)(); });
        }
    }
}

void Scene::StartNew() {
    if (StandsStill(this)) return;
    Busy busy(this);
    // OnStart may bring on more components, which join the list and start in this same pass.
    for (size_t i = 0; i < _toStart.size(); ++i) {
        Component& component = *_toStart[i];
        // One that went off before its start is dropped here; Refresh lists it again when it comes
        // back on.
        if (!component._isOn || component._isStarted) continue;
        component._isStarted = true;
        Guarded(component, [&] { component.OnStart(); });
    }
    _toStart.clear();
}

void Scene::BuryDead() {
    if (!_hasDead) return;
    Busy busy(this);
    // Their last steps may destroy others, and add new ones.
    while (std::exchange(_hasDead, false))
        for (size_t i = 0; i < _objects.size(); ++i) _objects[i]->Bury();
    // They stay in memory until the scene goes, since others may still point to them.
    for (auto& object : _objects) {
        if (!object->_isDead) continue;
        // The parent may already lie in _graves, but only its owning pointer has moved, so the
        // link still holds.
        if (object->_parent) std::erase(object->_parent->_parts, object.get());
        _graves.push_back(std::move(object));
    }
    // Moving to _graves left null pointers behind, which the loops over _objects would follow.
    std::erase(_objects, nullptr);
}
