/*
 * Picks the offer that is due from purchases, bulbs, levels and watched advertisements, and opens
 * its popup. The Due functions go through their lists in order of rank and return the first offer
 * whose condition in IsDue holds; they store nothing. ShowOffer is what leaves traces, a mark per
 * offer and a countdown for the first purchase, and IsDue reads them the next time. An offer that
 * had to wait can be tested again with IsStillFor.
 */
#include "game/offers/MyIAPOffersManager.h"

#include "engine/Store.h"
#include "game/ads/MyAdManager.h"
#include "game/play/LevelManager.h"
#include "game/settings/FRCController.h"
#include "game/shop/EconomyManager.h"
#include "game/shop/IAPManager.h"
#include "game/shop/MyIAPManager.h"
#include "services/DravikCountdownManager.h"
#include "services/Protected.h"

using namespace std::chrono;
using namespace FRCController;
using MyIAPManager::ConfirmedPurchaseCount, MyIAPManager::HasAds, EconomyManager::BulbCount, MyAdManager::WatchedInterstitialCount;

static const char* const FPO1_SHOW_COUNTDOWN_ID = "fpo1_show_countdown";

static std::string ShownKey(IAPOffer offer) { return WordFor(offer) + "_com.dravik.iapOffers.isShownBefore"; }
static bool IsShownBefore(IAPOffer offer) { return Store::GetInt(ShownKey(offer)) == 1; }

// Settings from afar say how often: each so many, with 0 only that number itself, with -1 always.
static int Rest(int number, int frequency) { return frequency == 0 ? number : frequency == -1 ? 0 : number % frequency; }

static bool IsFarEnough() { return LevelManager::HighestCompletedLevelNo() >= IAPOffersStartLevel(); }
// With frequency 5 and offset 2, levels 2, 7 and 12 are due; with 0 and 12, level 12 alone. With
// -1 the rest is 0, so the offset must be 0, too.
static bool IsDefaultOfferLevel() { return IsFarEnough() && Rest(LevelManager::CurrentLevelNo, IAPOffersStandardFrequency()) == IAPOffersStandardOffset(); }
static bool IsAfterAdvertisement(int rest) {
    int count = WatchedInterstitialCount(), frequency = IAPOffersNoAdsFrequency();
    // With frequency 4, rest 0 comes at 4, 8 and 12 advertisements, rest 1 at 5, 9 and 13. Without
    // the lower bound they would come at 0 and 1 already. A frequency of 1 or -1 leaves no rest,
    // so NoAdsOffer3 doesn't come then.
    return HasAds() && count >= frequency && Rest(count, frequency) == rest;
}

static bool IsDue(IAPOffer offer) {
    switch (offer) {
        case IAPOffer::None: return false;
        case IAPOffer::FirstPurchaseOffer1: {
            auto wait = DravikCountdownManager::GetCountdown(FPO1_SHOW_COUNTDOWN_ID);
            // Due before the first showing, and again once the countdown that ShowOffer started
            // has ended.
            return (!wait || wait->Status() == DravikCountdownStatus::End) && IAPOffersIsFPOActive() && ConfirmedPurchaseCount() == 0 && IsFarEnough();
        }
        case IAPOffer::ExclusiveOffer:
            return ConfirmedPurchaseCount() == 0 && Rest(LevelManager::CurrentLevelNo, IAPOffersExclusiveFrequency()) == 0 && IsFarEnough();
        // At least one, not exactly one: if the offer was missed after the first advertisement, it
        // still comes after a later one.
        case IAPOffer::NoAdsOffer1: return HasAds() && WatchedInterstitialCount() >= 1 && !IsShownBefore(offer);
        case IAPOffer::NoAdsOffer2: return HasAds() && WatchedInterstitialCount() >= 3 && !IsShownBefore(offer);
        case IAPOffer::NoAdsOfferRewarded: return IsNoAdsOfferRewardedActive() && IsAfterAdvertisement(0) && MyAdManager::IsRewardedAdReady();
        case IAPOffer::NoAdsOffer3: return IsNoAdsOffer3Active() && IsAfterAdvertisement(1);
        case IAPOffer::StandardOffer: return ConfirmedPurchaseCount() == 0 && IsDefaultOfferLevel();
        // The three offers for buyers share one level test and split the bulbs without overlap:
        // 250 gets the first, 251 to 1000 the second, 1001 the double one.
        case IAPOffer::BuyAgainOffer1: return ConfirmedPurchaseCount() > 0 && BulbCount() <= 250 && IsDefaultOfferLevel();
        case IAPOffer::BuyAgainOffer2: return ConfirmedPurchaseCount() > 0 && BulbCount() > 250 && BulbCount() <= 1000 && IsDefaultOfferLevel();
        case IAPOffer::DoubleOffer: return ConfirmedPurchaseCount() > 0 && BulbCount() > 1000 && IsDefaultOfferLevel();
    }
    return false;
}

static IAPOffer FirstDue(std::initializer_list<IAPOffer> offers) {
    if (!IAPManager::IAPSystemInitialized.HasCome()) return IAPOffer::None;
    auto due = std::find_if(offers.begin(), offers.end(), IsDue);
    return due == offers.end() ? IAPOffer::None : *due;
}

namespace MyIAPOffersManager {
IAPOffer DueFirstPurchaseOffer() { return FirstDue({IAPOffer::FirstPurchaseOffer1}); }
IAPOffer DueNoAdsOffer() { return FirstDue({IAPOffer::NoAdsOffer1, IAPOffer::NoAdsOffer2, IAPOffer::NoAdsOfferRewarded, IAPOffer::NoAdsOffer3}); }
IAPOffer DueDefaultOffer() {
    // The first purchase offer outranks the others while it is due; once shown, its countdown runs
    // and lets them through.
    return FirstDue({IAPOffer::FirstPurchaseOffer1, IAPOffer::ExclusiveOffer, IAPOffer::StandardOffer, IAPOffer::BuyAgainOffer1,
                     IAPOffer::BuyAgainOffer2, IAPOffer::DoubleOffer});
}

bool IsStillFor(IAPOffer offer) {
    // Levels and frequencies don't count here, only purchases. An offer for buyers stays valid
    // after another purchase.
    bool isAgainstAds = WordFor(offer).starts_with("NoAds"), isForBuyers = offer == IAPOffer::BuyAgainOffer1 || offer == IAPOffer::BuyAgainOffer2 || offer == IAPOffer::DoubleOffer;
    return isAgainstAds ? HasAds() : isForBuyers || ConfirmedPurchaseCount() == 0;
}

Task<> ShowOffer(IAPOffer offer) {
    if (offer == IAPOffer::None || UIManager::ActivePopup()) co_return;
    auto* popup = dynamic_cast<PopupBase*>(UIManager::Load(WordFor(offer) + "Popup"));
    if (!popup) co_return;
    // Marked and saved before the popup opens, so the showing counts even if the game is closed
    // meanwhile.
    Store::Set(ShownKey(offer), 1);
    if (offer == IAPOffer::FirstPurchaseOffer1) DravikCountdownManager::CreateCountdown(FPO1_SHOW_COUNTDOWN_ID, days(IAPOffersFPODayInterval()), false);
    Store::Save();
    co_await popup->ShowAsync();
}

void StartNoAdsTrial() { DravikCountdownManager::CreateCountdown(NO_ADS_TRIAL_COUNTDOWN_ID, minutes(NoInterstitialTrialDurationInMinutes()), true); }
}
