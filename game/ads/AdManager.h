// The one way to advertisements: a strip below the game, pages between levels, and those for which the player gets something.
// It asks the better-paying network first, and the other one when that has nothing. What may be shown when, the game says
// with the rules; see MyAdManager.h.
#pragma once
#include "game/ads/AdNetwork.h"

class AdMobManager;

class AdManager : public Component {
public:
    CLASS_ENUM(RewardedAdResult, NotInitialized, NotLoaded, Rewarded, Cancelled, FailedToDisplay, FailedToLoad)

    struct Rules {                               // asked each time; one that is absent says yes
        std::function<bool()> shouldLoadBannerView, shouldShowBannerView, shouldLoadInterstitial, shouldShowInterstitial;
        std::function<int()> interstitialShowInterval;          // seconds; 0: none
        std::function<void(bool isMuted)> audioMuteStateSetter;
    };
    static AdManager& Instance();                // there from its first use, and as long as the game runs
    void Init(Rules rules, AdPrivacy privacy);
    void SetPrivacy(AdPrivacy privacy);

    Event<> AdMobInitialized, BannerAdClicked;
    Event<> RewardEarned;                        // the player may still look at the advertisement: only store what he gets
    AdMobManager* AdMob() const { return _adMob; }

    void ShowBanner();                           // now, or as soon as there is one
    void HideBanner();
    void DestroyBanner();
    bool IsBannerViewVisible() const;

    bool ShouldShowInterstitial() const;
    bool IsInterstitialAdReady() const;
    bool IsRewardedAdReady() const;
    // The answer always comes, after a few seconds at most when nothing is seen. While one is on the screen, or on its way
    // there, the next is refused.
    void ShowInterstitial(std::function<void(bool wasShown)> interstitialCallback);
    void ShowRewardedAd(std::function<void(RewardedAdResult)> onComplete);
    bool IsBusy() const;

private:
    using Way = void (AdNetwork::*)(const AdSlot::OnEnd&);
    // Asks one network after the other.
    void Show(Way way, std::function<void(AdEnd end, AdNetwork* by)> onEnd, size_t first = 0);
    void PlaceBanner();

    Rules _rules;
    std::vector<AdNetwork*> _networks;           // in the order in which they are asked
    AdMobManager* _adMob = nullptr;
    bool _shouldDisplayBannerView = false;
    std::optional<std::chrono::milliseconds> _lastInterstitialShownTime;
};
