// The switch for notifications, in the settings.
#pragma once
#include "game/notifications/MyNotificationManager.h"
#include "game/ui/Buttons.h"

// Keeps no state of its own: Status asks the manager each time. It listens only while shown, so
// OnHidden must remove what OnShown added.
class NotificationButton : public SettingButtonBase {
    bool Status() const override { return MyNotificationManager::IsNotificationsAllowed(); }
    void OnShown() override;
    void OnHidden() override { MyNotificationManager::OnNotificationStatusChanged -= _listener; }
    void OnClick() override;
    Event<bool>::Id _listener;
};
