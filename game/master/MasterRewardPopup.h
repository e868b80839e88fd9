// The chest for who has won all master levels.
#pragma once
#include "game/ui/Screens.h"

class MasterRewardPopup : public PopupBase {
    FIELD(Label*, title, description1, description2);
    FIELD(Icon*, chest);
    FIELD(Particles*, confetti);
    FIELD(Button*, defaultClaimButton, rewardedClaimButton);
public:
    static Task<> InitializeAndShowAsync();
    void OnCreate() override;
    Task<> ShowAsync() override;
    // The back button does nothing here; in this class it is Claim that hides the popup, after the
    // bulbs have been paid.
    void OnBackButtonSignalReceived() override {}

private:
    Task<> Reveal();
    Task<> Claim(bool isRewarded);
};
