// The player's switch for notifications. They come only while it is on and the phone allows them.
#pragma once
#include "engine/Event.h"

namespace MyNotificationManager {
bool IsNotificationsAllowed();
extern Event<bool> OnNotificationStatusChanged;
Task<> RequestPermissionAndScheduleNotifications();  // the player wants them: asks the phone where it doesn't allow them yet
void ReverseNotificationStatus();
}
