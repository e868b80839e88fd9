#pragma once
#include "game/ui/Screens.h"

class QuitConfirmationPopup : public PopupBase {
    Button *yesButton, *noButton;
    SCREEN(QuitConfirmationPopup, PopupBase, yesButton, noButton)
public:
    void OnCreate() override;
    Task<> ShowAsync() override;
private:
    void OnYesButtonClicked();
    void OnNoButtonClicked();
};
