// A baby that keeps its mouth shut. Who cries has it wide open, and somebody in this kitchen can see to that.
#include "game/play/Level.h"

class Level639 : public MainLevelBase {
    FIELD(TriggerEmitter*, pouringMilkIndicatorTE);
    FIELD(Dragger*, spoonDragger, rattle, fish, milk);
    FIELD(SceneObject*, catTransform, babyTransform, catBeatingPoint, catHappyPoint, catEatingView, catWalkingViewAngry, catBeatingView, catHappyView,
          babyNormalFace, babyCryingFace, babyOpenMouthFace, babyCloseMouthFace, motherFace, motherShockedFace, motherHappyFace, foodOnSponge,
          pourMilkAnimation, pouredMilkView, returningMilkCupView, spoonPoint);
    FIELD(SoundGroup, pourSFX, hissSFX, rattleSFX, crySFX, yumSFX);

    void OnStart() override {
        pouringMilkIndicatorTE->OnEnter("CustomTag1", [this](Collider& milk) {
            Hide(milk.object);
            PourMilk();
        });
        fish->onDragEnded += [this] {            // dipped into the glass
            if (milk->object->IsShown() && Distance(fish->object->WorldAt(), milk->object->WorldAt()) < 0.7f) Hide(milk), PourMilk();
        };
        // What is given back makes nobody really cross.
        GiveBack(rattle, motherFace, "He knows you'll give it back. You're too nice!");
        GiveBack(fish, catEatingView, "You bring it back, and dry? Then I needn't be cross.");
    }

    void GiveBack(Dragger* loot, SceneObject* who, const char* words) {
        loot->onDragEnded += [loot, who, words] {
            if (loot->isActive && Distance(loot->object->WorldAt(), loot->InitialPosition) > 0.3f) Say(who, words);
        };
    }

    Task<> PourMilk() {
        spoonDragger->CancelDrag(true);
        spoonDragger->isActive = rattle->isActive = fish->isActive = false;
        Show(pourMilkAnimation);
        pourSFX.Play();
        co_await Seconds(1);
        Hide(pourMilkAnimation);
        Show(pouredMilkView);
        AnswerLater(fish);
        Show(returningMilkCupView);
        Say(catEatingView, "My fish!");
        co_await Seconds(1);
        CatGoToBaby();
    }

    Task<> CatGoToBaby() {
        ReplaceWith(catEatingView, catWalkingViewAngry, false);
        hissSFX.Play();
        co_await MoveTo(catTransform, catBeatingPoint->WorldAt(), 1.5f);
        ReplaceWith(motherFace, motherShockedFace, false);
        ReplaceWith(catWalkingViewAngry, catBeatingView, false);
        Hide(rattle);
        rattleSFX.Play();
        Say(catBeatingView, "My fish, your rattle.");
        MakeBabyCry();
    }

    Task<> MakeBabyCry() {
        MoveBy(babyTransform, {-0.2f, 0}, 1);
        MoveBy(catTransform, {-0.2f, 0}, 1);
        ReplaceWith(babyNormalFace, babyCryingFace, false);
        crySFX.Play();
        co_await Seconds(1.5f);
        ReplaceWith(babyCryingFace, babyOpenMouthFace, false);
        CatGoToHappyPoint();
        MoveTo(spoonDragger, spoonPoint->WorldAt(), 0.5f).SetDelay(0.7f);
        co_await Seconds(1.5f);
        Hide(foodOnSponge);
        ReplaceWith(babyOpenMouthFace, babyCloseMouthFace, false);
        ReplaceWith(motherShockedFace, motherHappyFace, false);
        yumSFX.Play();
        MoveBy(spoonDragger, {-0.8f, 0}, 0.4f);
        Say(babyCloseMouthFace, "Mmmh. Carrots!");
        Win(1);
    }

    void CatGoToHappyPoint() {
        ReplaceWith(catBeatingView, catHappyView, false);
        MoveTo(catTransform, catHappyPoint->WorldAt(), 0.8f);
    }
};
