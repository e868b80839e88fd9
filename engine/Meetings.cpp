/*
 * Compares what touches now with what touched at the last step, and tells both sides of each pair
 * what ended, began or goes on. Become rebuilds _all from the new list; End only marks a meeting,
 * and the next Become sends the Exit.
 */
#include "engine/Meetings.h"

#include "engine/Form.h"

void Meetings::Become(const std::vector<Meeting>& now) {
    std::vector<Meeting*> going;
    std::vector<Meeting*> begun;
    std::map<Key, Meeting> before;
    // From here _all is empty, and what is still in before after the loop has ended. Pointers into
    // _all stay good, as a map doesn't move its values.
    std::swap(before, _all);
    for (auto& meeting : now) {
        Key key = KeyOf(*meeting.a, *meeting.b);
        if (_all.contains(key)) continue;        // several pieces of the same two
        auto old = before.find(key);
        // A meeting marked as over stays in before, so a pair that still touches hears Exit and
        // then Enter again.
        if (old != before.end() && !old->second.isOver) {
            // Keeps the point, the speed and who knows from the beginning; only isPassing is
            // renewed.
            going.push_back(&(_all[key] = old->second));
            going.back()->isPassing = meeting.isPassing;
            before.erase(old);
        } else {
            Meeting& begins = _all[key] = meeting;
            // Puts a and b in the order of the key.
            if (begins.a->number > begins.b->number) std::swap(begins.a, begins.b);
            begun.push_back(&begins);
        }
    }

    for (auto& [key, ended] : before) {
        if (ended.knowsA) Tell(Exit, ended, true);
        if (ended.knowsB) Tell(Exit, ended, false);
    }
    // What somebody hides or switches off meanwhile meets nobody any more.
    auto isOn = [](const Meeting& meeting) { return !meeting.isOver && Contacts::IsThere(*meeting.a) && Contacts::IsThere(*meeting.b); };
    for (Meeting* meeting : begun) {
        if ((meeting->knowsA = isOn(*meeting))) Tell(Enter, *meeting, true);
        // Asked again, since the first side may have ended the meeting while it was told.
        if ((meeting->knowsB = isOn(*meeting))) Tell(Enter, *meeting, false);
    }
    for (Meeting* meeting : going) {
        if (isOn(*meeting)) Tell(Stay, *meeting, true);
        if (isOn(*meeting)) Tell(Stay, *meeting, false);
    }
}

void Meetings::End(const Collider& area) {
    for (auto& [key, meeting] : _all)
        if (meeting.a == &area || meeting.b == &area) meeting.isOver = true;
}

const Meeting* Meetings::Find(const Collider& a, const Collider& b) const {
    auto found = _all.find(KeyOf(a, b));
    return found == _all.end() || found->second.isOver ? nullptr : &found->second;
}

void Meetings::Tell(Happening happening, const Meeting& meeting, bool toA) const {
    // Both tables follow the order of Happening, which is their index.
    constexpr decltype(&Component::OnTriggerEnter2D) TRIGGERS[] = {&Component::OnTriggerEnter2D, &Component::OnTriggerStay2D, &Component::OnTriggerExit2D};
    constexpr decltype(&Component::OnCollisionEnter2D) COLLISIONS[] = {&Component::OnCollisionEnter2D, &Component::OnCollisionStay2D, &Component::OnCollisionExit2D};
    Collider &own = toA ? *meeting.a : *meeting.b, &other = toA ? *meeting.b : *meeting.a;
    Collision collision{other, meeting.point, meeting.speed};
    own.object->Tell([&](Component& component) {
        if (_kind == Triggers) (component.*TRIGGERS[happening])(other);
        else (component.*COLLISIONS[happening])(collision);
    }, happening == Exit);
}
