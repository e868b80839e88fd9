// Somebody has swept the floor very thoroughly, and under the carpet it meows.
#include "game/play/Level.h"

class Level357 : public MainLevelBase {
    FIELD(Swiper*, _carpet);
    FIELD(SceneObject*, _tiltedCarpet);
    FIELD(MirsaAnimController*, _owner);
    FIELD(TarvoAnimController*, _sweeper);
    FIELD(SoundGroup, _meowSFX, _slideSFX);

    void OnCreate() override {
        _meowSFX.Play();
        _carpet->swipeOptions[0].onSwiped += [this] {
            _slideSFX.Play();
            ReplaceWith(_carpet, _tiltedCarpet);
            _owner->PlayHappy();
            _sweeper->PlayAnim("relieved");
            WaitAndDo(1.5f, [this] { Win(0); });
        };
    }
};
