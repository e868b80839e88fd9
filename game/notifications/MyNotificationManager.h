// What the game tells while it is closed, and the player's switch for it: notifications come only while that is on and the
// phone allows them.
#pragma once
#include "engine/Event.h"

namespace MyNotificationManager {
void Init();                                         // once, when the game has started: all that may be told is planned anew

bool IsNotificationsAllowed();
extern Event<bool> OnNotificationStatusChanged;
Task<> RequestPermissionAndScheduleNotifications();  // the player wants them: asks the phone where it doesn't allow them yet
void ReverseNotificationStatus();
}
