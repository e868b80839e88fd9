// The shapes of areas where they are now in the world, for the parts of the engine that compare them.
#pragma once
#include <box2d/b2_distance.h>
#include <box2d/box2d.h>

#include "engine/touch/Area.h"

inline b2Vec2 ToBox2D(Vec2 v) { return {v.x, v.y}; }
inline Vec2 FromBox2D(b2Vec2 v) { return {v.x, v.y}; }

// A convex piece: corners in order, or one point with a radius.
struct Piece {
    std::vector<b2Vec2> points;
    float radius = 0;
    bool IsThinnerThan(float width) const;
};

struct Form {
    std::vector<Piece> pieces;               // none when it is too thin to be touched
    Rect bounds;
    long version = 0;                        // grows whenever anything of it changes

    // What the contact pass remembers of it.
    struct Place { int inTree = b2_nullNode; long version = 0; bool hasMoved = false, wasPassing = false; };
    mutable Place last;

    // Whether they overlap anywhere while `a` moves along a straight way.
    static bool Overlap(const Form& a, const Form& b, Vec2 wayStart = {}, Vec2 wayEnd = {});

private:
    friend class Collider;
    // What it was made from.
    struct Source {
        Affine world;
        Vec2 box, at;
        float circle = 0, turn = 0;
        std::vector<Vec2> polygon;
        bool solid = false, holdsBackOnly = false;
    } _source;
    std::vector<std::vector<Vec2>> _cut;     // the polygon in convex pieces
};

namespace Contacts {
// All areas of a scene that are on, the oldest first.
const std::vector<Collider*>& AreasOf(const Scene& scene);
// On, and not there for dragging only.
bool IsThere(const Collider& area);
}
