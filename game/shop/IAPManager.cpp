/*
 * Brings purchases from the store to the player and confirms them there. A routine looks at the
 * store's list every five seconds, and BuyAsync does so right after a successful purchase, so new
 * and left-over purchases take the same path through ProcessPurchases. Granting and confirming may
 * fail at any pass; the purchase then stays unconfirmed and the next pass tries again.
 */
#include "game/shop/IAPManager.h"

#include <set>

#include "game/ads/AppOpenAdManager.h"
#include "game/shop/MyIAPManager.h"
#include "game/shop/PhoneStore.h"
#include "game/ui/PhoneSheet.h"
#include "services/Settings.h"

static const std::string ID = "com.dravikstudio.vtlegacy.";

Moment IAPManager::IAPSystemInitialized;

static void Report(const std::string& name, const PhoneStore::Purchase& purchase) {
    FirebaseEventManager::SendEvent("c_purchase_" + name);
    AdjustEventManager::SendPurchaseDataToAdjust(purchase, Settings::Get().attribution.TokenOf("purchase_" + name));
}

// What can't be saved stays with the store, and comes again.
static void ProcessPurchases() {
    // Outlives the call, so an unknown id is logged once and not at each pass.
    static std::set<std::string> unknown;
    bool hasArrived = false;
    for (auto& purchase : PhoneStore::Purchases()) {
        // substr throws when it starts past the end; with the min, an id shorter than the prefix
        // becomes an empty name.
        std::string name = purchase.id.substr(std::min(purchase.id.size(), ID.size()));
        if (!IAPCatalogItems::Instance()->items.contains(name)) {
            if (unknown.insert(name).second) Log::Error("nobody knows what was bought: ", purchase.id);
        } else if (purchase.isConfirmed) {
            // Confirmed purchases stay in the list and come by at each pass; Restore gives back no
            // bulbs.
            MyIAPManager::Restore(name);
        } else if (MyIAPManager::Grant(name, purchase.transactionID, purchase.promise) && PhoneStore::ConfirmPendingPurchase(purchase)) {
            // Reached only when granted and confirmed, so a purchase that needs several passes is
            // reported at the last one.
            Report(name, purchase);
            hasArrived = true;
        }
    }
    if (hasArrived) Notice::Show("Thank you!");
}

static Task<> StayOpen() {
    for (bool isTold = false;;) {
        if (PhoneStore::IsOpen()) {
            ProcessPurchases();
            IAPManager::IAPSystemInitialized.Come();
        } else if (!std::exchange(isTold, true)) {
            Log::Error("the store is closed");
        }
        co_await RealSeconds(5);
    }
}

void IAPManager::Init() {
    static RoutineHandle open;
    // A second Init would otherwise leave two loops running.
    if (open) open->Cancel();
    Scene::Busy nobody(nullptr);
    open = StayOpen().Handle();
}

// Both parameters are copies, because the coroutine goes on after Buy has returned.
static Task<> BuyAsync(std::string name, IAPWalletItems shown) {
    auto& item = IAPCatalogItems::Get(name);
    // Built once before the loop: trying again asks the same price and carries the same promise.
    PhoneStore::Product product{ID + name, item.title, item.picture, IAPCatalogItems::Instance()->currency, item.AskedPrice(), item.type == ProductType::NonConsumable,
                                MyIAPManager::Promise(shown)};
    while (true) {
        auto answer = co_await PhoneStore::InitiatePurchase(product);
        if (answer == PhoneStore::Answer::Cancelled) co_return;
        if (answer == PhoneStore::Answer::Bought) break;
        if (!co_await PhoneSheet::AskAsync("warning", "That didn't work, and nothing was paid.", "TRY AGAIN", "NOT NOW")) co_return;
    }
    ProcessPurchases();
}

// The button's screen may be gone before the player has answered.
void IAPManager::Buy(const std::string& name, const IAPWalletItems& shown) {
    Scene::Busy nobody(nullptr);
    AppOpenAdManager::SetSafeExit(0);
    BuyAsync(name, shown);
}
