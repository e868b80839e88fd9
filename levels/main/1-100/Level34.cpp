// Santa sleeps all year. No noise wakes him, only December on his calendar, which has to be scrolled that far.
#include "game/play/Level.h"

class Level34 : public MainLevelBase {
    FIELD(Toucher*, december);
    FIELD(std::vector<Toucher*>, months);
    FIELD(DraggerMultiDrag*, scroll);
    FIELD(SceneObject*, santa, asleep, awake);
    FIELD(SoundGroup, appearSFX, wakeSFX);

    bool _isRestless = false;

    void OnCreate() override {
        scroll->onDragStarted += [this] { appearSFX.Play(); };
        scroll->onDrag += [this] {               // he feels it coming
            if (december->object->WorldAt().y > -1.2f && !std::exchange(_isRestless, true)) Answer(santa, "december");
        };
        for (Toucher* month : months)
            month->onClick += [this] {
                if (!scroll->IsReallyDragging) Answer(santa, "months");
            };
        december->onClick += [this] {
            ReplaceWith(asleep, awake);
            wakeSFX.Play();
            Win(0);
        };
    }
};
