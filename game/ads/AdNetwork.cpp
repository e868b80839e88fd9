/*
 * Runs the slots of one network: Begin makes them, starts the network and fills them once it has
 * answered. Before that, requests to show are refused and SetPrivacy only stores the choice. Each
 * slot asks privacy, the game's rule and its own block in this order, both when it loads and when
 * it shows a page.
 */
#include "game/ads/AdNetwork.h"

#include "game/ads/AdBlockHelper.h"

AdSlot* AdNetwork::AddSlot(AdKind kind, const std::string& unitId, int mostDoublings, int number) {
    const char* type = kind == AdKind::Banner ? "banner" : kind == AdKind::Rewarded ? "rewarded" : "inter";
    return AddSlot({kind, unitId, [=, this] { return AdBlockHelper::IsAdTypeBlocked(BlockName(), type, number); }, mostDoublings});
}

AdSlot* AdNetwork::AddSlot(AdSlot::Offer offer) {
    auto* slot = object->Add<AdSlot>();
    offer.isBlocked = [this, kind = offer.kind, isBlocked = std::move(offer.isBlocked)] {
        return !_privacy.isAllowed || (shouldLoad && !shouldLoad(kind)) || isBlocked();
    };
    slot->Init(_network, std::move(offer), [this](std::function<void()> news) { Bring(std::move(news)); });
    return slot;
}

void AdNetwork::FillAll() {
    for (auto* slot : All()) slot->Fill();
}

void AdNetwork::Begin() {
    // A device blocked for "all" stays NotInitialized and has no slots from AddSlots, which is why
    // `_banner` is checked for null elsewhere.
    if (InitializationState != InitState::NotInitialized || AdBlockHelper::IsAdTypeBlocked(BlockName(), "all", 0)) return;
    InitializationState = InitState::Initializing;
    // Must set `_banner`, which is used right after it.
    AddSlots();
    _banner->onLoaded += [this] { BannerAdLoaded(); };
    _banner->onClicked += [this] { BannerAdClicked(); };
    for (auto* slot : _rewarded) slot->onEarned += [this] { RewardEarned(); };
    _network.Start([this] {
        Bring([this] {
            // Set before Initialized is raised, so that a listener who wants to show something
            // isn't turned away.
            InitializationState = InitState::Initialized;
            FillAll();
            Initialized();
        });
    });
}

AdNetwork::Slots AdNetwork::All() const {
    Slots all = _interstitials;
    all.insert(all.end(), _rewarded.begin(), _rewarded.end());
    for (auto* slot : {_banner, _appOpen})
        if (slot) all.push_back(slot);
    return all;
}

void AdNetwork::SetPrivacy(AdPrivacy privacy) {
    if (std::exchange(_privacy, privacy) == privacy) return;
    _network.isPersonal = privacy.isPersonal;
    _network.isDoNotSell = privacy.isDoNotSell;
    if (InitializationState != InitState::Initialized) return;
    for (auto* slot : All())
        if (slot == _banner || !slot->IsBusy()) slot->Renew();
}

bool AdNetwork::TryShowBanner() { return InitializationState == InitState::Initialized && _banner->ShowBanner(); }
void AdNetwork::HideBanner() {
    if (_banner) _banner->HideBanner();
}
void AdNetwork::DestroyBanner() {
    if (_banner) _banner->Empty();
}

bool AdNetwork::IsBusy() const {
    auto all = All();
    return std::any_of(all.begin(), all.end(), [this](AdSlot* slot) { return slot != _banner && slot->IsBusy(); });
}

void AdNetwork::Show(const Slots& slots, const AdSlot::OnEnd& onEnd) {
    if (InitializationState == InitState::Initialized)
        for (auto* slot : slots)
            if (slot->Show(onEnd)) return;
    onEnd(AdEnd::NotShown);
}
