#include "game/notifications/MyNotificationManager.h"

#include "engine/Store.h"
#include "game/notifications/NotificationManager.h"
#include "services/FirebaseManager.h"

static const char* const NOTIFICATION_STATUS_KEY = "com.dravik.notificationStatus";

namespace MyNotificationManager {
Event<bool> OnNotificationStatusChanged;

bool IsNotificationsAllowed() { return NotificationManager::IsNotificationsAllowedNative() && Store::GetInt(NOTIFICATION_STATUS_KEY, 1) == 1; }

static void SetSwitch(bool isOn) {
    Store::Set(NOTIFICATION_STATUS_KEY, int(isOn));
    Store::Save();
}

Task<> RequestPermissionAndScheduleNotifications() {
    if (IsNotificationsAllowed()) co_return;
    SetSwitch(true);
    if (!co_await NotificationManager::RequestPermission(true)) co_return;
    FirebaseEventManager::SendEvent("c_notification_allow_android");
    OnNotificationStatusChanged(true);
}

void ReverseNotificationStatus() {
    if (!IsNotificationsAllowed()) return void(RequestPermissionAndScheduleNotifications());
    SetSwitch(false);
    OnNotificationStatusChanged(false);
}
}
