// Whether the phone lets the game send notifications. It asks the player once; who said no finds a switch in its settings.
#pragma once
#include "engine/Task.h"

namespace NotificationManager {
bool IsNotificationsAllowedNative();
Task<bool> RequestPermission(bool openNotificationSettings);  // true: it is, or was, given; the settings open where a question can't
Task<> OpenNotificationSettings();
}
