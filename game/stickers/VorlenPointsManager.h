// The prize track: stickers that are won on the way through the main levels, each at its own level. Who plays on without
// taking one has lost its bulbs; the sticker is in the album all the same.
#pragma once
#include <vector>

#include "engine/Event.h"
#include "engine/Fields.h"

// A sticker. Its drawing is a state of art/ui/stickers.svg.
struct CollectionPrizeData {
    virtual ~CollectionPrizeData() = default;
    FIELD(std::string, sticker, stickerName, stickerDescription);

    std::string StickerLocked() const { return "stickers/" + sticker + "#B3BED0"; }  // its outline in one colour
    std::string StickerUnlocked() const { return "stickers/" + sticker; }
};

struct VorlenPointsPrizeData : CollectionPrizeData {
    using Base = CollectionPrizeData;
    FIELD(int, levelNo) = 0;
    FIELD(int, bulbAmount) = 0;
    FIELD(Color, sliderColor);               // of the bar that leads to it
};

namespace VorlenPointsManager {
using Prize = VorlenPointsPrizeData;
const std::vector<Prize>& PrizeList();       // game/VorlenPointsSettings.yaml, by level
const Prize* CurrentPrizeData();             // the next to be won or taken; null when there is none
const Prize* GetPreviousPrize(const Prize* prize);
const Prize* GetLastCollectedPrize();
int CollectedPrizeCount();                   // from the first on
bool IsPrizeCollected(const Prize& prize);
bool IsFirstPrizeCollected();
bool IsCurrentPrizeCanCollected();
void CollectPrize(const Prize& prize, bool isRewarded);  // rewarded: twice the bulbs
extern Event<const Prize&> OnPrizeCollected;
}
