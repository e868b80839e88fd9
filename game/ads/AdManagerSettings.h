// Which networks are used, and the names of our places for advertisements there. An empty one means none.
#pragma once
#include "engine/Singletons.h"

struct AdManagerSettings : SingletonDataAsset<AdManagerSettings> {
    static constexpr const char* FILE = "game/ads/AdManagerSettings.yaml";
    FIELD(bool, isUseMax) = true;
    FIELD(bool, isUseAdMob) = true;
    FIELD(std::string, maxBannerAdUnitId, maxInterstitialAdUnitId, maxRewardedAdUnitId);
    FIELD(bool, isWaterfall3Active) = true;
    FIELD(std::string, maxInterstitialAdHighUnitId, maxInterstitialAdMediumUnitId, maxInterstitialAdMainUnitId);
    FIELD(bool, isAdMobTestModeActive) = false;  // instead of ours, those that pay nothing
    FIELD(std::string, adMobBannerAdUnitId, adMobInterstitialAdUnitId, adMobAppOpenAdUnitId);
    FIELD(std::vector<std::string>, adMobRewardedAdUnitIds);  // the first that has something is shown
    FIELD(std::string, amazonAppId, amazonBannerSlotId, amazonVideoInterstitialSlotId, amazonRewardedVideoSlotId);

    bool IsWaterfall3Active() const {
        return isWaterfall3Active && !maxInterstitialAdHighUnitId.empty() && !maxInterstitialAdMediumUnitId.empty() && !maxInterstitialAdMainUnitId.empty();
    }
    std::string AdMobBannerAdUnitId() const { return isAdMobTestModeActive ? "test-banner" : adMobBannerAdUnitId; }
    std::string AdMobInterstitialAdUnitId() const { return isAdMobTestModeActive ? "test-interstitial" : adMobInterstitialAdUnitId; }
    std::string AdMobAppOpenAdUnitId() const { return isAdMobTestModeActive ? "test-app-open" : adMobAppOpenAdUnitId; }
    std::vector<std::string> AdMobRewardedAdUnitIds() const;  // each once
};
