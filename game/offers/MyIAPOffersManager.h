// Which offer comes between two levels, if any.
#pragma once
#include "engine/Fields.h"
#include "engine/Task.h"

// Each has a popup of its name.
ENUM(IAPOffer, None, FirstPurchaseOffer1, ExclusiveOffer, NoAdsOffer1, NoAdsOffer2, NoAdsOfferRewarded, NoAdsOffer3, StandardOffer,
     BuyAgainOffer1, BuyAgainOffer2, DoubleOffer)

namespace MyIAPOffersManager {
IAPOffer DueFirstPurchaseOffer();            // when the game starts
IAPOffer DueNoAdsOffer();                    // after an advertisement
IAPOffer DueDefaultOffer();                  // after a main level
bool IsStillFor(IAPOffer offer);             // of one that had to wait: the player hasn't bought what it is about
// Shows nothing while another popup is open. Some offers come once in a lifetime: only what was shown has come.
Task<> ShowOffer(IAPOffer offer);

// For who has watched an advertisement: none between levels, for as long as he plays so many minutes.
void StartNoAdsTrial();
inline const char* const NO_ADS_TRIAL_COUNTDOWN_ID = "no_interstitial_trial";
}
