#include "game/shop/MyIAPManager.h"

#include "game/settings/FRCController.h"
#include "game/shop/EconomyManager.h"
#include "services/Protected.h"

using namespace SettingsStoreExtensions;

static const char* const IS_ADS_REMOVED_KEY = "com.dravik.isAdsRemoved";
static const char* const IS_FPO1_PURCHASED_KEY = "com.dravik.isFPO1Purchased";
static const char* const CONFIRMED_PURCHASE_COUNT_KEY = "com.dravik.confirmedPurchaseCount";
static std::string PromiseKey(const std::string& name) { return "com.dravik.promised_" + name; }

bool MyIAPManager::IsAdsRemoved() { return GetFromSettingsStore(IS_ADS_REMOVED_KEY, false); }
bool MyIAPManager::IsFPO1Purchased() { return GetFromSettingsStore(IS_FPO1_PURCHASED_KEY, false); }
bool MyIAPManager::IsFPO1Purchasable() {
    return FRCController::IAPOffersIsFPOActive() && Store::GetInt("FirstPurchaseOffer1_com.dravik.iapOffers.isShownBefore") == 1 && !IsFPO1Purchased();
}
int MyIAPManager::ConfirmedPurchaseCount() { return GetFromSettingsStore(CONFIRMED_PURCHASE_COUNT_KEY, 0); }

bool MyIAPManager::Promise(const std::string& name, const IAPWalletItems& items) {
    SetToSettingsStore(std::pair(items.Bulb, items.RemoveAds), PromiseKey(name));
    return Store::Save();
}

// Everything is one write, that of the bulbs.
bool MyIAPManager::Grant(const std::string& name, const std::string& number) {
    std::string mark = "purchased_" + number;
    auto now = IAPCatalogItems::Get(name).WalletItemsToAdd();
    auto [bulbs, removesAds] = GetFromSettingsStore(PromiseKey(name), std::pair(now.Bulb, now.RemoveAds));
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
