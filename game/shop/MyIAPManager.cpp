/*
 * Keeps the lasting results of purchases in the settings store: ads removed, first pack bought,
 * and how many purchases were granted. Grant sets them and then lets PayOnce write them together
 * with the bulbs and the mark, while Restore brings back only the removal of ads and saves by
 * itself. Both raise the events by which open screens follow.
 */
#include "game/shop/MyIAPManager.h"

#include "game/ads/DravikGdprManager.h"
#include "game/settings/FRCController.h"
#include "game/shop/EconomyManager.h"
#include "services/Protected.h"

using namespace SettingsStoreExtensions;

static const char* const IS_ADS_REMOVED_KEY = "com.dravik.isAdsRemoved";
static const char* const IS_FPO1_PURCHASED_KEY = "com.dravik.isFPO1Purchased";
static const char* const CONFIRMED_PURCHASE_COUNT_KEY = "com.dravik.confirmedPurchaseCount";

bool MyIAPManager::IsAdsRemoved() { return GetFromSettingsStore(IS_ADS_REMOVED_KEY, false); }
bool MyIAPManager::HasAds() { return !IsAdsRemoved() && DravikGdprManager::Privacy().isAllowed; }
bool MyIAPManager::IsFPO1Purchased() { return GetFromSettingsStore(IS_FPO1_PURCHASED_KEY, false); }
bool MyIAPManager::IsFPO1Purchasable() {
    return FRCController::IAPOffersIsFPOActive() && Store::GetInt("FirstPurchaseOffer1_com.dravik.iapOffers.isShownBefore") == 1 && !IsFPO1Purchased();
}
int MyIAPManager::ConfirmedPurchaseCount() { return GetFromSettingsStore(CONFIRMED_PURCHASE_COUNT_KEY, 0); }

// DoubleBulb is left out, since WalletItemsToAdd has already turned it into a number. Read takes
// the same pair in the same order.
std::string MyIAPManager::Promise(const IAPWalletItems& items) { return SerializationExtensions::Serialize(std::pair(items.Bulb, items.RemoveAds)); }

// An empty promise and an unreadable one both end at what the item holds now.
static std::pair<int, bool> Read(const std::string& promise, const std::string& name) {
    try {
        if (!promise.empty()) return SerializationExtensions::Deserialize<std::pair<int, bool>>(promise);
    } catch (const std::exception&) {
        Log::Warning("nobody knows any more what was promised with ", name, "; it brings what it holds now");
    }
    auto now = IAPCatalogItems::Get(name).WalletItemsToAdd();
    return {now.Bulb, now.RemoveAds};
}

// Everything is one write, that of the bulbs.
bool MyIAPManager::Grant(const std::string& name, const std::string& number, const std::string& promise) {
    // Made from the number of the purchase, not from the item, so the same pack bought twice pays
    // twice.
    std::string mark = "purchased_" + number;
    auto [bulbs, removesAds] = Read(promise, name);
    // Has to be asked before PayOnce sets the mark. With the mark there already, the count isn't
    // raised again, but PayOnce still runs to say whether it is written.
    bool isNew = !Store::Has(mark), isFPO1 = name == "fpo1";
    if (isNew) {
        SetToSettingsStore(ConfirmedPurchaseCount() + 1, CONFIRMED_PURCHASE_COUNT_KEY);
        if (removesAds) SetToSettingsStore(true, IS_ADS_REMOVED_KEY);
        if (isFPO1) SetToSettingsStore(true, IS_FPO1_PURCHASED_KEY);
    }
    bool isWritten = EconomyManager::PayOnce(mark, bulbs);
    if (isNew && removesAds) OnAdsRemoved();
    if (isNew && isFPO1) OnFPO1Purchased();
    return isWritten;
}

void MyIAPManager::Restore(const std::string& name) {
    // Leaves before any write when there is nothing to restore, as this is called again and again.
    if (IsAdsRemoved() || !IAPCatalogItems::Get(name).holds.RemoveAds) return;
    SetToSettingsStore(true, IS_ADS_REMOVED_KEY);
    Store::Save();
    OnAdsRemoved();
}
