// When advertisements come. Each rule is asked whenever one is due, so that purchases and values from afar count at once.
#include "game/ads/AdBlockHelper.h"
#include "game/ads/AppOpenAdManager.h"
#include "game/ads/DravikGdprManager.h"
#include "game/ads/MyAdManager.h"
#include "game/offers/MyIAPOffersManager.h"
#include "game/play/LevelManager.h"
#include "game/settings/AudioManager.h"
#include "game/settings/FRCController.h"
#include "game/shop/MyIAPManager.h"
#include "game/shop/Owed.h"
#include "services/DravikCountdownManager.h"

using MyIAPManager::IsAdsRemoved;

// The number reached has to be past the given one: with a start level of 5, nothing is shown while
// it is 5, but from 6 on it is.
static bool HasReached(int level) { return level < LevelManager::ReachedLevelNo(LevelType::Main); }

// The player has watched one, and is left in peace for a while.
static bool IsInterstitialRemoved() {
    auto trial = DravikCountdownManager::GetCountdown(MyIAPOffersManager::NO_ADS_TRIAL_COUNTDOWN_ID);
    // Where no such countdown is found there is no trial, and the answer is false.
    return trial && trial->IsRunning();
}

static AdManager::Rules GameRules() {
    return {
        .shouldLoadBannerView = [] { return !IsAdsRemoved(); },
        .shouldShowBannerView = [] { return HasReached(FRCController::BannerStartLevel()); },
        .shouldLoadInterstitial = [] { return !IsAdsRemoved(); },
        .shouldShowInterstitial = [] { return !IsInterstitialRemoved() && HasReached(FRCController::InterstitialStartLevel()); },
        .interstitialShowInterval = [] { return FRCController::InterstitialIntervalInSeconds().Value(); },
        .audioMuteStateSetter = AudioManager::ChangeMusicStatusByAdManager,
    };
}

// Runs on AdMobInitialized, not from Init itself. Mind the units: the interval on start is in
// hours, the other two are in seconds.
static void StartAppOpenAds() {
    AppOpenAdManager::Init({
        .shouldShowAppOpenAd = [] { return FRCController::AppOpenAdEnabled() && !IsAdsRemoved(); },
        .shouldShowOnStart = [] { return FRCController::AppOpenAdOnStartEnabled().Value(); },
        .shouldShowOnResume = [] { return FRCController::AppOpenAdOnResumeEnabled().Value(); },
        .onStartShowIntervalInHours = [] { return FRCController::AppOpenAdOnStartShowIntervalInHours().Value(); },
        .onResumeShowIntervalInSeconds = [] { return FRCController::AppOpenAdOnResumeShowIntervalInSeconds().Value(); },
        .safeExitIntervalInSeconds = [] { return FRCController::AppOpenAdSafeExitIntervalInSeconds().Value(); },
    });
}

// Only of who allows that advertisements know something of him.
static Task<> TellOfDevice() {
    // Real seconds, so a paused game doesn't lengthen the wait. Consent is read only afterwards,
    // so a choice changed in the meantime counts.
    co_await RealSeconds(10);
    if (DravikGdprManager::Privacy().isPersonal) AdBlockHelper::LogDeviceModelIfNotLoggedBefore();
}

void MyAdManager::Init() {
    AdBlockHelper::Init([] { return FRCController::AdBlockDeviceListJson().Value(); }, [] { return FRCController::AdBlockRamListJson().Value(); });
    owe = [](int bulbs) { Owed::Set(Debt::Advertisement, bulbs); };
    auto& ads = AdManager::Instance();
    // Subscribed before the consent callback below can start AdManager, so that this event can't
    // be missed.
    ads.AdMobInitialized += StartAppOpenAds;
    ads.BannerAdClicked += [] { AppOpenAdManager::SetSafeExit(0.1f); };
    // Being static, it subscribes once, however often Init is called. The loading rule only keeps
    // new banners away; one that is there already has to be taken down here.
    static const auto s_listening = MyIAPManager::OnAdsRemoved += [] { AdManager::Instance().DestroyBanner(); };
    static const auto s_privacy = DravikGdprManager::OnPrivacyChanged += [] { AdManager::Instance().SetPrivacy(DravikGdprManager::Privacy()); };
    // Advertisements start only when this callback comes, with the privacy as it stands then.
    // Later changes reach them through the subscription above.
    DravikGdprManager::Init([] {
        AdManager::Instance().Init(GameRules(), DravikGdprManager::Privacy());
        TellOfDevice();
    });
}
