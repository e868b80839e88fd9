// A pirate who can't swim, a treasure in a pond, and a beaver's dam. A felled tree breaks the dam, and the pond runs dry.
#include "game/play/Level.h"

class Level601 : public MainLevelBase {
    FIELD(TriggerEmitter*, treeTE);
    FIELD(SceneObject*, hittingAxePoint1, axePivotPoint, cutTreeFalling, cutTree, normalTree, dam, brokenDam, duck, beaver, ring, belly);
    FIELD(Dragger*, hittingAxeDragger);
    FIELD(std::vector<Dragger*>, fetchers);      // what one gets things out of a pond with
    FIELD(Picture*, axeSpriteRenderer, treasureSprite);
    FIELD(Toucher*, treasureToucher, gnawer);
    FIELD(std::vector<Drawable*>, waterSprites);
    FIELD(SceneObject*, leftLookingMan, rightLookingMan, rightLookingManSadFace, rightLookingManHappyFace);
    FIELD(SoundGroup, chopSFX, fallSFX, waterSFX, treasureSFX);

    float axeOriginalRotation = 0;

    void OnStart() override {
        treasureToucher->isActive = false;
        axeOriginalRotation = axePivotPoint->WorldTurn();
        treeTE->OnEnter("CustomTag1", [this] {
            if (!Input::IsAt(beaver, 0.4f)) Chop();
        });
        hittingAxeDragger->onDrag += [this] {    // swung at the trunk it need not be let go there
            if (treeTE->isActive && Distance(hittingAxeDragger->object->WorldAt(), treeTE->object->WorldAt()) < 0.6f) Chop();
        };
        hittingAxeDragger->onDragEnded += [this] {       // the little trees are too far from the dam
            Vec2 at = hittingAxeDragger->object->WorldAt();
            if (treeTE->isActive && at.x < 1 && at.y > -1) Answer(treeTE, "poke");
        };
        gnawer->onRelease += [this] {                // he has teeth, but no plans
            if (!brokenDam->IsShown() && treeTE->Get<Collider>()->Contains(Input::At())) Say(beaver, "Fell a tree? With an axe? Show-off.");
        };
        // Dragged to him, or he to it, it has been found as well.
        treasureToucher->onRelease += [this] { Find(); };
        rightLookingMan->Get<Dragger>()->onDragEnded += [this] { if (treasureToucher->isActive) Find(); };
        for (Dragger* fetcher : fetchers)
            fetcher->onDragEnded += [this] {
                if (treasureToucher->isActive && treasureToucher->Get<Collider>()->Contains(Input::At())) Find();
            };
    }

    // Who is quicker than the water gets it as soon as the dam is gone.
    Task<> Find() {
        treasureToucher->isActive = false;
        co_await Until([this] { return brokenDam->IsShown(); });
        ReplaceWith(rightLookingManSadFace, rightLookingManHappyFace);
        JumpTo(rightLookingMan, {-1.5f, -2.75f}, 0.4f, 2, 0.6f);
        FadeTo(treasureSprite, 1, 1);
        treasureSFX.Play();
        Win(3);
        co_await Seconds(0.7f);
        Show(ring);
        co_await JumpTo(ring, belly->WorldAt(), 1.2f, 1, 0.7f);
        Say(rightLookingManHappyFace, "A swim ring! NOW?");
    }

    Task<> Chop() {
        treeTE->isActive = false;
        treasureToucher->isActive = true;
        hittingAxeDragger->CancelDrag(false);
        hittingAxeDragger->isActive = false;
        axeSpriteRenderer->flipX = true;
        co_await MoveTo(axePivotPoint, hittingAxePoint1->WorldAt(), 0.5f);
        chopSFX.Play();
        chopSFX.Play(0.5f);
        co_await TurnTo(axePivotPoint, 20, 0.5f).SetEase(Ease::Linear);
        co_await TurnTo(axePivotPoint, 0, 0.5f).SetEase(Ease::Linear);
        ReplaceWith(normalTree, cutTreeFalling);
        fallSFX.Play(0.4f);
        hittingAxeDragger->ResetPosition();
        TurnTo(axePivotPoint, axeOriginalRotation, 0.5f).OnComplete([this] { axeSpriteRenderer->flipX = false; });
        co_await Seconds(1);
        ReplaceWith(leftLookingMan, rightLookingMan);
        Hide(axePivotPoint);
        ReplaceWith(cutTreeFalling, cutTree);
        ReplaceWith(dam, brokenDam);
        waterSFX.Play();
        AnswerLater(beaver);
        Say(beaver, "My dam! … Oh. A whole tree for me?");
        for (Drawable* water : waterSprites) FadeTo(water, 0, 1);
        MoveLocalBy(duck, {0, -0.35f}, 1);
        AnswerLater(duck);
        co_await Seconds(3);
        if (treasureToucher->isActive) Answer(rightLookingMan, "poke");
    }
};
