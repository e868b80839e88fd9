#include "game/notifications/NotificationManager.h"

#include "engine/Store.h"
#include "game/Later.h"
#include "game/ui/PhoneSheet.h"

static const char* const PERMISSION_KEY = "phone.notificationPermission";  // 1: given, 0: refused, none: never asked

bool NotificationManager::IsNotificationsAllowedNative() { return Store::GetInt(PERMISSION_KEY) == 1; }

static void SetPermission(bool isGiven) {
    Store::Set(PERMISSION_KEY, int(isGiven));
    Store::Save();
}

Task<bool> NotificationManager::RequestPermission(bool openNotificationSettings) {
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
