// Santa sleeps all year. No noise wakes him, only December on his calendar, which has to be scrolled that far.
#include "game/Level.h"

class Level34 : public MainLevelBase {
    Toucher* december;
    Dragger* scroll;
    SceneObject *asleep, *awake;
    SoundGroup appearSFX, wakeSFX;
    LEVEL(Level34, december, scroll, asleep, awake, appearSFX, wakeSFX)

    void OnCreate() override {
        scroll->onDragStarted += [this] { appearSFX.Play(); };
        december->onClick += [this] {
            ReplaceWith(asleep, awake);
            wakeSFX.Play();
            Win(0);
        };
    }
};
