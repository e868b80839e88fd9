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

// Who taps while one is on its way would come to where it finds him: into a shop behind the party, or to the smaller reward.
static TaskOverlay* CoverGame(bool isOneComing) {
    auto* cover = isOneComing && !AdManager::Instance().IsBusy() ? dynamic_cast<TaskOverlay*>(UIManager::Load("TaskOverlay")) : nullptr;
    if (cover) cover->Show();
    return cover;
}

void ShowInterstitial(std::function<void(bool)> onComplete) {
    auto* cover = CoverGame(AdManager::Instance().IsInterstitialAdReady());
    AdManager::Instance().ShowInterstitial([cover, onComplete = CallbackWith<bool>(std::move(onComplete))](bool wasShown) {
        Scene::Busy nobody(nullptr);             // what the answer begins belongs to who asked, not to the networks
        if (cover) cover->Hide();
        if (wasShown) {
            FirebaseEventManager::SendEvent("c_ad_interstitial_total");
            SettingsStoreExtensions::SetToSettingsStore(WatchedInterstitialCount() + 1, WATCHED_INTERSTITIAL_COUNT_KEY);
            Store::Save();
        }
        onComplete(wasShown);
    });
}

void ShowRewardedAd(std::function<void(AdManager::RewardedAdResult)> onComplete, int bulbs) {
    auto& ads = AdManager::Instance();
    auto* cover = CoverGame(IsRewardedAdReady());
    auto earning = ads.RewardEarned += [bulbs] { owe(bulbs); };
    ads.ShowRewardedAd([=, &ads, onComplete = CallbackWith<AdManager::RewardedAdResult>(std::move(onComplete))](AdManager::RewardedAdResult result) {
        Scene::Busy nobody(nullptr);
        if (cover) cover->Hide();
        ads.RewardEarned -= earning;
        Store::OneWrite together;                // what he gets takes the place of what he was owed
        if (result == AdManager::RewardedAdResult::Rewarded) owe(0);
        if (result == AdManager::RewardedAdResult::Rewarded) FirebaseEventManager::SendEvent("c_ad_rewarded_total");
        else if (result != AdManager::RewardedAdResult::Cancelled) Notice::Show("No ad right now");
        onComplete(result);
    });
}
}
