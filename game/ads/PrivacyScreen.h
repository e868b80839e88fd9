// What a player can say about his data, in the settings. Its words follow the machine's language, whatever the game speaks.
#pragma once
#include "game/ui/Buttons.h"

class CustomGdpr : public PopupBase {
    FIELD(Label*, headerText, descriptionText, consentText);
    FIELD(Button*, acceptButton, formButton);
public:
    void OnCreate() override;
    Task<> ShowAsync() override;
};

class PrivacySettingsButton : public ButtonBase {
    FIELD(CustomGdpr*, customGdpr);
    void OnShown() override;
    void OnClick() override;
};

// The words that lead to our pages.
class CustomGdprTermsAndPrivacyTMP : public Component {
    void OnCreate() override;
};

// "Do not sell."
class CustomGdprSwitchToggle : public SettingButtonBase {
    bool Status() const override;
    void OnClick() override;
};
