/*
 * Pays bulbs and sends events when a rewarded ad was watched to its reward. The amount is fetched
 * when the part is shown and used for both the label and the payment.
 */
#include "game/shop/WatchRewardedAd.h"

#include "game/ads/MyAdManager.h"
#include "game/settings/FRCController.h"
#include "game/shop/EconomyManager.h"
#include "puzzle/Toucher.h"

COMPONENT(WatchRewardedAd)
COMPONENT(WatchRewardedAdPopup)

WatchRewardedAd::Events WatchRewardedAd::EventsOfLevel(const std::string& place, int levelNo) {
    // Four digits at least: level 7 at levelend gives "c_ad_rewarded_levelend_0007".
    char number[16];
    std::snprintf(number, sizeof number, "%04d", levelNo);
    std::string name = "c_ad_rewarded_" + place;
    return {{name + "_total", {}}, {name + "_" + number, {}}, {name, {{"level", number}}}};
}

void WatchRewardedAd::OnCreate() {
    if (auto* button = Get<Button>()) button->onClick += [this] { Watch(); };
    else if (auto* toucher = Get<Toucher>()) toucher->onClick += [this] { Watch(); };
}

void WatchRewardedAd::OnShown() {
    _rewardAmount = FRCController::RewardedBulbAmount();
    if (rewardAmountText) rewardAmountText->Set(amountPrefix + std::to_string(_rewardAmount));
}

void WatchRewardedAd::Watch() {
    // Amount and events are copied at the tap, so a change while the ad runs doesn't alter what is
    // paid.
    MyAdManager::ShowRewardedAd([this, amount = _rewardAmount, events = firebaseEvents](AdManager::RewardedAdResult result) {
        if (result != AdManager::RewardedAdResult::Rewarded) return;
        EconomyManager::AddOrSubtractBulb(amount);
        for (auto& event : events) FirebaseEventManager::SendEvent(event);
        // Comes after the payment, so listeners find the bulbs already added.
        OnRewarded();
    }, _rewardAmount);
}

void WatchRewardedAdPopup::OnCreate() {
    PopupBase::OnCreate();
    watchRewardedAd->firebaseEvents = {{"c_ad_rewarded_shopclose_total", {}}};
    watchButton->onClick += [this] { Close(); };
}
