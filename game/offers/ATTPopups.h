// Bulbs for the permission to track, on phones that ask the player for it. Nothing opens these here.
#pragma once
#include "game/ui/Screens.h"

// Promises them, and shows how the phone's switch is turned on.
class ATTPermissionPopup : public PopupBase {
    FIELD(Label*, rewardText);
    FIELD(Button*, allowButton);
    FIELD(Icon*, handImage);
    FIELD(Frame*, toggleBackground);
    FIELD(SceneObject*, toggleInside);
    FIELD(Color, toggleOffColor, toggleOnColor);
public:
    void OnCreate() override;
    Task<> ShowAsync() override;
    Task<bool> HideAsync() override;

private:
    void ShowHow();
    float _toggleInsideInitX = 0;
    Tween _showing;
};

// Pays them.
class ATTRewardPopup : public PopupBase {
    FIELD(Label*, rewardText);
    FIELD(Button*, claimButton);
public:
    void OnCreate() override;
    Task<> ShowAsync() override;
};
