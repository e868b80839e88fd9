// Pages and mails: what the player leaves the game for.
#pragma once
#include <functional>
#include <string>

#include "engine/Event.h"

namespace Links {
// In the browser or the mail program; where there is none, a sheet shows the address. `onReturn` comes once, when the player
// has been away, or has read the sheet, and is back; a later one takes its place.
void Open(const std::string& address, std::function<void()> onReturn = {});
inline Event<> OnLeaving;                        // now
}
