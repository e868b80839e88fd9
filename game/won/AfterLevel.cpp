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

static void Report(int levelNo) {
    if (MyAdjustEventManager::IsFromOneOf(FRCController::AdjustPartnerNetworksS2S())) DravikApiClientController::SendLevelCompleteEventAsync(levelNo);
    MyAdjustEventManager::SendLevelCompleteEvents(levelNo);
}

// Who would like a word with the player. One at most comes to a party, and none to the next one; who finds no turn waits for a
// later level. Only how a challenge has ended is always told.
static int s_levelToRate = 0;
static IAPOffer s_offer = IAPOffer::None;

static void Invite(IAPOffer offer) {
    if (!MyIAPOffersManager::IsStillFor(s_offer)) s_offer = IAPOffer::None;
    if (s_offer == IAPOffer::None) s_offer = offer;
}

static Task<> ReceiveGuest() {
    static bool s_wasOneHere = false;
    bool isPeace = std::exchange(s_wasOneHere, false);
    if (LevelChallengeManager::IsOver()) {
        co_await LevelChallengeManager::TryShowPopup();
    } else if (isPeace) {
        co_return;
    } else if (RateUsPopup::IsDue(s_levelToRate)) {
        co_await RateUsPopup::TryShow(std::exchange(s_levelToRate, 0));
    } else if (s_offer != IAPOffer::None) {
        co_await MyIAPOffersManager::ShowOffer(std::exchange(s_offer, IAPOffer::None));
    } else {
        co_await LevelChallengeManager::TryShowPopup();
    }
    s_wasOneHere = UIManager::ActivePopup();
}

// The level was won or skipped, and is put away.
Task<> LevelManager::LeadOn(LevelFinishStatus status, bool isLevelCompletedFirstTime) {
    bool isMain = CurrentLevelType == LevelType::Main;
    if (isMain) Report(CurrentLevelNo);
    if (status == LevelFinishStatus::Success && co_await ShowAdvertisement()) Invite(MyIAPOffersManager::DueNoAdsOffer());
    if (isMain && status == LevelFinishStatus::Success) Invite(MyIAPOffersManager::DueDefaultOffer());
    if (isMain && RateUsPopup::IsDue(CurrentLevelNo)) s_levelToRate = CurrentLevelNo;

    auto* party = co_await UIManager::GetUIAsync<LevelSucceedLayout>();
    co_await party->Init(isLevelCompletedFirstTime);
    co_await Seconds(0.5);                       // the way on is seen first
    bool isStickerWaiting = isMain && VorlenPointsManager::IsCurrentPrizeCanCollected();
    if (isMain && party->IsFocused() && !isStickerWaiting) co_await ReceiveGuest();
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
