// How screens come, what moves on them, and that nobody has to wait for it.
#include "game/play/GameplayLayout.h"
#include "game/shop/EconomyManager.h"
#include "game/shop/ShopLayout.h"
#include "game/stickers/CollectionDetailsPopup.h"
#include "game/stickers/CollectionsLayout.h"
#include "game/won/LevelSucceedLayout.h"
#include "tests/Game.h"

namespace {
class AliveScreens : public GameTest {
protected:
    void PlayAndWin(int levelNo) {
        Store::Set("phone.notificationPermission", 1);  // nobody asks for it
        LevelManager::StartLevel(levelNo);
        Wait(0.5f);
        LevelManager::FinishLevel(LevelFinishStatus::Success);
        Wait(1.45f);
        party = Get<LevelSucceedLayout>();
    }
    // Where the middle of an icon is drawn.
    static Vec2 SeenAt(const SceneObject* object) {
        for (auto& seen : SeenInOrder())
            if (seen.drawable->object == object) return seen.space.origin;
        return {100, 100};
    }
    // Even under a shade the player sees how many bulbs there are.
    static bool IsBright(const UIBase* screen) {
        SceneObject* counter = screen->object->Find("bulbButton");
        return Input::TopmostAt(counter->WorldAt())->IsInside(counter);
    }
    LevelSucceedLayout* party = nullptr;
};

TEST_F(AliveScreens, WhatStillComesInCanBePressed) {
    Open();
    home->HideAsync();
    home->ShowAsync();
    Wait(0.1f);
    auto* album = home->object->Find("collectionsButton");
    EXPECT_GT(Distance(SeenAt(album), album->WorldAt()), 1);
    KeepFilm("film-home");
    home->HideAsync();
    home->ShowAsync();
    Wait(0.02f);
    Tap(home, "collectionsButton");
    EXPECT_TRUE(Get<CollectionsLayout>()->IsFocused());
}

TEST_F(AliveScreens, WhoHasSeenEnoughOfThePartyTapsAndGoesOn) {
    Open();
    WinLevels(1);
    PlayAndWin(1);                               // once more, so that no bar moves
    Wait(0.3f);
    Tap({0, 0});
    Wait(0.1f);
    Tap(party, "nextLevelButton");
    Wait(0.2f);
    EXPECT_EQ(LevelManager::CurrentLevelNo, 2);
}

TEST_F(AliveScreens, AStickerTakenAtThePartyIsMarkedAndItsBulbsFlyIn) {
    Open();
    auto& prizes = VorlenPointsManager::PrizeList();
    WinLevels(prizes[1].levelNo - 1);
    PlayAndWin(prizes[1].levelNo);
    KeepFilm("film-party", 20);
    Wait(3);
    if (auto* offer = UIManager::ActivePopup()) offer->Close();
    Wait(5);
    auto* taken = party->object->Find("vorlenPointsSlider")->Find("takenIcon");
    EXPECT_FALSE(taken->IsShown());
    Tap(party, "badgeUnlockedButton");
    KeepFilm("film-sticker", 40);
    Wait(7);
    EXPECT_TRUE(IsBright(party));
    Tap(Get<CollectionDetailsPopup>(), "defaultClaimButton");
    EXPECT_EQ(party->object->Find("bulbCountText")->Get<Label>()->text, "50");
    KeepFilm("film-bulbs");
    Wait(1.5f);
    EXPECT_EQ(party->object->Find("bulbCountText")->Get<Label>()->text, std::to_string(50 + prizes[1].bulbAmount));
    EXPECT_TRUE(taken->IsShown());
    KeepPicture("party-taken");
}

TEST_F(AliveScreens, WhoHasTooFewBulbsComesToTheShopAndBack) {
    Open();
    EconomyManager::AddOrSubtractBulb(-40);
    Store::Set("phone.notificationPermission", 1);
    LevelManager::StartLevel(1);
    Wait(0.3f);
    auto* gameplay = Get<GameplayLayout>();
    Tap(gameplay, "hintsButton");
    KeepFilm("film-hints", 5);
    Wait(0.3f);
    EXPECT_TRUE(IsBright(gameplay));
    EconomyManager::AddOrSubtractBulb(2);
    Wait(0.3f);
    EXPECT_EQ(SeenInOrder().back().drawable->object->name, "bulbImagePrefab flying");
    auto* hint = gameplay->object->GetInParts<UnlockHintButton>().back();
    Tap(hint->object->WorldAt());
    Wait(0.3f);
    EXPECT_TRUE(Get<ShopLayout>()->IsFocused());
    Back();
    EXPECT_TRUE(hint->IsOn());
    EXPECT_EQ(Time::scale, 0);
    Back();
    EXPECT_TRUE(gameplay->IsFocused());
    EXPECT_EQ(Time::scale, 1);
}
}
