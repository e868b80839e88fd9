// Which level comes when, and what is remembered of it.
#include <climits>
#include <fstream>

#include "engine/Files.h"
#include "game/play/LevelFile.h"
#include "services/FirebaseRemoteConfigManager.h"
#include "services/Protected.h"
#include "services/Settings.h"
#include "tests/Game.h"

namespace {
// Invents levels by the hundred and asks the main and daily suppliers which id belongs to which
// number, then wins and skips levels and looks at what is remembered. Invent must come before Open
// so that the levels are found. Files::fetched and Settings are global, so the destructor empties
// both for the next test.
class Catalogues : public GameTest {
protected:
    ~Catalogues() override {
        Files::fetched.clear();
        Settings::Get() = {};
    }
    // Empty files are enough to be counted.
    void Invent(LevelType type, int first, int last) {
        std::ofstream(player.folder / "empty.yaml").put('\n');
        for (int number = first; number <= last; ++number)
            Files::fetched[LevelFile::PathOf(LevelFile::IdOf(type, number))] = player.folder / "empty.yaml";
    }
    static std::string Id(int levelNo, LevelType type = LevelType::Main) {
        return LevelManager::GetLevelSupplier(type).GetLevelID(levelNo);
    }
};

TEST_F(Catalogues, NewPlayersMeetTheLastLevelsEarly) {
    Invent(LevelType::Main, 1, 530);
    Invent(LevelType::Main, 601, 650);
    WinLevels(3);                                // began before that was the rule
    Open();
    EXPECT_EQ(LevelManager::TotalLevelCount(), 580);
    EXPECT_EQ(Id(51), "51");
    // Numbers 531 to 600 have no file, so position 531 goes on with 601.
    EXPECT_EQ(Id(531), "601");

    SettingsStoreExtensions::SetToSettingsStore(0, std::string("MainLevelSupplier_dravik.vtLegacy.reachedLevelIndex"));
    Store::Save();
    for (int start = 0; start < 2; ++start) {    // and it stays so
        Open();
        std::string order;
        // Positions 51 to 80 hold 501 to 530 and 81 to 100 hold 601 to 620; then 51 to 500 follow
        // up to position 550, and 621 to 650 end it.
        for (int position : {50, 51, 80, 81, 100, 101, 550, 551, 580}) order += Id(position) + " ";
        EXPECT_EQ(order, "50 501 530 601 620 51 500 621 650 ");
        // The second start finds a player with progress, who must keep the same order.
        WinLevels(1);
    }
}

TEST_F(Catalogues, DailyLevelsComeRoundAgain) {
    Invent(LevelType::Daily, 1, 50);
    Invent(LevelType::Master, 1, 3);
    std::string file = player.folder / "values.json";
    std::string pairs;
    // Day 5 names a level that doesn't exist and day 6 a path instead of an id; both must fall
    // back to their usual level. The quotes are escaped because the list is JSON inside a JSON
    // string.
    for (auto& [dailyNo, id] : {std::pair(3, "d9"), {4, "m2"}, {5, "d99"}, {6, "d1/../LevelD2"}})
        pairs += Log::Join(pairs.empty() ? "" : ", ", R"({\"dailyNo\": )", dailyNo, R"(, \"levelID\": \")", id, R"(\"})");
    Files::Replace(file, R"({"daily_manipulation_data": "{\"dailyManipulationData\": [)" + pairs + R"(]}"})");
    Settings::Get().values = {.address = "", .file = file};
    Open();
    // The file's values count only after InitAsync.
    EXPECT_EQ(Id(3, LevelType::Daily), "d3");
    FirebaseRemoteConfigManager::InitAsync();
    std::string order;
    // With 50 levels, day 51 is d1 again and day 100 is d50.
    for (int dailyNo : {1, 3, 4, 5, 6, 50, 51, 100, 101}) order += Id(dailyNo, LevelType::Daily) + " ";
    EXPECT_EQ(order, "d1 d9 m2 d5 d6 d50 d1 d50 d1 ");

    auto& daily = LevelManager::Daily();
    EXPECT_EQ(daily.GetDateAsEventString(1), "06/13/2024");
    // Day 1 is June 13, so day 202 is 201 days later: 17 to the end of June and 184 to the end of
    // December.
    EXPECT_EQ(daily.GetDateAsEventString(202), "12/31/2024");
    int today = daily.GetTodayDailyNo();
    EXPECT_EQ(daily.GetDailyDate(today), NtpTimeProvider::Today());
    EXPECT_EQ(daily.GetNextDailyTime().count(), 0);
    EXPECT_TRUE(daily.SucceedLevel(today));
    EXPECT_FALSE(daily.SucceedLevel(today));
    EXPECT_TRUE(daily.IsDailyCompletedToday());
    // Half a day, give or take half a day: anything up to midnight will do, whatever the time now.
    EXPECT_NEAR(double(daily.GetNextDailyTime().count()), 43200, 43201);

    // Won on a day that hasn't come yet: the clock was wrong.
    EXPECT_TRUE(daily.SucceedLevel(today + 365));
    // A win dated later than today must not count for today, nor keep today's level from being
    // won.
    EXPECT_FALSE(daily.IsDailyCompletedToday());
    EXPECT_TRUE(daily.SucceedLevel(today));
    EXPECT_TRUE(daily.IsDailyCompletedToday());
}

// Whoever asks while a daily level is played counts on these.
TEST_F(Catalogues, DailyNumbersWrapRound) {
    Invent(LevelType::Daily, 1, 50);
    Open();
    WinLevels(2);
    LevelManager::SetLevelType(LevelType::Daily);
    EXPECT_EQ(LevelManager::ReachedLevelNo(), INT_MIN);
    EXPECT_EQ(LevelManager::HighestCompletedLevelNo(), INT_MAX);
    EXPECT_TRUE(LevelManager::IsDailyLevelCheckPassed());
    EXPECT_TRUE(LevelManager::IsAllLevelsCompleted());
    // INT_MIN - 1 wraps round to 2147483647, whose remainder by 50 is 47, and counting from 1
    // makes that d48.
    EXPECT_EQ(Id(INT_MIN, LevelType::Daily), "d48");
    // Only has to return; the date itself doesn't matter.
    LevelManager::Daily().GetDateAsEventString(INT_MIN);
    LevelManager::StartReachedLevel();
    Wait(0.1f);
    // There is no reached level to start here, so the player stays at home.
    EXPECT_TRUE(home->IsFocused());
}

TEST_F(Catalogues, SkippedLevelsAreMarkedUntilTheyAreWon) {
    auto& levels = LevelManager::GetLevelSupplier(LevelType::Main);
    EXPECT_TRUE(levels.SkipLevel(1));
    EXPECT_EQ(levels.ReachedLevelNo(), 2);
    EXPECT_TRUE(levels.IsLevelSkipped(1));
    // False, as level 2 was already reached by skipping; the win still takes the mark away.
    EXPECT_FALSE(levels.SucceedLevel(1));
    EXPECT_FALSE(levels.IsLevelSkipped(1));
    EXPECT_FALSE(levels.SkipLevel(1));           // won before: it keeps that mark
    EXPECT_FALSE(levels.IsLevelSkipped(1));
    EXPECT_EQ(levels.ReachedLevelNo(), 2);
    Store::Load();                               // all that was saved at once
    EXPECT_EQ(levels.ReachedLevelNo(), 2);
    EXPECT_FALSE(levels.IsLevelSkipped(1));
}
}
