/*
 * Stores one number of owed bulbs for each kind of debt, and pays it out by clearing it and adding
 * the bulbs.
 */
#include "game/shop/Owed.h"

#include "game/shop/EconomyManager.h"
#include "services/Protected.h"

static std::string Key(Debt debt) { return "com.dravik.owed." + WordFor(debt); }

void Owed::Set(Debt debt, int bulbs) {
    SettingsStoreExtensions::SetToSettingsStore(bulbs, Key(debt));
    Store::Save();
}

void Owed::Pay(Debt debt) {
    int bulbs = SettingsStoreExtensions::GetFromSettingsStore(Key(debt), 0);
    if (bulbs <= 0) return;
    // Joins both saves below; apart, an end between them would lose the bulbs.
    Store::OneWrite together;
    Set(debt, 0);
    EconomyManager::AddOrSubtractBulb(bulbs);
}

void Owed::PayAll() {
    for (auto& [word, debt] : WordsOf(Debt{}).words) Pay(Debt(debt));
}
