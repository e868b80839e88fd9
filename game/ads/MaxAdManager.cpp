/*
 * Gives the network its slots, mutes the game while an advertisement lies over it, and fetches
 * bids from a third party. Init keeps the mute setter before Begin, and AddSlots calls the virtual
 * AddInterstitials, which is where the two managers differ. AmazonAdManager needs those slots to
 * exist already, since it reads their unit ids to know where a bid belongs.
 */
#include "game/ads/MaxAdManager.h"

#include "game/ads/AdBlockHelper.h"
#include "services/FirebaseManager.h"

void MaxAdManager::Init(std::function<void(bool)> audioMuteStateSetter) {
    _audioMuteStateSetter = std::move(audioMuteStateSetter);
    Begin();
}

AdNetwork::Slots MaxAdManager::AddInterstitials() { return {AddSlot(AdKind::Interstitial, AdManagerSettings::Instance()->maxInterstitialAdUnitId, 5)}; }

AdNetwork::Slots MaxAdManagerW3::AddInterstitials() {
    auto& settings = *AdManagerSettings::Instance();
    Slots slots;
    // The order counts: high passes on to medium and medium to main, and the last one is the unit
    // that InterstitialAdUnitIdForAmazon names for bids.
    for (auto* unitId : {&settings.maxInterstitialAdHighUnitId, &settings.maxInterstitialAdMediumUnitId, &settings.maxInterstitialAdMainUnitId}) {
        slots.push_back(AddSlot(AdKind::Interstitial, *unitId, 6));
        if (slots.size() > 1) slots[slots.size() - 2]->SetNext(slots.back());
    }
    return slots;
}

void MaxAdManager::AddSlots() {
    auto& settings = *AdManagerSettings::Instance();
    _banner = AddSlot(AdKind::Banner, settings.maxBannerAdUnitId, 5);
    _interstitials = AddInterstitials();
    _rewarded = {AddSlot(AdKind::Rewarded, settings.maxRewardedAdUnitId, 5)};
    for (auto* slot : All())
        slot->onPaid += [slot](double revenue) {
            FirebaseEventManager::SendEvent("ad_impression", {{"ad_platform", "AppLovin"}, {"ad_source", "Comet"}, {"ad_unit_name", slot->UnitId()},
                                                              {"ad_format", WordFor(slot->Kind())}, {"value", revenue}, {"currency", "USD"}});
        };
}

void MaxAdManager::Show(const Slots& slots, const AdSlot::OnEnd& onEnd) {
    // When nothing is ready, or no setter was given, the sound stays untouched and the base deals
    // with the call alone.
    if (!IsReady(slots) || !_audioMuteStateSetter) return AdNetwork::Show(slots, onEnd);
    _audioMuteStateSetter(true);
    AdNetwork::Show(slots, [this, onEnd](AdEnd end) {
        // Sound comes back before onEnd, so what the caller starts there isn't muted.
        _audioMuteStateSetter(false);
        onEnd(end);
    });
}

// Bids.

Task<> AmazonAdManager::Init(MaxAdManager& max, bool initializeBannerView, bool initializeInterstitial) {
    auto& settings = *AdManagerSettings::Instance();
    if (AdBlockHelper::IsAdTypeBlocked("amazonaps", "all", 0) || settings.amazonAppId.empty()) co_return;
    if (initializeBannerView) Request(max, "banner", settings.amazonBannerSlotId, max.BannerAdUnitIdForAmazon());
    if (initializeInterstitial) Request(max, "inter", settings.amazonVideoInterstitialSlotId, max.InterstitialAdUnitIdForAmazon());
    // The last request alone is awaited; the other two run beside it and may end after Init.
    co_await Request(max, "rewarded", settings.amazonRewardedVideoSlotId, max.RewardedAdUnitIdForAmazon());
}

// An error is told as well: whoever sells the place wants to know.
Task<> AmazonAdManager::Request(MaxAdManager& max, const char* type, std::string slotId, std::string unitId) {
    if (slotId.empty() || AdBlockHelper::IsAdTypeBlocked("amazonaps", type, 0)) co_return;
    auto [isBid, answer] = co_await TestNetwork::AskForBid(slotId);
    max.SetBid(unitId, isBid ? "amazon_ad_response" : "amazon_ad_error", answer);
    max.FillAll();
}
