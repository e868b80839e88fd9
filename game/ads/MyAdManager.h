// Advertisements as the game asks for them. When they come is told in game/AdRules.cpp.
//
//     MyAdManager::ShowRewardedAd([this](AdManager::RewardedAdResult result) {
//         if (result == AdManager::RewardedAdResult::Rewarded) Claim(true);
//     });
#pragma once
#include "game/ads/AdManager.h"
#include "game/settings/FRCController.h"

namespace MyAdManager {
void Init();                                     // asks the player what he allows, and starts the networks

void ShowBanner();
void HideBanner();
// Until the answer is there nothing else can be pressed.
void ShowInterstitial(std::function<void(bool wasShown)> onComplete);
bool IsRewardedAdReady();
// So many bulbs are the player's as soon as he has watched to the end, should the game end before the answer can give him what
// he has watched it for.
void ShowRewardedAd(std::function<void(AdManager::RewardedAdResult)> onComplete, int bulbs = FRCController::RewardedBulbAmount());

inline std::function<void(int bulbs)> owe = [](int) {};  // stores them until they are paid; 0: they are

int WatchedInterstitialCount();                  // over all runs
}
