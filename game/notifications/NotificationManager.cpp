/*
 * Keeps planned notifications in a list in memory and the player's permission in the Store.
 * ScheduleNotification adds to the list without telling the desktop;
 * ScheduleAllCachedNotifications later hands what is still ahead to the NotificationCenter in one
 * go, and CancelAllNotifications hands it an empty list. Scheduling doesn't look at the
 * permission, so callers have to ask for that themselves.
 */
#include "game/notifications/NotificationManager.h"

#include <stdexcept>

#include "engine/Store.h"
#include "game/ads/AppOpenAdManager.h"
#include "game/notifications/NotificationCenter.h"
#include "game/ui/PhoneSheet.h"

static const char* const PERMISSION_KEY = "phone.notificationPermission";  // 1: given, 0: refused, none: never asked

static const char* const LAST_ID_KEY = "com.dravik.lastNotificationId";
static std::vector<Notification> s_notifications;

int NotificationManager::ScheduleNotification(const std::string& channelId, const std::string& text, UtcTime fireTime, const std::string& data) {
    if (channelId.empty()) throw std::invalid_argument("channelId");
    if (fireTime <= Clock::Now()) throw std::invalid_argument("fireTime must be in the future");
    // The number comes from the Store, so counting goes on after the list is lost with the
    // process.
    int id = Store::GetInt(LAST_ID_KEY) + 1;
    Store::Set(LAST_ID_KEY, id);
    s_notifications.push_back({id, channelId, text, data, fireTime});
    return id;
}

void NotificationManager::CancelAllNotificationsInChannel(const std::string& channelId) {
    std::erase_if(s_notifications, [&](auto& one) { return one.ChannelId == channelId; });
}

void NotificationManager::CancelAllNotifications(bool removeFromCache) {
    // With false the list stays, and a later ScheduleAllCachedNotifications hands it over again.
    if (removeFromCache) s_notifications.clear();
    NotificationCenter::Expect({});
}

void NotificationManager::ScheduleAllCachedNotifications() {
    std::erase_if(s_notifications, [](auto& one) { return one.FireTime <= Clock::Now(); });
    Store::Save();                               // numbers that are out there never come again
    // The shift is taken off a copy; off the list itself it would be taken again at the next call.
    // With a shift of one hour, 15:00 in the game goes out as 14:00 and stays 15:00 here.
    auto sent = s_notifications;
    for (auto& one : sent) one.FireTime -= Clock::shift.load();  // the desktop knows only its own time
    NotificationCenter::Expect(sent);
}

bool NotificationManager::IsNotificationsAllowedNative() { return Store::GetInt(PERMISSION_KEY) == 1; }

static void SetPermission(bool isGiven) {
    Store::Set(PERMISSION_KEY, int(isGiven));
    Store::Save();
}

Task<bool> NotificationManager::RequestPermission(bool openNotificationSettings) {
    // A stored 0 is an answer, too, so a refusal isn't followed by a second question.
    if (!Store::Has(PERMISSION_KEY)) {
        SetPermission(co_await PhoneSheet::AskAsync("bell", "Allow Bulbs to send you notifications?", "ALLOW", "DON'T ALLOW"));
    } else if (!IsNotificationsAllowedNative() && openNotificationSettings) {
        co_await OpenNotificationSettings();
    }
    co_return IsNotificationsAllowedNative();
}

Task<> NotificationManager::OpenNotificationSettings() {
    AppOpenAdManager::SetSafeExit(0);
    bool isOn = IsNotificationsAllowedNative();
    bool isSwitched = co_await PhoneSheet::AskAsync("gear", isOn ? "Notifications from Bulbs are on." : "Notifications from Bulbs are off.",
                                                    isOn ? "TURN OFF" : "TURN ON", "LEAVE IT");
    if (isSwitched) SetPermission(!isOn);
}
