// Sometimes a toy waits between two main levels. There are seven, and they take turns.
#pragma once
#include "engine/Engine.h"
#include "game/ads/MyAdManager.h"

// One stands in the game's own scene.
class RewardedGamesManager : public Component {
public:
    // Opens the toy whose turn it is, or the one of that place. False: it is time for the next level.
    static Task<bool> StartRewardedGame(int index = -1);
    static bool ShouldStartRewardedGame();

    // Who shows the advertisements that the turns cost.
    static inline std::function<bool()> IsRewardedAdReady = MyAdManager::IsRewardedAdReady;
    static inline std::function<void(std::function<void(AdManager::RewardedAdResult)>)> ShowRewardedAd = [](auto onComplete) { MyAdManager::ShowRewardedAd(std::move(onComplete)); };
};
