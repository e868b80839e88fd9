// Areas that enter, stay in and leave each other. Only what moved is looked at again.
#include "engine/Engine.h"
#include "engine/touch/Form.h"
#include "engine/touch/Meetings.h"

namespace {
// Both ends are places of the object in the world, not of its areas.
struct Way { SceneObject* object; Vec2 from, to; };

// The areas of one scene.
struct Space {
    // Sorted by number; OnShown inserts accordingly.
    std::vector<Collider*> areas;
    // Holds the bounds of the areas that can meet now, with the Collider as user data.
    // Form::last.inTree is the way back from an area to its node.
    b2DynamicTree tree;
    Meetings meetings{Meetings::Triggers};
    std::vector<Way> ways;                       // of fingers, since the last step

    void Look();
    void Step();
    std::vector<Collider*> Near(const Rect& bounds) const;
    void AddPassed(std::vector<Meeting>& begun) const;
};

// Filled when an area is shown or an object swept. The other functions use find, so that asking
// about a scene creates nothing.
std::map<const Scene*, Space> s_spaces;

b2AABB BoxOf(const Rect& rect) { return {ToBox2D(rect.min), ToBox2D(rect.max)}; }

// Solid areas bump into each other instead, and the areas of one object belong together.
bool CanMeet(const Collider& a, const Collider& b) { return a.object != b.object && !(a.solid && b.solid); }

bool IsPassing(const Collider& area) {
    // The mark on a parent counts for everything below it.
    for (auto* object = area.object; object; object = object->Parent())
        if (object->isPassing) return true;
    return false;
}
// Reads what Look has noted, so Look has to run first in a step.
bool CanBegin(const Collider& a, const Collider& b) {
    return CanMeet(a, b) && !a.InWorld().last.wasPassing && !b.InWorld().last.wasPassing;
}
}

// Brings the memory and the tree node of each area up to date; the rest of the step relies on
// hasMoved and inTree from here.
void Space::Look() {
    for (Collider* area : areas) {
        const Form& form = area->InWorld();
        auto& last = form.last;
        bool wasPassing = std::exchange(last.wasPassing, IsPassing(*area));
        // An area that has just stopped passing counts as moved. Otherwise one that comes to rest
        // on another would never be compared with it.
        last.hasMoved = form.version != last.version || (wasPassing && !last.wasPassing);
        last.version = form.version;
        bool canMeet = !form.pieces.empty() && Contacts::IsThere(*area);
        // Nothing changed and the node is there exactly if it should be: most of the saving for
        // resting areas is here.
        if (!last.hasMoved && canMeet == (last.inTree != b2_nullNode)) continue;
        if (last.inTree != b2_nullNode && !canMeet) tree.DestroyProxy(std::exchange(last.inTree, b2_nullNode));
        else if (last.inTree == b2_nullNode && canMeet) last.inTree = tree.CreateProxy(BoxOf(form.bounds), area);
        else if (canMeet) tree.MoveProxy(last.inTree, BoxOf(form.bounds), {0, 0});
    }
}

std::vector<Collider*> Space::Near(const Rect& bounds) const {
    struct {
        const b2DynamicTree& tree;
        std::vector<Collider*> found;
        bool QueryCallback(int32 node) {
            found.push_back(static_cast<Collider*>(tree.GetUserData(node)));
            return true;
        }
    } query{tree, {}};
    // Box2D keeps its boxes a little larger than asked, so some of what is found may not touch.
    // Callers compare the forms themselves, and also sort out the area that asked.
    tree.Query(&query, BoxOf(bounds));
    // The order inside the tree depends on how it was built; by number, events come in the same
    // order each time.
    std::sort(query.found.begin(), query.found.end(), [](auto* a, auto* b) { return a->number < b->number; });
    return query.found;
}

// What a finger drags past thin areas meets them in the order in which they lie on its way.
void Space::AddPassed(std::vector<Meeting>& begun) const {
    for (auto& way : ways) {
        // The way as shifts from where the object is now, because the forms are taken from there.
        // From (0, 0) to (3, 0), and now at (3, 0), it runs from (-3, 0) to (0, 0).
        Vec2 here = way.object->WorldAt(), start = way.from - here, end = way.to - here;
        std::vector<std::pair<float, Meeting>> passed;
        for (Collider* area : areas) {
            if (!area->object->IsInside(way.object) || area->InWorld().last.inTree == b2_nullNode) continue;
            const Form& form = area->InWorld();
            Rect bounds{form.bounds.min + start, form.bounds.max + start};
            bounds.Add(form.bounds.min + end);
            bounds.Add(form.bounds.max + end);
            for (Collider* other : Near(bounds)) {
                if (other->object->IsInside(way.object) || !CanBegin(*area, *other) || meetings.Find(*area, *other)) continue;
                if (!Form::Overlap(form, other->InWorld(), start, end)) continue;
                // Touched on the way but not at its end. The mark makes the next step compare the
                // two again even if neither moves, so that the meeting can end.
                bool isPassing = !Form::Overlap(form, other->InWorld());
                // Sorted by how far the other's middle lies along the way: for a way of (3, 0),
                // middles at x = 1 and x = 2 give 3 and 6.
                passed.push_back({Dot(other->WorldBounds().Center(), way.to - way.from), Meeting{.a = area, .b = other, .isPassing = isPassing}});
            }
        }
        std::stable_sort(passed.begin(), passed.end(), [](auto& a, auto& b) { return a.first < b.first; });
        for (auto& [distance, meeting] : passed) begun.push_back(meeting);
    }
}

void Space::Step() {
    Look();
    std::vector<Meeting> begun;
    AddPassed(begun);                            // first, so that what is just being left is not met again
    ways.clear();
    // A meeting ends when a side has left the tree, when the two may no longer meet, or when they
    // have come apart. Passing is not asked about here: it prevents a beginning and ends nothing.
    meetings.EndIf([](Meeting& known) {
        const Form &a = known.a->InWorld(), &b = known.b->InWorld();
        if (a.last.inTree == b2_nullNode || b.last.inTree == b2_nullNode || !CanMeet(*known.a, *known.b)) return true;
        // If neither has moved, the overlap of the last step still holds and the costly comparison
        // is skipped.
        bool isSame = !a.last.hasMoved && !b.last.hasMoved && !known.isPassing;
        known.isPassing = false;
        return !isSame && !Form::Overlap(a, b);
    });
    for (Collider* area : areas) {
        const Form& form = area->InWorld();
        // A resting area needs no search of its own, since whatever moves onto it finds it.
        if (!form.last.hasMoved || form.last.inTree == b2_nullNode) continue;
        for (Collider* other : Near(form.bounds)) {
            const Form& others = other->InWorld();
            // When both have moved, the older one's round has the pair. Of areas 3 and 7, the
            // round of 7 skips 3; without this the pair would be added twice, as Find doesn't look
            // into begun.
            bool isLookedAtThere = others.last.hasMoved && other->number < area->number;
            if (isLookedAtThere || !CanBegin(*area, *other) || meetings.Find(*area, *other)) continue;
            if (Form::Overlap(form, others)) begun.push_back({.a = area, .b = other});
        }
    }
    meetings.Tell(begun);
}

void Contacts::Step() {
    // A copy, and the space is looked up anew for each scene, so events that unload a scene don't
    // upset the loop. A scene that stands still keeps its ways until it goes on.
    auto scenes = Scene::All();
    for (Scene* scene : scenes)
        if (auto space = s_spaces.find(scene); space != s_spaces.end() && !Scene::StandsStill(scene)) space->second.Step();
}

void Collider::OnShown() {
    if (object->scene->IsUnloading()) return;
    auto& areas = s_spaces[object->scene].areas;
    auto isOlder = [](const Collider* a, const Collider* b) { return a->number < b->number; };
    areas.insert(std::upper_bound(areas.begin(), areas.end(), this, isOlder), this);
    // Version 0 is lower than that of any built form, so the next step takes the area as moved,
    // without a node, and looks for whom it meets.
    InWorld().last = {};
}

void Contacts::Forget(const Component& component) {
    auto* area = dynamic_cast<const Collider*>(&component);
    auto space = area ? s_spaces.find(area->object->scene) : s_spaces.end();
    if (space == s_spaces.end()) return;
    std::erase(space->second.areas, area);
    // Bound to the memory in the Form, which a rebuild leaves alone, so the node is still known
    // even if the area has changed since.
    int& inTree = area->InWorld().last.inTree;
    if (inTree != b2_nullNode) space->second.tree.DestroyProxy(std::exchange(inTree, b2_nullNode));
    space->second.meetings.Forget(*area);
    Physics::Forget(*area);
}

// Tree, meetings and ways go together. A Forget that comes afterwards finds no space and returns.
void Contacts::Unload(const Scene& scene) { s_spaces.erase(&scene); }

void Contacts::Swept(SceneObject& object, Vec2 from) {
    // The object must already be at its new place when this is called.
    Vec2 to = object.WorldAt();
    if (from != to) s_spaces[object.scene].ways.push_back({&object, from, to});
}

const std::vector<Collider*>& Contacts::AreasOf(const Scene& scene) {
    // Callers get a reference to the living list, which showing or forgetting an area changes, so
    // neither may happen while they walk through it.
    static const std::vector<Collider*> none;
    auto space = s_spaces.find(&scene);
    return space == s_spaces.end() ? none : space->second.areas;
}

bool Contacts::IsThere(const Collider& area) { return area.IsOn() && area.object->IsAlive() && !area.holdsBackOnly; }
