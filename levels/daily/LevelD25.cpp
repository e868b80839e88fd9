// A man with a fever. His thermometer can be talked down.
#include "game/play/Level.h"

class LevelD25 : public MainLevelBase {
    FIELD(Swiper*, _thermometer);
    FIELD(SceneObject*, _lowTemp, _sadMan, _happyMan);
    FIELD(SoundGroup, _sighSFX, _slideSFX, _smileSFX);

    void OnStart() override {
        _sighSFX.Play();
        _thermometer->swipeOptions[1].onSwiped += [this] { Say(_thermometer, "Even higher? Poor Joe!"); };
        _thermometer->swipeOptions[2].onSwiped += [this] { Say(_thermometer, "Not under his arm again! I know what I say."); };
        _thermometer->swipeOptions[0].onSwiped += [this] {
            ReplaceWith(_thermometer, _lowTemp);
            ReplaceWith(_sadMan, _happyMan);
            _slideSFX.Play();
            _smileSFX.Play();
            Win(1.5f);
            Answer(_lowTemp, "ice");
        };
    }
};
