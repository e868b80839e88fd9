// Three doors are locked. The fourth is further along the wall.
#include "levels/main/101-200/WideScene.h"

class Level120 : public WideScene {
    FIELD(TriggerEmitter*, _fourthDoor);
    FIELD(Dragger*, _doors);
    FIELD(SceneObject*, _happyMan, _thinkingMan);
    FIELD(SoundGroup, slideSFX);

    void OnCreate() override {
        PlayOnTheWay(_doors, slideSFX);
        _fourthDoor->OnEnter("CustomTag1", [this] { Leave(); });
    }

    Task<> Leave() {
        _doors->isActive = false;
        ReplaceWith(_thinkingMan, _happyMan);
        co_await MoveTo(_happyMan, _fourthDoor->object->WorldAt() + Vec2{0, -1.2f}, 1.5f);
        Win(0);
    }
};
