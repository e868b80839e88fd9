// The road from a level to the next one, from top to bottom. LevelManager plays the levels; what the rest of the game does
// between them stands here.
#include "game/ads/MyAdManager.h"
#include "game/backend/DravikApiClientController.h"
#include "game/challenge/LevelChallengeManager.h"
#include "game/minigames/RewardedGamesManager.h"
#include "game/notifications/PreNotificationPopup.h"
#include "game/offers/MyIAPOffersManager.h"
#include "game/offers/RateUsPopup.h"
#include "game/othergames/OtherGames.h"
#include "game/play/LevelManager.h"
#include "game/won/LevelSucceedLayout.h"
#include "game/won/MyAdjustEventManager.h"

// Whether there was one.
static Task<bool> ShowAdvertisement() {
    auto wasShown = std::make_shared<std::optional<bool>>();
    MyAdManager::ShowInterstitial([wasShown](bool answer) { *wasShown = answer; });
    co_await Until([wasShown] { return wasShown->has_value(); });
    co_return **wasShown;
}

// The level was won or skipped, and is put away.
Task<> LevelManager::LeadOn(LevelFinishStatus status, bool isLevelCompletedFirstTime) {
    auto offer = IAPOffer::None;
    if (status == LevelFinishStatus::Success && co_await ShowAdvertisement()) offer = MyIAPOffersManager::DueNoAdsOffer();
    auto* party = co_await UIManager::GetUIAsync<LevelSucceedLayout>();
    co_await party->Init(isLevelCompletedFirstTime);
    // Each of these shows nothing while another popup is open.
    co_await MyIAPOffersManager::ShowOffer(offer);
    if (CurrentLevelType != LevelType::Main) co_return;

    if (MyAdjustEventManager::IsFromOneOf(FRCController::AdjustPartnerNetworksS2S()))
        DravikApiClientController::SendLevelCompleteEventAsync(CurrentLevelNo);
    MyAdjustEventManager::SendLevelCompleteEvents(CurrentLevelNo);

    co_await RateUsPopup::TryShow(CurrentLevelNo);
    if (status == LevelFinishStatus::Success && offer == IAPOffer::None) co_await MyIAPOffersManager::ShowOffer(MyIAPOffersManager::DueDefaultOffer());
    co_await LevelChallengeManager::TryShowPopup();
}

// The player taps "next".
Task<> LevelManager::GoOn() {
    if (!co_await RewardedGamesManager::StartRewardedGame()) StartNextLevel();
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
