/*
 * Pays the bulbs of the master chest. ShowAsync clears the stage, waits for the popup itself to
 * open and then starts Reveal without awaiting it, so its own task ends while the chest is still
 * coming up. Both buttons end in Claim, the rewarded one only after an advertisement that reports
 * Rewarded. Claim pays first, then hides the popup and goes on to the badge popup.
 */
#include "game/master/MasterRewardPopup.h"

#include "game/ads/MyAdManager.h"
#include "game/master/MasterBadgePopup.h"
#include "game/play/LevelManager.h"
#include "game/settings/FRCController.h"
#include "services/FirebaseManager.h"

COMPONENT(MasterRewardPopup)

Task<> MasterRewardPopup::InitializeAndShowAsync() {
    auto* popup = co_await UIManager::GetUIAsync<MasterRewardPopup>();
    co_await popup->ShowAsync();
}

void MasterRewardPopup::OnCreate() {
    PopupBase::OnCreate();
    defaultClaimButton->onClick += [this] { Claim(false); };
    rewardedClaimButton->onClick += [this] {
        // The advertisement is told only what it adds to the plain claim: with 10 bulbs by default
        // and 30 for watching, that is 20. Claim(true) still pays the full 30.
        MyAdManager::ShowRewardedAd([this](AdManager::RewardedAdResult result) {
            if (result != AdManager::RewardedAdResult::Rewarded) return;
            FirebaseEventManager::SendEvent("c_ad_rewarded_master_claim");
            Claim(true);
        }, FRCController::MasterRewardedBulbAmount() - FRCController::MasterDefaultBulbAmount());
    };
}

Task<> MasterRewardPopup::ShowAsync() {
    for (auto* button : {defaultClaimButton, rewardedClaimButton}) button->object->Hide();
    for (auto* words : {title, description1, description2}) words->SetAlpha(0);
    description1->SetVariable("count", std::to_string(LevelManager::TotalLevelCount(LevelType::Master)));
    defaultClaimButton->Get<Label>()->Set("+" + std::to_string(FRCController::MasterDefaultBulbAmount().Value()));
    rewardedClaimButton->Get<Label>()->Set("+" + std::to_string(FRCController::MasterRewardedBulbAmount().Value()));
    chest->SetState("closed");
    co_await PopupBase::ShowAsync();
    Reveal();
}

// The words, the chest, what is in it, and then the buttons.
Task<> MasterRewardPopup::Reveal() {
    PopIn(title, 0.5f, 0.5f);
    co_await RealSeconds(0.2);
    PopIn(description1, 0.8f, 1);
    PopIn(chest, 0, 0.5f);
    co_await RealSeconds(1);
    chest->SetState("open");
    PunchScale(chest, {0.15f, 0.15f}, 0.5f, 4).SetRealTime();
    confetti->Play();
    FadeTo(description2, 1, 1).SetRealTime();
    co_await RealSeconds(2);
    std::vector<Button*> buttons = {defaultClaimButton};
    if (MyAdManager::IsRewardedAdReady()) buttons.insert(buttons.begin(), rewardedClaimButton);
    for (auto* button : buttons) {
        // A button that is already up stays dead until the last one has arrived, so nobody can
        // claim while another is still popping in.
        button->SetEnabled(false);
        button->object->Show();
        co_await PopIn(button, 0, 1);
    }
    for (auto* button : buttons) button->SetEnabled(true);
}

Task<> MasterRewardPopup::Claim(bool isRewarded) {
    // Once LevelManager reports the reward as claimed, another click or a late answer from the
    // advertisement neither pays nor opens the badge again.
    if (LevelManager::IsMasterRewardClaimed()) co_return;
    LevelManager::ClaimMasterReward((isRewarded ? FRCController::MasterRewardedBulbAmount() : FRCController::MasterDefaultBulbAmount()).Value());
    for (auto* button : {defaultClaimButton, rewardedClaimButton}) button->object->Hide();
    co_await HideAsync();
    co_await MasterBadgePopup::InitializeAndShowAsync(true);
}
