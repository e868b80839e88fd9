// Who touches whom, and who has been told so.
#pragma once
#include <map>

#include "engine/touch/Area.h"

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

    // In a step, say what is over, then tell both sides: first what ends, then what begins, in this order, then what
    // goes on.
    template <class Condition> void EndIf(Condition isOver) {
        for (auto& [key, meeting] : _all) meeting.isOver = meeting.isOver || isOver(meeting);
    }
    void Tell(const std::vector<Meeting>& begun);
    void Forget(const Collider& area);       // ends at the next step, whatever touches then
    const Meeting* Find(const Collider& a, const Collider& b) const;

private:
    // The older area comes first, so that a run repeats exactly.
    using Key = std::pair<long, long>;
    static Key KeyOf(const Collider& a, const Collider& b) { return std::minmax(a.number, b.number); }
    enum Happening { Enter, Stay, Exit };
    void Tell(Happening happening, const Meeting& meeting, bool toA) const;
    Kind _kind;
    std::map<Key, Meeting> _all;
};
