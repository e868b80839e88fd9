// The phone's own store. A desktop has none, so this one stands for it: it asks on a sheet, takes no money, and writes into a
// ledger what was paid, as a real one does on its servers. A purchase stays open until the game says that it has arrived.
#pragma once
#include <optional>

#include "engine/Task.h"
#include "services/AdjustManager.h"

namespace PhoneStore {
struct Product {
    std::string id, title, picture, isoCurrencyCode;
    int price = 0;                           // in cents
    bool isHadOnce = false;                  // who has it gets it again for nothing
    std::string promise;                     // the game's own note, which comes back with the purchase
};
struct Purchase : AdjustEventManager::PurchasedProduct {
    std::string promise;
    bool isConfirmed = false;
};
enum class Answer { Bought, Cancelled, Failed };

bool IsOpen();
Task<Answer> InitiatePurchase(Product product);      // what was bought is in Purchases then
std::vector<Purchase> Purchases();                   // all that was ever paid for
bool ConfirmPendingPurchase(const Purchase& purchase);  // it has arrived; false: that can't be written down, so it comes again
}
