// Two discs in pieces. The missing ones are in use as a moon, a mushroom and a bowl.
#include "game/play/Level.h"

class LevelD37 : public MainLevelBase {
    FIELD(TriggerEmitter*, blueLeftPartIndicator, redBottomPartIndicator, redUpperPartIndicator, aboveRedIndicator);
    FIELD(SceneObject*, blueLeftPartPlacedView, redBottomPartPlacedView, redUpperPartPlacedView);
    FIELD(SceneObject*, completedBlueCircleView, completedRedCircleView, redGuy, lemonHalf, stem);
    FIELD(std::vector<Toucher*>, guys);
    FIELD(std::vector<Dragger*>, missingParts);
    FIELD(std::vector<SceneObject*>, blueCircleParts, redCircleParts);
    FIELD(SoundGroup, placeSFX, wholeSFX, rollSFX);

    bool redCircleBottomCompleted = false, redCircleUpperCompleted = false, blueCircleLeftCompleted = false;
    bool redUpperPartCanBePlaced = false;
    SceneObject* _tapped = nullptr;              // the next tap says whose it is
    SceneObject* _waiting = nullptr;             // the upper part, brought before there was room: it comes by itself when there is

    void OnStart() override {
        blueLeftPartIndicator->OnEnter("CustomTag1", [this](Collider& part) {
            Place(part.object, blueLeftPartPlacedView, blueCircleLeftCompleted);
        });
        redUpperPartIndicator->OnExit("CustomTag4", [this] {
            redUpperPartCanBePlaced = true;
            AnswerLater(redGuy);
            if (_waiting) Place(_waiting, redUpperPartPlacedView, redCircleUpperCompleted);
        });
        redUpperPartIndicator->OnEnter("CustomTag4", [this] { redUpperPartCanBePlaced = false; });
        for (TriggerEmitter* place : {redUpperPartIndicator, redBottomPartIndicator, aboveRedIndicator}) {  // both know where they belong
            place->OnEnter("CustomTag2", [this](Collider& part) {
                Place(part.object, redBottomPartPlacedView, redCircleBottomCompleted);
            });
            place->OnEnter("CustomTag3", [this](Collider& part) {
                if (redUpperPartCanBePlaced) return void(Place(part.object, redUpperPartPlacedView, redCircleUpperCompleted));
                _waiting = part.object;
                Answer(redGuy, "mushroomCap");
            });
        }
        for (Dragger* part : missingParts) part->onDragEnded += [this, part] {
            _tapped = part->WayFromHome() < 0.7f ? part->object : nullptr;
        };
        for (Toucher* guy : guys) guy->onClick += [this, guy] {
            SceneObject* part = std::exchange(_tapped, nullptr);
            if (part && part->Get<Dragger>()->isActive) DragByItself(part->WorldAt(), guy->object->WorldAt());
        };
    }

    Task<> Place(SceneObject* part, SceneObject* placed, bool& isCompleted) {
        if (!std::exchange(part->Get<Dragger>()->isActive, false)) co_return;
        part->Get<Dragger>()->CancelDrag();
        TurnTo(part, 0, 0.2f);
        co_await MoveTo(part, placed->WorldAt(), 0.2f);
        ReplaceWith(part, placed);
        placeSFX.Play();
        isCompleted = true;
        if (blueCircleLeftCompleted) Complete(completedBlueCircleView, blueCircleParts);
        if (redCircleBottomCompleted && redCircleUpperCompleted) Complete(completedRedCircleView, redCircleParts);
        if (!blueCircleLeftCompleted || !redCircleBottomCompleted) co_return;
        if (redCircleUpperCompleted) CoverStem();
        else Answer(redGuy, redUpperPartCanBePlaced ? "poke" : "mushroomCap");  // no gap is left, but he isn't red all over
    }

    // Somebody else still has a cold head. And what is round doesn't stay where it is.
    Task<> CoverStem() {
        Win(6.6f);
        co_await Seconds(0.8f);
        TurnTo(lemonHalf, 0, 0.5f);
        co_await JumpTo(lemonHalf, stem->WorldAt() + Vec2{0, 0.6f}, 1, 1, 0.6f);
        placeSFX.Play();
        Answer(stem, "lemonHalf");
        co_await Seconds(1.5f);
        for (SceneObject* ball : {completedBlueCircleView, completedRedCircleView}) MoveToY(ball, -1.7f, 0.6f).SetEase(Ease::OutBounce);
        co_await Seconds(0.6f);
        rollSFX.Play();
        RollRound(completedBlueCircleView, -0.3f);
        co_await RollRound(completedRedCircleView, 1.65f);
        Say(completedRedCircleView, "Help! I'm TOO round!");
    }

    // Out on the right, and in again from the left.
    Task<> RollRound(SceneObject* ball, float end) {
        TurnBy(ball, -1440, 2.8f).SetEase(Ease::InOutQuad);
        co_await MoveBy(ball, {6.5f, 0}, 1.4f).SetEase(Ease::InQuad);
        ball->SetWorldAt({end - 6.5f, ball->WorldAt().y});
        MoveToX(ball, end, 1.4f).SetEase(Ease::OutQuad);
        co_await Seconds(0.6f);
    }

    void Complete(SceneObject* circle, const std::vector<SceneObject*>& parts) {
        if (circle->IsShown()) return;
        wholeSFX.Play();
        Show(circle);
        for (SceneObject* part : parts) Hide(part);
    }
};
