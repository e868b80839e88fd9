// What the game asks and tells between levels, and what becomes of each answer.
#include "engine/Files.h"
#include "game/master/MasterBadgePopup.h"
#include "game/master/MasterRewardPopup.h"
#include "game/notifications/PreNotificationPopup.h"
#include "game/offers/ATTPopups.h"
#include "game/offers/RateUsPopup.h"
#include "game/play/LevelFile.h"
#include "game/shop/EconomyManager.h"
#include "game/ui/NoInternetConnectionPopup.h"
#include "game/won/LevelSucceedLayout.h"
#include "tests/Game.h"

namespace {
// Plays the screens that come up between levels the way a player would, by taps, Back and waiting,
// and checks which screen has the focus and how many bulbs the wallet holds after each answer.
// Each test opens the game first and only then looks up its popups, because they belong to the
// scene that is open. Waits stand between an action and its check, since popups appear and leave
// over several frames. What an answer leaves behind is read from the player's own folder.
class PromptScreens : public GameTest {
protected:
    ~PromptScreens() override { Files::fetched.clear(); }
    // The half second gives a popup that the level brings along time to take the focus before a
    // test looks for it.
    void StartLevel(int levelNo) {
        LevelManager::StartLevel(levelNo);
        Wait(0.5f);
    }
};

TEST_F(PromptScreens, ARatingIsAskedForUntilThereIsOne) {
    Open();
    auto* popup = Get<RateUsPopup>();
    // The neighbours of level 4 show that the question comes at certain levels, and not from level
    // 4 on.
    for (int levelNo : {3, 5}) {
        RateUsPopup::TryShow(levelNo);
        EXPECT_FALSE(popup->IsVisible());
    }
    RateUsPopup::TryShow(4);
    Wait(0.3f);
    ASSERT_TRUE(popup->IsFocused());
    KeepPicture("rate");
    Tap(popup, "submitButton");                  // without a star
    EXPECT_TRUE(popup->IsFocused());
    // Leaving without a rating doesn't settle the matter: level 12 asks again below.
    Back();

    RateUsPopup::TryShow(12);
    Wait(0.3f);
    Tap(popup, "stars5");
    // The later tap replaces the earlier one, so the saved review has to begin with 2 stars and
    // not with 5.
    Tap(popup, "stars2");
    KeepPicture("rate-2");
    Tap(popup, "submitButton");
    Wait(0.3f);
    KeepPicture("review");
    Answer("yesButton");
    Wait(0.3f);
    EXPECT_TRUE(home->IsFocused());
    EXPECT_TRUE(Files::Read(player.folder / "reviews.jsonl").starts_with("{\"stars\":2"));
    // Level 4 did ask before, so only the saved rating can keep it silent now.
    RateUsPopup::TryShow(4);
    EXPECT_FALSE(popup->IsVisible());
}

TEST_F(PromptScreens, WithoutAReviewTheStorePageOpens) {
    Open();
    // With no network, submitting leads to the store page in place of the review question.
    InternetConnectionChecker::isNetworkReachable = [] { return false; };
    RateUsPopup::TryShow(4);
    Wait(0.3f);
    Tap(Get<RateUsPopup>(), "stars5");
    Tap(Get<RateUsPopup>(), "submitButton");
    Wait(0.5f);
    EXPECT_EQ(Scene::sheet->Find("words")->Get<Label>()->text, "https://example.org/bulbs");
}

TEST_F(PromptScreens, NotificationsAreAskedForOnceALevelAndPaidWhenTheyAreAllowed) {
    Open();
    // Levels 3, 7 and 10 are started below, so the nine before the last are won beforehand.
    WinLevels(9);
    auto* popup = Get<PreNotificationPopup>();
    StartLevel(3);
    ASSERT_TRUE(popup->IsFocused());
    EXPECT_FALSE(popup->object->Find("rewardHolder")->IsShown());
    KeepPicture("notifications");
    Tap(popup, "denyButton");
    Wait(0.3f);
    // A refusal holds for this level only: level 3 stays silent the second time, while level 7
    // asks again.
    StartLevel(3);
    EXPECT_FALSE(popup->IsVisible());

    StartLevel(7);
    ASSERT_TRUE(popup->IsFocused());
    KeepPicture("notifications-reward");
    Tap(popup, "allowButton");
    // Allowing brings up a second question. A no there leaves the popup open and the wallet at 50;
    // only the yes adds 100.
    Answer("noButton");
    EXPECT_TRUE(popup->IsFocused());
    EXPECT_EQ(EconomyManager::BulbCount(), 50);
    Tap(popup, "allowButton");
    Answer("yesButton");
    EXPECT_FALSE(popup->IsVisible());
    EXPECT_EQ(EconomyManager::BulbCount(), 150);
    StartLevel(10);
    EXPECT_FALSE(popup->IsVisible());
}

TEST_F(PromptScreens, TheMasterRewardWaitsForItsPlayer) {
    int last = LevelManager::TotalLevelCount(LevelType::Master);
    Open();
    EXPECT_FALSE(home->object->Find("masterBadgeButton")->IsShown());
    WinLevels(last, LevelType::Master);
    // The win screen is started by hand, so the current number, ID and type are set first, as if
    // the last master level had just been played.
    LevelManager::CurrentLevelNo = last;
    LevelManager::CurrentLevelID = LevelFile::IdOf(LevelType::Master, last);
    LevelManager::SetLevelType(LevelType::Master);
    Get<LevelSucceedLayout>()->Init(true);
    Wait(6);
    Tap(Get<LevelSucceedLayout>(), "nextLevelButton");
    auto* reward = Get<MasterRewardPopup>();
    auto* badge = Get<MasterBadgePopup>();
    Wait(1);
    EXPECT_TRUE(reward->IsFocused());
    Open();                                      // left without it
    // Opening again builds new popups, so the pointers from before must not be used any longer.
    reward = Get<MasterRewardPopup>(), badge = Get<MasterBadgePopup>();
    Back();
    ASSERT_TRUE(reward->IsFocused());
    Wait(6);
    KeepPicture("master-reward");
    Tap(reward, "defaultClaimButton");
    // A second tap must not pay again: the wallet shows 550 here and still does after the last
    // start.
    Tap(reward, "defaultClaimButton");
    EXPECT_EQ(EconomyManager::BulbCount(), 550);
    Wait(4);
    ASSERT_TRUE(badge->IsFocused());
    KeepPicture("master-badge");
    auto pictures = player.folder / "Pictures";
    // The variable is set just around the tap, so that the shared picture lands in the test's
    // folder, which is removed with the player.
    setenv("XDG_PICTURES_DIR", pictures.c_str(), 1);
    Tap(badge, "defaultShareButton");
    unsetenv("XDG_PICTURES_DIR");
    EXPECT_TRUE(std::filesystem::exists(pictures / "MasterBadge.png"));
    Tap(badge, "continueButton");
    Wait(1);
    EXPECT_TRUE(home->IsFocused());
    KeepPicture("home-master");
    Tap(home, "masterBadgeButton");
    Wait(4);
    EXPECT_TRUE(badge->IsFocused());
    Tap(badge, "continueButton");
    Open();
    Wait(1);
    EXPECT_TRUE(home->IsFocused());
    EXPECT_EQ(EconomyManager::BulbCount(), 550);
}

TEST_F(PromptScreens, TheWatcherOfTheConnectionCanBeSentAway) {
    Open();
    InternetConnectionChecker::isNetworkReachable = [] { return false; };
    auto* popup = Get<NoInternetConnectionPopup>();
    InternetConnectionChecker::CheckConnection();
    Wait(0.5f);
    ASSERT_TRUE(popup->IsFocused());
    KeepPicture("no-internet-watcher");
    Tap(popup, "gotItButton");                   // tries again
    Wait(1);
    ASSERT_TRUE(popup->IsFocused());
    Tap(popup, "closeButton");
    Wait(1);
    EXPECT_TRUE(home->IsFocused());
    // Once the popup is closed, a level can run although the network is still unreachable.
    StartLevel(1);
    EXPECT_TRUE(LevelManager::IsLevelRunning());
}

TEST_F(PromptScreens, TheOfferToAllowTrackingPaysOnlyWhoTakesIt) {
    Open();
    auto* offer = Get<ATTPermissionPopup>();
    auto* reward = Get<ATTRewardPopup>();
    // The second round shows that closing the offer doesn't stop it from being shown again.
    for (int i = 0; i < 2; ++i) {
        offer->ShowAsync();
        Wait(0.75f);
        KeepPicture("tracking");
        Tap(offer, "closeButton");
        Wait(0.3f);
        EXPECT_TRUE(home->IsFocused());
    }
    reward->ShowAsync();
    Wait(0.3f);
    KeepPicture("tracking-reward");
    Back();
    EXPECT_EQ(EconomyManager::BulbCount(), 50);
    reward->ShowAsync();
    Wait(0.3f);
    Tap(reward, "claimButton");
    // The first tap pays 100 on top of 50; the second must change nothing.
    Tap(reward, "claimButton");
    EXPECT_EQ(EconomyManager::BulbCount(), 150);
}
}
