// A mouse sits on the bullseye. It goes only when it has been disturbed three times.
#include "game/play/Level.h"

class Level95 : public MainLevelBase {
    FIELD(Dragger*, aimBoard);
    FIELD(SceneObject*, aimBoardTarget, arrowTarget);
    FIELD(Toucher*, mouse);
    FIELD(TriggerEmitter*, nose);
    FIELD(Dragger*, cheese);
    FIELD(SceneObject*, arrow, mouseTarget, yotto);
    FIELD(SoundGroup, mouseSFX, arrowSFX);

    int _counter = 0;                            // how often she was disturbed
    bool _isMouseFall = false;

    void OnCreate() override {
        mouse->onPress += [this] { Disturb(); };
        nose->OnEnter("CustomTag1", [this](Collider& cheese) {
            if (_isMouseFall || !mouse->isActive) return;
            cheese.Get<Dragger>()->CancelDrag();
            aimBoard->isActive = mouse->isActive = false;
            Leave();                             // after her cheese
        });
        cheese->onDragEnded += [this] {
            if (mouse->isActive && Distance(cheese->object->WorldAt(), mouse->object->WorldAt()) < 2) Say(mouse, "Sniff … closer!");
        };
        aimBoard->onDrag += [this] {
            if (aimBoard->isActive && aimBoard->object->WorldAt().y >= aimBoardTarget->WorldAt().y) Shoot();
        };
        aimBoard->onDragEnded += [this] {
            if (aimBoard->isActive) Answer(yotto, "poke");
        };
    }

    Task<> Disturb() {
        if (++_counter < 3) Say(mouse, _counter == 1 ? "I'm watching!" : "Shhh!");
        else aimBoard->isActive = mouse->isActive = false;
        co_await ShakePlace(mouse, 0.2f, {0.05f, 0.05f}, 10, 90);
        if (!mouse->isActive) Leave();
    }

    Task<> Leave() {
        mouseSFX.Play();
        MoveTo(mouse, mouseTarget->WorldAt(), 1).SetEase(Ease::Linear);
        co_await TurnBy(mouse, -360, 1).SetEase(Ease::Linear);
        mouse->object->SetParent(mouseTarget);
        aimBoard->isActive = _isMouseFall = true;
    }

    void Shoot() {
        aimBoard->isActive = mouse->isActive = false;
        JumpTo(arrow, arrowTarget->WorldAt(), 0.5f, 1, 1).SetEase(Ease::Linear);
        TurnTo(arrow, 0, 1).SetEase(Ease::Linear);
        arrowSFX.Play();
        if (_isMouseFall) return Win(2);
        Say(mouse, "Hey! I'm sitting here!");
        Fail(2);
    }
};
