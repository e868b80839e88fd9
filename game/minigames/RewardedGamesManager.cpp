/*
 * Decides whether a toy comes before the next main level, and which one. ShouldStartRewardedGame
 * looks at the level number and at the remote settings, with a frequency that depends on purchases
 * and bulbs. StartRewardedGame also wants an advertisement ready, then opens the toy and remembers
 * the place after it.
 */
#include "game/minigames/RewardedGamesManager.h"

#include "engine/Store.h"
#include "game/play/LevelManager.h"
#include "game/settings/FRCController.h"
#include "game/shop/EconomyManager.h"
#include "game/shop/MyIAPManager.h"

COMPONENT(RewardedGamesManager)

static const char* const REWARDED_GAME_INDEX_KEY = "com.dravik.rewardedGames.index";

// The stored index counts along this list, so a new order changes which toy a returning player
// meets next.
static const std::vector<UIControllerId> GAMES = {
    UIControllerId::WizardHatsLayout,  UIControllerId::ShakeTheTreeLayout, UIControllerId::LuckyBallLayout,   UIControllerId::SpinWheelLayout,
    UIControllerId::TrickyClownLayout, UIControllerId::KickTheChestLayout, UIControllerId::SlotMachineLayout,
};

// Those who have bulbs left, or have bought some, meet them less often.
static int Frequency() {
    bool hasBought = MyIAPManager::ConfirmedPurchaseCount() >= 1;
    int limit = hasBought ? FRCController::RewardedGamesBulbLimitIAPYes() : FRCController::RewardedGamesBulbLimitIAPNo();
    if (EconomyManager::BulbCount() > limit)
        return hasBought ? FRCController::RewardedGamesFrequencyIAPYesGreater() : FRCController::RewardedGamesFrequencyIAPNoGreater();
    return hasBought ? FRCController::RewardedGamesFrequencyIAPYesLesser() : FRCController::RewardedGamesFrequencyIAPNoLesser();
}

bool RewardedGamesManager::ShouldStartRewardedGame() {
    int next = LevelManager::CurrentLevelNo + 1;
    if (LevelManager::CurrentLevelType != LevelType::Main || next < FRCController::RewardedGamesStartLevel()) return false;
    auto levels = FRCExtensions::ParseToIntList(FRCController::RewardedGamesShowLevels());
    int frequency = Frequency();
    // A level listed by number counts whatever the frequency. With a frequency of 5, level 20 has
    // a toy and 21 has none; 0 switches the rhythm off and must not reach the division.
    return std::count(levels.begin(), levels.end(), next) || (frequency != 0 && next % frequency == 0);
}

Task<bool> RewardedGamesManager::StartRewardedGame(int index) {
    if (!IsRewardedAdReady() || !ShouldStartRewardedGame()) co_return false;
    // After the seventh toy the store holds 7, and 7 % 7 leads back to the first. A negative
    // stored value counts as 0.
    size_t place = size_t(std::max(index >= 0 ? index : Store::GetInt(REWARDED_GAME_INDEX_KEY), 0)) % GAMES.size();
    auto* game = co_await UIManager::GetUIAsync<LayoutBase>(GAMES[place]);
    if (!game) co_return false;                  // the log says why
    // Stored only once the screen is there, so a toy that fails to load keeps its turn.
    Store::Set(REWARDED_GAME_INDEX_KEY, int(place) + 1);
    Store::Save();
    co_await game->NavigateFromActiveLayoutAsync();
    co_return true;
}
