// The level challenge, from its first offer to the end, whichever that is.
#include "engine/Files.h"
#include "game/challenge/LevelChallengeButton.h"
#include "game/challenge/LevelChallengePopups.h"
#include "game/shop/EconomyManager.h"
#include "game/won/LevelSucceedLayout.h"
#include "tests/Game.h"

using namespace std::chrono;
using State = LevelChallengeState;

namespace {
// Plays the challenge as a player would, by winning levels, tapping popup buttons and moving the
// clock instead of waiting. Each test opens the game, wins the seven levels that bring the offer,
// and from there lets the challenge be won, lost or refused, or looks at the party while it runs.
// Clock::shift outlives a test, so the destructor sets it back to zero; otherwise the next test
// would begin hours late. Later() adds to the shift, while a plain assignment replaces it.
class ChallengeScreens : public GameTest {
protected:
    ~ChallengeScreens() override { Clock::shift = milliseconds(0); }
    static State Now() { return LevelChallengeManager::ChallengeState(); }
    // The short wait gives the running game some frames in which to notice the new time.
    static void Later(milliseconds time) {
        Clock::shift = Clock::shift.load() + time;
        Wait(0.1f);
    }
    // Wins so many levels, and comes to the party after the last one.
    void Play(int count) {
        // Winning a level and reporting it are separate steps. TryShowPopup is called once, after
        // the loop, so Play(29) asks for a popup only after its last win.
        for (; count > 0; --count) {
            WinLevels(1);
            LevelManager::OnLevelFinished(LevelManager::HighestCompletedLevelNo(), LevelFinishStatus::Success);
        }
        LevelChallengeManager::TryShowPopup();
        Wait(0.4f);
    }
    template <class T> bool IsOpen() { return Get<T>()->IsFocused(); }
};

TEST_F(ChallengeScreens, IsWonAndPaidOnce) {
    Open();
    Play(6);
    EXPECT_TRUE(home->IsFocused());
    Play(1);
    ASSERT_TRUE(IsOpen<LevelChallengeInfoPopup>());
    KeepPicture("challenge-offer");
    Tap(Get<LevelChallengeInfoPopup>(), "acceptButton");
    EXPECT_EQ(Now(), State::Active);
    KeepPicture("challenge-begun");
    Back();
    EXPECT_EQ(Now(), State::Active);
    KeepPicture("home-challenge");
    Later(minutes(50));
    Play(29);
    EXPECT_TRUE(home->IsFocused());
    Store::Save();
    Open();                                      // the game was killed, and a long night passed before the last level
    Tap(home, "challengeButton");
    Wait(0.3f);
    KeepPicture("challenge-runs");
    EXPECT_EQ(Get<LevelChallengeInfoPopup>()->object->Find("progressText")->Get<Label>()->text, "29/30");
    Back();
    Play(1);
    auto* won = Get<LevelChallengeSuccessPopup>();
    ASSERT_TRUE(won->IsFocused());
    Wait(0.3f);
    KeepPicture("challenge-won");
    Back();
    EXPECT_TRUE(home->IsFocused());
    KeepPicture("home-challenge-won");
    Tap(home, "challengeButton");
    Wait(0.3f);
    for (int i = 0; i < 2; ++i) Tap(won, "defaultClaimButton");
    EXPECT_EQ(EconomyManager::BulbCount(), 125);
    Wait(2);
    EXPECT_TRUE(home->IsFocused());
    EXPECT_EQ(Now(), State::RewardClaimed);
    Open();                                      // killed after the claim
    // A claim repeated in the reopened game pays nothing: the count stays at 125 and doesn't
    // become 200.
    LevelChallengeManager::ClaimReward(75);
    EXPECT_EQ(EconomyManager::BulbCount(), 125);
    Later(hours(2));
    // What comes next depends on how many levels there are, so it is worked out here. With level
    // 38 reached, 38 + 30 = 68 has to be below the total, so another challenge needs at least 69
    // levels.
    bool isAnotherPossible = LevelManager::ReachedLevelNo() + 30 < LevelManager::TotalLevelCount();
    EXPECT_EQ(Now(), isAnotherPossible ? State::Ready : State::NotReady);
}

TEST_F(ChallengeScreens, IsLostWhileTheGameIsClosed) {
    Open();
    Play(7);
    Tap(Get<LevelChallengeInfoPopup>(), "acceptButton");
    Back();
    Play(12);
    Store::Save();
    Clock::shift = hours(3);
    Open();
    EXPECT_EQ(Now(), State::Failed);
    Play(1);
    ASSERT_TRUE(IsOpen<LevelChallengeFailPopup>());
    Wait(0.2f);
    KeepPicture("challenge-lost");
    // The level won after the time ran out isn't counted, so this is 12 and not 13.
    EXPECT_EQ(Get<LevelChallengeFailPopup>()->object->Find("progressText")->Get<Label>()->text, "12/30");
    Tap(Get<LevelChallengeFailPopup>(), "okButton");
    Wait(0.5f);
    Play(1);
    EXPECT_TRUE(home->IsFocused());              // it isn't offered at once,
    Tap(home, "challengeButton");                // but can be asked for, and won this time
    Wait(0.3f);
    Tap(Get<LevelChallengeInfoPopup>(), "acceptButton");
    Back();
    // Accepting again starts the count at zero: the 12 wins of the lost try don't help, and 29 new
    // ones are still one too few.
    Play(29);
    EXPECT_EQ(Now(), State::Active);
    Play(1);
    EXPECT_TRUE(IsOpen<LevelChallengeSuccessPopup>());
}

TEST_F(ChallengeScreens, IsWonWithTheLastLevelEvenIfTheGameWasKilledThen) {
    Open();
    Play(7);
    Tap(Get<LevelChallengeInfoPopup>(), "acceptButton");
    // WinLevels without OnLevelFinished leaves the manager to find the wins at the next start. All
    // thirty are there, so they outweigh the three hours that have passed, which turn a challenge
    // with 12 wins into Failed.
    WinLevels(30);                               // and nobody heard of the last one
    Store::Save();
    Clock::shift = hours(3);
    Open();
    EXPECT_EQ(Now(), State::Succeeded);
}

TEST_F(ChallengeScreens, TheLastSecondEndsAnOpenPopup) {
    Open();
    Play(7);
    Tap(Get<LevelChallengeInfoPopup>(), "acceptButton");
    Later(hours(2));
    Wait(1);
    EXPECT_TRUE(IsOpen<LevelChallengeFailPopup>());
    Back();
    EXPECT_TRUE(home->IsFocused());
    EXPECT_EQ(Now(), State::Ready);              // and nobody has refused anything
    // Running out of time and leaving the popup with Back must not count as a refusal, since
    // refusals put an end to the offers.
    EXPECT_EQ(Store::GetInt("com.dravik.levelChallenge.rejectCount"), 0);
}

TEST_F(ChallengeScreens, WhoRefusesTwiceIsAskedNoMore) {
    Open();
    Play(7);
    for (int time = 1; time <= 3; ++time) {
        // Rounds one and two find the offer open and refuse it. Round three finds no offer, but
        // the button on the home screen is there instead.
        EXPECT_EQ(IsOpen<LevelChallengeInfoPopup>(), time < 3);
        if (time < 3) Tap(Get<LevelChallengeInfoPopup>(), "closeButton");
        Wait(0.5f);
        EXPECT_EQ(Now(), time < 3 ? State::Rejected : State::Ready);
        EXPECT_EQ(home->object->Find("challengeButton")->IsShown(), time == 3);
        // A refusal holds for about two hours: a win after 119 minutes brings nothing. Two minutes
        // later a win may bring the offer again, which the next round checks at its start.
        Later(minutes(119));
        Play(1);
        EXPECT_TRUE(home->IsFocused());
        Later(minutes(2));
        Play(1);
    }
}

TEST_F(ChallengeScreens, ThePartyShowsBothBars) {
    Open();
    Play(7);
    Tap(Get<LevelChallengeInfoPopup>(), "acceptButton");
    Back();
    WinLevels(12);
    // Seven wins and twelve more make 19, so the party is told that level 19 was the one just
    // played.
    LevelManager::CurrentLevelNo = 19;
    LevelManager::CurrentLevelID = "19";
    auto* party = Get<LevelSucceedLayout>();
    party->Init(true);
    Wait(7);
    KeepPicture("party-challenge");
    EXPECT_TRUE(party->object->Find("levelChallengeSlider")->IsShown());
    EXPECT_TRUE(party->object->Find("vorlenPointsSliderSmall")->IsShown());
    EXPECT_FALSE(party->object->Find("vorlenPointsSlider")->IsShown());
}
}
