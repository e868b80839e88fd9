// A dog in a cage, and an astronaut who stands on the way to the key. Two bolts hold the lid below his feet.
#include "levels/daily/CollectingLevel.h"

class LevelD7 : public CollectingLevel {
    FIELD(SceneObject*, inventoryWrench, keyTool, cageOpened, dog, dogTargetPoint, holeLid, hole, astronaut, key, fallenFlag, bone, boneTool, treat);
    FIELD(Toucher*, flag);
    FIELD(TriggerEmitter*, cageLocked, alyx, screw1, screw2);
    FIELD(SceneObject*, screw1WrenchPivot, screw2WrenchPivot);
    FIELD(std::vector<SceneObject*>, alyxFaces, dogFaces, alyxBodies);
    FIELD(SoundGroup, _wrenchSFX, _fallSFX, _keyUnlockSFX, _dogSFX, _boingSFX);

    int _counter = 0;

    void OnCreate() override {
        CollectingLevel::OnCreate();
        flag->onPress += [this] { Show(fallenFlag); };
        screw1->OnEnter("CustomTag2", [this] { Unscrew(screw1, screw1WrenchPivot); });
        screw2->OnEnter("CustomTag2", [this] { Unscrew(screw2, screw2WrenchPivot); });
        // Whoever knows what the wrench is for, or holds the key, needn't choose it in the bar.
        for (auto* screw : {screw1, screw2})
            screw->Get<Toucher>()->onClick += [this, screw] { if (_counter == 1) Bring(inventoryWrench, screw->object); };
        cageLocked->Get<Toucher>()->onClick += [this] { Bring(keyTool, cageLocked->object); };
        cageLocked->OnEnter("CustomTag1", [this](Collider& usedKey) {
            Hide(usedKey.object);
            FreeDog();
        });
        alyx->OnEnter("CustomTag1", [this](Collider& usedKey) {       // it's her dog
            if (Distance(usedKey.object->WorldAt(), key->WorldAt()) < 0.75f) return;  // only picked up, at her feet
            Hide(usedKey.object);
            FreeDog();
        });
    }

    void Bring(SceneObject* tool, SceneObject* to) {
        if (tool->IsShown() && !inventory->HasToolFor(*to)) DragByItself(tool->WorldAt(), to->WorldAt());
    }

    Task<> Unscrew(TriggerEmitter* screw, SceneObject* wrench) {
        float carried = Distance(inventoryWrench->WorldAt(), flag->object->WorldAt());
        if (carried < 0.65f && !Input::IsAt(screw, 0.5f)) co_return;  // only taken off its pole
        _wrenchSFX.Play();
        inventory->RemoveTool(inventoryWrench);
        screw->isActive = false;
        Show(wrench);
        co_await TurnBy(wrench, -30, 0.15f).SetEase(Ease::InOutSine).SetLoops(4, Loop::Yoyo);
        Hide(wrench);
        Hide(screw);
        if (++_counter == 1) {
            inventory->AddTool(inventoryWrench);
            AnswerLater(holeLid);
            _dragSFX.Play();
        } else {
            OpenHole();
        }
    }

    void OpenHole() {
        _fallSFX.Play();
        ReplaceWith(holeLid, hole);
        MoveTo(astronaut, hole->WorldAt(), 1);
        TurnBy(astronaut, 720, 1);
        ScaleTo(astronaut, 0, 1);
        Show(key);
        WaitAndDo(1.2f, [this] { Say(hole, "Here I stand! … Down here."); });
        JumpLocalTo(key, hole->at + Vec2{1.5f, 0}, 0.2f, 1, 1);
    }

    Task<> FreeDog() {
        _keyUnlockSFX.Play();
        ReplaceWith(cageLocked, cageOpened);
        ReplaceWith(alyxFaces[0], alyxFaces[1]);
        ReplaceWith(dogFaces[0], dogFaces[1]);
        Win(5);
        co_await MoveLocalToY(dog, -3.8f, 1.5f);
        dog->scale.x *= -1;
        _dogSFX.Play();
        dog->Get<SortingGroup>()->order = 14;
        dog->SetParent(dogTargetPoint);
        TurnTo(dog, 0, 1);
        _boingSFX.Play();
        co_await JumpTo(dog, dogTargetPoint->WorldAt(), 0.5f, 1, 1);
        ReplaceWith(alyxBodies[0], alyxBodies[1]);
        Hide(bone);
        Hide(boneTool);
        Show(treat);
        ComeOut();
    }

    // Who falls into a moon comes out on the other side of it, and flies until something stops him.
    Task<> ComeOut() {
        astronaut->SetWorldAt({4.4f, 0});
        TurnBy(astronaut, 720, 1.1f);
        ScaleTo(astronaut, 0.55f, 0.1f);
        co_await JumpTo(astronaut, cageLocked->object->WorldAt() - Vec2{0, 0.5f}, 0.9f, 1, 1.1f);
        ReplaceWith(cageOpened, cageLocked);
        _boingSFX.Play();
        Answer(astronaut, "cageLocked");
    }
};
