// The bullseye is a mouse, asleep under a yellow blanket. She goes only when she has been disturbed three times, or for cheese.
#include "game/play/Level.h"

class Level95 : public MainLevelBase {
    FIELD(Dragger*, aimBoard);
    FIELD(SceneObject*, aimBoardTarget, arrowTarget);
    FIELD(Toucher*, mouse);
    FIELD(TriggerEmitter*, nose, scent);      // cheese that only passes counts, too
    FIELD(Dragger*, cheese);
    FIELD(SceneObject*, arrow, mouseTarget, yotto, asleep, awake, blanket);
    FIELD(SoundGroup, mouseSFX, arrowSFX);

    int _counter = 0;                            // how often she was disturbed
    bool _isMouseFall = false;

    void OnCreate() override {
        mouse->onPress += [this] { Disturb(); };
        mouse->onRelease += [this] {             // pulled out of bed
            if (Input::IsAt(cheese, 0.9f)) SendAway();
            else if (_counter == 2 && !Input::IsAt(mouse, 0.6f)) Disturb();
        };
        mouse->Get<ShakeDetector>()->onShake += [this] { SendAway(); };
        for (TriggerEmitter* smells : {nose, scent}) smells->OnEnter("CustomTag1", [this] {
            if (_isMouseFall || !mouse->isActive) return;
            aimBoard->isActive = mouse->isActive = cheese->isActive = false;
            cheese->CancelDrag();
            cheese->object->SetParent(mouse->object);  // she takes it along
            MoveLocalTo(cheese, {-0.45f, -0.05f}, 0.2f);
            Leave();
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
        WakeUp();
        if (++_counter < 3) Say(mouse, _counter == 1 ? "Hey, my blanket!" : "Five more minutes!");
        else aimBoard->isActive = mouse->isActive = false;
        co_await ShakePlace(mouse, 0.2f, {0.05f, 0.05f}, 10, 90);
        if (!mouse->isActive) Leave();
    }

    void SendAway() {
        if (_isMouseFall || !mouse->isActive) return;
        aimBoard->isActive = mouse->isActive = false;
        Leave();
    }

    void WakeUp() {
        if (!asleep->IsShown()) return;
        ReplaceWith(asleep, awake);
        blanket->SetParent(nullptr);
        MoveToY(blanket, -3.25f, 0.6f).SetEase(Ease::InSine);
        ScaleTo(blanket, {1.5f, 0.35f}, 0.6f).SetEase(Ease::InQuad);  // only a blanket
    }

    Task<> Leave() {
        if (std::exchange(_isMouseFall, true)) co_return;
        WakeUp();
        mouse->Get<Collider>()->SetEnabled(false);  // the target behind her is free now
        mouseSFX.Play();
        aimBoard->isActive = true;               // the arrow flies longer than she falls
        MoveTo(mouse, mouseTarget->WorldAt(), 1).SetEase(Ease::Linear);
        co_await TurnBy(mouse, -360, 1).SetEase(Ease::Linear);
        mouse->object->SetParent(mouseTarget);
    }

    void Shoot() {
        aimBoard->isActive = mouse->isActive = false;
        JumpTo(arrow, arrowTarget->WorldAt(), 0.5f, 1, 1).SetEase(Ease::Linear);
        TurnTo(arrow, 0, 1).SetEase(Ease::Linear);
        arrowSFX.Play();
        if (_isMouseFall) {
            Win(3);
            SitDown();
            return;
        }
        WakeUp();
        Say(mouse, "Hey! I'm sleeping here!");
        Fail(2);
    }

    // What sticks in a wall is a bench.
    Task<> SitDown() {
        co_await Seconds(1.1f);
        cheese->isActive = false;
        mouse->object->SetParent(nullptr);
        cheese->object->SetParent(nullptr);
        JumpTo(cheese, arrow->WorldAt() + Vec2{-0.3, 0.3}, 0.8f, 1, 0.7f);
        co_await JumpTo(mouse, arrow->WorldAt() + Vec2{0.25, 0.4}, 1, 1, 0.7f);
        Say(mouse, "Ah, a bench!");
    }
};
