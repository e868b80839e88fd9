/*
 * Presses, moves and releases two fingers at random, frame by frame, mostly where the scene has
 * areas, and remembers in _fingers which are down so that the destructor can let go of them.
 */
#include "engine/touch/RandomHand.h"

#include "engine/touch/Area.h"
#include "engine/touch/Input.h"

RandomHand::~RandomHand() {
    for (int id : {0, 1})
        if (_fingers[id].isDown) Input::Release(id);
}

// Mostly where something can be touched.
Vec2 RandomHand::SomePlace() {
    auto areas = _scene.root->GetInParts<Collider>();
    if (!areas.empty() && Between(0, 1) < 0.8f) {
        // Stopping 0.01 short keeps the index below the size: 3 areas give 0 to 2.99, so 0, 1 or
        // 2.
        Collider* area = areas[size_t(Between(0, float(areas.size()) - 0.01f))];
        if (area->IsOn()) return area->WorldBounds().Center() + Vec2{Between(-0.3f, 0.3f), Between(-0.3f, 0.3f)};
    }
    return {Between(-2.7f, 2.7f), Between(-3.3f, 2.6f)};
}

void RandomHand::Frame() {
    if (Between(0, 1) < 0.001f) Input::Shake();
    for (int id : {0, 1}) {
        Finger& finger = _fingers[id];
        if (finger.isDown) {
            if (--finger.framesLeft <= 0) {
                Input::Release(id);
                finger.isDown = false;
            } else {
                // The rest of the way is shared among the frames left: a tap's 3 become 2, then 1,
                // where the finger arrives, and the next frame releases it.
                finger.at = finger.at + (finger.to - finger.at) / float(finger.framesLeft);
                Input::Move(id, finger.at);
            }
        } else if (Between(0, 1) < (id == 0 ? 0.1f : 0.01f)) {
            bool isTap = Between(0, 1) < 0.4f;
            finger = {true, SomePlace(), SomePlace(), isTap ? 3 : int(Between(4, 60))};
            if (isTap) finger.to = finger.at;
            Input::Press(id, finger.at);
        }
    }
}
