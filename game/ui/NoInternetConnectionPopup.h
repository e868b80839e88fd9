// Tells that the network is needed.
#pragma once
#include "game/ui/Screens.h"

class NoInternetConnectionPopup : public PopupBase {
    FIELD(Button*, gotItButton);
    FIELD(Label*, descriptionText);
public:
    // Without a description it says the usual; with an action, its button tries again, and whoever closes it plays on without.
    static Task<> InitializeAndShowAsync(std::string description = "", std::function<void()> onButtonClick = {});
    void OnCreate() override;
    Task<> ShowExampleAsync() override { return InitializeAndShowAsync(); }

private:
    Callback _onButtonClick;
};
