// Bulbs, the game's money.
#pragma once
#include <string>

#include "engine/Event.h"

namespace EconomyManager {
int BulbCount();
// False, and nothing changes, when there are not enough. Saves, together with all that was set before; whether that could be
// written, PayOnce tells.
bool AddOrSubtractBulb(int amount);
// Pays once for what the mark names, like "purchase.T-1": bulbs, mark and all that was set before are one write. True when that
// has been written, now or earlier. After a false ask again, at the next start too: the bulbs come only once.
bool PayOnce(const std::string& mark, int amount);
extern Event<int, int> OnBulbCountChanged;   // the old and the new number
}
