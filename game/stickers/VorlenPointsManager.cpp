/*
 * Works out which prizes are taken and which one is next, and pays a prize when it is taken. A
 * prize counts as collected when its key is in the store or when the highest completed main level
 * is past its own. The current prize, the count and the last collected one are derived from that
 * on each call, so no second record has to be kept in step.
 */
#include "game/stickers/VorlenPointsManager.h"

#include "engine/Singletons.h"
#include "engine/Store.h"
#include "game/play/LevelManager.h"
#include "game/shop/EconomyManager.h"

namespace {
struct VorlenPointsSettings : SingletonDataAsset<VorlenPointsSettings> {
    static constexpr const char* FILE = "game/stickers/VorlenPointsSettings.yaml";
    FIELD(std::vector<VorlenPointsPrizeData>, prizes);
};
}

namespace VorlenPointsManager {
Event<const Prize&> OnPrizeCollected;

const std::vector<Prize>& PrizeList() {
    // Stands in when there are no settings, so that callers can loop over the list without a
    // check.
    static const std::vector<Prize> none;
    auto* settings = VorlenPointsSettings::Instance();
    return settings ? settings->prizes : none;
}

static int Completed() { return LevelManager::HighestCompletedLevelNo(LevelType::Main); }
// The place in the list is what is stored: new prizes come at its end, or take the place of others.
static std::string KeyOf(const Prize& prize) { return "dravik.vorlenPointsPrize_" + std::to_string(&prize - PrizeList().data()); }

// With a prize at level 10, completing 10 leaves it to be taken; completing 11 makes it collected
// even without a key.
bool IsPrizeCollected(const Prize& prize) { return prize.levelNo < Completed() || Store::Has(KeyOf(prize)); }
bool IsFirstPrizeCollected() { return !PrizeList().empty() && IsPrizeCollected(PrizeList()[0]); }

const Prize* CurrentPrizeData() {
    for (auto& prize : PrizeList())
        if (!IsPrizeCollected(prize) && prize.levelNo <= LevelManager::TotalLevelCount(LevelType::Main)) return &prize;
    return nullptr;
}

bool IsCurrentPrizeCanCollected() {
    auto* prize = CurrentPrizeData();
    // Equality is enough: below that level it isn't reached, and above it IsPrizeCollected is
    // already true.
    return prize && prize->levelNo == Completed();
}

// Steps back by address, so `prize` must point into PrizeList and not to a copy; KeyOf needs the
// same.
const Prize* GetPreviousPrize(const Prize* prize) { return prize && prize != PrizeList().data() ? prize - 1 : nullptr; }

int CollectedPrizeCount() {
    auto& prizes = PrizeList();
    // Stops at the first gap: if prizes 0, 1 and 3 are collected, the count is 2.
    return int(std::find_if_not(prizes.begin(), prizes.end(), IsPrizeCollected) - prizes.begin());
}

const Prize* GetLastCollectedPrize() {
    int count = CollectedPrizeCount();
    return count ? &PrizeList()[size_t(count - 1)] : nullptr;
}

void CollectPrize(const Prize& prize, bool isRewarded) {
    if (IsPrizeCollected(prize)) return;
    EconomyManager::PayOnce(KeyOf(prize), prize.bulbAmount * (isRewarded ? 2 : 1));
    OnPrizeCollected(prize);
}
}
