// Somebody knocks inside the fridge, it seems. But it only stands before the door.
#include "game/play/Level.h"

class Level87 : public MainLevelBase {
    FIELD(Toucher*, door);
    FIELD(Dragger*, fridge);
    FIELD(SceneObject*, openedDoor, cryingBaby, happyBaby, fridgeEdge, fridgeTarget, boy, boyTarget, shut, wide, penguin);
    FIELD(SoundGroup, crySFX, doorSFX);

    Sound _cry;
    Vec2 _pressedAt;

    void OnCreate() override {
        _cry = crySFX.Start();
        Say(shut, "Knock, knock!");
        door->onPress += [this] { Open(); };
        fridge->onDragStarted += [this] { _pressedAt = Input::At(); };
        fridge->onDragEnded += [this] {
            if (IsOver || !door->object->IsShown()) return;
            if (Distance(Input::At(), _pressedAt) < 0.2f) {
                Peek();
                return;
            }
            if (!IsFree()) {
                Say(fridge, "Brrr! There's a draught behind me!");
                return;
            }
            AnswerLater(cryingBaby);
            Say(door, "Knock, KNOCK!");
        };
    }

    Task<> Peek() {
        if (wide->IsShown()) co_return;
        ReplaceWith(shut, wide);
        doorSFX.Play();
        if (IsOver) ScaleTo(penguin, {1.5f, 1.1f}, 0.3f).SetEase(Ease::OutBack);  // it was a big pudding
        Say(penguin, IsOver ? "All gone!" : IsFree() ? "What now?" : "It wasn't me! Shut the door!");
        co_await Seconds(1.8f);
        if (IsOver) co_return;
        ReplaceWith(wide, shut);
        if (IsFree()) co_return;
        Juice::Shake(fridge);                    // from behind
        Say(door, "Knock, KNOCK!");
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
            Win(3.2f);
            co_await Seconds(1.6f);
            Peek();
            co_return;
        }
        ReplaceWith(openedDoor, door);
        ReplaceWith(happyBaby, cryingBaby);
        crySFX.Play();
    }
};
