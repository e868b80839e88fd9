#include "game/shop/IAPManager.h"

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

// What can't be saved stays with the store, and comes again at the next start.
static void ProcessPendingPurchases() {
    for (auto& purchase : PhoneStore::PendingPurchases()) {
        std::string name = purchase.id.substr(std::min(purchase.id.size(), ID.size()));
        if (!IAPCatalogItems::Instance()->items.contains(name)) Log::Error("nobody knows what was bought: ", purchase.id);
        else if (MyIAPManager::Grant(name, purchase.transactionID) && PhoneStore::ConfirmPendingPurchase(purchase)) Report(name, purchase);
    }
}

void IAPManager::Init() {
    if (!PhoneStore::IsOpen()) return Log::Error("the store is closed");
    ProcessPendingPurchases();
    IAPSystemInitialized.Come();
}

static Task<> BuyAsync(std::string name, IAPWalletItems shown) {
    auto& item = IAPCatalogItems::Get(name);
    PhoneStore::Product product{ID + name, item.title, item.picture, IAPCatalogItems::Instance()->currency, item.AskedPrice(), item.type == ProductType::NonConsumable};
    while (true) {
        ProcessPendingPurchases();               // which may wait for another promise
        auto answer = PhoneStore::Answer::Failed;
        if (MyIAPManager::Promise(name, shown)) answer = co_await PhoneStore::InitiatePurchase(product);
        if (answer == PhoneStore::Answer::Cancelled) co_return;
        if (answer == PhoneStore::Answer::Bought) break;
        if (!co_await PhoneSheet::AskAsync("warning", "That didn't work, and nothing was paid.", "TRY AGAIN", "NOT NOW")) co_return;
    }
    ProcessPendingPurchases();
    Notice::Show("Thank you!");
}

// The button's screen may be gone before the player has answered.
void IAPManager::Buy(const std::string& name, const IAPWalletItems& shown) {
    Scene::Busy nobody(nullptr);
    AppOpenAdManager::SetSafeExit(0);
    BuyAsync(name, shown);
}
