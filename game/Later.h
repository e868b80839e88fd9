// Parts of the game that are still to come. Each answers as it will when it has nothing to show, so that whoever calls them
// needs no change when they arrive; the class then moves to a file of its own.
#pragma once
#include <functional>

#include "engine/ui/Widgets.h"

struct AdManager {
    enum class RewardedAdResult { NotInitialized, NotLoaded, Rewarded, Cancelled, FailedToDisplay, FailedToLoad };
};
struct MyAdManager {
    static void Init() {}
    static void ShowBanner() {}
    static void HideBanner() {}
    static void ShowInterstitial(std::function<void(bool wasShown)> done) { done(false); }
    static bool IsRewardedAdReady() { return false; }
    static void ShowRewardedAd(std::function<void(AdManager::RewardedAdResult)> onComplete) { onComplete(AdManager::RewardedAdResult::NotInitialized); }
};
struct AppOpenAdManager {
    static void SetSafeExit(float /*autoResetDelay*/) {}
};
