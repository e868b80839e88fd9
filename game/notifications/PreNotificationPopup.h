// Asks whether the player would like notifications, before the phone does. From the second time on there is a reward.
#pragma once
#include "game/notifications/MyNotificationManager.h"
#include "game/ui/Screens.h"

class PreNotificationPopup : public PopupBase {
    FIELD(Button*, allowButton, denyButton);
    FIELD(Label*, rewardText);
    FIELD(SceneObject*, rewardHolder);
public:
    static Task<> TryShow(int levelNo);      // a main level has begun; each of the levels in question asks once
    void OnCreate() override;
    void OnShown() override;
    void OnHidden() override { MyNotificationManager::OnNotificationStatusChanged -= _listener; }
    Task<> ShowAsync() override;
    void OnBackButtonSignalReceived() override { Deny(); }
    Task<> ShowExampleAsync() override;

private:
    void Deny();
    void OnNotificationStatusChanged(bool isAllowed);
    int _bulbAmount = 0;
    bool _isReward = false;
    Event<bool>::Id _listener;
};
