#pragma once
#include "game/ui/Screens.h"

class NoInternetConnectionPopup : public PopupBase {
    Button* okButton;
    SCREEN(NoInternetConnectionPopup, PopupBase, okButton)
public:
    void OnCreate() override;
    static Task<> InitializeAndShowAsync();
};
