// The badge for all master levels, to look at and to show to friends.
#pragma once
#include "game/ui/Screens.h"

class MasterBadgePopup : public PopupBase {
    FIELD(Label*, title);
    FIELD(Icon*, masterBadge);
    FIELD(SceneObject*, shareButtonsHolder);
    FIELD(Button*, continueButton, defaultShareButton);
public:
    static inline Event<> OnBadgeClaimed;    // once, when the player has seen it for the first time
    static Task<> InitializeAndShowAsync(bool sendCallback);
    void OnCreate() override;
    Task<> ShowAsync() override;
    void OnBackButtonSignalReceived() override {}

private:
    Task<> Reveal();
    void ShareMasterBadge();
    bool _sendCallback = false;
};
