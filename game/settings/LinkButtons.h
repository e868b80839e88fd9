// Buttons of the settings that lead out of the game.
#pragma once
#include "game/ui/Buttons.h"

class PrivacyPolicyButton : public ButtonBase {
    void OnClick() override;
};

class TermsOfServiceButton : public ButtonBase {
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
