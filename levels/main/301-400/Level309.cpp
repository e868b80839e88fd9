// A hotel room whose number frightens the guests.
#include "game/play/Level.h"

// Wins when the door number is taken far enough away. Dropping it is judged by its distance from
// the door, and OnFrame also catches it at the screen's edge while it is still held. Both end in
// FlyOff, which wins and starts MoveIn.
class Level309 : public MainLevelBase {
    FIELD(Dragger*, _dragableNumber);
    FIELD(CharacterAnimController*, guest);
    FIELD(std::vector<SceneObject*>, family);    // with the black cat from the corridor they are thirteen
    FIELD(SoundGroup, _whistleSFX, meowSFX);

    void OnCreate() override {
        Vec2 door = _dragableNumber->object->WorldAt();
        _dragableNumber->onDragEnded += [this, door] {
            Vec2 at = _dragableNumber->object->WorldAt(), way = at - door;
            bool isAtGuest = Distance(at, guest->object->WorldAt() + Vec2{0, 0.8f}) < 0.7f;  // he only screams
            if (IsOver || isAtGuest || Length(way) < 0.2f) return;
            // The direction is kept and the length becomes 7: a way of {0, 2} is multiplied by 3.5
            // and ends {0, 7} from the door.
            if (Length(way) < 0.9f) Say(guest, "Further away! Much further!");
            else FlyOff(door + way * (7 / Length(way)));
        };
    }

    void OnFrame() override {
        // Win in FlyOff sets IsOver, so the flight isn't started anew each frame.
        if (IsOver) return;
        Vec2 at = _dragableNumber->object->WorldAt();
        if (std::abs(at.x) > 2) FlyOff({std::copysign(5.0f, at.x), at.y});
        else if (std::abs(at.y) > 3.8f) FlyOff({at.x, std::copysign(10.0f, at.y)});
    }

    void FlyOff(Vec2 to) {
        _dragableNumber->isActive = false;
        _dragableNumber->CancelDrag();
        MoveTo(_dragableNumber, to, 2);
        guest->PlayAnim("cheering");
        _whistleSFX.Play();
        Win(3);
        MoveIn();
    }

    Task<> MoveIn() {
        co_await Seconds(0.7f);
        meowSFX.Play();
        for (SceneObject* cat : family) {
            // Read before the cat is moved to the entrance, or it would have nowhere to jump to.
            Vec2 place = cat->WorldAt();
            cat->SetWorldAt({0, -1.9f});
            Show(cat);
            JumpTo(cat, place, 0.3f, 2, 0.5f);
            co_await Seconds(0.07f);
        }
        guest->PlayAnim("surprised");
        Say(guest, "Eleven, twelve … THIRTEEN?!");
    }
};
