// The baby's brother is at the door, and the fridge stands in his way.
#include "game/play/Level.h"

class Level87 : public MainLevelBase {
    FIELD(Toucher*, door);
    FIELD(Dragger*, fridge);
    FIELD(SceneObject*, openedDoor, cryingBaby, happyBaby, fridgeEdge, fridgeTarget, boy, boyTarget);
    FIELD(SoundGroup, crySFX, doorSFX);

    Sound _cry;

    void OnCreate() override {
        _cry = crySFX.Start();
        Say(door, "Knock, knock!");
        door->onPress += [this] { Open(); };
        fridge->onDragEnded += [this] {
            if (IsOver || !door->object->IsShown()) return;
            if (!IsFree()) {
                Say(fridge, "Do I have to stand in the doorway?");
                return;
            }
            AnswerLater(cryingBaby);
            Say(door, "Knock, KNOCK!");
        };
    }

    bool IsFree() const { return fridgeEdge->WorldAt().x > fridgeTarget->WorldAt().x; }

    Task<> Open() {
        ReplaceWith(door, openedDoor);
        ReplaceWith(cryingBaby, happyBaby);
        doorSFX.Play();
        _cry.Stop();
        if (!IsFree()) Say(boy, "I can't get through!");
        co_await Seconds(2);
        if (IsFree()) {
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
