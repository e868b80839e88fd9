// Tarvo is too hot, and the fridge is full. Once everything is out, there's room for him.
#include "game/play/Level.h"

class Level333 : public MainLevelBase {
    FIELD(TarvoAnimController*, _turvo, _turvoFridge);
    FIELD(std::vector<Toucher*>, _fridgeTouchers);
    FIELD(std::vector<SceneObject*>, _fridgeDoors);
    FIELD(TriggerEmitter*, _fridge);
    FIELD(std::vector<Dragger*>, _objects, _topFridgeObjects);
    FIELD(std::vector<SceneObject*>, loot);  // what the dog has of them, in their order
    FIELD(SceneObject*, dog, emptied);
    FIELD(SoundGroup, _tiredSFX, _fridgeSFX, _trashSFX, _reliefSFX);

    Sound tiredLoopResult;
    int _cnt = 0;

    void OnStart() override {
        tiredLoopResult = _tiredSFX.Start();
        _turvo->PlayStandardAnim("level240_tarvo_idle");
        for (size_t i = 0; i < _fridgeTouchers.size(); ++i) _fridgeTouchers[i]->onPress += [this, i] {
            _fridgeSFX.Play();
            Show(_fridgeDoors[i]);
            _fridgeTouchers[i]->isActive = false;
            AnswerLater(_fridgeTouchers[i]);
        };
        for (size_t i = 0; i < _objects.size(); ++i) _objects[i]->onDragEnded += [this, i] {
            if (!IsTakenOut(_objects[i])) return;
            bool isForTurvo = Distance(_objects[i]->object->WorldAt(), _turvo->object->WorldAt() + Vec2{0, 1}) < 1;
            ThrowOut(_objects[i]);
            Show(loot[i]);
            ++_cnt;
            if (i == 0) return Say(loot[0], "I'll write to the landlord.");
            Eat(loot[i]);
            if (isForTurvo) Say(_turvo, "Ahh! … And it's warm already.");
            else Say(dog, _cnt == 1 ? "Don't mind if I do!" : _cnt == 2 ? "It must be my birthday!" : "I love this house.");
        };
        for (Dragger* thing : _topFridgeObjects) thing->onDragEnded += [this, thing] {
            if (!IsTakenOut(thing)) return;
            ThrowOut(thing);
            Say(dog, "Bah! That's no food.");
        };
        _fridge->OnEnter("Player", [this] { _cnt < int(_objects.size()) ? Refuse() : MoveIn(); });
        auto* guest = _turvo->Get<Dragger>();
        guest->onDragEnded += [this, guest] {        // there's room: a tap will do
            if (_cnt == int(_objects.size()) && guest->WayFromHome() < 0.3f) MoveIn();
        };
    }

    void MoveIn() {
        if (IsOver || !_turvo->object->IsShown()) return;
        Show(emptied);                           // without its shelves
        ReplaceWith(_turvo, _turvoFridge);
        _turvoFridge->PlayAnim("level240_tarvo_relaxed");
        tiredLoopResult.Stop();
        _reliefSFX.Play();
        Win(3);
        MoveBackIn();
    }

    Task<> Eat(SceneObject* food) {
        co_await Seconds(0.8f);
        co_await JumpTo(food, dog->WorldAt() + Vec2{0.3f, 0.2f}, 0.5f, 1, 0.4f);
        Hide(food);
    }

    Task<> MoveBackIn() {                        // the old tenant has read his contract
        co_await Seconds(0.9f);
        co_await JumpTo(loot[0], _turvoFridge->object->WorldAt() + Vec2{0, 2.35f}, 0.6f, 1, 0.8f);
        Say(loot[0], "Fine. But YOU pay the rent.");
    }

    void Refuse() {
        for (Dragger* thing : _objects)
            if (thing->object->IsShown()) return Say(thing, thing == _objects[0] ? "Occupied!" : "Me first! I want to get out!");
    }

    static bool IsTakenOut(const Dragger* thing) { return thing->WayFromHome() > 0.3f; }

    void ThrowOut(Dragger* thing) {
        Hide(thing);
        _trashSFX.Play();
    }
};
