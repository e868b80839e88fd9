#include "game/ads/MyAdManager.h"

#include "game/ui/TaskOverlay.h"
#include "services/FirebaseManager.h"
#include "services/Protected.h"

static const char* const WATCHED_INTERSTITIAL_COUNT_KEY = "com.dravik.watchedInterstitialCount";

namespace MyAdManager {
void ShowBanner() { AdManager::Instance().ShowBanner(); }
void HideBanner() { AdManager::Instance().HideBanner(); }
bool IsRewardedAdReady() { return AdManager::Instance().IsRewardedAdReady(); }

int WatchedInterstitialCount() { return SettingsStoreExtensions::GetFromSettingsStore(WATCHED_INTERSTITIAL_COUNT_KEY, 0); }

void ShowInterstitial(std::function<void(bool)> onComplete) {
    AdManager::Instance().ShowInterstitial([onComplete = CallbackWith<bool>(std::move(onComplete))](bool wasShown) {
        Scene::Busy nobody(nullptr);             // what the answer begins belongs to who asked, not to the networks
        if (wasShown) {
            FirebaseEventManager::SendEvent("c_ad_interstitial_total");
            SettingsStoreExtensions::SetToSettingsStore(WatchedInterstitialCount() + 1, WATCHED_INTERSTITIAL_COUNT_KEY);
            Store::Save();
        }
        onComplete(wasShown);
    });
}

// Until the answer is there nothing else can be pressed: who has watched to the end shouldn't take the smaller reward by mistake.
void ShowRewardedAd(std::function<void(AdManager::RewardedAdResult)> onComplete) {
    auto* overlay = IsRewardedAdReady() && !AdManager::Instance().IsBusy() ? dynamic_cast<TaskOverlay*>(UIManager::Load("TaskOverlay")) : nullptr;
    if (overlay) overlay->Show();
    AdManager::Instance().ShowRewardedAd([=, onComplete = CallbackWith<AdManager::RewardedAdResult>(std::move(onComplete))](AdManager::RewardedAdResult result) {
        Scene::Busy nobody(nullptr);
        if (overlay) overlay->Hide();
        if (result == AdManager::RewardedAdResult::Rewarded) FirebaseEventManager::SendEvent("c_ad_rewarded_total");
        else if (result != AdManager::RewardedAdResult::Cancelled) Notice::Show("No ad right now");
        onComplete(result);
    });
}
}
