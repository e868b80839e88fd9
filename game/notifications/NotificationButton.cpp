/*
 * Logs the click, flips the switch through MyNotificationManager, and redraws its icon whenever
 * the status changes, even if the phone's answer comes later.
 */
#include "game/notifications/NotificationButton.h"

#include "services/FirebaseManager.h"

COMPONENT(NotificationButton)

void NotificationButton::OnShown() {
    SettingButtonBase::OnShown();
    _listener = MyNotificationManager::OnNotificationStatusChanged += [this](bool) { UpdateIcon(); };
}

void NotificationButton::OnClick() {
    FirebaseEventManager::SendEvent("c_settings_notification");
    MyNotificationManager::ReverseNotificationStatus();
    SettingButtonBase::OnClick();
}
