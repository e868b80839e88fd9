// Everybody tries to wake a giant, whom nobody sees: he lies in the ground up to his hair.
#include "game/play/Level.h"

class Level65 : public MainLevelBase {
    FIELD(Swiper*, _swiper);
    FIELD(SceneObject*, _giant);
    FIELD(SoundGroup, appearSFX);

    void OnCreate() override {
        _swiper->swipeOptions[0].onSwiped += [this] {
            _swiper->isActive = false;
            MoveBy(_giant, {0, 1.5f}, 1);
            appearSFX.Play();
            Win(1);
        };
    }
};
