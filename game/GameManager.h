// Starts the game: splash, services, home.
#pragma once
#include <functional>

#include "engine/Task.h"

namespace GameManager {
inline bool IsGamePaused() { return Time::scale == 0; }

// Builds the game's own scene and shows the splash. Home comes when that is over, whether the services are ready or not;
// what is not goes on behind it. When the same player has the game open already, it only says so.
void Start();
// The same without the splash's two seconds, and this comes before home is seen.
void StartWith(std::function<void()> first);
}
