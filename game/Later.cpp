#include "game/Later.h"

#include "game/stickers/VorlenPointsManager.h"

// Too few bulbs: until there is a shop, the next sticker brings some.
void ShopLayout::Open() {
    auto* prize = VorlenPointsManager::CurrentPrizeData();
    if (!prize) return Notice::Show("Your daily gift brings more bulbs!");
    bool isWon = VorlenPointsManager::IsCurrentPrizeCanCollected();
    Notice::Show(isWon ? "Your new sticker brings +{bulbs}!" : "Win level {level}: +{bulbs}", 3,
                 {{"level", std::to_string(prize->levelNo)}, {"bulbs", std::to_string(prize->bulbAmount)}});
}
