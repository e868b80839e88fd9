// Bulbs for the permission to track. Some phones want the player to be asked for it; here nobody asks, so only the
// conditions and the reward mean anything.
#pragma once
#include "game/play/LevelManager.h"
#include "game/settings/FRCController.h"
#include "game/shop/MyIAPManager.h"

namespace ATTOfferManager {
inline bool IsLevelConditionPassed() { return LevelManager::ReachedLevelNo() > 9; }
inline bool IsAdsConditionPassed() { return !MyIAPManager::IsAdsRemoved(); }
inline int BulbAmount() { return FRCController::ATTBulbAmount(); }

inline Task<> TryShowATTPermissionPopupAsync() { return {}; }
inline Task<> TryShowATTRewardPopupAsync() { return {}; }
inline void StartInGameMinuteIntervalCountdown() {}
inline void StartInLevelSecondIntervalCountdown() {}
inline void StopInLevelSecondIntervalCountdown() {}
inline void OpenSettings() {}
inline void SetRewardClaimed() {}
}
