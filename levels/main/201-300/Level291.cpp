// A horse with a wish, and a star that has to fall first.
#include "game/play/Level.h"

class Level291 : public MainLevelBase {
    FIELD(Dragger*, star);
    FIELD(SceneObject*, startMinPos, starSwiped);
    FIELD(std::vector<SceneObject*>, _horseFaces);
    FIELD(SoundGroup, _magicSFX);

    void OnCreate() override {
        star->onDragEnded += [this] {
            if (IsOver || star->object->WorldAt().y < startMinPos->WorldAt().y) return;
            ReplaceWith(star, starSwiped);
            ReplaceWith(_horseFaces[0], _horseFaces[1]);
            _magicSFX.Play();
            Win(1);
        };
    }
};
