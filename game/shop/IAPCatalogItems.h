// Everything that can be bought. The list stands in IAPCatalogItems.yaml; discounts and bulbs of most packs can change from
// afar, so ask when you need them.
#pragma once
#include "engine/Singletons.h"

ENUM(ProductType, Consumable, NonConsumable)     // the second is had once, and for ever

// What a purchase brings.
struct IAPWalletItems {
    FIELD(int, Bulb) = 0;
    FIELD(bool, DoubleBulb) = false;             // as many as the player has
    FIELD(bool, RemoveAds) = false;
};

struct IAPCatalogItemInfo {
    FIELD(std::string, title, picture);
    FIELD(ProductType, type) = ProductType::Consumable;
    FIELD(int, price) = 0;                       // the full one, in cents
    FIELD(std::string, group);                   // of remote settings: they say its discount and its bulbs
    FIELD(IAPWalletItems, holds);
    FIELD(std::string, withoutAds);              // what stands in its place once there are no advertisements to remove

    int DiscountPercentage() const;
    int AskedPrice() const;                      // less the discount
    IAPWalletItems WalletItemsToAdd() const;     // now: with so many bulbs
};

struct IAPCatalogItems : SingletonDataAsset<IAPCatalogItems> {
    static constexpr const char* FILE = "game/shop/IAPCatalogItems.yaml";
    using Items = std::map<std::string, IAPCatalogItemInfo>;
    FIELD(std::string, currency);
    FIELD(Items, items);                         // by the last word of their ids

    static const IAPCatalogItemInfo& Get(const std::string& name) { return Instance()->items.at(name); }
    static std::string PriceText(int cents);     // "4.99"
};
