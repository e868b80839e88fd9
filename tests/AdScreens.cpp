// An evening with advertisements, with nothing but a finger.
#include "engine/touch/Steps.h"
#include "game/GameManager.h"
#include "game/ads/DravikGdprManager.h"
#include "game/ads/MyAdManager.h"
#include "game/challenge/LevelChallengeManager.h"
#include "game/offers/MyIAPOffersManager.h"
#include "game/play/GameplayLayout.h"
#include "game/settings/SettingsLayout.h"
#include "game/shop/EconomyManager.h"
#include "game/shop/ShopLayout.h"
#include "game/won/LevelSucceedLayout.h"
#include "services/DravikCountdownManager.h"
#include "services/Protected.h"
#include "tests/Game.h"

namespace {
class AdScreens : public GameTest {
protected:
    ~AdScreens() override {
        Settings::Get() = {};
        Clock::shift = std::chrono::milliseconds(0);
    }
    static void Do(const Node& steps) {
        StepPlayer player(steps);
        while (player.Frame()) Engine::Frame(1 / 60.f);
    }
    static void Do(const std::string& steps) { Do(Node::Parse(steps, "steps")); }
    static void Start() {
        Engine::Reset();
        Store::Load();
        GameManager::Start();
    }
};

TEST_F(AdScreens, ConsentBannerPageBetweenLevelsAndReward) {
    Settings::Get().ads.consent = ConsentAnswer::Ask;
    Store::Set("phone.notificationPermission", 1);
    WinLevels(5);
    for (auto& prize : VorlenPointsManager::PrizeList())
        if (prize.levelNo <= 5) VorlenPointsManager::CollectPrize(prize, false);
    Start();
    Wait(0.5f);
    KeepPicture("ads-consent");
    EXPECT_FALSE(MyAdManager::IsRewardedAdReady());
    Answer("accept");
    EXPECT_TRUE(DravikGdprManager::Privacy().isPersonal);
    Do("- tap: main/button");
    Wait(1);
    ASSERT_EQ(LevelManager::CurrentLevelNo, 6);
    EXPECT_GT(Engine::strip, 0);
    KeepPicture("ads-level");

    int bulbs = EconomyManager::BulbCount();
    Do("- tap: watchRewardedAd");
    Wait(0.5f);
    KeepPicture("ads-page");
    Tap(Scene::sheet->Find("cross")->WorldAt());
    Wait(0.1f);
    KeepPicture("ads-asks");
    Tap(Scene::sheet->Find("stay")->WorldAt());
    Watch();
    EXPECT_EQ(EconomyManager::BulbCount(), bulbs + 25);

    Do(LevelFile::Load("6").win);
    SeeTheEnd();
    Wait(3);
    KeepPicture("ads-between");
    Watch();
    Wait(7);
    EXPECT_EQ(MyAdManager::WatchedInterstitialCount(), 1);
    KeepPicture("ads-offer");
    auto* offer = UIManager::ActivePopup();      // for who would like fewer of them
    ASSERT_TRUE(offer);
    EXPECT_EQ(offer->object->scene->name, "NoAdsOffer1Popup");
    Back();
    Wait(5);
    KeepPicture("ads-party");
    Do("- tap: nextLevelButton");
    Wait(1);
    EXPECT_EQ(LevelManager::CurrentLevelNo, 7);
    Back();
    EXPECT_EQ(Engine::strip, 0);                 // none at home
}

TEST_F(AdScreens, WhoWatchesOneIsLeftInPeaceForFiveMinutes) {
    Store::Set("phone.notificationPermission", 1);
    for (auto* offer : {"NoAdsOffer1", "NoAdsOffer2"}) Store::Set(offer + std::string("_com.dravik.iapOffers.isShownBefore"), 1);
    SettingsStoreExtensions::SetToSettingsStore(11, "com.dravik.watchedInterstitialCount");
    WinLevels(5);
    VorlenPointsManager::CollectPrize(VorlenPointsManager::PrizeList()[0], false);
    Start();
    Do("- tap: main/button");
    auto win = [] {
        Wait(1);
        Do(LevelFile::Load(LevelManager::CurrentLevelID).win);
        SeeTheEnd();
        Wait(3);
    };
    win();
    Watch();                                     // the twelfth between levels
    Wait(7);
    KeepPicture("trial-offer");
    auto* offer = UIManager::ActivePopup();
    ASSERT_TRUE(offer);
    Tap(offer, "watchRewardedButton");
    GiveUpHalfWay();
    ASSERT_EQ(UIManager::ActivePopup(), offer);
    EXPECT_FALSE(DravikCountdownManager::GetCountdown(MyIAPOffersManager::NO_ADS_TRIAL_COUNTDOWN_ID));
    Tap(offer, "watchRewardedButton");
    Watch();
    Wait(1);
    EXPECT_FALSE(UIManager::ActivePopup());
    KeepPicture("trial-begins");
    Do("- tap: nextLevelButton");
    Clock::shift = std::chrono::minutes(2);      // the next one would be due
    win();
    EXPECT_FALSE(Scene::sheet);                  // peace
    Wait(7);
    Clock::shift = std::chrono::minutes(5);
    for (int i = 0; i < 3000; ++i) Engine::Frame(0.1f);
    if (UIManager::ActivePopup()) Back();
    Do("- tap: nextLevelButton");
    win();
    EXPECT_TRUE(Scene::sheet);                   // and its end
}

TEST_F(AdScreens, ATurnWithAToyCostsOneAndADayPaysTwice) {
    Settings::Get().ads.max.interstitial = Settings::Get().ads.adMob.interstitial = {AdAnswer::Fails};
    Store::Set("phone.notificationPermission", 1);
    WinLevels(10);
    for (auto& prize : VorlenPointsManager::PrizeList())
        if (prize.levelNo <= 10) VorlenPointsManager::CollectPrize(prize, false);
    Start();
    Wait(4);
    if (UIManager::ActivePopup()) Back();
    Wait(1);
    Do("- tap: daily/button");
    Wait(1);
    Do(LevelFile::Load(LevelManager::CurrentLevelID).win);
    SeeTheEnd();
    Wait(8);
    KeepPicture("ads-daily");
    int bulbs = EconomyManager::BulbCount();
    Do("- tap: rewardedClaimButton");
    Watch();
    EXPECT_EQ(EconomyManager::BulbCount(), bulbs + 50);
    Do("- tap: dailyHomeButton");

    LevelManager::SetLevelType(LevelType::Main);
    LevelManager::CurrentLevelNo = 9;
    LevelManager::GoOn();                        // a toy waits before level 10
    Wait(4);
    KeepPicture("ads-toy");
    bulbs = EconomyManager::BulbCount();
    Do("- tap: hat2");
    Watch();
    Wait(9);
    EXPECT_GE(EconomyManager::BulbCount(), bulbs + 20);
    KeepPicture("ads-toy-again");
}

// Below the waiting cover lie the buttons of the level that was won.
TEST_F(AdScreens, NothingCanBeTappedWhileOneIsOnItsWay) {
    Settings::Get().ads.max.interstitial = {AdAnswer::OpensLate};
    Store::Set("phone.notificationPermission", 1);
    WinLevels(6);
    Store::Save();
    Start();
    Wait(4);
    LevelManager::StartLevel(7);
    Wait(1);
    LevelManager::FinishLevel(LevelFinishStatus::Success);
    Wait(1.6f);
    auto* gameplay = Get<GameplayLayout>();
    ASSERT_TRUE(gameplay->IsVisible());
    for (auto* button : {"bulbButton", "hintsButton", "skipLevelButton", "levelMenuButton", "settingsButton", "homeButton"}) {
        Tap(gameplay, button);
        Back();
    }
    EXPECT_TRUE(gameplay->IsVisible());
    KeepPicture("ads-awaited");
    Wait(2);
    EXPECT_TRUE(Get<LevelSucceedLayout>()->IsFocused());
    EXPECT_FALSE(Scene::sheet);
}

// What the player has earned is his, whenever the game is killed, and only once.
class Killed : public AdScreens {
protected:
    Killed() {
        Settings::Get().ads.max.interstitial = Settings::Get().ads.adMob.interstitial = {AdAnswer::Fails};
        Store::Set("phone.notificationPermission", 1);
    }
    static int PaidAtNextStart() {
        int before = EconomyManager::BulbCount();
        Start();
        int paid = EconomyManager::BulbCount() - before;
        Start();
        EXPECT_EQ(EconomyManager::BulbCount() - before, paid);
        return paid;
    }
    static void WinToday() {
        WinLevels(10);
        for (auto& prize : VorlenPointsManager::PrizeList())
            if (prize.levelNo <= 10) VorlenPointsManager::CollectPrize(prize, false);
        Start();
        Wait(4);
        if (UIManager::ActivePopup()) Back();
        LevelManager::StartDailyLevel();
        Wait(1);
        LevelManager::FinishLevel(LevelFinishStatus::Success);
    }
};

TEST_F(Killed, UnderAWatchedAdvertisement) {
    for (bool isOfSecondNetwork : {false, true})
        for (float seconds : {4.5f, 5.5f}) {
            NewPlayer other;
            Settings::Get().ads.max.rewarded = {isOfSecondNetwork ? AdAnswer::Fails : AdAnswer::Works};
            Start();
            Wait(3.5f);
            LevelManager::StartLevel(1);
            Wait(1);
            Do("- tap: watchRewardedAd");
            Wait(seconds);
            ASSERT_TRUE(Scene::sheet);
            EXPECT_EQ(PaidAtNextStart(), seconds < 5 ? 0 : 25);
        }
}

TEST_F(Killed, AfterTheLevelOfTheDay) {
    WinToday();
    EXPECT_EQ(PaidAtNextStart(), 25);
    EXPECT_TRUE(LevelManager::Daily().IsDailyCompletedToday());
}

TEST_F(Killed, WhileHeWatchesForTwiceThePayOfTheDay) {
    WinToday();
    Wait(8);
    Do("- tap: rewardedClaimButton");
    Wait(5.5f);
    EXPECT_EQ(PaidAtNextStart(), 50);
}

TEST_F(Killed, BeforeAToyHasBegunItsTurn) {
    Start();
    Wait(3.5f);
    LevelManager::CurrentLevelNo = 9;
    LevelManager::GoOn();
    Wait(4);
    Do("- tap: hat2");
    Wait(5.5f);
    ASSERT_TRUE(Scene::sheet);
    Tap(Scene::sheet->Find("cross")->WorldAt());
    Engine::Frame(1 / 60.f);
    EXPECT_GE(PaidAtNextStart(), 20);
}

// What is due to the player can be twice as much, for an advertisement.
struct Claim {
    const char* name;
    int bulbs, doubled;
    const char* steps;                           // to the two buttons
    void (*prepare)() = [] {};
};
std::ostream& operator<<(std::ostream& out, const Claim& claim) { return out << claim.name; }

class ClaimScreens : public AdScreens, public testing::WithParamInterface<std::tuple<Claim, bool>> {
public:
    static std::vector<Claim> All() {
        return {{"Gift", 25, 50, "- tap: giftButton"},
                {"Sticker", 50, 100, "- wait: 7", [] { WinLevels(3); }},
                {"Challenge", 75, 150, "- tap: challengeButton", [] { Store::Set("com.dravik.levelChallenge.state", int(LevelChallengeState::Succeeded)); }},
                {"MasterReward", 500, 1000, "- wait: 6", [] { WinLevels(LevelManager::TotalLevelCount(LevelType::Master), LevelType::Master); }}};
    }
};

TEST_P(ClaimScreens, AreDoubledOnlyForWhoWatchesToTheEnd) {
    auto& [claim, isDoubled] = GetParam();
    auto& ads = Settings::Get().ads;
    ads.max.rewarded = ads.adMob.rewarded = {AdAnswer::RewardsLate};
    Store::Set("phone.notificationPermission", 1);
    claim.prepare();
    Store::Save();
    Start();
    Wait(3.5f);
    Do(claim.steps);
    int bulbs = EconomyManager::BulbCount();
    Do("- tap: rewardedClaimButton");
    GiveUpHalfWay();
    EXPECT_EQ(EconomyManager::BulbCount(), bulbs);
    KeepPicture("claim-" + std::string(claim.name) + (isDoubled ? "" : "-again"));
    Do(isDoubled ? "- tap: rewardedClaimButton" : "- tap: defaultClaimButton");
    if (isDoubled) {
        Wait(5.5f);
        Tap(Scene::sheet->Find("cross")->WorldAt());
        Back();                                  // in a hurry: the reward is still on its way
    }
    Wait(0.6f);
    KeepPicture("claimed-" + std::string(claim.name) + (isDoubled ? "" : "-once"));
    Wait(3);
    EXPECT_EQ(EconomyManager::BulbCount(), bulbs + (isDoubled ? claim.doubled : claim.bulbs));
}

INSTANTIATE_TEST_SUITE_P(, ClaimScreens, testing::Combine(testing::ValuesIn(ClaimScreens::All()), testing::Bool()), [](auto& info) {
    return std::get<0>(info.param).name + std::string(std::get<1>(info.param) ? "Doubled" : "Once");
});

TEST_F(AdScreens, WhoCannotWatchOneIsToldSoAndHasLostNothing) {
    auto& ads = Settings::Get().ads;
    ads.max.rewarded = ads.adMob.rewarded = {AdAnswer::FailsToOpen};
    Start();
    Wait(3.5f);
    Do("[{tap: giftButton}, {wait: 0.5}, {tap: rewardedClaimButton}, {wait: 0.5}]");
    EXPECT_TRUE(std::any_of(Scene::All().begin(), Scene::All().end(), [](Scene* scene) { return scene->name == "Notice"; }));
    Do("[{tap: defaultClaimButton}, {wait: 1}]");
    EXPECT_EQ(EconomyManager::BulbCount(), 75);
}

TEST_F(AdScreens, ABarForThingsHasAButtonOfItsOwn) {
    Open();
    FirebaseManager::InitAsync();
    MyAdManager::Init();
    Wait(1);
    LevelManager::SetLevelType(LevelType::Daily);
    LevelManager::StartLevel(2);
    Wait(1);
    EXPECT_FALSE(Get<GameplayLayout>()->object->Find("watchRewardedAd")->IsShown());
    KeepPicture("ads-inventory");
    Do("- tap: ad");
    Watch();
    EXPECT_EQ(EconomyManager::BulbCount(), 75);
    std::string events = Files::Read(player.folder / "events.jsonl");
    EXPECT_NE(events.find("c_ad_rewarded_daily_level_06/14/2024"), std::string::npos);
}

TEST_F(AdScreens, WhoLeavesTheShopIsOfferedBulbs) {
    auto& max = Settings::Get().ads.max;
    max.banner = max.rewarded = {AdAnswer::Fails};
    Open();
    MyAdManager::Init();
    Wait(1);
    Tap(home, "bulbButton");
    Wait(0.5f);
    Do("- swipe: [[0, -3], [0, 3]]");
    Wait(1);
    KeepPicture("ads-shop");
    int bulbs = EconomyManager::BulbCount();
    Tap(Get<ShopLayout>(), "watchRewardedAd");
    Wait(0.2f);
    Tap(Scene::sheet->Find("button")->WorldAt());  // he wants one
    KeepPicture("ads-other-network");
    Watch();
    EXPECT_EQ(EconomyManager::BulbCount(), bulbs + 25);
    Wait(2);
    Back();
    KeepPicture("ads-shopclose");
    Tap(UIManager::ActivePopup(), "watchButton");
    Watch();
    EXPECT_EQ(EconomyManager::BulbCount(), bulbs + 50);
    EXPECT_TRUE(home->IsFocused());
}

TEST_F(AdScreens, WhatThePlayerAllowsCountsAtOnce) {
    Settings::Get().ads.consent = ConsentAnswer::Ask;
    Open();
    MyAdManager::Init();
    Wait(0.1f);
    Input::Back();                               // leaves it open
    Wait(1);
    EXPECT_FALSE(MyAdManager::IsRewardedAdReady());
    Tap(home, "settingsButton");
    KeepPicture("ads-settings");
    auto* settings = Get<SettingsLayout>();
    Tap(settings, "privacySettingsButton");
    Wait(0.5f);
    KeepPicture("ads-privacy");
    auto* words = settings->object->Find("descriptionText");
    for (auto [span, page] : {std::pair(0, "terms"), {1, "privacy"}}) {
        Tap(words->ToWorld(words->Get<Label>()->SpanBounds(span).Center()));
        Wait(0.3f);
        ASSERT_TRUE(Scene::sheet);
        EXPECT_TRUE(Scene::sheet->Find("words")->Get<Label>()->text.ends_with(page));
        Answer("noButton");
    }
    Tap(settings, "switch");
    EXPECT_TRUE(DravikGdprManager::Privacy().isDoNotSell);
    for (auto [button, isReady, isPersonal] : {std::tuple("Personal", true, true), {"Nothing", false, false}, {"Plain", true, false}}) {
        Tap(settings, "formButton");
        Answer("manage");
        KeepPicture("ads-choices");
        Answer(button);
        Wait(1);
        EXPECT_EQ(MyAdManager::IsRewardedAdReady(), isReady) << button;
        EXPECT_EQ(DravikGdprManager::Privacy().isPersonal, isPersonal) << button;
    }
}
}
