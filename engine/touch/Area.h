// Areas and how they meet. An area reacts to touches and to other areas; a solid one also holds bodies back.
#pragma once
#include "engine/Object.h"

struct Form;
struct Solid;

// `area: {box: [1, 2]}`, `{circle: 0.5}`, `{polygon: [[0, 0], [1, 0], [0, 1]]}`, `picture` (the box of what is drawn, also when
// that grows), or a list of these. Sizes are in the object's units, whatever the size of its picture. "box:2" names the second area.
class Collider : public Component {
public:
    Vec2 box;
    float circle = 0;
    std::vector<Vec2> polygon;               // convex or not
    Vec2 at;                                 // its middle in the object
    float turn = 0;
    bool solid = false;                      // bumps into other solid ones, if one of them is a Dynamic body
    bool holdsBackOnly = false;              // drag bounds: takes no press and makes no contact

    Collider();
    ~Collider() override;
    void ReadFields(FieldReader& read) override;

    bool HasTag(std::string_view tag) const { return object->tag == tag; }
    bool Contains(Vec2 world) const;
    bool Overlaps(const Collider& other) const;
    Rect WorldBounds() const;

    // The areas at a place, the topmost in draw order first.
    static std::vector<Collider*> AllAt(Vec2 world);
    static Collider* At(Vec2 world) { auto all = AllAt(world); return all.empty() ? nullptr : all[0]; }

    void OnShown() override;
    void OnFrame() override;
    const Form& InWorld() const;             // kept until something of it moves or changes
    const long number;                       // older areas have lower ones

protected:
    virtual Rect Drawn() const;              // what an area without a form of its own covers
    bool _isPicture = false;

private:
    void Fit();
    bool _isFitted = false;
    Vec2 _shift, _fittedBox, _fittedAt;      // as it was said, and as it was last measured
    std::unique_ptr<Form> _form;
};

struct Collision { Collider& other; Vec2 point; float speed; };  // how fast they came together

ENUM(BodyType, Static, Kinematic, Dynamic)

// A solid body for the few scenes with gravity: falls, rests, is pushed, and holds others back with its solid areas and
// those of its parts. Solid areas without a body stand still, or push what is in the way when code or a finger moves them.
class Body : public Component {
public:
    FIELD(BodyType, type) = BodyType::Dynamic;
    FIELD(float, gravity) = 1;
    FIELD(float, density) = 1;
    FIELD(float, friction) = 0.4f;
    FIELD(float, bounce) = 0;
    FIELD(float, drag) = 0;
    FIELD(float, turnDrag) = 0.05f;
    FIELD(bool, keepsTurn) = false;

    Vec2 Speed() const;
    void SetSpeed(Vec2 speed);
    void SetTurnSpeed(float degreesPerSecond);
    void SetType(BodyType newType);          // a flying one that becomes Kinematic stops
    void MoveTo(Vec2 world);                 // pushes what lies in the way, and is stopped by what can't be pushed
    void MoveTurn(float degrees);
    void Push(Vec2 impulse);

    void OnShown() override;
    void OnHidden() override;
private:
    friend struct Solid;
    Solid* _solid = nullptr;                 // what it is in the world of solid things, while it is shown
};

// A joint about which an object of a Body swings; hung on the scene or on another body.
class Hinge : public Component {
public:
    FIELD(Vec2, at);                         // in the object
    FIELD(Body*, to) = nullptr;
    void OnAdded() override { GetOrAdd<Body>(); }
    void OnShown() override;
    void OnHidden() override;
};

// Who meets whom, looked at once per physics step:
//
//   - Both sides hear enter, stay and exit: all components of the object that carries the area. Exits come first, then
//     enters, then stays.
//   - What overlaps when it is shown, switched on, grown or put somewhere enters at the next step; what is hidden,
//     switched off, squeezed to nothing or destroyed leaves at the next step.
//   - What an earlier event of the same step took away meets nobody any more. Who heard an enter always hears the exit.
//   - Areas of one object, of two scenes, two solid ones, and those that only lie side by side don't meet.
namespace Contacts {
void Step();
void Forget(const Component& component);     // switched off or hidden: its contacts end, with an exit on both sides
void Unload(const Scene& scene);             // raises nothing
// A finger moved this object during the frame: thin areas on its way are met too.
void Swept(SceneObject& object, Vec2 from);
}
namespace Physics {
void Step();
// Bodies are drawn between their last two steps, so that they glide at any pace. Land puts them back where they are.
void Glide(float part);
void Land();
void Forget(const Collider& area);
void Unload(const Scene& scene);
}
