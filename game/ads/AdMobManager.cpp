/*
 * Makes AdMob's slots from the settings and takes its news to the main thread. AdNetwork::Begin
 * calls AddSlots before it starts the network; the app open slot is added from outside, and once
 * it is there AdNetwork treats it like the others.
 */
#include "game/ads/AdMobManager.h"

#include "game/ads/AdBlockHelper.h"
#include "game/ads/AdManagerSettings.h"
#include "services/ThreadDispatcher.h"

void AdMobManager::AddSlots() {
    auto& settings = *AdManagerSettings::Instance();
    _banner = AddSlot(AdKind::Banner, settings.AdMobBannerAdUnitId(), 6);
    _interstitials = {AddSlot(AdKind::Interstitial, settings.AdMobInterstitialAdUnitId(), 5)};
    // The size is read before the slot is pushed, so numbers start at 1. They count the units that
    // were kept: of "a", "" and "b", the last gets 2.
    for (auto& unitId : settings.AdMobRewardedAdUnitIds()) _rewarded.push_back(AddSlot(AdKind::Rewarded, unitId, 6, int(_rewarded.size()) + 1));
}

AdSlot* AdMobManager::AddAppOpenSlot(std::function<bool()> shouldShow) {
    auto isBlocked = [=] { return !shouldShow() || AdBlockHelper::IsAdTypeBlocked("appopen", "all", 0); };
    return _appOpen = AddSlot({AdKind::AppOpen, AdManagerSettings::Instance()->AdMobAppOpenAdUnitId(), isBlocked, 6});
}

// A slot's state has no lock, so it may only be changed on the main thread.
void AdMobManager::Bring(std::function<void()> news) { ThreadDispatcher::AddAction(std::move(news)); }

std::vector<std::string> AdManagerSettings::AdMobRewardedAdUnitIds() const {
    if (isAdMobTestModeActive) return {"test-rewarded"};
    std::vector<std::string> units;
    for (size_t i = 0; i < adMobRewardedAdUnitIds.size(); ++i) {
        auto& unit = adMobRewardedAdUnitIds[i];
        // A bad entry is logged and left out, and the rest still count.
        if (unit.empty()) Log::Error("adMobAndroidRewardedAdUnitIds ", i, ". Element is EMPTY!!!");
        else if (std::count(units.begin(), units.end(), unit)) Log::Error("adMobAndroidRewardedAdUnitIds ", i, ". Element is used BEFORE!!!");
        else units.push_back(unit);
    }
    if (units.empty()) Log::Error("AdMobRewardedAdUnitIds is EMPTY");
    return units;
}
