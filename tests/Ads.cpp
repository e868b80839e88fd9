// What the networks answer, what the rules of the game say, and what the player gets.
#include "engine/Clock.h"
#include "game/ads/AdBlockHelper.h"
#include "game/ads/DravikGdprManager.h"
#include "game/ads/MaxAdManager.h"
#include "game/ads/MyAdManager.h"
#include "game/offers/MyIAPOffersManager.h"
#include "game/shop/EconomyManager.h"
#include "game/shop/MyIAPManager.h"
#include "services/DravikCountdownManager.h"
#include "services/Protected.h"
#include "tests/Game.h"

namespace {
using Result = AdManager::RewardedAdResult;
using Answers = Settings::Ads::Network::Answers;
using enum AdAnswer;

class Ads : public GameTest {
protected:
    ~Ads() override {
        Settings::Get() = {};
        Clock::shift = std::chrono::milliseconds(0);
    }
    void Start() {
        Open();
        DravikCountdownManager::Init();
        MyAdManager::Init();
        Wait(1);
    }
    static std::string Seen() { return Scene::sheet ? Scene::sheet->name : ""; }
    static void TapSheet(const char* name) { Tap(Scene::sheet->Find(name)->WorldAt()); }

    std::string log;                             // what came over the game, and how it ended
    void ShowInterstitial() {
        log.clear();
        MyAdManager::ShowInterstitial([this](bool wasShown) { log += wasShown ? "shown" : "not"; });
        Wait(0.1f);
        if (Seen().empty()) return Wait(5);
        log += Seen() + " ";
        Wait(5.2f);
        TapSheet("cross");
        Wait(0.5f);
    }
    void ShowRewarded(bool watches) {
        log.clear();
        MyAdManager::ShowRewardedAd([this](Result result) { log += WordFor(result); });
        Wait(0.1f);
        if (Seen().empty()) return Wait(5);
        log += Seen() + " ";
        if (watches) Wait(5.2f);
        TapSheet("cross");
        if (!watches) TapSheet("leave");
        Wait(1.5f);
    }
};

TEST_F(Ads, ThePlayerIsPaidForWhatHeHasWatchedWhateverTheNetworksDo) {
    const std::tuple<Answers, Answers, bool, const char*> cases[] = {
        {{Works}, {Works}, true, "CometPage Rewarded"},
        {{Works}, {Works}, false, "CometPage Cancelled"},
        {{Fails}, {Works}, true, "FireflyPage Rewarded"},
        {{Silent}, {Works}, false, "FireflyPage Cancelled"},
        {{Fails, Works}, {Fails}, true, "CometPage Rewarded"},       // it had time to ask again
        {{Fails}, {Fails}, true, "NotLoaded"},
        {{Silent}, {Silent}, true, "NotLoaded"},
        {{RewardsLate}, {Works}, true, "CometPage Rewarded"},
        {{Fails}, {RewardsLate}, true, "FireflyPage Rewarded"},
        {{FailsToOpen}, {Works}, true, "FireflyPage Rewarded"},
        {{OpensLate}, {Works}, true, "FailedToDisplay"},             // nobody waits for a second one
        {{GrowsOld, Works}, {Fails}, true, "CometPage Rewarded"},
    };
    for (auto& [max, adMob, watches, expected] : cases) {
        Settings::Get().ads.max.rewarded = max;
        Settings::Get().ads.adMob.rewarded = adMob;
        Start();
        Wait(8);
        ShowRewarded(watches);
        EXPECT_EQ(log, expected) << &cases - &cases;
        EXPECT_FALSE(AdManager::Instance().IsBusy());
        Wait(25);
        EXPECT_EQ(Seen(), "");                   // what was late stays away
    }
}

TEST_F(Ads, BetweenLevelsTheyFollowTheRules) {
    struct { int won; bool isAdsRemoved, isTrial; Answers max, adMob; const char* first; const char* second; } cases[] = {
        {4, false, false, {Works}, {Works}, "not", "not"},
        {5, false, false, {Works}, {Works}, "CometPage shown", "not"},
        {5, false, false, {Fails}, {Works}, "FireflyPage shown", "not"},
        {5, false, false, {FailsToOpen}, {Works}, "FireflyPage shown", "not"},
        {5, false, false, {Silent}, {Silent}, "not", "not"},
        {5, false, false, {OpensLate, Works}, {Works}, "not", "CometPage shown"},
        {5, true, false, {Works}, {Works}, "not", "not"},
        {5, false, true, {Works}, {Works}, "not", "not"},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(&one - cases);
        NewPlayer other;
        Settings::Get().ads.max.interstitial = one.max;
        Settings::Get().ads.adMob.interstitial = one.adMob;
        SettingsStoreExtensions::SetToSettingsStore(one.isAdsRemoved, "com.dravik.isAdsRemoved");
        Store::Save();
        Start();
        WinLevels(one.won);
        if (one.isTrial) MyIAPOffersManager::StartNoAdsTrial();
        ShowInterstitial();
        EXPECT_EQ(log, one.first);
        ShowInterstitial();                      // not twice in a minute
        EXPECT_EQ(log, one.second);
        int count = MyAdManager::WatchedInterstitialCount();
        EXPECT_EQ(count, std::string(one.first) + one.second == "notnot" ? 0 : 1);
        Clock::shift = Clock::shift.load() + std::chrono::seconds(60);
        ShowInterstitial();
        EXPECT_EQ(MyAdManager::WatchedInterstitialCount(), count + (count ? 1 : 0));
    }
}

TEST_F(Ads, TheStripIsFromTheFirstThatHasOneAndGoesWithAPurchase) {
    Settings::Get().ads.max.banner = {Fails, Works};
    Start();
    MyAdManager::ShowBanner();
    Wait(0.1f);
    auto seen = [] {
        std::string names;
        for (Scene* scene : Scene::All())
            if (scene->name.ends_with("Banner") && scene->root->IsShown()) names += scene->name;
        return names;
    };
    EXPECT_EQ(seen(), "FireflyBanner");
    EXPECT_GT(Engine::strip, 0);
    Wait(3);
    EXPECT_EQ(seen(), "CometBanner");            // pays more, and has one now
    MyAdManager::HideBanner();
    EXPECT_EQ(seen(), "");
    EXPECT_EQ(Engine::strip, 0);
    MyAdManager::ShowBanner();
    EXPECT_EQ(seen(), "CometBanner");
    MyIAPManager::Promise("no_ads", {.RemoveAds = true});
    MyIAPManager::Grant("no_ads", "1");
    Wait(0.1f);
    EXPECT_EQ(seen(), "");
    MyAdManager::ShowBanner();
    Wait(5);
    EXPECT_EQ(seen(), "");
}

TEST_F(Ads, WithoutANetworkNobodyWaits) {
    for (auto fault : {Fault::NetworkDown, Fault::NoAnswer, Fault::FetchFails}) {
        Settings::Get().fault = fault;
        Start();
        WinLevels(6);
        Wait(10);
        double before = Time::realNow;
        int answers = 0;
        MyAdManager::ShowInterstitial([&](bool wasShown) { answers += !wasShown; });
        MyAdManager::ShowRewardedAd([&](Result result) { answers += result == Result::NotLoaded; });
        EXPECT_EQ(answers, 2) << WordFor(fault);
        EXPECT_EQ(Time::realNow, before);
        Settings::Get().fault = Fault::None;     // and when it comes back, so do they
        Wait(70);
        EXPECT_TRUE(MyAdManager::IsRewardedAdReady()) << WordFor(fault);
    }
}
}
