// Santa sleeps all year. No noise wakes him, only December on his calendar, which has to be scrolled that far.
#include "game/play/Level.h"

class Level34 : public MainLevelBase {
    FIELD(Toucher*, december);
    FIELD(Dragger*, scroll);
    FIELD(SceneObject*, asleep, awake);
    FIELD(SoundGroup, appearSFX, wakeSFX);

    bool _isRocked = false;

    void OnCreate() override {
        scroll->onDragStarted += [this] { appearSFX.Play(); };
        asleep->Parent()->Get<ShakeDetector>()->onShake += [this] {
            if (asleep->IsShown() && !std::exchange(_isRocked, true)) Say(asleep, "Zzz… a sleigh ride…");
        };
        december->onClick += [this] {
            ReplaceWith(asleep, awake);
            wakeSFX.Play();
            Win(0);
        };
    }
};
