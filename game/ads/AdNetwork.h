// What the game wants of a network. The two differ in how they are asked; see AdMobManager.h and MaxAdManager.h.
#pragma once
#include "game/ads/AdSlot.h"

// What the player has said. As long as he has said nothing, it is no.
struct AdPrivacy {
    bool isAllowed = true;                       // any at all
    bool isPersonal = false;                     // advertisements may be chosen for him
    bool isDoNotSell = false;                    // what is known of him may not be sold
    bool operator==(const AdPrivacy&) const = default;
};

class AdNetwork : public Component {
public:
    CLASS_ENUM(InitState, NotInitialized, Initializing, Initialized)
    InitState InitializationState = InitState::NotInitialized;
    Event<> Initialized, BannerAdLoaded, BannerAdClicked, RewardEarned;
    std::function<bool(AdKind)> shouldLoad;      // who shall see none needs none

    void FillAll();
    void SetPrivacy(AdPrivacy privacy);          // counts at once: what was chosen before is not shown any more

    bool TryShowBanner();                        // false: it comes later, if at all, and BannerAdLoaded says when
    void HideBanner();
    void DestroyBanner();
    bool IsBannerVisible() const { return _banner && _banner->IsBannerVisible(); }

    bool IsInterstitialReady() const { return IsReady(_interstitials); }
    bool IsRewardedReady() const { return IsReady(_rewarded); }
    // The first that is ready. The answer always comes, at once when there is none.
    void ShowInterstitial(const AdSlot::OnEnd& onEnd) { Show(_interstitials, onEnd); }
    void ShowRewardedAd(const AdSlot::OnEnd& onEnd) { Show(_rewarded, onEnd); }
    bool IsBusy() const;                         // one lies over the game

protected:
    using Slots = std::vector<AdSlot*>;
    AdNetwork(const char* look, const Settings::Ads::Network& answers, TestNetwork::Tells tells) : _network(look, answers, tells) {}
    AdSlot* AddSlot(AdKind kind, const std::string& unitId, int mostDoublings, int number = 0);
    AdSlot* AddSlot(AdSlot::Offer offer);
    void Begin();
    virtual void AddSlots() = 0;
    virtual void Bring(std::function<void()> news) = 0;  // to the main thread
    virtual const char* BlockName() const = 0;   // by which block lists know it
    virtual void Show(const Slots& slots, const AdSlot::OnEnd& onEnd);
    static bool IsReady(const Slots& slots) { return std::any_of(slots.begin(), slots.end(), [](AdSlot* slot) { return slot->IsReady(); }); }
    Slots All() const;

    TestNetwork _network;
    AdSlot* _banner = nullptr;
    Slots _interstitials, _rewarded;
    AdSlot* _appOpen = nullptr;                  // only one network has these

private:
    AdPrivacy _privacy;
};
