// The second network, which pays more and is asked first. It tells everything on the main thread, and names what others bid for
// the same places to who wants to show something there.
#pragma once
#include "game/ads/AdManagerSettings.h"
#include "game/ads/AdNetwork.h"

class MaxAdManager : public AdNetwork {
public:
    MaxAdManager() : AdNetwork("Comet", Settings::Get().ads.max, TestNetwork::Tells::OnMainThread) {}
    void Init(std::function<void(bool isMuted)> audioMuteStateSetter);  // music is off while something lies over the game

    void SetBid(const std::string& unitId, const std::string& parameter, const std::string& value) { _network.localExtraParameters[unitId][parameter] = value; }
    const std::string& BannerAdUnitIdForAmazon() const { return _banner->UnitId(); }
    const std::string& InterstitialAdUnitIdForAmazon() const { return _interstitials.back()->UnitId(); }
    const std::string& RewardedAdUnitIdForAmazon() const { return _rewarded[0]->UnitId(); }

protected:
    virtual Slots AddInterstitials();

private:
    void AddSlots() override;
    void Bring(std::function<void()> news) override { news(); }
    const char* BlockName() const override { return "applovin"; }
    void Show(const Slots& slots, const AdSlot::OnEnd& onEnd) override;
    std::function<void(bool)> _audioMuteStateSetter;
};

// The same with three places between levels: the dear one is asked first, and the next only when it has nothing. It can take the
// place of the other wherever that is made.
class MaxAdManagerW3 : public MaxAdManager {
    Slots AddInterstitials() override;
};

// Lets a third party bid for places of the second network.
class AmazonAdManager : public Component {
public:
    Task<> Init(MaxAdManager& max, bool initializeBannerView, bool initializeInterstitial);

private:
    Task<> Request(MaxAdManager& max, const char* type, std::string slotId, std::string unitId);
};
