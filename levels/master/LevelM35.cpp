// Everything red, from the smallest to the biggest. The biggest hides its red under a green rind.
#include "game/play/Level.h"

class LevelM35 : public MainLevelBase {
    FIELD(Dragger*, knife);
    FIELD(TriggerEmitter*, watermelonTriggerEmitter);
    FIELD(Toucher*, watermelonRight, watermelonLeft);
    FIELD(Picture*, watermelonJuice);
    FIELD(SceneObject*, watermelonOpen, salad, tie);
    FIELD(std::vector<Toucher*>, correctOrder);
    FIELD(CharacterAnimController*, painter);
    FIELD(SoundGroup, cutSFX, tapSFX, wrongSFX, winSFX);

    size_t _next = 0;
    bool _isWarned = false;

    void OnStart() override {
        watermelonTriggerEmitter->OnEnter("CustomTag1", [this] {
            if (knife->IsDragging) Cut();
        });
        knife->onDragEnded += [this] {           // a tap will do, when only the melon is left
            if (_next == 3 && knife->WayFromHome() < 0.1f && watermelonTriggerEmitter->object->IsShown()) Cut();
        };
        watermelonJuice->GetOrAdd<Toucher>()->onPress += [this] {    // it is one melon
            if (watermelonRight->isActive && watermelonRight->Get<Collider>()->IsOn()) Tap(watermelonRight);
        };
        for (Toucher* fruit : correctOrder) fruit->onPress += [this, fruit] { Tap(fruit); };
    }

    // A finger drawn right through the melon is a knife, too.
    void OnFrame() override {
        if (!watermelonTriggerEmitter->object->IsShown()) return;
        if (knife->IsDragging) {                 // nor need a knife stop in it
            if (Distance(knife->object->WorldAt(), watermelonTriggerEmitter->object->WorldAt()) < 0.4f) Cut();
            return;
        }
        for (auto& touch : Input::Touches()) {
            Vec2 middle = (touch.startedAt + touch.at) / 2;
            if (Distance(touch.startedAt, touch.at) > 0.7f && Distance(middle, watermelonTriggerEmitter->object->WorldAt()) < 0.75f) return void(Cut());
        }
    }

    Task<> Cut() {
        Hide(knife);
        Hide(watermelonTriggerEmitter);
        watermelonRight->isActive = watermelonLeft->isActive = _next == 3;  // whoever waits for it needn't wait longer
        Show(watermelonOpen);
        cutSFX.Play();
        auto fall = [](Toucher* half, float side) {
            MoveLocalToX(half, side, 0.5f).SetEase(Ease::OutBack).From();
            return TurnTo(half, 90 * side, 0.5f).SetEase(Ease::OutBack).From();
        };
        ScaleTo(watermelonJuice, 0, 0.5f).From();
        fall(watermelonLeft, -1);
        co_await fall(watermelonRight, 1);
        watermelonRight->isActive = watermelonLeft->isActive = true;
    }

    void Tap(Toucher* fruit) {
        if (IsOver) return;
        bool isRight = correctOrder[_next]->object->tag == fruit->object->tag;
        if (!isRight && !std::exchange(_isWarned, true)) {
            wrongSFX.Play();
            ShakePlace(fruit, 0.3f, {0.06f, 0});
            Say(painter, "Small ones first! That's one mistake.");
            return;
        }
        fruit->Get<Collider>()->SetEnabled(false);
        FadeTo(fruit->Get<Drawable>(), 0.1f, 0.1f);
        ++_next;
        if (!isRight) {
            wrongSFX.Play();
            Say(painter, "From small to big, I said!");
            painter->PlayAnim("wrong");
            Fail(0.8f, fruit->object->WorldAt());
            return;
        }
        tapSFX.Play();
        for (Toucher* other : {watermelonLeft, watermelonRight})   // one tap takes both halves
            if (fruit->object->tag == other->object->tag && other->Get<Collider>()->IsOn()) return Tap(other);
        if (_next == 3 && !watermelonOpen->IsShown()) Say(painter, "And where's the biggest red one?");
        if (_next < correctOrder.size()) return;
        FadeTo(watermelonJuice, 0.1f, 0.1f);
        painter->PlayAnim("cheering");
        ReplaceWith(watermelonOpen, salad, false);
        ScaleTo(salad, 0, 0.4f).From().SetEase(Ease::OutBack);
        winSFX.Play();
        tie->Get<Drawable>()->order = 7;         // he did say everything red
        JumpTo(tie, salad->WorldAt() + Vec2{-0.1f, 0.75f}, 1, 1, 0.7f);
        Say(painter, "My tie, too!");
        Win(1.6f);
    }
};
