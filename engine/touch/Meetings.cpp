/*
 * Keeps a ledger of touching pairs and turns its changes into the Enter, Stay and Exit calls of
 * components. The owner first marks with EndIf what is over, then hands Tell the new pairs. Tell
 * settles the ledger before it calls anybody, so a call may Forget an area without upsetting the
 * loops: that only sets a mark, which the next Tell clears away.
 */
#include "engine/touch/Meetings.h"

#include "engine/touch/Form.h"

void Meetings::Tell(const std::vector<Meeting>& begun) {
    std::vector<Meeting> ended;
    std::vector<Meeting*> going, beginning;
    for (auto known = _all.begin(); known != _all.end();) {
        Meeting& meeting = known->second;
        (meeting.isOver ? (void)ended.push_back(meeting) : going.push_back(&meeting));
        // Over pairs leave before new ones enter, so two that part and meet again within one step
        // get both an Exit and an Enter.
        known = meeting.isOver ? _all.erase(known) : std::next(known);
    }
    for (auto& meeting : begun) {
        auto [known, isNew] = _all.try_emplace(KeyOf(*meeting.a, *meeting.b), meeting);
        if (!isNew) continue;                    // several pieces of the same two
        if (meeting.a->number > meeting.b->number) std::swap(known->second.a, known->second.b);
        beginning.push_back(&known->second);
    }

    for (auto& meeting : ended) {
        if (meeting.knowsA) Tell(Exit, meeting, true);
        if (meeting.knowsB) Tell(Exit, meeting, false);
    }
    // What somebody hides or switches off meanwhile meets nobody any more.
    auto isOn = [](const Meeting& meeting) { return !meeting.isOver && Contacts::IsThere(*meeting.a) && Contacts::IsThere(*meeting.b); };
    for (Meeting* meeting : beginning) {
        // Asked anew for each side, since the first call may hide the other. Who is skipped here
        // gets no Exit later either.
        if ((meeting->knowsA = isOn(*meeting))) Tell(Enter, *meeting, true);
        if ((meeting->knowsB = isOn(*meeting))) Tell(Enter, *meeting, false);
    }
    for (Meeting* meeting : going) {
        if (isOn(*meeting)) Tell(Stay, *meeting, true);
        if (isOn(*meeting)) Tell(Stay, *meeting, false);
    }
}

void Meetings::Forget(const Collider& area) {
    EndIf([&](const Meeting& meeting) { return meeting.a == &area || meeting.b == &area; });
}

// The order of the two doesn't matter, and a pair marked as over counts as gone though it is still
// in the map.
const Meeting* Meetings::Find(const Collider& a, const Collider& b) const {
    auto found = _all.find(KeyOf(a, b));
    return found == _all.end() || found->second.isOver ? nullptr : &found->second;
}

void Meetings::Tell(Happening happening, const Meeting& meeting, bool toA) const {
    constexpr decltype(&Component::OnTriggerEnter2D) TRIGGERS[] = {
        &Component::OnTriggerEnter2D, &Component::OnTriggerStay2D, &Component::OnTriggerExit2D};
    constexpr decltype(&Component::OnCollisionEnter2D) COLLISIONS[] = {
        &Component::OnCollisionEnter2D, &Component::OnCollisionStay2D, &Component::OnCollisionExit2D};
    Collider &own = toA ? *meeting.a : *meeting.b, &other = toA ? *meeting.b : *meeting.a;
    bool isEnd = happening == Exit;
    if (_kind == Triggers) {
        own.object->Tell([&, call = TRIGGERS[happening]](Component& component) { (component.*call)(other); }, isEnd);
    } else {
        Collision collision{other, meeting.point, meeting.speed};
        own.object->Tell([&, call = COLLISIONS[happening]](Component& component) { (component.*call)(collision); }, isEnd);
    }
}
