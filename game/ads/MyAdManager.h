// Advertisements as the game asks for them. When they come is told in game/AdRules.cpp.
//
//     MyAdManager::ShowRewardedAd([this](AdManager::RewardedAdResult result) {
//         if (result == AdManager::RewardedAdResult::Rewarded) Claim(true);
//     });
#pragma once
#include "game/ads/AdManager.h"

namespace MyAdManager {
void Init();                                     // asks the player what he allows, and starts the networks

void ShowBanner();
void HideBanner();
void ShowInterstitial(std::function<void(bool wasShown)> onComplete);
bool IsRewardedAdReady();
void ShowRewardedAd(std::function<void(AdManager::RewardedAdResult)> onComplete);

int WatchedInterstitialCount();                  // over all runs
}
