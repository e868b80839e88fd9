// Asks for a rating after a few chosen levels, until there is one. Each leads to the store, whatever it says.
#pragma once
#include "game/offers/StoreReview.h"
#include "game/ui/Screens.h"

class RateUsPopup : public PopupBase {
    FIELD(std::vector<Button*>, stars);
    FIELD(Button*, submitButton);
public:
    static bool IsDue(int levelNo);
    static Task<> TryShow(int levelNo);
    void OnCreate() override;
    Task<> ShowAsync() override;

private:
    void SetRate(int rate);
    Task<> PrepareReview();
    Task<> Submit();
    int _userRate = 0;
    bool _isReviewReadyToLaunch = false;
};
