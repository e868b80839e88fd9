// Who touches whom, and who has been told so.
#pragma once
#include <map>

#include "engine/Area.h"

struct Meeting {
    Collider *a, *b;
    Vec2 point;                              // of a collision
    float speed = 0;
    bool isPassing = false;                  // met on the way, though apart again already
    bool isOver = false;
    bool knowsA = false, knowsB = false;     // who heard of the beginning also hears of the end
};

class Meetings {
public:
    enum Kind { Triggers, Collisions };
    explicit Meetings(Kind kind) : _kind(kind) {}

    // Takes what touches now, in the order in which it met, and tells both sides: first what ends, then what begins,
    // then what goes on.
    void Become(const std::vector<Meeting>& now);
    void End(const Collider& area);          // at the next step, whatever touches then
    const Meeting* Find(const Collider& a, const Collider& b) const;
    const auto& All() const { return _all; }

private:
    // The older area comes first, so that a run repeats exactly.
    using Key = std::pair<long, long>;
    static Key KeyOf(const Collider& a, const Collider& b) { return std::minmax(a.number, b.number); }
    enum Happening { Enter, Stay, Exit };
    void Tell(Happening happening, const Meeting& meeting, bool toA) const;
    Kind _kind;
    std::map<Key, Meeting> _all;
};
