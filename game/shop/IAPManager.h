// The way from a button to what was paid for. Whatever happens in between, the player has it once: it is promised, paid,
// given and saved, and only then the store hears that it has arrived.
#pragma once
#include "engine/Event.h"
#include "game/shop/IAPCatalogItems.h"

namespace IAPManager {
// Opens the store, and brings what an earlier run of the game never got.
void Init();
extern Moment IAPSystemInitialized;              // never comes when there is no store
// Asks the store to sell an item of the list, and tells the player how it ended. `shown` is what he was told that he gets.
void Buy(const std::string& name, const IAPWalletItems& shown);
}
