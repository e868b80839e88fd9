// A flying saucer that fetches a cow. Whatever lies about makes her heavier, until it gives up.
#include "game/play/Level.h"

class Level642 : public MainLevelBase {
    FIELD(TriggerEmitter*, ufoLightTE);
    FIELD(std::vector<Dragger*>, draggableItems);
    FIELD(SceneObject*, ufoTransform, ufoPullingTargetTransform, pullingCowParent, pullingCowParentReleasedTargetPoint, pilot, pullingCow, flash, snapshot);
    FIELD(float, randomCircleRadius) = 0.45f;
    FIELD(SoundGroup, beamSFX, stuckSFX, strainSFX, awaySFX, landSFX);

    float pullingSpeed = 0, scalingSpeed = 0;
    int draggedObjectAmount = 0;
    Task<> pullingCor;

    void OnStart() override {
        ufoLightTE->OnEnter("CustomTag1", [this](Collider& thing) {
            if (auto* dragger = thing.object->Get<Dragger>(); dragger && dragger->isActive && !IsOver) Catch(dragger);
        });
        beamSFX.Play();
        pullingCor = StartCowDrawing();
    }

    Task<> StartCowDrawing() {
        co_await Seconds(1.5f);
        pullingSpeed = (ufoPullingTargetTransform->WorldAt().y - pullingCowParent->WorldAt().y) / 9;
        scalingSpeed = pullingSpeed / 4;
        while (Length(ufoPullingTargetTransform->WorldAt() - pullingCowParent->WorldAt()) > 0.2f) {
            pullingCowParent->SetWorldAt(pullingCowParent->WorldAt() + Vec2{0, pullingSpeed * Time::delta});
            pullingCowParent->scale -= Vec2{1, 1} * (scalingSpeed * Time::delta);
            co_await NextFrame();
        }
        Say(pilot, draggedObjectAmount ? "Phew! A little more, and I'd have dropped her!" : "One cow, to take away! Light as a feather!");
        Fail(0);
    }

    Task<> Catch(Dragger* item) {
        item->CancelDrag(false);
        item->isActive = false;
        stuckSFX.Play();
        int count = ++draggedObjectAmount;
        pullingSpeed = std::max(0.1f, pullingSpeed - 0.1f);
        scalingSpeed = pullingSpeed / 4;
        if (count == 1) Say(pilot, "Hm? She was lighter a moment ago."), MoveBy(ufoTransform, {0, -0.12f}, 0.15f).SetLoops(2, Loop::Yoyo);
        if (count == 2) Say(pilot, "What did that cow have for dinner?");
        if (count == 4) strainSFX.Play(), Say(pilot, "Oof! More power!");
        co_await MoveTo(item, pullingCowParent->WorldAt() + Random::InsideUnitCircle() * randomCircleRadius, 0.2f);
        item->object->SetParent(pullingCowParent);
        item->object->scale = {0.5f, 0.5f};
        if (IsOver || count != int(draggableItems.size())) co_return;
        pullingCor.Cancel();
        pullingCowParent->scale = {1, 1};
        AnimateUfoToWin();
    }

    Task<> AnimateUfoToWin() {
        SceneObject* sky = ufoTransform->Parent();
        pullingCowParent->SetParent(ufoTransform);
        Say(pilot, "Forget it! We'll take a photo.");
        co_await ShakePlace(ufoTransform, 0.4f, {0.2f, 0.2f});
        Show(flash);
        FadeTo(flash->Get<Drawable>(), 0, 0.5f);
        pullingCowParent->SetParent(sky);
        landSFX.Play(0.4f);
        for (Dragger* item : draggableItems) {
            item->object->SetParent(sky);
            item->object->scale = {1, 1};
            item->object->turn = 0;
            item->isActive = true;
            item->ResetPosition();
        }
        MoveTo(pullingCowParent, pullingCowParentReleasedTargetPoint->WorldAt(), 0.5f);
        TurnTo(pullingCowParent, pullingCowParentReleasedTargetPoint->WorldTurn(), 0.5f);
        Hide(ufoLightTE);
        awaySFX.Play();
        MoveBy(ufoTransform, {-5, 0}, 2).SetEase(Ease::Linear);
        ScaleBy(ufoTransform, {-0.4f, -0.4f}, 2).SetEase(Ease::Linear);
        Win(3.4f);
        co_await Seconds(0.7f);
        Show(snapshot);
        TurnBy(snapshot, 20, 0.4f).SetLoops(4, Loop::Yoyo);
        co_await MoveToY(snapshot, -0.2f, 1.4f);
        Say(pullingCow, "Moo! That's only my BOTTOM!");
    }
};
