// Three ghosts, and under each sheet a child.
#include "game/play/Level.h"

class Level141 : public MainLevelBase {
    FIELD(std::vector<Swiper*>, _costumes);
    FIELD(Toucher*, _zero);
    FIELD(SoundGroup, _whistSFX, _buttonSFX);

    void OnStart() override {
        for (Swiper* costume : _costumes) costume->onSwiped += [this, costume] {
            MoveBy(costume, {0, 1.7f}, 1);
            _whistSFX.Play();
        };
        _zero->onClick += [this] {
            _buttonSFX.Play();
            Win(0);
        };
    }
};
