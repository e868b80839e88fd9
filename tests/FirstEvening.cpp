// The way of a new player, from the first start to the second, with nothing but a finger.
#include "engine/Files.h"
#include "engine/touch/Steps.h"
#include "game/GameManager.h"
#include "game/play/LevelFile.h"
#include "game/shop/EconomyManager.h"
#include "game/stickers/VorlenPointsManager.h"
#include "game/ui/UnlockWarningPopup.h"
#include "services/Settings.h"
#include "tests/Game.h"
#include "tests/Peer.h"

class FirstEvening : public GameTest {
protected:
    static void Start() {
        Engine::Reset();
        Store::Load();
        GameManager::Start();
    }
    static void Do(const Node& steps) {
        StepPlayer player(steps);
        while (player.Frame()) Engine::Frame(1 / 60.f);
    }
    static void Do(const std::string& steps) { Do(Node::Parse(steps, "steps")); }
    static void ExpectLevel(int number) {
        for (int i = 0; i < 600 && !LevelManager::IsCurrentLevelPlaying; ++i) Engine::Frame(1 / 60.f);
        ASSERT_TRUE(LevelManager::IsCurrentLevelPlaying);
        ASSERT_EQ(LevelManager::CurrentLevelNo, number);
    }
    static void Win(int number) {
        ExpectLevel(number);
        Do(LevelFile::Load(LevelManager::CurrentLevelID).win);
    }
};

TEST_F(FirstEvening, WinsPaysSkipsLeavesAndFindsEverythingAgain) {
    Start();
    Do("- tap: main/button");                    // waits until the splash is over
    Win(1);
    Do("[{wait: 7}, {tap: nextLevelButton}]");   // after the applause
    Win(2);
    Do("[{wait: 7}, {tap: nextLevelButton}]");
    ExpectLevel(3);
    Do("[{wait: 0.5}, {tap: denyButton}, {wait: 0.5}]");  // no notifications, thanks
    Win(3);
    Do("[{wait: 7}, {tap: badgeUnlockedButton}, {tap: button1}, {wait: 8}, {tap: defaultClaimButton}]");
    Do("[{tap: button2}, {wait: 1}, back, {wait: 0.5}]");  // a look at the album
    EXPECT_EQ(EconomyManager::BulbCount(), 100);

    Do("- tap: main/button");
    ExpectLevel(4);
    Do("[{tap: hintsButton}, {wait: 0.5}]");
    Do("[{tap: lockedHintBox}, {wait: 0.5}, back, {wait: 0.5}]");
    EXPECT_EQ(EconomyManager::BulbCount(), 75);
    Do("[{tap: skipLevelButton}, {tap: skipButton}, {wait: 7}, back, {wait: 0.5}, {tap: mainHomeButton}, {wait: 1}]");
    EXPECT_EQ(EconomyManager::BulbCount(), 25);

    Start();
    Do("- tap: main/button");
    ExpectLevel(5);
    EXPECT_EQ(EconomyManager::BulbCount(), 25);
    EXPECT_EQ(VorlenPointsManager::CollectedPrizeCount(), 1);
    EXPECT_TRUE(LevelManager::GetLevelSupplier().IsLevelSkipped(4));
    EXPECT_TRUE(LevelManager::GetLevelSupplier().IsHintUnlocked(4, 1));
}

TEST_F(FirstEvening, ASecondWindowSaysThatTheGameIsOpen) {
    OtherGame other([] { Files::TakeSaved(); });
    Start();
    Wait(3);
    EXPECT_TRUE(Get<UnlockWarningPopup>()->IsFocused());
    EXPECT_FALSE(Get<HomeLayout>()->IsVisible());
    KeepPicture("second-window");
}

TEST_F(FirstEvening, HearsThatNothingCanBeSaved) {
    Start();
    Wait(3);
    {
        FullDisk full;
        EconomyManager::AddOrSubtractBulb(1);
    }
    Wait(0.5f);
    KeepPicture("full-disk");
    EXPECT_TRUE(std::any_of(Scene::All().begin(), Scene::All().end(), [](Scene* scene) { return scene->name == "Notice"; }));
}

TEST_F(FirstEvening, DoesNotWaitForServers) {
    Peer peer;
    peer.Answer("/values", "{}");
    peer.mood = Mood::Slow;
    Settings::Get().values.address = peer.address + "/values";
    Settings::Get().attribution.network = "Friends";
    Start();
    Wait(2.1f);
    Do("- tap: main/button");
    ExpectLevel(1);
    EXPECT_LT(Time::realNow, 3);
    EXPECT_EQ(AdjustManager::NetworkName(), "");
    peer.mood = Mood::Fine;                      // what waited goes on behind the level
    EXPECT_TRUE(WaitUntil([] { return AdjustManager::NetworkName() == "Friends"; }));
    Settings::Get().values = {};
    Settings::Get().attribution = {};
}

TEST_F(FirstEvening, EveryDayHasALevelThatPaysOnce) {
    Start();
    WinLevels(10);
    for (auto& prize : VorlenPointsManager::PrizeList())
        if (prize.levelNo <= 10) VorlenPointsManager::CollectPrize(prize, false);
    Settings::Get().ads.max.interstitial = Settings::Get().ads.adMob.interstitial = {AdAnswer::Fails};
    std::vector<std::string> played;
    for (float hours : {365 * 24, 0, 24}) {      // at first the clock is wrong
        NtpTimeProvider::Stop();
        Settings::Get().clockShift = hours;
        Start();
        Wait(4);
        if (!Get<HomeLayout>()->IsFocused()) Back();  // an offer
        int bulbs = EconomyManager::BulbCount();
        Do("[{tap: daily/button}, {wait: 0.5}]");
        played.push_back(LevelManager::CurrentLevelID);
        Do(LevelFile::Load(played.back()).win);
        SeeTheEnd();
        Do("[{wait: 7}, {tap: defaultClaimButton}, {wait: 2}, {tap: dailyHomeButton}, {wait: 1}]");
        EXPECT_EQ(EconomyManager::BulbCount(), bulbs + 25);
        EXPECT_TRUE(LevelManager::Daily().IsDailyCompletedToday());
    }
    EXPECT_NE(played[1], played[2]);
    Settings::Get() = {};
    Clock::shift = std::chrono::milliseconds(0);
}

TEST_F(FirstEvening, ADayCanBeSkippedBetweenTwoStarts) {
    std::vector<int> dailyNo;
    for (float hours : {0, 24, 168}) {
        Settings::Get().clockShift = hours;
        Start();
        dailyNo.push_back(LevelManager::Daily().GetTodayDailyNo());
        NtpTimeProvider::Stop();
    }
    EXPECT_EQ(dailyNo, (std::vector{dailyNo[0], dailyNo[0] + 1, dailyNo[0] + 7}));
    Settings::Get() = {};
    Clock::shift = std::chrono::milliseconds(0);
}
