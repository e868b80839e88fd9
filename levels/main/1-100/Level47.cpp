// Find the differences. There is only one, and it can run.
#include "game/play/Level.h"

// Lets the dog be found once for each of the checks. Find marks the spot, switches the dog's
// Toucher off and counts up; carrying the dog out of a CustomTag1 collider switches it on again.
// OnFrame keeps the gap at the matching spot of the other picture, so a tap there counts like one
// on the dog.
class Level47 : public MainLevelBase {
    FIELD(Toucher*, dog, gap);                   // the gap is where the other picture has no dog
    FIELD(Picture*, frame);
    FIELD(std::vector<Picture*>, checks, foundBefore);
    FIELD(SceneObject*, cat);                    // the fourth
    FIELD(Color, checkColor);
    FIELD(SoundGroup, markSFX);

    size_t _counter = 0;
    Vec2 _pressedAt;

    // It is found by a tap, which may slip.
    bool IsDragged() const { return Distance(_pressedAt, dog->object->WorldAt()) > 0.85f; }

    void OnCreate() override {
        dog->onPress += [this] { _pressedAt = dog->object->WorldAt(); };
        dog->onClick += [this] {
            if (!IsDragged()) Find();
        };
        gap->onClick += [this] {
            if (dog->isActive) Find();
            else Answer(dog, "poke");
        };
        dog->Get<Dragger>()->onDragEnded += [this] {
            if (!dog->isActive || !IsDragged()) return;
            Say(dog, _counter == 0 ? "Woof! You haven't found me yet!" : "Woof! Find me again!");
        };
        dog->Get<TriggerEmitter>()->OnExit("CustomTag1", [this] { dog->isActive = true; });
    }

    void OnFrame() override {
        Vec2 at = dog->object->WorldAt();
        bool isInPicture = std::abs(at.x) < 2.3f && at.y > -2.9f;
        // The same spot in the other picture is 2.7 higher or lower: a dog at y = -1.5 puts the
        // gap at 1.2, and a dog at 1.2 puts it at -1.5. Outside the pictures the gap is parked at
        // x = 9.
        gap->object->SetWorldAt(isInPicture ? at + Vec2{0, at.y < -0.25f ? 2.7f : -2.7f} : Vec2{9, 0});
    }

    void Find() {
        // After the last find, _counter would index past the end of checks.
        if (_counter == checks.size()) return;
        frame->object->SetWorldAt(dog->object->WorldAt());
        Show(frame);
        // From() fades up to the alpha it finds, so a fade cut short by the next find would leave
        // the frame pale without this.
        frame->color.a = 1;
        FadeTo(frame, 0, 0.3f).From();
        dog->isActive = false;
        checks[_counter]->color = checkColor;
        Show(checks[_counter]->object->Part(0));
        markSFX.Play();
        if (_counter < foundBefore.size()) foundBefore[_counter]->object->SetWorldAt(dog->object->WorldAt());
        if (++_counter < checks.size()) return;
        for (Picture* same : foundBefore) Show(same);  // all three, side by side at last
        WaitAndDo(0.7f, [this] {
            Show(cat);
            MoveBy(cat, {0, -0.4f}, 0.3f).From().SetEase(Ease::OutBack);
            Say(cat, "Meow! Nobody ever finds me!");
        });
        Win(2.6f);
    }
};
