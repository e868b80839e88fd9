/*
 * Shows the offer, the progress and the two endings of the challenge, and passes the player's
 * choices to LevelChallengeManager. The info popup redraws itself when the manager reports a new
 * state, so its accept button only has to tell the manager. Opening or closing can itself be a
 * decision: hiding an open offer rejects it, and showing the failure starts the cooldown. The
 * success popup pays through ClaimReward and then closes.
 */
#include "game/challenge/LevelChallengePopups.h"

#include "game/ads/MyAdManager.h"
#include "game/play/LevelManager.h"

COMPONENT(LevelChallengeInfoPopup)
COMPONENT(LevelChallengeSuccessPopup)
COMPONENT(LevelChallengeFailPopup)

using Challenge = LevelChallengeManager;

static void SetProgress(Bar* slider, Label* text) {
    slider->max = float(Challenge::ChallengeLevelCount());
    slider->value = float(Challenge::CompletedChallengeLevelCount());
    text->Set(std::to_string(Challenge::CompletedChallengeLevelCount()) + "/" + std::to_string(Challenge::ChallengeLevelCount()));
}

// "30 new levels in 2 hours", or in minutes below one hour.
static void SetTask(Label* text, const std::string& hours, const std::string& minutes) {
    // Minutes with their fraction: 90 give the text in hours with 1.5, 45 the one in minutes, and
    // exactly 60 is already 1 hour.
    double length = std::chrono::duration<double, std::ratio<60>>(Challenge::ChallengeDuration()).count();
    text->Set(length < 60 ? minutes : hours);
    text->SetVariable("count", std::to_string(Challenge::ChallengeLevelCount()));
    text->SetVariable("time", Log::Join(length < 60 ? length : length / 60));
}

static Task<> ShowExample(PopupBase* popup, LevelChallengeState state) {
    // This is the real state: it is saved and listeners hear of it, while progress and countdowns
    // stay as they were.
    Challenge::SetState(state);
    return popup->ShowAsync();
}
Task<> LevelChallengeInfoPopup::ShowExampleAsync() { return ShowExample(this, LevelChallengeState::Ready); }
Task<> LevelChallengeSuccessPopup::ShowExampleAsync() { return ShowExample(this, LevelChallengeState::Succeeded); }
Task<> LevelChallengeFailPopup::ShowExampleAsync() { return ShowExample(this, LevelChallengeState::Failed); }

// The offer.

void LevelChallengeInfoPopup::OnCreate() {
    PopupBase::OnCreate();
    // The popup stays open; the change to Active comes back through Init and swaps the offer for
    // the progress.
    acceptButton->onClick += [] { Challenge::AcceptChallenge(); };
    levelButton->onClick += [this] {
        Close();
        LevelManager::SetLevelType(LevelType::Main);
        LevelManager::StartReachedLevel();
    };
}

void LevelChallengeInfoPopup::OnShown() {
    _stateListener = Challenge::OnChallengeStateChanged += [this](LevelChallengeState state) { Init(state); };
    _timeListener = Challenge::OnChallengeRemainingTimeChanged += [this](Challenge::Span time) { timerText->Set(ChallengeTimeText(time)); };
}

void LevelChallengeInfoPopup::OnHidden() {
    Challenge::OnChallengeStateChanged -= _stateListener;
    Challenge::OnChallengeRemainingTimeChanged -= _timeListener;
}

Task<> LevelChallengeInfoPopup::ShowAsync() {
    SetTask(description, "Win {count} new levels in {time} h!", "Win {count} new levels in {time} min!");
    rewardText->Set("x" + std::to_string(Challenge::ChallengeRewardAmount()));
    levelButton->Get<Label>()->SetVariable("level", std::to_string(LevelManager::ReachedLevelNo(LevelType::Main)));
    // The listener reports only changes, so the present state has to be drawn here.
    Init(Challenge::ChallengeState());
    co_await PopupBase::ShowAsync();
}

void LevelChallengeInfoPopup::Init(LevelChallengeState challengeState) {
    if (challengeState == LevelChallengeState::Failed) return void(ShowThatItIsOver());
    bool isActive = challengeState == LevelChallengeState::Active;
    challengeOffer->SetShown(!isActive);
    challengeProgress->SetShown(isActive);
    if (!isActive) return;
    // Comes first, since the runner's place is read from the bar: fraction 0 puts her at -300, 1
    // at 160.
    SetProgress(slider, progressText);
    runner->at.x = Map(slider->Fraction(), 0, 1, -300, 160);  // she comes closer to the flags
    timerText->Set(ChallengeTimeText(Challenge::ChallengeRemainingTime()));
}

// The time has run out before the player's eyes.
Task<> LevelChallengeInfoPopup::ShowThatItIsOver() {
    Close();
    // The fail popup waits until this one is gone. The rejection that hiding tries changes
    // nothing, as the state is Failed.
    co_await Until([this] { return !IsVisible(); });
    co_await Challenge::ShowUI(UIControllerId::LevelChallengeFailPopup);
}

Task<bool> LevelChallengeInfoPopup::HideAsync() {
    if (!co_await PopupBase::HideAsync()) co_return false;
    // Reached only when the popup really was hidden. Does nothing once the challenge is Active, so
    // only an open offer is rejected.
    Challenge::TryRejectChallenge();
    co_return true;
}

// Won.

void LevelChallengeSuccessPopup::OnCreate() {
    PopupBase::OnCreate();
    defaultClaimButton->onClick += [this] { Claim(Challenge::ChallengeRewardAmount()); };
    rewardedClaimButton->onClick += [this] {
        SetButtons(false);                   // the answer may take a moment
        MyAdManager::ShowRewardedAd([this](AdManager::RewardedAdResult result) {
            // Without the ad's reward the prize stays unclaimed and the buttons come back for
            // another try. With a reward of 50 the ad gives 100.
            if (result == AdManager::RewardedAdResult::Rewarded) Claim(Challenge::ChallengeRewardAmount() * 2);
            else SetButtons(true);
        }, Challenge::ChallengeRewardAmount());
    };
}

void LevelChallengeSuccessPopup::SetButtons(bool isOn) {
    for (auto* button : {defaultClaimButton, rewardedClaimButton}) button->isInteractable = isOn;
}

Task<> LevelChallengeSuccessPopup::ShowAsync() {
    int amount = Challenge::ChallengeRewardAmount();
    defaultClaimButton->Get<Label>()->Set("x" + std::to_string(amount));
    rewardedClaimButton->Get<Label>()->Set("x" + std::to_string(amount * 2));
    // Asked once, at opening: an ad that becomes ready later doesn't bring the button up.
    rewardedClaimButton->object->SetShown(MyAdManager::IsRewardedAdReady());
    SetButtons(true);
    co_await PopupBase::ShowAsync();
    Audio::Play("gen-applause");
    confetti->Play();
}

void LevelChallengeSuccessPopup::Claim(int rewardAmount) {
    // The popup stays for 1.3 seconds more, in which a second tap must not count.
    SetButtons(false);
    Challenge::ClaimReward(rewardAmount);
    WaitAndDoRealtime(this, 1.3f, [this] { Close(); });  // the bulbs fly in first
}

// Lost.

Task<> LevelChallengeFailPopup::ShowAsync() {
    SetTask(description, "{count} levels in {time} h are a lot.\nNext time!", "{count} levels in {time} min are a lot.\nNext time!");
    SetProgress(slider, progressText);
    // Leaves Failed already now, so TryShowPopup won't bring the popup again. The final count
    // stays stored until the next challenge is accepted.
    Challenge::TrySetChallengeReady();
    co_await PopupBase::ShowAsync();
}
