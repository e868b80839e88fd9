/*
 * Works out an item's price and contents at the moment of asking. An item with a group takes
 * discount and bulbs from the remote parameters in the table below; one without has no discount
 * and brings what it holds.
 */
#include "game/shop/IAPCatalogItems.h"

#include "game/settings/FRCController.h"
#include "game/shop/EconomyManager.h"

struct Group {
    const FRCController::Parameter<int>&(*discount)(), &(*bulbs)();
};
static const Group* GroupOf(const IAPCatalogItemInfo& item) {
    using namespace FRCController;
    static const std::map<std::string, Group> groups = {
        {"Pack1", {Pack1Discount, Pack1Bulb}},
        {"Pack2", {Pack2Discount, Pack2Bulb}},
        {"Pack3", {Pack3Discount, Pack3Bulb}},
        {"Pack4", {Pack4Discount, Pack4Bulb}},
        {"Starter", {PackStarterDiscount, PackStarterBulb}},
        {"Vorlen", {PackVorlenDiscount, PackVorlenBulb}},
        {"Supreme", {PackSupremeDiscount, PackSupremeBulb}},
        {"FirstPurchaseOffer1", {PackFirstPurchaseOffer1Discount, PackFirstPurchaseOffer1Bulb}},
    };
    // A group that the table lacks makes at() throw; only an empty one means "not remote".
    return item.group.empty() ? nullptr : &groups.at(item.group);
}

int IAPCatalogItemInfo::DiscountPercentage() const {
    auto* remote = GroupOf(*this);
    return remote ? remote->discount().Value() : 0;
}

// The 50 rounds to the nearest cent: 499 at 50% gives (24950 + 50) / 100 = 250, not 249.
int IAPCatalogItemInfo::AskedPrice() const { return (price * (100 - DiscountPercentage()) + 50) / 100; }

IAPWalletItems IAPCatalogItemInfo::WalletItemsToAdd() const {
    IAPWalletItems items = holds;
    if (auto* remote = GroupOf(*this)) items.Bulb = remote->bulbs().Value();
    // Comes last, so doubling wins over a remote number: with 120 bulbs the pack brings 120 more.
    if (std::exchange(items.DoubleBulb, false)) items.Bulb = EconomyManager::BulbCount();
    return items;
}

std::string IAPCatalogItems::PriceText(int cents) {
    char text[16];
    std::snprintf(text, sizeof text, "%d.%02d", cents / 100, cents % 100);
    return text;
}
