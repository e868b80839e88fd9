// Solid things with weight. A scene gets a world for them with its first body; most scenes never do.
#include "engine/Engine.h"
#include "engine/touch/Form.h"
#include "engine/touch/Meetings.h"

COMPONENT(Body)
COMPONENT(Hinge)

constexpr float GRAVITY = -9.81f;
constexpr float PUT = 1;                         // what moves further in a step was put there, and pushes nothing

// One thing of that world: a body with the solid areas of its object and parts, or a solid area by itself.
struct Solid {
    SceneObject* object;
    Body* body;                                  // or null
    // Made in the constructor but destroyed by World::Remove, or together with the whole world;
    // the destructor leaves it alone.
    b2Body* inWorld;
    // As it was built, in its own space.
    struct Shape { Collider* area; Piece piece; };
    std::vector<Shape> shapes;
    // Where the object was after the last step. Who moved it since did so on purpose, unless he moved what it is in.
    Vec2 at;
    float turn = 0;
    // A place within the parent stays equal while only the parent moves. That tells being carried
    // along from being put elsewhere.
    struct Inside {
        Vec2 at;                                 // in its parent
        float turn;
        bool operator==(const Inside&) const = default;
    } inside{}, before{};                        // after the last step and before it
    bool isMoved = false, wasEverMoved = false, isGliding = false;
    std::optional<Vec2> goal;                    // of MoveTo and MoveTurn, for all steps of one frame
    std::optional<float> goalTurn;
    // 0 while no step has used the goal yet, then the frame of the latest step that did.
    long goalFrame = 0;
    std::optional<std::pair<b2Vec2, float>> carrying;  // the speed of what it is in, for one step
    std::optional<std::pair<b2Vec2, float>> usualSpeed;  // to go back to after such a step

    Solid(SceneObject* object, Body* body, b2World& world);
    ~Solid();
    Solid(const Solid&) = delete;
    static Solid* Of(const Body* body) { return body ? body->_solid : nullptr; }

    Inside Own() const { return {object->at, object->turn}; }
    void SetOwn(const Inside& place) { object->at = place.at, object->turn = place.turn; }
    void SetGoal(std::optional<Vec2> place, std::optional<float> degrees);
    b2BodyType WantedType() const;
    void Build(std::vector<Shape> newShapes);
    void FollowObject();
    void LeadObject();
    void Reach(Vec2 place, float degrees);
    void Carry(Vec2 place, float degrees);
};

namespace {
// Box2D holds this object's address as its listener, so a world has to stay where it was made. The
// map below sees to that, since its entries don't move.
struct World : b2ContactListener {
    b2World world{{0, GRAVITY}};
    b2Body* ground;                              // where hinges hang that hang on nothing else
    // Bodies keep plain pointers to their things, which must hold when this list grows.
    std::vector<std::unique_ptr<Solid>> solids;
    // The joint is null until both sides are in the world, and again after one of them has left
    // it.
    std::vector<std::pair<Hinge*, b2Joint*>> hinges;
    std::vector<Meeting> begun;
    Meetings meetings{Meetings::Collisions};

    World() {
        b2BodyDef def;
        ground = world.CreateBody(&def);
        world.SetContactListener(this);
    }
    void Remove(Solid* solid);
    Solid* Carrier(const Collider& area);
    void Build(const Scene& scene);
    void Hang(Hinge& hinge, b2Joint*& joint);
    void Step(const Scene& scene);
    void BeginContact(b2Contact* contact) override;
};
std::map<const Scene*, World> s_worlds;

World* WorldOf(const SceneObject& object) {
    auto found = s_worlds.find(object.scene);
    return found == s_worlds.end() ? nullptr : &found->second;
}

Collider* AreaOf(b2Fixture* fixture) { return reinterpret_cast<Collider*>(fixture->GetUserData().pointer); }

bool IsSame(const Solid::Shape& a, const Solid::Shape& b) {
    constexpr float ROUNDING = 1e-3f;
    return a.area == b.area && std::abs(a.piece.radius - b.piece.radius) < ROUNDING &&
           std::equal(a.piece.points.begin(), a.piece.points.end(), b.piece.points.begin(), b.piece.points.end(),
                      [](b2Vec2 p, b2Vec2 q) { return b2Distance(p, q) < ROUNDING; });
}
}

// A thing.

Solid::Solid(SceneObject* object, Body* body, b2World& world) : object(object), body(body), at(object->WorldAt()), turn(object->WorldTurn()), inside(Own()), before(inside) {
    b2BodyDef def;
    def.type = WantedType();
    def.position = ToBox2D(at);
    def.angle = turn * RADIANS;
    inWorld = world.CreateBody(&def);
}

Solid::~Solid() {
    if (body) body->_solid = nullptr;
}

// An area without a body counts as static. Once it or a static body has been moved by hand it
// stays kinematic, because Box2D gives static bodies no speed and so they could push nothing.
b2BodyType Solid::WantedType() const {
    BodyType type = body ? body->type : BodyType::Static;
    if (type == BodyType::Dynamic) return b2_dynamicBody;
    // What stands still and is moved all the same must push.
    return type == BodyType::Kinematic || wasEverMoved ? b2_kinematicBody : b2_staticBody;
}

void Solid::Build(std::vector<Shape> newShapes) {
    // Density, friction and bounce are read below only when the shape itself has changed.
    if (std::equal(shapes.begin(), shapes.end(), newShapes.begin(), newShapes.end(), IsSame)) return;
    while (auto* fixture = inWorld->GetFixtureList()) inWorld->DestroyFixture(fixture);
    shapes = std::move(newShapes);
    for (auto& [area, piece] : shapes) {
        b2FixtureDef def;
        def.density = body ? body->density : 1;
        def.friction = body ? body->friction : Body().friction;
        def.restitution = body ? body->bounce : 0;
        // The way back from a contact to its area; AreaOf reads it.
        def.userData.pointer = reinterpret_cast<uintptr_t>(area);
        if (piece.points.size() == 1) {
            b2CircleShape circle;
            circle.m_p = piece.points[0];
            circle.m_radius = piece.radius;
            def.shape = &circle;
            inWorld->CreateFixture(&def);
            continue;
        }
        // Many corners become several polygons around the first one.
        constexpr size_t MOST = b2_maxPolygonVertices - 1;
        // Neighbours share a corner, so no gap is left between them. With Box2D's usual limit of 8
        // corners MOST is 7: ten corners give 0 to 7, then 0, 7, 8 and 9. A piece of two points
        // gets no fixture.
        for (size_t i = 1; i + 1 < piece.points.size(); i += MOST - 1) {
            Piece part{{piece.points[0]}};
            for (size_t j = i; j < std::min(i + MOST, piece.points.size()); ++j) part.points.push_back(piece.points[j]);
            // Box2D can't make a polygon of corners that lie nearly on one line.
            if (part.IsThinnerThan(b2_linearSlop)) continue;
            b2PolygonShape polygon;
            polygon.Set(part.points.data(), int32(part.points.size()));
            def.shape = &polygon;
            inWorld->CreateFixture(&def);
        }
    }
}

// Takes one step to get there, and pushes what is in the way.
void Solid::Reach(Vec2 place, float degrees) {
    // The speed set here is only a means to arrive within one step; LeadObject puts the old one
    // back. Otherwise a kinematic thing would drift on forever.
    usualSpeed = {inWorld->GetLinearVelocity(), inWorld->GetAngularVelocity()};
    inWorld->SetBullet(true);                    // passes through nothing, however fast the finger is
    inWorld->SetLinearVelocity(1 / Time::STEP * (ToBox2D(place) - inWorld->GetPosition()));
    inWorld->SetAngularVelocity(DeltaAngle(inWorld->GetAngle() / RADIANS, degrees) * RADIANS / Time::STEP);
}

// Goes along with what it is in, and falls, rests and rolls there as it would elsewhere.
void Solid::Carry(Vec2 place, float degrees) {
    // Needs `at` and `turn` from the last step, so FollowObject renews them only at its end. The
    // extra speed is remembered because LeadObject takes off just this much, and what falling or
    // bumping added remains.
    carrying = {1 / Time::STEP * ToBox2D(place - at), DeltaAngle(turn, degrees) * RADIANS / Time::STEP};
    inWorld->SetLinearVelocity(inWorld->GetLinearVelocity() + carrying->first);
    inWorld->SetAngularVelocity(inWorld->GetAngularVelocity() + carrying->second);
}

// Place and turn are set apart, so that MoveTo and MoveTurn can work together. The goal waits for
// the next step, even if some frames pass without one.
void Solid::SetGoal(std::optional<Vec2> place, std::optional<float> degrees) {
    if (place) goal = place;
    if (degrees) goalTurn = degrees;
    goalFrame = 0;
}

// Before the step: finds out who moved the object since the last one, and brings the body there in
// the fitting way. A move by hand goes before a goal, and a goal before being carried.
void Solid::FollowObject() {
    Vec2 nowAt = object->WorldAt();
    float nowTurn = object->WorldTurn();
    isMoved = Distance(at, nowAt) > 1e-4f || std::abs(DeltaAngle(turn, nowTurn)) > 0.01f;
    // Only a falling thing is carried: its place in the world has changed, but not the one in its
    // parent. An object without a parent has the same place in both, so any change there is a move
    // by hand.
    bool isCarried = isMoved && body && body->type == BodyType::Dynamic && inside == Own();
    isMoved = isMoved && !isCarried;
    before = Own();
    // A frame may have no step, or several.
    if (goalFrame != 0 && goalFrame != Time::frame) goal.reset(), goalTurn.reset();
    goalFrame = Time::frame;
    wasEverMoved = wasEverMoved || isMoved;
    // Must come before any speed is set: a static thing moved for the first time becomes kinematic
    // here, and would ignore the speed otherwise.
    if (b2BodyType type = WantedType(); type != inWorld->GetType()) inWorld->SetType(type);
    if (body) {
        // A sleeping body wouldn't notice that its gravity has changed.
        if (inWorld->GetGravityScale() != body->gravity) inWorld->SetAwake(true);
        inWorld->SetGravityScale(body->gravity);
        inWorld->SetLinearDamping(body->drag);
        inWorld->SetAngularDamping(body->turnDrag);
        inWorld->SetFixedRotation(body->keepsTurn);
    }
    // A falling thing put elsewhere starts there at rest. Others jump only beyond PUT: a wall
    // dragged by 0.3 in a step pushes what is in its way, one set down 1.5 further on doesn't.
    if (isMoved && (inWorld->GetType() == b2_dynamicBody || Distance(at, nowAt) > PUT)) {
        inWorld->SetTransform(ToBox2D(nowAt), nowTurn * RADIANS);
        inWorld->SetLinearVelocity({0, 0});
        inWorld->SetAngularVelocity(0);
        inWorld->SetAwake(true);
    } else if (isMoved) {
        Reach(nowAt, nowTurn);
    } else if (goal || goalTurn) {
        // What has no goal keeps its present value. In a second step of the same frame the goal is
        // already reached, so the speed comes out near zero and the thing is held there.
        Reach(goal.value_or(FromBox2D(inWorld->GetPosition())), goalTurn.value_or(inWorld->GetAngle() / RADIANS));
    } else if (isCarried && Distance(at, nowAt) > PUT) {
        // Jumps along with its parent but keeps its speed, unlike what was put there by hand.
        inWorld->SetTransform(ToBox2D(nowAt), nowTurn * RADIANS);
    } else if (isCarried) {
        Carry(nowAt, nowTurn);
    }
    at = nowAt;
    turn = nowTurn;
}

// After the step: takes back the borrowed speeds, then writes the body's place to the object.
void Solid::LeadObject() {
    if (usualSpeed) {
        inWorld->SetLinearVelocity(usualSpeed->first);
        inWorld->SetAngularVelocity(usualSpeed->second);
        usualSpeed.reset();
        inWorld->SetBullet(false);
    }
    if (carrying) {
        inWorld->SetLinearVelocity(inWorld->GetLinearVelocity() - carrying->first);
        inWorld->SetAngularVelocity(inWorld->GetAngularVelocity() - carrying->second);
        carrying.reset();
    }
    // The object is already where somebody put it, and the body has only followed.
    if (isMoved && inWorld->GetType() != b2_dynamicBody) return;
    Vec2 nowAt = FromBox2D(inWorld->GetPosition());
    float nowTurn = inWorld->GetAngle() / RADIANS;
    if (Distance(at, nowAt) > 1e-5f) object->SetWorldAt(nowAt);
    if (std::abs(DeltaAngle(turn, nowTurn)) > 1e-3f) object->SetWorldTurn(nowTurn);
    // Read back from the object instead of taken from the body, so that rounding on the way isn't
    // mistaken for a move in the next step.
    at = object->WorldAt();
    turn = object->WorldTurn();
    inside = Own();
}

// The world.

void World::Remove(Solid* solid) {
    // Box2D destroys the joints of a body together with it, so the pointers have to go first. The
    // hinges stay in the list and can hang again later.
    for (auto& [hinge, joint] : hinges)
        if (joint && (joint->GetBodyA() == solid->inWorld || joint->GetBodyB() == solid->inWorld)) joint = nullptr;
    world.DestroyBody(solid->inWorld);
    std::erase_if(solids, [&](auto& one) { return one.get() == solid; });
}

// The body that an area belongs to, or the area by itself.
Solid* World::Carrier(const Collider& area) {
    // The nearest body wins, beginning with the area's own object. A body that isn't in the world
    // is passed over, and the search goes on further up.
    for (auto* object = area.object; object; object = object->Parent())
        if (Solid* solid = Solid::Of(object->Get<Body>())) return solid;
    for (auto& solid : solids)
        if (!solid->body && solid->object == area.object) return solid.get();
    return solids.emplace_back(std::make_unique<Solid>(area.object, nullptr, world)).get();
}

void World::Build(const Scene& scene) {
    std::map<Solid*, std::vector<Solid::Shape>> shapes;
    for (Collider* area : Contacts::AreasOf(scene)) {
        if (!area->solid || !Contacts::IsThere(*area)) continue;
        Solid* solid = Carrier(*area);
        b2Transform own(ToBox2D(solid->object->WorldAt()), b2Rot(solid->object->WorldTurn() * RADIANS));
        for (Piece piece : area->InWorld().pieces) {
            // From the world into the thing's own space: for one at (3, 0) turned by 90 degrees,
            // the corner (3, 1) becomes (1, 0). So moving or turning the whole thing doesn't
            // change its shape.
            for (b2Vec2& point : piece.points) point = b2MulT(own, point);
            shapes[solid].push_back({area, std::move(piece)});
        }
    }
    // Backwards, since Remove takes the thing out of this very list. A body without areas stays,
    // as it can still fall and hang; an area by itself has no reason to.
    for (size_t i = solids.size(); i-- > 0;) {
        Solid* solid = solids[i].get();
        auto wanted = shapes.find(solid);
        if (wanted != shapes.end()) solid->Build(std::move(wanted->second));
        else if (solid->body) solid->Build({});
        else Remove(solid);
    }
}

void World::Hang(Hinge& hinge, b2Joint*& joint) {
    Solid *own = Solid::Of(hinge.Get<Body>()), *other = Solid::Of(hinge.to);
    // Tried again in each step until it works, because the bodies may be shown later than the
    // hinge.
    if (joint || !own || (hinge.to && !other)) return;
    b2RevoluteJointDef def;
    def.Initialize(other ? other->inWorld : ground, own->inWorld, ToBox2D(hinge.object->ToWorld(hinge.at)));
    joint = world.CreateJoint(&def);
}

void World::BeginContact(b2Contact* contact) {
    b2Fixture *a = contact->GetFixtureA(), *b = contact->GetFixtureB();
    b2WorldManifold manifold;
    contact->GetWorldManifold(&manifold);
    // One point is enough for the meeting. Only the speed along the normal counts: a difference of
    // (3, -4) against a floor with the normal (0, 1) gives 4, and sliding along it gives 0.
    b2Vec2 point = manifold.points[0];
    b2Vec2 speed = a->GetBody()->GetLinearVelocityFromWorldPoint(point) - b->GetBody()->GetLinearVelocityFromWorldPoint(point);
    begun.push_back({.a = AreaOf(a), .b = AreaOf(b), .point = FromBox2D(point), .speed = std::abs(b2Dot(speed, manifold.normal))});
}

// The order matters: shapes first, since they may add things; then places, so that hinges hang
// where the objects are now; then Box2D's step, and the way back to the objects.
void World::Step(const Scene& scene) {
    Build(scene);
    for (auto& solid : solids) solid->FollowObject();
    for (auto& [hinge, joint] : hinges) Hang(*hinge, joint);
    begun.clear();
    world.Step(Time::STEP, 10, 6);
    // What others are in comes first, since it takes them along.
    auto depthOf = [](const SceneObject* object) {
        int depth = 0;
        while ((object = object->Parent())) ++depth;
        return depth;
    };
    // Things of equal depth keep the order of the list, so that a run repeats.
    std::multimap<int, Solid*> byDepth;
    for (auto& solid : solids) byDepth.emplace(depthOf(solid->object), solid.get());
    for (auto& [depth, solid] : byDepth) solid->LeadObject();
    // Collected by pair, not by contact: two areas stay together as long as any of their pieces
    // touch, even when their fixtures were just built anew. Pairs that are new in this step give
    // null here, which matches nothing.
    std::set<const Meeting*> touching;
    for (b2Contact* contact = world.GetContactList(); contact; contact = contact->GetNext())
        if (contact->IsTouching()) touching.insert(meetings.Find(*AreaOf(contact->GetFixtureA()), *AreaOf(contact->GetFixtureB())));
    meetings.EndIf([&](Meeting& known) { return !touching.contains(&known); });
    // Comes last because the components called may hide or add bodies, which changes the lists
    // walked through above.
    meetings.Tell(begun);
}

void Physics::Step() {
    auto scenes = Scene::All();
    // In the order of the scenes rather than that of the map, which is sorted by address and may
    // differ from run to run. Each world is looked up when its turn comes, as an earlier step may
    // have added or removed some.
    for (Scene* scene : scenes)
        if (auto world = s_worlds.find(scene); world != s_worlds.end() && !Scene::StandsStill(scene)) world->second.Step(*scene);
}

template <class Call> static void ForEachFalling(Call call) {
    for (auto& [scene, world] : s_worlds)
        for (auto& solid : world.solids)
            if (solid->inWorld->GetType() == b2_dynamicBody && !(solid->before == solid->inside)) call(*solid, Scene::StandsStill(scene));
}
// Shows falling things between their last two places: from 2 to 3 with a part of 0.25 gives 2.25.
// Land must put them back before the next step, or FollowObject would take the shown place for a
// move by hand and stop their fall.
void Physics::Glide(float part) {
    ForEachFalling([part](Solid& solid, bool standsStill) {
        if (standsStill || !(solid.Own() == solid.inside)) return;  // put elsewhere since
        float turned = DeltaAngle(solid.before.turn, solid.inside.turn);
        solid.SetOwn({Lerp(solid.before.at, solid.inside.at, part), solid.before.turn + turned * part});
        solid.isGliding = true;
    });
}
void Physics::Land() {
    // Only what Glide has shifted goes back, also in a scene that has come to a standstill since.
    ForEachFalling([](Solid& solid, bool) { if (std::exchange(solid.isGliding, false)) solid.SetOwn(solid.inside); });
}

void Physics::Forget(const Collider& area) {
    if (World* world = WorldOf(*area.object)) world->meetings.Forget(area);
}

// Bodies lose their pointer to the thing along with it, so whatever is still asked of them does
// nothing.
void Physics::Unload(const Scene& scene) { s_worlds.erase(&scene); }

// What components ask for.

void Body::OnShown() {
    // Otherwise the line below would make a new world for a scene that is going away.
    if (object->scene->IsUnloading()) return;
    World& world = s_worlds[object->scene];
    _solid = world.solids.emplace_back(std::make_unique<Solid>(object, this, world.world)).get();
}

void Body::OnHidden() {
    // The pointer is only set while there is a world, so that needn't be checked. Removing the
    // thing also clears it.
    if (_solid) WorldOf(*object)->Remove(_solid);
}

Vec2 Body::Speed() const { return _solid ? FromBox2D(_solid->inWorld->GetLinearVelocity()) : Vec2{}; }
void Body::SetSpeed(Vec2 speed) { if (_solid) _solid->inWorld->SetLinearVelocity(ToBox2D(speed)); }
void Body::SetTurnSpeed(float degreesPerSecond) { if (_solid) _solid->inWorld->SetAngularVelocity(degreesPerSecond * RADIANS); }
void Body::SetType(BodyType newType) {
    type = newType;
    if (!_solid) return;
    // Not simply the new type: a static body that was moved before stays kinematic.
    _solid->inWorld->SetType(_solid->WantedType());
    if (type == BodyType::Dynamic) return;
    // A kinematic body would keep the speed of its fall, with nothing to slow it down.
    SetSpeed({});
    SetTurnSpeed(0);
}
// Nothing moves yet; the next step goes there, and of several calls before it the last one counts.
void Body::MoveTo(Vec2 world) { if (_solid) _solid->SetGoal(world, {}); }
void Body::MoveTurn(float degrees) { if (_solid) _solid->SetGoal({}, degrees); }
void Body::Push(Vec2 impulse) { if (_solid) _solid->inWorld->ApplyLinearImpulseToCenter(ToBox2D(impulse), true); }

void Hinge::OnShown() {
    if (!object->scene->IsUnloading()) s_worlds[object->scene].hinges.emplace_back(this, nullptr);
}

void Hinge::OnHidden() {
    World* world = WorldOf(*object);
    if (!world) return;
    // If a body was hidden before its hinge, Remove has already cleared the joint, and it isn't
    // destroyed twice.
    for (auto& [hinge, joint] : world->hinges)
        if (hinge == this && joint) world->world.DestroyJoint(std::exchange(joint, nullptr));
    std::erase_if(world->hinges, [this](auto& one) { return one.first == this; });
}
