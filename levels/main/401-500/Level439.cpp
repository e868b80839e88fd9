// A painted mouse without a tail. The cat only believes in whole ones.
#include "game/play/Level.h"

class Level439 : public MainLevelBase {
    FIELD(Collider*, swipeConstraint);
    FIELD(Dragger*, lineDragger);
    FIELD(Picture*, line);
    FIELD(Swiper*, canvas);
    FIELD(SceneObject*, sleepingCat, awakeCat, sketch, painter);
    FIELD(SoundGroup, _brushSFX, _meowingSFX);

    // A finger that draws the tail takes the pencil along, also when it begins on the mouse.
    Task<> DrawWithFinger() {
        co_await Until([] { return !Input::IsDown() || Input::At().x < 0.5f; });
        Vec2 finger = Input::At();
        if (IsOver || finger.x > 0.6f || std::abs(finger.y - lineDragger->object->WorldAt().y) > 0.8f) co_return;
        _brushSFX.Play();
        MoveToX(lineDragger, -2.2f, 0.8f);
    }

    float totalAmount = 0, swipedAmount = 0, percentage = 0;

    void OnStart() override {
        totalAmount = swipeConstraint->WorldBounds().Size().x;
        canvas->onSwiped += [this] { if (!IsOver) Answer(lineDragger, "poke"); };    // nobody draws without a pencil
        for (auto& direction : canvas->swipeOptions) direction.onSwiped += [this] { DrawWithFinger(); };
        lineDragger->onDragStarted += [this] { _brushSFX.Play(); };
        lineDragger->onDragEnded += [this] {
            if (IsOver) return;
            bool isLevel = std::abs(Input::At().y - lineDragger->object->WorldAt().y) < 0.9f;
            if (percentage > 0.05f && isLevel) Say(sketch, "Longer! I'm no hamster.");
            else Answer(lineDragger, "poke");    // pulled up, or to the right
        };
    }

    void OnFrame() override {
        if (IsOver || !(lineDragger->IsDragging || Tweens::IsMoving(lineDragger))) return;
        swipedAmount = swipeConstraint->WorldBounds().max.x - lineDragger->object->WorldAt().x;
        percentage = std::clamp(swipedAmount / totalAmount, 0.0f, 1.0f);
        line->SetSize({std::max(0.01f, totalAmount * percentage), 0.3f});  // what is drawn is drawn from the mouse
        if (percentage <= 0.45f) return;
        Tweens::Kill(lineDragger);
        lineDragger->CancelDrag(false);
        lineDragger->isActive = false;
        WakeUpCat();
    }

    void WakeUpCat() {
        ReplaceWith(sleepingCat, awakeCat, false);
        _meowingSFX.Play();
        Say(awakeCat, "MOUSE!");
        Win(4.4f);
        Chase();
    }

    // Whole mice can run.
    Task<> Chase() {
        co_await Seconds(1.1f);
        Say(sketch, "Eek! I take it back!");
        Hide(lineDragger);
        line->object->SetParent(sketch);
        co_await JumpTo(sketch, {1.9f, -2.3f}, 0.6f, 1, 0.7f);
        JumpTo(sketch, {8.5f, -2.3f}, 0.3f, 6, 1.8f);   // with all of its tail
        painter->GetInParts<CharacterAnimController>()[0]->PlayAnim("surprised");
        co_await Seconds(0.3f);
        co_await JumpTo(awakeCat, {5, -2.25f}, 0.5f, 3, 1.4f);
        Say(painter, "Come back! I haven't signed you yet!");
    }
};
