// Offers a pack from the shop, now and then another one. All ten offers are of this class; their scene files tell them apart.
#pragma once
#include "game/shop/IAPButtonHandler.h"

class IAPOfferPopup : public PopupBase {
    FIELD(std::vector<std::string>, sequentialOffers);  // what is sold at each showing
    FIELD(bool, loopSequentialOffers) = true;
    FIELD(std::vector<std::string>, randomOffers);      // after the last of them, when they come only once
    FIELD(std::vector<std::string>, laterTitles);       // in turn, from the second showing on: nobody is welcomed twice
    FIELD(Label*, title);
    FIELD(Label*, descriptionText);          // may name {bulbs} that the player has, {doubled}, {minutes} without advertisements
    FIELD(IAPButtonHandler*, buyButton);
    FIELD(Button*, closeButton, watchRewardedButton);

public:
    void OnCreate() override;
    Task<> ShowAsync() override;
    Task<> ShowExampleAsync() override;

private:
    std::string SequentialOfferIndexKey() const;
    std::string NextOffer();
    void WatchRewarded();
};
