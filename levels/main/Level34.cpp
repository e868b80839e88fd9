// Which month has 28 days? All of them; but here it is about the last one.
#include "game/Level.h"

class Level34 : public MainLevelBase {
    Toucher* december;
    Dragger* scroll;
    SoundGroup appearSFX;
    LEVEL(Level34, december, scroll, appearSFX)

    void OnCreate() override {
        scroll->onDragStarted += [this] { appearSFX.Play(); };
        december->onClick += [this] { Win(0); };
    }
};
