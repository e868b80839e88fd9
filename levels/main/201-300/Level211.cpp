// A girl with too much hair in her face looks for what should hold it.
#include "game/play/Level.h"

class Level211 : public MainLevelBase {
    FIELD(Swiper*, girl1);
    FIELD(SceneObject*, girl2);
    FIELD(SoundGroup, _whistleSFX);

    void OnCreate() override {
        girl1->onSwiped += [this] {
            ReplaceWith(girl1, girl2);
            _whistleSFX.Play();
            Win(0.5f);
        };
    }
};
