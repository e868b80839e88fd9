// A cat in a bag, and a word about her that should not be followed.
#include "game/play/Level.h"

class Level159 : public MainLevelBase {
    FIELD(TriggerEmitter*, _cat);
    FIELD(SoundGroup, _meowSFX);

    void OnStart() override {
        _cat->OnExit("CustomTag1", [this] {
            _meowSFX.Play();
            Win(0);
        });
    }
};
