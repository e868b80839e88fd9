// The level challenge: so many new main levels within a time, for bulbs. It is offered between levels; who says no, was too
// slow or has been paid is left in peace for a while.
//
//     NotReady → Ready → Active → Succeeded → RewardClaimed → Ready …
//                  ↓        ↓
//               Rejected  Failed
#pragma once
#include "engine/Engine.h"
#include "game/play/LevelTypes.h"
#include "game/ui/UIControllerId.h"
#include "services/DravikCountdownManager.h"

ENUM(LevelChallengeState, NotReady = 0, Ready = 1, Rejected = 2, Active = 3, Failed = 4, Succeeded = 5, RewardClaimed = 6)

// One stands in the game's own scene and counts the levels.
class LevelChallengeManager : public Component {
public:
    using Span = DravikCountdown::Span;
    static inline Event<LevelChallengeState> OnChallengeStateChanged;
    static inline Event<Span> OnChallengeRemainingTimeChanged;

    static LevelChallengeState ChallengeState();
    static int CompletedChallengeLevelCount();           // stands still when the time is up
    static int ChallengeLevelCount();
    static int ChallengeRewardAmount();
    static Span ChallengeDuration();
    static Span ChallengeRemainingTime();
    static Span CooldownRemainingTime();                 // zero: there is none

    // What the player decides. Each does nothing when it is too late for it.
    static void AcceptChallenge();
    static void TryRejectChallenge();
    static void TrySetChallengeReady();                  // has seen that it was lost
    static void ClaimReward(int rewardAmount);

    static bool CanShowChallengeInfo(int rejectLimit);   // whether to offer it unasked
    static bool IsOver();                                // and the player hasn't heard yet how it ended
    static Task<> TryShowPopup();                        // after a main level: the offer, or how it ended
    static Task<> ShowUI(UIControllerId screen);
    static void SetState(LevelChallengeState state);     // what the screens' examples begin with

    void OnCreate() override;
    void OnDestroy() override;

private:
    static void UpdateChallengeState();
    static void FollowChallenge(const IDravikCountdown& countdown);
    static void FollowCooldown(const IDravikCountdown& countdown);
    static void StartCooldown();
    static void EndChallenge();
    Event<int, LevelFinishStatus>::Id _listener;
};

std::string ChallengeTimeText(LevelChallengeManager::Span time);  // "1:59:07"
