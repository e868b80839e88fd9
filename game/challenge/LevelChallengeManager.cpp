/*
 * Keeps the challenge as a few stored values and two countdowns, and moves it from state to state.
 * Progress isn't counted up: it is the reached main level minus the level at which the player
 * accepted. Finished levels, ended countdowns and the player's decisions lead to SetState, which
 * saves the state and tells the listeners. Where several values change together, a Store::OneWrite
 * spans them.
 */
#include "game/challenge/LevelChallengeManager.h"

#include "engine/Store.h"
#include "game/play/LevelManager.h"
#include "game/settings/FRCController.h"
#include "game/shop/EconomyManager.h"
#include "services/FirebaseManager.h"

COMPONENT(LevelChallengeManager)

using namespace std::chrono;
using State = LevelChallengeState;

static const char* const ID_CHALLENGE_DURATION = "com.dravik.levelChallenge.duration";
static const char* const ID_CHALLENGE_COOLDOWN = "com.dravik.levelChallenge.cooldown";
static const char* const KEY_CHALLENGE_STATE = "com.dravik.levelChallenge.state";
static const char* const KEY_CHALLENGE_ACCEPT_LEVEL = "com.dravik.levelChallenge.acceptLevel";
static const char* const KEY_CHALLENGE_REJECT_COUNT = "com.dravik.levelChallenge.rejectCount";
static const char* const KEY_CHALLENGE_FINAL_COUNT = "com.dravik.levelChallenge.finalCount";  // there once the time is up

// What is asked.

static int ReachedLevelNo() { return LevelManager::ReachedLevelNo(LevelType::Main); }
// Levels must be left beyond the challenge: at level 70 with 30 to win, a total of 100 is too few
// and 101 is enough.
static bool HasEnoughLevel() { return ReachedLevelNo() + LevelChallengeManager::ChallengeLevelCount() < LevelManager::TotalLevelCount(LevelType::Main); }

static LevelChallengeManager::Span RemainingTime(const char* id) {
    auto countdown = DravikCountdownManager::GetCountdown(id);
    return countdown ? countdown->RemainingTime() : LevelChallengeManager::Span(0);
}

State LevelChallengeManager::ChallengeState() { return State(Store::GetInt(KEY_CHALLENGE_STATE)); }
int LevelChallengeManager::CompletedChallengeLevelCount() {
    // Accepted at level 40 and now at 52 gives 12. Once the final count is stored it wins over the
    // difference, so levels won later no longer change the result.
    return Store::GetInt(KEY_CHALLENGE_FINAL_COUNT, ReachedLevelNo() - Store::GetInt(KEY_CHALLENGE_ACCEPT_LEVEL));
}
int LevelChallengeManager::ChallengeLevelCount() { return FRCController::LevelChallengeLevelCount(); }
int LevelChallengeManager::ChallengeRewardAmount() { return FRCController::LevelChallengeRewardAmount(); }
LevelChallengeManager::Span LevelChallengeManager::ChallengeDuration() { return minutes(FRCController::LevelChallengeDurationInMinutes().Value()); }
LevelChallengeManager::Span LevelChallengeManager::ChallengeRemainingTime() { return RemainingTime(ID_CHALLENGE_DURATION); }
LevelChallengeManager::Span LevelChallengeManager::CooldownRemainingTime() { return RemainingTime(ID_CHALLENGE_COOLDOWN); }

bool LevelChallengeManager::CanShowChallengeInfo(int rejectLimit) {
    // With a limit of 2, the second rejection in a row ends the unasked offers. Accepting sets the
    // count back to 0.
    return ChallengeState() == State::Ready && Store::GetInt(KEY_CHALLENGE_REJECT_COUNT) < rejectLimit && CooldownRemainingTime() <= Span(0);
}

bool LevelChallengeManager::IsOver() { return ChallengeState() == State::Failed || ChallengeState() == State::Succeeded; }

// What happens.

void LevelChallengeManager::SetState(State state) {
    if (ChallengeState() == state) return;
    // Stored before the event, so a listener that asks ChallengeState() gets the new state.
    Store::Set(KEY_CHALLENGE_STATE, int(state));
    Store::Save();
    OnChallengeStateChanged(state);
}

void LevelChallengeManager::OnCreate() {
    // The finish status isn't looked at, since progress follows from the reached level.
    _listener = LevelManager::OnLevelFinished += [](int, LevelFinishStatus) {
        if (LevelManager::CurrentLevelType == LevelType::Main) UpdateChallengeState();
    };
    // Countdowns that already exist get their handlers here; without them their end would change
    // no state.
    if (auto countdown = DravikCountdownManager::GetCountdown(ID_CHALLENGE_DURATION)) FollowChallenge(countdown);
    if (auto countdown = DravikCountdownManager::GetCountdown(ID_CHALLENGE_COOLDOWN)) FollowCooldown(countdown);
    UpdateChallengeState();
}
void LevelChallengeManager::OnDestroy() { LevelManager::OnLevelFinished -= _listener; }

void LevelChallengeManager::UpdateChallengeState() {
    if (ChallengeState() == State::Active && CompletedChallengeLevelCount() >= ChallengeLevelCount()) {
        Store::OneWrite together;
        // The ticks of a countdown left running would write the time over the button's "TAKE YOUR
        // PRIZE!".
        DravikCountdownManager::DeleteCountdown(ID_CHALLENGE_DURATION);
        SetState(State::Succeeded);
        FirebaseEventManager::SendEvent("c_level_challenge_complete");
    } else if (ChallengeState() == State::NotReady && FRCController::LevelChallengeStartLevel() < ReachedLevelNo() && HasEnoughLevel()) {
        // The start level itself is still too early: with a start level of 20 this is reached from
        // 21 on.
        SetState(State::Ready);
    }
}

void LevelChallengeManager::FollowChallenge(const IDravikCountdown& countdown) {
    countdown->OnRemainingTimeChange += [](Span time) { OnChallengeRemainingTimeChanged(time); };
    countdown->OnEnd += EndChallenge;
}

void LevelChallengeManager::EndChallenge() {
    UpdateChallengeState();                      // the last level may have been won just before the game was killed
    if (ChallengeState() != State::Active) return;
    Store::OneWrite together;
    // Freezes the progress for the fail popup before listeners hear of the new state.
    Store::Set(KEY_CHALLENGE_FINAL_COUNT, CompletedChallengeLevelCount());
    DravikCountdownManager::DeleteCountdown(ID_CHALLENGE_DURATION);
    SetState(State::Failed);
    FirebaseEventManager::SendEvent("c_level_challenge_fail");
}

void LevelChallengeManager::FollowCooldown(const IDravikCountdown& countdown) {
    countdown->OnEnd += [] {
        Store::OneWrite together;
        DravikCountdownManager::DeleteCountdown(ID_CHALLENGE_COOLDOWN);
        // No state is checked before this, so a cooldown must not outlive the acceptance of a
        // challenge: its end would throw a running one back to Ready.
        SetState(HasEnoughLevel() ? State::Ready : State::NotReady);
    };
}

void LevelChallengeManager::StartCooldown() {
    FollowCooldown(DravikCountdownManager::CreateCountdown(ID_CHALLENGE_COOLDOWN, minutes(FRCController::LevelChallengeCooldownInMinutes().Value()), false));
}

void LevelChallengeManager::AcceptChallenge() {
    if (ChallengeState() != State::Ready) return;
    Store::OneWrite together;
    // Progress starts from zero here. A final count left by the last failed challenge would hide
    // it, so that goes too.
    Store::Set(KEY_CHALLENGE_ACCEPT_LEVEL, ReachedLevelNo());
    Store::Set(KEY_CHALLENGE_REJECT_COUNT, 0);
    Store::Remove(KEY_CHALLENGE_FINAL_COUNT);
    FollowChallenge(DravikCountdownManager::CreateCountdown(ID_CHALLENGE_DURATION, ChallengeDuration(), false));
    DravikCountdownManager::DeleteCountdown(ID_CHALLENGE_COOLDOWN);
    // Comes after the values above, because listeners read the progress and the remaining time as
    // soon as they hear of Active.
    SetState(State::Active);
    char level[16];
    std::snprintf(level, sizeof level, "%04d", ReachedLevelNo());
    FirebaseEventManager::SendEvent("c_level_challenge_start");
    FirebaseEventManager::SendEvent("c_level_challenge_start", {{"level", level}});
}

void LevelChallengeManager::TryRejectChallenge() {
    if (ChallengeState() != State::Ready) return;
    Store::OneWrite together;
    Store::Set(KEY_CHALLENGE_REJECT_COUNT, Store::GetInt(KEY_CHALLENGE_REJECT_COUNT) + 1);
    StartCooldown();
    SetState(State::Rejected);
    FirebaseEventManager::SendEvent("c_level_challenge_reject");
}

void LevelChallengeManager::TrySetChallengeReady() {
    if (ChallengeState() != State::Failed) return;
    Store::OneWrite together;
    // The state is Ready at once, so the button offers a challenge again; the cooldown only holds
    // back the unasked popup.
    StartCooldown();
    SetState(State::Ready);
}

// State and bulbs are one write: nobody is paid twice, or not at all.
void LevelChallengeManager::ClaimReward(int rewardAmount) {
    if (ChallengeState() != State::Succeeded) return;
    Store::OneWrite together;
    StartCooldown();
    SetState(State::RewardClaimed);
    EconomyManager::AddOrSubtractBulb(rewardAmount);
}

Task<> LevelChallengeManager::ShowUI(UIControllerId screen) {
    auto* popup = co_await UIManager::GetUIAsync<PopupBase>(screen);
    co_await popup->ShowAsync();
}

Task<> LevelChallengeManager::TryShowPopup() {
    if (UIManager::ActivePopup()) co_return;
    // A prize comes up again each time until it is claimed, a failure only once, since its popup
    // sets the state back to Ready.
    if (CanShowChallengeInfo(2)) co_await ShowUI(UIControllerId::LevelChallengeInfoPopup);
    else if (ChallengeState() == State::Failed) co_await ShowUI(UIControllerId::LevelChallengeFailPopup);
    else if (ChallengeState() == State::Succeeded) co_await ShowUI(UIControllerId::LevelChallengeSuccessPopup);
}

std::string ChallengeTimeText(LevelChallengeManager::Span time) {
    // A time below zero shows as 0:00:00. Hours aren't cut at a day: 7147 seconds give 1:59:07 and
    // 90000 give 25:00:00.
    hh_mm_ss clock(floor<seconds>(std::max(time, LevelChallengeManager::Span(0))));
    char text[32];
    std::snprintf(text, sizeof text, "%d:%02d:%02d", int(clock.hours().count()), int(clock.minutes().count()), int(clock.seconds().count()));
    return text;
}
