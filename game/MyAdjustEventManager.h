// What the game tells of won levels to those who brought the player.
#pragma once

namespace MyAdjustEventManager {
void Init();                                  // the milestones
void SendLevelCompleteEvents(int levelNo);
}
