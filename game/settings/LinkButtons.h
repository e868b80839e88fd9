// Buttons of the settings that lead out of the game.
#pragma once
#include "game/ui/Buttons.h"

// Opens an address that settings.yaml names under `links`, a new one under its `pages` (services/Settings.h has what it is
// when nobody says it; settings.example.yaml lists them). A row that gets too long goes on below:
//
//     privacyPolicyButton: {label: Privacy, size: [240, 80], AddressButton: {address: privacyPolicy, event: c_settings_privacy_policy}}
class AddressButton : public ButtonBase {
public:
    FIELD(std::string, address, event);      // the event tells us that it was pressed
    void OnClick() override;
};

class ShareButton : public ButtonBase {
    void OnClick() override;
};

// Begins a mail that tells us what the player plays on.
class SupportButton : public ButtonBase {
public:
    static std::string MyEscapeURL(const std::string& text);  // one value of an address, whatever stands in it
    static std::string Mail();
    void OnClick() override;
};
