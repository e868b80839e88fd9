// A carpet hides something, and a sofa stands on it.
#include "game/play/Level.h"

class Level135 : public MainLevelBase {
    FIELD(Swiper*, _carpet, _carpet1);
    FIELD(SceneObject*, _carpet2);
    FIELD(Swiper*, _sofa);
    FIELD(SoundGroup, _carpetSFX);

    bool _canPass = false;

    void OnStart() override {
        _carpet->swipeOptions[0].onSwiped += [this] {
            ReplaceWith(_carpet, _carpet1);
            _carpetSFX.Play();
            _sofa->isActive = true;
        };
        _sofa->swipeOptions[0].onSwiped += [this] {
            _sofa->isActive = false;
            _carpet1->isActive = true;
            MoveBy(_sofa, {0, 2}, 1);
            _canPass = true;
        };
        _carpet1->swipeOptions[0].onSwiped += [this] {
            if (!_canPass) {
                Say(_sofa, "I'm standing on it!");
                return;
            }
            ReplaceWith(_carpet1, _carpet2);
            _carpetSFX.Play();
            Win(0.5f);
        };
    }
};
