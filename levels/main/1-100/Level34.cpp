// Santa sleeps all year. No noise wakes him, only December on his calendar, which has to be scrolled that far.
#include "game/play/Level.h"

class Level34 : public MainLevelBase {
    FIELD(Toucher*, december);
    FIELD(Dragger*, scroll);
    FIELD(SceneObject*, asleep, awake);
    FIELD(SoundGroup, appearSFX, wakeSFX);

    void OnCreate() override {
        scroll->onDragStarted += [this] { appearSFX.Play(); };
        december->onClick += [this] {
            ReplaceWith(asleep, awake);
            wakeSFX.Play();
            Win(0);
        };
    }
};
