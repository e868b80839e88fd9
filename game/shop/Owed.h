// Bulbs that the player has earned and gets a moment later: when the advertisement has closed, the wheel has stopped, or he has
// chosen. They are stored at once, and paid once: if the game ends before that, by the next start.
//
//     Owed::Set(Debt::Turn, 50);
//     …
//     Owed::Pay(Debt::Turn);
#pragma once
#include "engine/Fields.h"

ENUM(Debt, Advertisement, Day, Turn)             // watched one, won today's level, plays with a toy

namespace Owed {
void Set(Debt debt, int bulbs);                  // instead of what was owed for it; 0: he has got it in another way
void Pay(Debt debt);
void PayAll();
}
