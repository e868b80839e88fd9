// A friendly note says "You are a star!", and nobody shines as brightly as the player.
#include "game/play/Level.h"

class Level11 : public MainLevelBase {
    FIELD(Toucher*, moon, sun, youText);
    FIELD(SceneObject*, textFrame);

    void OnCreate() override {
        for (Toucher* wrong : {moon, sun})
            wrong->onClick += [this, wrong] {
                Answer(wrong, "poke");
                Fail(0, wrong->object->WorldAt());
            };
        youText->onClick += [this] {
            Show(textFrame);
            Win(0);
        };
    }
};
