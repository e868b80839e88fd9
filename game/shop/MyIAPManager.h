// What the player has bought.
#pragma once
#include "engine/Event.h"
#include "game/shop/IAPCatalogItems.h"

namespace MyIAPManager {
bool IsAdsRemoved();
bool HasAds();                                   // some that could be removed: he may also have said that he wants none
bool IsFPO1Purchased();                          // the first-purchase pack, which is sold once
bool IsFPO1Purchasable();                        // it was offered before
int ConfirmedPurchaseCount();

// Who begins to listen when it is so already is called at once, and not again.
class OnceTrue : Event<> {
public:
    explicit OnceTrue(bool (*isTrue)()) : _isTrue(isTrue) {}
    Id operator+=(Handler handler) {
        if (!_isTrue()) return Event::operator+=(std::move(handler));
        handler();
        return {};
    }
    using Event::operator-=, Event::operator(), Event::Id;
private:
    bool (*_isTrue)();
};
inline OnceTrue OnAdsRemoved{IsAdsRemoved}, OnFPO1Purchased{IsFPO1Purchased};

// What the player is told that a purchase brings. The store keeps it with the payment, since he may pay just before his phone
// dies, and prices, packs and bulbs may have changed when the game hears of it.
std::string Promise(const IAPWalletItems& items);
// Gives what was promised, or what the item holds now, once for each number of a purchase. True when that has been written,
// now or earlier.
bool Grant(const std::string& name, const std::string& number, const std::string& promise = "");
// The player has had this: what lasts for ever is his again, even if everything that was saved is gone.
void Restore(const std::string& name);
}
