// More ducks than the screen is wide.
#include "game/play/Level.h"

class Level103 : public MainLevelBase {
    FIELD(Toucher*, a, b, c);
    FIELD(Dragger*, screenDragger);
    FIELD(SoundGroup, appearSFX);

    Vec2 _heardAt;

    void OnCreate() override {
        for (Toucher* answer : {a, b, c}) answer->onClick += [this, answer] {
            answer->isActive = false;
            MoveBy(answer, {0, 0.2f}, 0.2f).SetLoops(2, Loop::Yoyo);
            answer == c ? Win(0) : Fail(0);
        };
        screenDragger->onDrag += [this] {        // a swish for every bit of the way
            Vec2 at = screenDragger->object->WorldAt();
            if (Distance(at, _heardAt) < 1) return;
            _heardAt = at;
            appearSFX.Play();
        };
    }
};
