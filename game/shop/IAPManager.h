// The way from a button to what was paid for. Whatever happens in between, the player has it once: it is paid, given and saved,
// and only then the store hears that it has arrived.
#pragma once
#include "engine/Event.h"
#include "game/shop/IAPCatalogItems.h"

namespace IAPManager {
// Opens the store as soon as it can be reached. From then on all that was paid for arrives: what an earlier run of the game
// never got, and what somebody's parents allow an hour later.
void Init();
extern Moment IAPSystemInitialized;
// Asks the store to sell an item of the list, and tells the player how it ended. `shown` is what he was told that he gets.
void Buy(const std::string& name, const IAPWalletItems& shown);
}
