// Tells that the network is needed.
#pragma once
#include "game/ui/Screens.h"

class NoInternetConnectionPopup : public PopupBase {
    FIELD(Button*, gotItButton);
    FIELD(Label*, descriptionText);
public:
    // Without a description it says the usual; the action runs when the player has read it.
    static Task<> InitializeAndShowAsync(std::string description = "", std::function<void()> onButtonClick = {});
    void OnCreate() override;
    void OnBackButtonSignalReceived() override;
    Task<> ShowExampleAsync() override { return InitializeAndShowAsync(); }

private:
    Callback _onButtonClick;
};
