/*
 * Declares the popup that asks whether to leave, with its two answers.
 */
#pragma once
#include "game/ui/Screens.h"

class QuitConfirmationPopup : public PopupBase {
    FIELD(Button*, yesButton, noButton);
public:
    void OnCreate() override;
    Task<> ShowAsync() override;
private:
    void OnYesButtonClicked();
    void OnNoButtonClicked();
};
