// The road from a level to the next one, from top to bottom. LevelManager plays the levels; what the rest of the game does
// between them stands here.
#include "game/Later.h"
#include "game/backend/DravikApiClientController.h"
#include "game/challenge/LevelChallengeManager.h"
#include "game/notifications/PreNotificationPopup.h"
#include "game/offers/RateUsPopup.h"
#include "game/othergames/OtherGames.h"
#include "game/play/LevelManager.h"
#include "game/won/LevelSucceedLayout.h"
#include "game/won/MyAdjustEventManager.h"

static Task<> ShowAdvertisement() {
    auto isOver = std::make_shared<bool>(false);
    MyAdManager::ShowInterstitial([isOver](bool) { *isOver = true; });
    co_await Until([isOver] { return *isOver; });
}

// The level was won or skipped, and is put away.
Task<> LevelManager::LeadOn(LevelFinishStatus status, bool isLevelCompletedFirstTime) {
    if (status == LevelFinishStatus::Success) co_await ShowAdvertisement();
    auto* party = co_await UIManager::GetUIAsync<LevelSucceedLayout>();
    co_await party->Init(isLevelCompletedFirstTime);
    if (CurrentLevelType != LevelType::Main) co_return;

    if (MyAdjustEventManager::IsFromOneOf(FRCController::AdjustPartnerNetworksS2S()))
        DravikApiClientController::SendLevelCompleteEventAsync(CurrentLevelNo);
    MyAdjustEventManager::SendLevelCompleteEvents(CurrentLevelNo);

    // Each shows nothing while another popup is open.
    co_await RateUsPopup::TryShow(CurrentLevelNo);
    co_await MyIAPOffersManager::TryShowDefaultOffer();
    co_await LevelChallengeManager::TryShowPopup();
}

// The player taps "next".
Task<> LevelManager::GoOn() {
    if (!co_await RewardedGamesManager::StartRewardedGame(-1)) StartNextLevel();
}

void LevelManager::StartNextLevel() {
    if (CurrentLevelNo < TotalLevelCount()) return StartLevel(CurrentLevelNo + 1);
    if (CurrentLevelType == LevelType::Main) FinalCrossPromoLayout::InitializeAndNavigateAsync();
    else if (CurrentLevelType == LevelType::Master && IsMasterRewardClaimed()) s_instance->OpenGrid(true, true);
    else s_instance->GoHome();                   // which knows whether there is a reward
}

// The next level is there, and begins.
void LevelManager::OnBegun() {
    if (CurrentLevelType == LevelType::Main) PreNotificationPopup::TryShow(CurrentLevelNo);
    MyAdManager::ShowBanner();
}
