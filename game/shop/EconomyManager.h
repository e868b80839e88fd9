// Bulbs, the game's money.
#pragma once
#include "engine/Event.h"

namespace EconomyManager {
int BulbCount();
// False, and nothing changes, when there are not enough. Saves, together with all that was set before.
bool AddOrSubtractBulb(int amount);
extern Event<int, int> OnBulbCountChanged;   // the old and the new number
}
