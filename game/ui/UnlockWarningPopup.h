// Says why something is still closed.
#pragma once
#include "game/ui/Screens.h"

class UnlockWarningPopup : public PopupBase {
    FIELD(Label*, descriptionText);
public:
    static Task<> InitializeAndShowAsync(int unlockLevelNo);                 // how many levels must be won first
    static Task<> InitializeAndShowAsync(std::string popupDescription, std::function<void()> onHide = {});
    Task<bool> HideAsync() override;
    Task<> ShowExampleAsync() override { return InitializeAndShowAsync(10); }

private:
    Callback _onHide;                        // once
};
