// Offers to leave a level behind for some bulbs.
#pragma once
#include "game/ui/Screens.h"

class SkipLevelPopup : public PopupBase {
    FIELD(Button*, skipButton);
    FIELD(Label*, skipPriceText);
public:
    void OnCreate() override;
    void OnShown() override;

private:
    void OnSkipButtonClicked();
    int _skipCost = 0;
};
