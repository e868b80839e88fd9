// What the game tells of won levels to those who brought the player.
#pragma once
#include "game/settings/FRCController.h"

namespace MyAdjustEventManager {
void Init();                                  // the milestones
bool IsFromOneOf(const FRCController::Parameter<std::string>& networks);  // whether one of them brought the player
void SendLevelCompleteEvents(int levelNo);
}
