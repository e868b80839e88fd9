// How a level starts, ends and leads on, whatever comes in between.
#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/Files.h"
#include "game/play/GameplayLayout.h"
#include "game/play/Level.h"
#include "game/play/LevelFile.h"
#include "game/shop/EconomyManager.h"
#include "game/ui/TaskOverlay.h"
#include "game/won/LevelSucceedLayout.h"
#include "tests/Content.h"
#include "tests/Game.h"

namespace {
// Collects every result the manager announces in finished, and ends levels from outside through
// End, so a test can choose the moment.
class LevelLife : public GameTest {
protected:
    // The handler holds this fixture while the event belongs to the manager, so it has to be taken
    // off before the fixture is gone.
    ~LevelLife() override { LevelManager::OnLevelFinished -= _listening; }
    // Wins whatever comes before levelNo and starts it. A failed ASSERT leaves only this method;
    // the test that called it goes on.
    void Play(int levelNo) {
        Open();
        WinLevels(levelNo - 1);
        LevelManager::StartLevel(levelNo);
        Wait(0.1f);
        ASSERT_TRUE(LevelManager::IsLevelRunning());
    }
    // As a level's own rule would.
    struct Ending : LevelBase {
        using LevelBase::Fail, LevelBase::Win;
    };
    // A using-declaration doesn't change whose member it is: &Ending::Win still points into
    // LevelBase and can be called on any level, not just on an Ending. Scenes without a level are
    // passed over.
    static void End(void (LevelBase::*how)(float, Vec2), float delay) {
        for (Scene* scene : Scene::All())
            if (auto* level = scene->root->Get<LevelBase>()) (level->*how)(delay, {});
    }
    static void Win(float delay = 0) { End(&Ending::Win, delay); }
    static void Fail(float delay = 0) { End(&Ending::Fail, delay); }
    // A newer scene file, of whatever quality.
    void Fetch(const std::string& file, const std::string& text) {
        // Only the last part of the path is kept on disk: levels/daily/LevelD1.yaml becomes
        // LevelD1.yaml in the player's folder. Two files of the same name would overwrite each
        // other.
        Files::fetched[file] = player.folder / std::filesystem::path(file).filename();
        Files::Replace(Files::fetched[file], text);
    }
    // Home in front is not enough: a lock, a stopped clock or a daily type left behind would only
    // be felt later.
    void ExpectHome() {
        EXPECT_TRUE(home->IsFocused());
        EXPECT_FALSE(Input::isLocked);
        EXPECT_FALSE(LevelManager::IsCurrentLevelPlaying);
        EXPECT_EQ(LevelManager::CurrentLevelType, LevelType::Main);
        EXPECT_EQ(Time::scale, 1);
    }
    std::vector<LevelFinishStatus> finished;
    Event<int, LevelFinishStatus>::Id _listening =
        LevelManager::OnLevelFinished += [this](int, LevelFinishStatus status) { finished.push_back(status); };
};

TEST_F(LevelLife, AWinBehindAPopupClosesItAndWaitsForTheTime) {
    Play(1);
    auto* gameplay = Get<GameplayLayout>();
    Tap(gameplay, "hintsButton");
    EXPECT_EQ(Time::scale, 0);
    Win(0.5f);                                   // the popup still slides in
    // The win is still half a second off, so nothing is locked yet.
    EXPECT_FALSE(Input::isLocked);
    Wait(0.6f);
    // After 0.6 seconds the end has come: the popup is gone and input is locked, but the result is
    // told only in the next 0.4.
    EXPECT_TRUE(gameplay->IsFocused());
    EXPECT_TRUE(Input::isLocked);
    EXPECT_TRUE(finished.empty());
    Wait(0.4f);
    EXPECT_EQ(finished, std::vector{LevelFinishStatus::Success});
    Wait(1.5f);
    EXPECT_TRUE(Get<LevelSucceedLayout>()->IsFocused());
}

TEST_F(LevelLife, OnlyTheFirstResultCountsAndALostLevelStartsAnew) {
    Play(2);
    int started = 0;
    // Added after Play, so only a new start counts. The numbers are summed: one restart of level 2
    // makes 2, a second would make 4.
    auto listening = LevelManager::OnLevelStarted += [&](int levelNo) { started += levelNo; };
    Fail(0.2f);
    // This win has no delay and would be due before the failure, but the failure was reported
    // first.
    Win();
    Wait(1);
    EXPECT_EQ(finished, std::vector{LevelFinishStatus::Fail});
    EXPECT_EQ(started, 0);
    Wait(1);
    // The handler refers to a local variable and must not outlive it.
    LevelManager::OnLevelStarted -= listening;
    EXPECT_EQ(started, 2);
    EXPECT_TRUE(LevelManager::IsLevelRunning());
    EXPECT_FALSE(Input::isLocked);
    // Had the late win counted, it would be 3.
    EXPECT_EQ(LevelManager::ReachedLevelNo(), 2);
}

TEST_F(LevelLife, NothingFollowsWhoLeavesInTheMiddleOfAResult) {
    for (auto end : {Win, Fail}) {
        Play(1);
        // Default arguments don't come along with a function pointer, so the delay has to be
        // given.
        end(0);
        Wait(0.5f);
        LevelManager::ReturnHomepage();
        // Long enough for whatever the result still had planned to show up, if leaving didn't
        // cancel it.
        Wait(3);
        ExpectHome();
        for (const char* icon : {"successIcon", "failIcon"})
            for (Scene* scene : Scene::All())
                if (auto* shown = scene->Find(icon)) EXPECT_FALSE(shown->IsShown());
    }
}

TEST_F(LevelLife, ALevelThatEndsWhileItIsLeftLocksNothing) {
    Play(1);
    LevelManager::ReturnHomepage();
    // No frame passes between leaving and winning, so the win meets a departure that has only just
    // been asked for.
    Win();
    Wait(0.2f);
    ExpectHome();
}

TEST_F(LevelLife, AButtonThatWasDownWhenTheLevelEndedDoesNothing) {
    Play(1);
    auto* gameplay = Get<GameplayLayout>();
    // Pressed before the win is reported and released before its second is over. The release would
    // otherwise complete a tap and open the hints, taking the focus from gameplay.
    Input::Press(0, gameplay->object->Find("hintsButton")->WorldAt());
    Wait(0.1f);
    Win(1);
    Wait(0.1f);
    Input::Release(0);
    Wait(0.3f);
    EXPECT_TRUE(gameplay->IsFocused());
    Wait(3);
    EXPECT_TRUE(Get<LevelSucceedLayout>()->IsFocused());
}

TEST_F(LevelLife, WhatItTookIsToldWhenItIsWon) {
    Play(1);
    FirebaseManager::InitAsync();
    Wait(1);
    auto* gameplay = Get<GameplayLayout>();
    Tap(gameplay, "hintsButton");                // whoever reads takes no time
    Wait(3);
    // Only what is paid counts as spent: 25, not the balance of both calls, which would be -75.
    EconomyManager::AddOrSubtractBulb(-25);
    EconomyManager::AddOrSubtractBulb(100);
    Back();
    Win();
    Wait(0.1f);
    nlohmann::json told;
    std::ifstream lines(Files::Saved("events.jsonl"));
    // Keeps the last matching event. Without one, told stays null and the checks below fail.
    for (std::string line; std::getline(lines, line);)
        if (auto event = nlohmann::json::parse(line); event["name"] == "c_complete_level") told = event["parameters"];
    EXPECT_EQ(told["level"], "0001");
    EXPECT_EQ(told["bulb_spent"], 25);
    // The three seconds behind the popup are left out; with them it would be above 4.
    EXPECT_NEAR(told["duration"].get<double>(), 1.3, 0.2);
}

TEST_F(LevelLife, OnlyOneStartRunsAtATime) {
    Play(1);
    WinLevels(1);
    LevelManager::StartLevel(2);
    // Asked for before a frame has passed since the first request. It is dropped, not queued, or
    // the type would be Daily.
    LevelManager::StartDailyLevel();
    Wait(0.2f);
    EXPECT_EQ(LevelManager::CurrentLevelID, "2");
    EXPECT_EQ(LevelManager::CurrentLevelType, LevelType::Main);
    EXPECT_TRUE(LevelManager::IsLevelRunning());
}

TEST_F(LevelLife, ABrokenLevelLeadsHomeAndTheOthersCanBePlayed) {
    Fetch("levels/daily/LevelD1.yaml", "scene: {sun: {picture: no-such-picture}}");
    KeepDailyLevels(1);
    Open();
    LevelManager::StartDailyLevel();             // from home
    Wait(0.2f);
    ExpectHome();
    // The failed start must not stand in the way of the next one.
    LevelManager::StartReachedLevel();
    Wait(0.2f);
    EXPECT_EQ(LevelManager::CurrentLevelID, "1");
    // Now there is a running level to leave as well, and this too has to end at home with the type
    // back at Main.
    LevelManager::StartDailyLevel();             // from a level
    Wait(0.2f);
    ExpectHome();
}

TEST_F(LevelLife, WhatIsHereNeverWaitsAndAPublishedMistakeLocksNothing) {
    ContentPeer peer;
    std::string file = LevelFile::PathOf("2");
    peer.OfferScene(file, "scene: {sun: {picture: no-such-picture}}");
    peer.mood = Mood::Slow;
    // Play expects the level to run after 0.1 seconds although the peer is slow, so the installed
    // file is used while the newer one is still on its way.
    Play(2);
    peer.mood = Mood::Fine;
    EXPECT_TRUE(WaitUntil([&] { return !ContentCatalogDependencyDownloadManager::GetDownloadInfo(file); }));
    EXPECT_TRUE(exists(Files::Saved("content") / file)) << "it has come";
    // Now the broken file is there and would be used. The level must run all the same, and the
    // file must no longer be listed as fetched.
    LevelManager::RestartLevel();
    Wait(0.2f);
    EXPECT_TRUE(LevelManager::IsLevelRunning());
    EXPECT_TRUE(Files::fetched.empty());
}

TEST_F(LevelLife, WhoWaitsForAMissingLevelCanLeave) {
    ContentPeer peer;
    peer.mood = Mood::Slow;
    KeepDailyLevels(0);
    Open();
    LevelManager::StartDailyLevel();
    Wait(0.7f);
    EXPECT_TRUE(Get<TaskOverlay>()->IsFocused());
    KeepPicture("waiting");
    Tap(Get<TaskOverlay>(), "leaveButton");
    Wait(0.1f);
    ExpectHome();
    LevelManager::StartDailyLevel();
    Wait(0.1f);
    // Leaving with Back, this time only 0.1 seconds after the start.
    Back();
    ExpectHome();
    // Neither of the two abandoned waits may hold up a level that is here.
    LevelManager::StartReachedLevel();
    Wait(0.2f);
    EXPECT_TRUE(LevelManager::IsLevelRunning());
}

TEST_F(LevelLife, ThePhoneIsUprightWhenALevelBegins) {
    Play(1);
    Input::HoldPhone(Orientation::UpsideDown, 20);
    // How the phone was held in the last try must not carry over: gravity points down the screen
    // again.
    LevelManager::RestartLevel();
    Wait(0.2f);
    ASSERT_TRUE(LevelManager::IsLevelRunning());
    EXPECT_EQ(Input::orientation, Orientation::Upright);
    EXPECT_EQ(Input::Acceleration(), (Vec3{0, -1, 0}));
}
}
