// What the game wants to tell later, by channel, and whether the phone lets it. It asks the player once; who said no finds a
// switch in its settings.
#pragma once
#include "engine/Clock.h"
#include "engine/Task.h"

namespace NotificationManager {
// Only remembers it, and gives its number. Throws std::invalid_argument for no channel, and for a time that has passed.
int ScheduleNotification(const std::string& channelId, const std::string& text, UtcTime fireTime, const std::string& data = "");
void CancelAllNotificationsInChannel(const std::string& channelId);  // forgets them
void CancelAllNotifications(bool removeFromCache);   // or only keeps them back
void ScheduleAllCachedNotifications();               // hands over all that is remembered and still ahead

bool IsNotificationsAllowedNative();
Task<bool> RequestPermission(bool openNotificationSettings);  // true: it is, or was, given; the settings open where a question can't
Task<> OpenNotificationSettings();
}
