/*
 * Keeps the bulb count in the store and lets it change by one rule: a sum below zero is refused,
 * one above INT_MAX is cut there. Listeners are called after saving, and not when the count stays
 * the same.
 */
#include "game/shop/EconomyManager.h"

#include <climits>

#include "engine/Store.h"
#include "services/Protected.h"

static const char* const BULB_COUNT_KEY = "dravik.vtLegacy.bulbCount";

Event<int, int> EconomyManager::OnBulbCountChanged;

int EconomyManager::BulbCount() { return SettingsStoreExtensions::GetFromSettingsStore(BULB_COUNT_KEY, 50); }

bool EconomyManager::AddOrSubtractBulb(int amount) {
    int before = BulbCount();
    long after = long(before) + amount;
    // With 10 bulbs, -50 gives -40: nothing is stored and the caller learns that it failed.
    if (after < 0) return false;
    after = std::min<long>(after, INT_MAX);
    if (after == before) return true;
    SettingsStoreExtensions::SetToSettingsStore(int(after), BULB_COUNT_KEY);
    Store::Save();
    OnBulbCountChanged(before, int(after));
    return true;
}

bool EconomyManager::PayOnce(const std::string& mark, int amount) {
    // Mark and bulbs go into one write. A refused payment takes its mark back, so it can be tried
    // again; a mark already there means no second payment.
    Store::OneWrite together;
    if (!Store::Has(mark)) {
        Store::Set(mark, 1);
        if (!AddOrSubtractBulb(amount)) return Store::Remove(mark), false;
    }
    return together.Save();
}
