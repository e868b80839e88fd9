// The things of a scene: a tree of objects, each with a place and components that make it something.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Fields.h"
#include "engine/Math.h"
#include "engine/Task.h"

class Collider;
class SceneObject;
struct Collision;
struct Touch;

// What an object can do. Derive, override what you need, and say which fields a scene file may set:
//
//     class Spinner : public Component {
//     public:
//         FIELD(float, speed) = 90;
//         void OnFrame() override { object->turn += speed * Time::delta; }
//     };
//     COMPONENT(Spinner)      // in the .cpp file; a scene file then says  Spinner: {speed: 45}
//
// Everything stays in memory until its scene is unloaded, so a pointer to what was destroyed is harmless.
class Component {
public:
    SceneObject* object = nullptr;
    virtual ~Component() = default;

    bool IsEnabled() const { return _isEnabled; }
    void SetEnabled(bool isEnabled);
    bool IsOn() const;                       // enabled, on a shown object, alive

    template <class T> T* Get() const;       // the component of that kind on the same object, or null
    template <class T> T* GetOrAdd() const;

    // Life. An object's parts come before the object itself, so a level finds its tools ready.
    virtual void OnAdded() {}                // its object has all its components, but no values yet: adds what it needs
    virtual void OnCreate() {}               // once, when its object is first shown
    virtual void OnStart() {}                // once, before its first frame
    virtual void OnShown() {}                // each time it comes on, the first time after OnCreate
    virtual void OnHidden() {}               // each time it goes off
    virtual void OnFrame() {}
    virtual void OnAfterFrame() {}           // when everybody's OnFrame is done
    virtual void OnPhysicsStep() {}
    virtual void OnDestroy() {}              // only if OnCreate ran
    virtual void OnBack() {}                 // the back key, on the root of a sheet; see Engine::OpenSheet

    // Contact of an area on the same object with another one.
    virtual void OnTriggerEnter2D(Collider& /*other*/) {}
    virtual void OnTriggerStay2D(Collider& /*other*/) {}
    virtual void OnTriggerExit2D(Collider& /*other*/) {}
    virtual void OnCollisionEnter2D(const Collision&) {}
    virtual void OnCollisionStay2D(const Collision&) {}
    virtual void OnCollisionExit2D(const Collision&) {}

    // The pointer on an area of the same object. Who says TakesPointer makes its areas take presses.
    virtual bool TakesPointer() const { return false; }
    virtual void OnPress(const Touch&) {}
    virtual void OnHold(const Touch&) {}     // each frame while held, wherever the finger is
    virtual void OnRelease(const Touch&, bool /*isOverSameObject*/) {}
    virtual void OnLetGo(const Touch&) {}    // the object was hidden or removed while held
    virtual void OnPointerEnter(const Touch&) {}
    virtual void OnPointerExit(const Touch&) {}

    virtual void ReadFields(FieldReader& read);  // the FIELDs of its class; override for what they can't say

private:
    friend class SceneObject;
    friend class Scene;
    void Refresh();
    bool _isEnabled = true, _isCreated = false, _isStarted = false, _isOn = false, _isRemoved = false;
};

class SceneObject {
public:
    std::string name;
    std::string tag = "Untagged";
    Scene* scene = nullptr;

    // The place, relative to the parent, as a scene file says it.
    Vec2 at;
    Vec2 anchor;                             // from where `at` counts: screens lay their parts out with it
    float z = 0;                             // depth: what is lower lies in front
    float turn = 0;
    Vec2 tilt;                               // turns about the x and the y axis: 180 mirrors, 90 leaves a line
    Vec2 scale{1, 1};
    bool isPassing = false;                  // on a way of its own, home or to the ground: meets nobody new until it is there

    Affine Placement() const;                // in the parent
    Affine World() const;
    Vec2 WorldAt() const { return World().origin; }
    void SetWorldAt(Vec2 place);
    float WorldZ() const;
    void SetWorldZ(float depth);
    float WorldTurn() const;                 // of the x axis, its own scale apart
    void SetWorldTurn(float degrees);
    Vec2 WorldScale() const;                 // lengths of the axes as they are drawn, never negative
    void SetPlacement(const Affine& inParent);  // at, turn, tilt and scale to match
    Vec2 ToWorld(Vec2 local) const { return World() * local; }
    Vec2 ToLocal(Vec2 world) const { return World().Inverse() * world; }

    // The tree.
    SceneObject* Parent() const { return _parent; }
    const std::vector<SceneObject*>& Parts() const { return _parts; }
    SceneObject* Part(int index) const { return _parts.at(size_t(index)); }
    void SetParent(SceneObject* parent, bool keepWorldPlace = true);  // null: the scene's root
    int PlaceAmongSiblings() const;
    void SetPlaceAmongSiblings(int index);
    bool IsInside(const SceneObject* ancestor) const;  // or the same
    SceneObject* Find(std::string_view name) const;    // among all parts below, or null

    // Hidden objects have no picture, no contact and no frames, and neither have their parts.
    void Show() { SetShown(true); }
    void Hide() { SetShown(false); }
    void SetShown(bool isShown);
    bool IsShown() const { return _isShown; }          // it and all above it
    bool IsShownItself() const { return _isShownItself; }
    bool IsAlive() const { return !_isDead && (!_parent || _parent->IsAlive()); }
    void Destroy();                                    // at the end of the frame, with the parts that it has by then

    template <class T> T* Get() const {
        for (auto& c : _components)
            if (auto* found = dynamic_cast<T*>(c.get()); found && !c->_isRemoved) return found;
        return nullptr;
    }
    template <class T> std::vector<T*> GetAll() const {
        std::vector<T*> all;
        for (auto& c : _components)
            if (auto* found = dynamic_cast<T*>(c.get()); found && !c->_isRemoved) all.push_back(found);
        return all;
    }
    // Of this object and all parts, hidden ones included, in the order of the tree.
    template <class T> std::vector<T*> GetInParts() const {
        auto all = GetAll<T>();
        for (auto* part : _parts)
            for (auto* found : part->GetInParts<T>()) all.push_back(found);
        return all;
    }
    template <class T> T* Add() { return static_cast<T*>(Add(std::make_unique<T>())); }
    Component* Add(std::unique_ptr<Component> component);
    template <class T> T* GetOrAdd() { auto* found = Get<T>(); return found ? found : Add<T>(); }
    void Remove(Component* component);                 // lets go of what it holds; gone at the end of the frame
    const std::vector<std::unique_ptr<Component>>& Components() const { return _components; }
    bool TakesPointer() const;                         // one of its components does
    // Calls all components that are on; for an end, also those that only went off with their object. A mistake in one
    // stops nobody else.
    void Tell(const std::function<void(Component&)>& call, bool isEnd = false);

private:
    friend class Scene;
    friend class Component;
    friend struct SceneBuilder;
    void UpdateShown();
    void Bury();
    SceneObject* _parent = nullptr;
    std::vector<SceneObject*> _parts;
    std::vector<std::unique_ptr<Component>> _components;
    bool _isShownItself = true, _isShown = false, _isDead = false;
    Node _source;                                      // what the scene file says of it, for copies
};

// A set of objects that come and go together. The engine runs all loaded scenes, the oldest first.
class Scene {
public:
    explicit Scene(std::string name);
    ~Scene();
    std::string name;
    SceneObject* root = nullptr;
    bool isFrozen = false;                             // drawn, but stands still: no frames, waits, tweens or contacts
    double now = 0;                                    // game time that has passed in it

    SceneObject* AddObject(std::string name, SceneObject* parent = nullptr);
    // A fresh object from the template's lines in the scene file, placed, hidden or shown like the template is now.
    SceneObject* Copy(SceneObject* original, SceneObject* parent = nullptr);
    // One that a scene file could describe like this. Throws SceneError.
    SceneObject* Build(const std::string& name, const Node& description, SceneObject* parent);
    SceneObject* Find(std::string_view name) const { return root->name == name ? root : root->Find(name); }
    const std::vector<std::unique_ptr<SceneObject>>& Objects() const { return _objects; }  // oldest first
    bool IsUnloading() const { return _isUnloading; }

    // Grows whenever code does something that a player notices: shows, hides, moves or plays something. Who compares it
    // before and after a call knows whether anything came of it.
    static long deeds;

    // The scene whose code runs now: what it starts belongs to it.
    static Scene* current;
    struct Busy {
        explicit Busy(Scene* scene) : before(current) { current = scene; }
        ~Busy() { current = before; }
        Scene* before;
    };

    static const std::vector<Scene*>& All();

    // The one that lies over the whole game, or null. Meanwhile all others stand still, and what belongs to none.
    static Scene* sheet;
    static bool StandsStill(const Scene* scene) { return sheet ? scene != sheet : scene && scene->isFrozen; }

private:
    friend class SceneObject;
    friend class Engine;
    friend class Component;
    void ForEachOn(void (Component::*step)());
    void StartNew();
    void BuryDead();
    std::vector<std::unique_ptr<SceneObject>> _objects, _graves;
    std::vector<Component*> _toStart;
    bool _hasDead = false, _isUnloading = false;
};

// An object, named by itself or by any of its components: Hide(cat), Hide(catToucher).
class Thing {
public:
    Thing(SceneObject* object) : _object(object) {}
    Thing(std::nullptr_t) : _object(nullptr) {}
    template <class T> requires std::is_base_of_v<Component, T> Thing(T* component) : _object(component ? component->object : nullptr) {}
    SceneObject* operator->() const { return _object; }
    operator SceneObject*() const { return _object; }
private:
    SceneObject* _object;
};

inline void Show(Thing thing) { thing->Show(); }
inline void Hide(Thing thing) { thing->Hide(); }
template <class T> void ShowAll(const std::vector<T*>& things) { for (T* thing : things) Show(thing); }
template <class T> void HideAll(const std::vector<T*>& things) { for (T* thing : things) Hide(thing); }

template <class T> T* Component::Get() const { return object->Get<T>(); }
template <class T> T* Component::GetOrAdd() const { return object->GetOrAdd<T>(); }
inline bool Component::IsOn() const { return _isOn; }
