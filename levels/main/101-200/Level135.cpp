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
            AnswerLater(_sofa);
        };
        constexpr Vec2 WAYS[] = {{0, 2}, {0, -2.3f}, {-3, 0}, {3, 0}};
        for (size_t i = 0; i < 4; ++i) _sofa->swipeOptions[i].onSwiped += [this, way = WAYS[i]] {
            if (_canPass) return;
            _sofa->isActive = false;
            _carpet1->isActive = true;
            MoveBy(_sofa, way, 1);
            _canPass = true;
            AnswerLater(_carpet1);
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
