// The baby's brother is at the door, and the fridge stands in his way.
#include "game/play/Level.h"

class Level87 : public MainLevelBase {
    FIELD(Toucher*, door);
    FIELD(SceneObject*, openedDoor, cryingBaby, happyBaby, fridgeEdge, fridgeTarget, boy, boyTarget);
    FIELD(SoundGroup, crySFX, doorSFX);

    Sound _cry;

    void OnCreate() override {
        _cry = crySFX.Start();
        Say(door, "Knock, knock!");
        door->onPress += [this] { Open(); };
    }

    Task<> Open() {
        ReplaceWith(door, openedDoor);
        ReplaceWith(cryingBaby, happyBaby);
        doorSFX.Play();
        _cry.Stop();
        bool isFree = fridgeEdge->WorldAt().x > fridgeTarget->WorldAt().x;
        if (!isFree) Say(boy, "I can't get through!");
        co_await Seconds(2);
        if (fridgeEdge->WorldAt().x > fridgeTarget->WorldAt().x) {
            MoveTo(boy, boyTarget->WorldAt(), 1.5f);
            ScaleBy(boy, {0.1f, 0.1f}, 1.5f);
            Say(boy, "Hi! Is there any pudding?");
            Win(1.5f);
            co_return;
        }
        ReplaceWith(openedDoor, door);
        ReplaceWith(happyBaby, cryingBaby);
        crySFX.Play();
    }
};
