// More ducks than the screen is wide.
#include "levels/main/101-200/WideScene.h"

class Level103 : public WideScene {
    FIELD(Toucher*, a, b, c);
    FIELD(Dragger*, screenDragger);
    FIELD(SceneObject*, mother);
    FIELD(SoundGroup, appearSFX);

    void OnCreate() override {
        for (Toucher* answer : {a, b, c}) answer->onClick += [this, answer] {
            answer->isActive = false;
            MoveBy(answer, {0, 0.2f}, 0.2f).SetLoops(2, Loop::Yoyo);
            if (answer == c) return Win(0);
            Say(mother, "And those behind the bush?");
            Fail(0);
        };
        PlayOnTheWay(screenDragger, appearSFX);
    }
};
