// A baby that keeps its mouth shut. Who cries has it wide open, and somebody in this kitchen can see to that.
#include "game/play/Level.h"

class Level639 : public MainLevelBase {
    FIELD(TriggerEmitter*, pouringMilkIndicatorTE);
    FIELD(Dragger*, spoonDragger, rattle, fish, milk);
    FIELD(SceneObject*, strip, splash);
    FIELD(SceneObject*, catTransform, babyTransform, catBeatingPoint, catHappyPoint, catEatingView, catWalkingViewAngry, catBeatingView, catHappyView,
          babyNormalFace, babyCryingFace, babyOpenMouthFace, babyCloseMouthFace, motherFace, motherShockedFace, motherHappyFace, foodOnSponge,
          pourMilkAnimation, pouredMilkView, returningMilkCupView, spoonPoint);
    FIELD(SoundGroup, pourSFX, hissSFX, rattleSFX, crySFX, yumSFX);

    void OnStart() override {
        pouringMilkIndicatorTE->OnEnter("CustomTag1", [this](Collider& milk) {
            Hide(milk.object);
            PourMilk();
        });
        fish->onDragEnded += [this] {
            if (!fish->isActive) return;
            if (Distance(fish->object->WorldAt(), milk->object->WorldAt()) < 0.7f) Dip(milk->object->WorldAt() + Vec2{0, 0.5f});
            else if (Distance(fish->object->WorldAt(), strip->WorldAt()) < 0.9f) Dip(strip->WorldAt() + Vec2{-0.1f, 0.4f});
            else GiveBack(fish, catEatingView, "You bring it back, and dry? Then I needn't be cross.");
        };
        rattle->onDragEnded += [this] {
            if (Distance(rattle->object->WorldAt(), catTransform->WorldAt()) < 0.9f) Say(rattle, "Only somebody really cross would keep it.");
            else GiveBack(rattle, motherFace, "He knows you'll give it back. You're too nice!");
        };
    }

    // What is given back makes nobody really cross.
    void GiveBack(Dragger* loot, SceneObject* who, const char* words) {
        if (loot->isActive && loot->WayFromHome() > 0.3f) Say(who, words);
    }

    void TakeNothingMore() {
        spoonDragger->CancelDrag(true);
        spoonDragger->isActive = rattle->isActive = fish->isActive = milk->isActive = false;
    }

    // In the glass or under the tap it gets wet, too.
    Task<> Dip(Vec2 place) {
        TakeNothingMore();
        MoveTo(fish, place, 0.2f);
        Show(splash);
        pourSFX.Play();
        co_await Seconds(1);
        MissFish();
    }

    Task<> PourMilk() {
        TakeNothingMore();
        Show(pourMilkAnimation);
        pourSFX.Play();
        co_await Seconds(1);
        Hide(pourMilkAnimation);
        Show(pouredMilkView);
        Show(returningMilkCupView);
        MissFish();
    }

    Task<> MissFish() {
        AnswerLater(fish);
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
