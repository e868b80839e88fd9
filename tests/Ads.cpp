// What the networks answer, what the rules of the game say, and what the player gets.
#include "engine/Clock.h"
#include "engine/draw/Window.h"
#include "game/ads/AdBlockHelper.h"
#include "game/ads/ConsentForm.h"
#include "game/ads/DravikGdprManager.h"
#include "game/ads/MaxAdManager.h"
#include "game/ads/MyAdManager.h"
#include "game/offers/MyIAPOffersManager.h"
#include "game/shop/EconomyManager.h"
#include "game/shop/MyIAPManager.h"
#include "game/ui/Links.h"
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
    MyIAPManager::Grant("no_ads", "1");
    Wait(0.1f);
    EXPECT_EQ(seen(), "");
    MyAdManager::ShowBanner();
    Wait(5);
    EXPECT_EQ(seen(), "");
}

// The next one is on its way all the while, and it must not matter how far.
TEST_F(Ads, ASecondOneIsAnsweredWheneverItIsWanted) {
    for (bool isSecondLate : {false, true})
        for (float seconds : {30, 50, 57, 61, 70}) {
            NewPlayer other;
            Answers answers = {Works, isSecondLate ? OpensLate : Works};
            Settings::Get().ads.max.interstitial = Settings::Get().ads.max.rewarded = answers;
            Settings::Get().ads.adMob = {.banner = {}, .interstitial = {Fails}, .rewarded = {Fails}, .appOpen = {}};
            Start();
            WinLevels(6);
            for (bool isRewarded : {false, true}) {
                auto show = [&] { isRewarded ? ShowRewarded(true) : ShowInterstitial(); };
                show();
                EXPECT_EQ(log, isRewarded ? "CometPage Rewarded" : "CometPage shown");
                Wait(seconds);
                Clock::shift = Clock::shift.load() + std::chrono::minutes(1);
                show();
                EXPECT_EQ(log, isSecondLate ? isRewarded ? "FailedToDisplay" : "not" : isRewarded ? "CometPage Rewarded" : "CometPage shown") << seconds;
            }
        }
}

TEST_F(Ads, MusicIsBackAfterwards) {
    for (bool watches : {true, false}) {
        std::string heard;
        Engine::Reset();
        auto* max = LoadSceneText("scene: {}", "ads")->root->Add<MaxAdManager>();
        max->Init([&](bool isMuted) { heard += isMuted ? "quiet " : "music "; });
        Wait(1);
        max->ShowRewardedAd([&](AdEnd end) { heard += WordFor(end); });
        Wait(watches ? 5.5f : 1);
        TapSheet("cross");
        if (!watches) TapSheet("leave");
        Wait(1.5f);
        EXPECT_EQ(heard, watches ? "quiet music Rewarded" : "quiet music Closed");
    }
}

TEST_F(Ads, OneAtATime) {
    Start();
    WinLevels(6);
    MyAdManager::ShowRewardedAd([this](Result result) { log += WordFor(result); });
    MyAdManager::ShowInterstitial([this](bool wasShown) { log += wasShown ? "shown " : "not "; });
    MyAdManager::ShowRewardedAd([this](Result result) { log += WordFor(result) + " "; });
    EXPECT_EQ(log, "not FailedToDisplay ");
    Wait(5.5f);
    TapSheet("cross");
    Wait(0.1f);
    EXPECT_EQ(log, "not FailedToDisplay Rewarded");
}

TEST_F(Ads, ASilentNetworkIsAskedAgain) {
    Settings::Get().ads.max.rewarded = {Silent, Works};
    Settings::Get().ads.adMob.rewarded = {Silent};
    Start();
    Wait(50);
    EXPECT_FALSE(MyAdManager::IsRewardedAdReady());
    Wait(15);
    EXPECT_TRUE(MyAdManager::IsRewardedAdReady());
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

TEST_F(Ads, AnOldAnswerHoldsWhereNobodyCanAskAndWithoutOneNothingIsPersonal) {
    struct { ConsentAnswer consent; bool isNeeded; int stored; bool starts, isPersonal; } cases[] = {
        {ConsentAnswer::Accept, true, 0, true, true},
        {ConsentAnswer::Refuse, true, 0, true, false},
        {ConsentAnswer::Ask, false, 0, true, false},
        {ConsentAnswer::Fails, true, 0, true, false},
        {ConsentAnswer::Silent, true, 0, true, false},
        {ConsentAnswer::Fails, true, int(AdConsent::Personal), true, true},
        {ConsentAnswer::Fails, true, int(AdConsent::Nothing), false, false},
    };
    for (auto& one : cases) {
        NewPlayer other;
        Store::Set("phone.adConsent", one.stored);
        Store::Save();
        Settings::Get().ads.consent = one.consent;
        Settings::Get().ads.isConsentNeeded = one.isNeeded;
        Start();
        Wait(6);
        EXPECT_EQ(MyAdManager::IsRewardedAdReady(), one.starts) << &one - cases;
        EXPECT_EQ(DravikGdprManager::Privacy().isPersonal, one.isPersonal) << &one - cases;
    }
}

TEST_F(Ads, WhoComesBackIsGreetedOnceInAWhileButNotAfterAWayOfOurOwn) {
    Files::Replace(player.folder / "values.json", R"({"app_open_ad_active_android": true, "app_open_ad_onstart_active_android": true})");
    Settings::Get().values.file = player.folder / "values.json";
    auto pass = [](int seconds) { Clock::shift = Clock::shift.load() + std::chrono::seconds(seconds); };
    auto leaveFor = [&](int seconds) {
        Window::Pause(true);
        pass(seconds);
        Window::Pause(false);
        Wait(0.2f);
        return Seen();
    };
    auto close = [&] {
        ASSERT_TRUE(Scene::sheet);
        Wait(5.2f);
        TapSheet("cross");
        Wait(1);
    };
    Open();
    FirebaseManager::InitAsync();
    Wait(0.5f);
    MyAdManager::Init();
    Wait(1);
    EXPECT_EQ(Seen(), "FireflyPage");            // at the start, once a day
    close();
    EXPECT_EQ(leaveFor(30), "");                 // too soon after it
    EXPECT_EQ(leaveFor(60), "FireflyPage");
    close();
    pass(100);
    EXPECT_EQ(leaveFor(1), "");                  // he was hardly away
    Links::OnLeaving();
    EXPECT_EQ(leaveFor(60), "");
    EXPECT_EQ(leaveFor(60), "FireflyPage");      // but the next time he left by himself
    close();
    Scene* sheet = LoadSceneText("scene: {}", "store");
    Engine::OpenSheet(sheet);                    // a purchase, say
    Wait(0.1f);
    pass(60);
    UnloadScene(sheet);
    Wait(0.2f);
    EXPECT_EQ(Seen(), "");
    pass(5 * 3600);                              // the one that waits has grown old meanwhile
    EXPECT_EQ(leaveFor(60), "");
    Wait(3);
    EXPECT_EQ(leaveFor(60), "FireflyPage");
    close();

    Open();                                      // the next start, on the same day
    MyAdManager::Init();
    Wait(2);
    EXPECT_EQ(Seen(), "");
}

TEST_F(Ads, AWaterfallAsksTheDearPlaceFirst) {
    const std::tuple<Answers, double, const char*> cases[] = {
        {{Works}, 0.4, "high"},
        {{Fails, Works}, 0.7, "medium"},
        {{Fails, Fails, Works}, 1.0, "main"},
        {{Fails, Fails, Fails, Works}, 3.3, "high"},  // two seconds later
        {{Fails, Fails, Fails, Fails, Fails, Fails, Works}, 8.2, "high"},
    };
    FirebaseManager::InitAsync();
    for (auto& [answers, seconds, unit] : cases) {
        Settings::Get().ads.max.interstitial = answers;
        Engine::Reset();
        auto* max = LoadSceneText("scene: {}", "ads")->root->Add<MaxAdManagerW3>();
        max->Init([](bool) {});
        double start = Time::realNow;
        while (!max->IsInterstitialReady() && Time::realNow < 20) Wait(0.01f);
        EXPECT_NEAR(Time::realNow - start, seconds, 0.2) << unit;
        max->ShowInterstitial([](AdEnd) {});
        Wait(5.5f);
        TapSheet("cross");
        Wait(0.5f);
        std::string events = Files::Read(player.folder / "events.jsonl");
        EXPECT_NE(events.find(std::string("levels-") + unit, events.rfind("ad_impression")), std::string::npos) << unit;
        EXPECT_TRUE(max->IsInterstitialReady() || answers.size() > 1);
    }
}

TEST_F(Ads, BlockListsKeepThemFromDevicesThatSufferOfThem) {
    std::string devices = R"({"Admob": {"banner": "Old Lamp , New Lamp"}, "APPLOVIN": {"all": "New Lamp"}})";
    std::string rams = R"({"Admob": {"rewarded": {"rewarded_2": ["0-2048"], "Rewarded_1": ["0-9999"]}, "inter": {"all": ["-5-100", "7", " 100 - 200 "]}},
                           "appopen": {"all": ["1000-4000"]}})";
    auto setUp = [](std::string devices, std::string rams) { AdBlockHelper::Init([=] { return devices; }, [=] { return rams; }); };
    setUp(devices, rams);
    const std::tuple<const char*, const char*, const char*, bool> byDevice[] = {
        {"New Lamp", "admob", "banner", true},  {"new lamp", "admob", "banner", false}, {"New Lamp", "admob", "inter", false},
        {"New Lamp", "applovin", "inter", true}, {"Old Lamp", "applovin", "all", false}, {"New Lamp", "nobody", "all", false},
    };
    for (auto& [device, network, type, isBlocked] : byDevice) EXPECT_EQ(AdBlockHelper::IsAdTypeBlockedForDevice(device, network, type), isBlocked) << device << network << type;
    const std::tuple<int, const char*, const char*, int, bool> byRam[] = {
        {2048, "admob", "rewarded", 2, true}, {2049, "admob", "rewarded", 2, false}, {2048, "admob", "rewarded", 1, false}, {2048, "admob", "rewarded", 0, false},
        {150, "admob", "inter", 0, true},     {50, "admob", "inter", 0, false},      {3000, "appopen", "all", 0, true},      {999, "appopen", "all", 0, false},
    };
    for (auto& [ram, network, type, index, isBlocked] : byRam) EXPECT_EQ(AdBlockHelper::IsAdTypeBlockedForRam(ram, network, type, index), isBlocked) << ram << network << type << index;

    std::string everything = R"({"Admob": {"all": ["0-99999999"]}})";
    EXPECT_FALSE(AdBlockHelper::IsAdTypeBlocked("admob", "all", 0));
    setUp("{nonsense", everything);              // a mistake in one list doesn't cancel the other
    EXPECT_TRUE(AdBlockHelper::IsAdTypeBlocked("admob", "banner", 0));
    setUp(R"({"Admob": {"all": 7}})", "[]");
    EXPECT_FALSE(AdBlockHelper::IsAdTypeBlocked("admob", "banner", 0));
}
}
