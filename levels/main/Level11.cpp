// A friendly note says "Thank YOU for playing!", and nobody shines as brightly as the player.
#include "game/Level.h"

class Level11 : public MainLevelBase {
    Toucher *moon, *sun, *youText;
    SceneObject* textFrame;
    LEVEL(Level11, moon, sun, youText, textFrame)

    void OnCreate() override {
        for (Toucher* wrong : {moon, sun})
            wrong->onClick += [this, wrong] { Fail(0, wrong->object->WorldAt()); };
        youText->onClick += [this] {
            Show(textFrame);
            Win(0);
        };
    }
};
