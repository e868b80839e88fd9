// A treasure map torn across. The upper half of 12 in Roman numbers is a 7.
#include "game/play/Level.h"

class Level390 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(CharacterAnimController*, pirate);
    FIELD(SceneObject*, hole, treasure, sock, map);
    FIELD(Dragger*, mapFoot);

    void OnCreate() override {
        numberKeyboard->onSubmit += [this](int number) {
            if (number != 12) {
                Say(pirate, number == 7 ? "At seven I only found a sock!" : "Nothing. Only sand.");
                Fail(0);
                return;
            }
            pirate->PlayAnim("cheering");
            ReplaceWith(hole, treasure);
            Win(3);
            FindSock();
        };
        mapFoot->Get<Snapper>()->onSnapped += [this](TriggerEmitter*) { Read(); };
        mapFoot->onDragEnded += [this] {         // anywhere below the upper half
            Vec2 away = mapFoot->object->WorldAt() - map->WorldAt();
            if (std::abs(away.x) < 0.45f && away.y > -1.6f) Join();
        };
    }

    void Join() {
        if (!mapFoot->isActive) return;
        mapFoot->CancelDrag(false);
        mapFoot->isActive = false;
        MoveTo(mapFoot, map->WorldAt(), 0.2f);
        TurnTo(mapFoot, 0, 0.2f);
        Read();
    }

    void Read() {
        AnswerLater(mapFoot);
        Answer(pirate, "mapFoot");
    }

    // What he has really been looking for.
    Task<> FindSock() {
        co_await Seconds(0.6f);
        Show(sock);
        co_await JumpTo(sock, {-1, 0.4f}, 0.6f, 1, 0.6f);
        Say(pirate, "The other sock! Now I've got a PAIR!");
    }
};
