/*
 * One class serves the popups of the offers, registered under each offer's name with Popup behind
 * it. At a showing, NextOffer picks the pack from the lists in the scene file and a counter in the
 * Store, and the buy button takes it over; then the texts are filled in and the popup opens. A
 * click on the buy button closes it, and so does a watched advertisement, which also starts the
 * trial.
 */
#include "game/offers/IAPOfferPopup.h"

#include "engine/Store.h"
#include "game/ads/MyAdManager.h"
#include "game/offers/MyIAPOffersManager.h"
#include "game/settings/FRCController.h"
#include "game/shop/EconomyManager.h"
#include "services/FirebaseManager.h"

// The value itself is of no interest: making it runs the registration at program start.
static const bool s_areKnown = [] {
    for (auto& [offer, number] : WordsOf(IAPOffer{}).words)
        ComponentKind::Add((offer + "Popup").c_str(), "", []() -> std::unique_ptr<Component> { return std::make_unique<IAPOfferPopup>(); });
    return true;
}();

void IAPOfferPopup::OnCreate() {
    PopupBase::OnCreate();
    buyButton->button->onClick += [this] { Close(); };
    if (watchRewardedButton) watchRewardedButton->onClick += [this] { WatchRewarded(); };
}

std::string IAPOfferPopup::SequentialOfferIndexKey() const {
    // NoAdsOffer1Popup counts under NoAdsOffer1; a scene name without Popup is used whole.
    return "com.dravik.iapOffers.sequentialOfferIndex_" + object->scene->name.substr(0, object->scene->name.find("Popup"));
}

std::string IAPOfferPopup::NextOffer() {
    // How many packs were taken in sequence before. With three packs in a loop, 3 gives the first
    // again. Without the loop, 3 leads to the random ones and is no longer raised, so the later
    // title stays the same from then on. A looping scene needs at least one pack, as the remainder
    // is taken by their number.
    size_t index = size_t(Store::GetInt(SequentialOfferIndexKey()));
    if (index > 0 && !laterTitles.empty()) title->Set(laterTitles[(index - 1) % laterTitles.size()]);
    if (!loopSequentialOffers && index >= sequentialOffers.size()) return Random::Pick(randomOffers);
    Store::Set(SequentialOfferIndexKey(), int(index) + 1);
    return sequentialOffers[index % sequentialOffers.size()];
}

Task<> IAPOfferPopup::ShowAsync() {
    buyButton->UpdateCatalogItemInfo(NextOffer());
    int bulbs = EconomyManager::BulbCount();
    descriptionText->SetVariable("bulbs", std::to_string(bulbs));
    descriptionText->SetVariable("doubled", std::to_string(std::min(long(bulbs) * 2, long(INT_MAX))));
    descriptionText->SetVariable("minutes", std::to_string(FRCController::NoInterstitialTrialDurationInMinutes()));
    // It can be read before it is gone by mistake. The back key leaves at once.
    closeButton->object->scale = {};
    ScaleTo(closeButton, 1, 0.5f).SetDelay(2).SetRealTime();
    co_await PopupBase::ShowAsync();
}

Task<> IAPOfferPopup::ShowExampleAsync() {
    // Without the stored counter the example starts at the first pack.
    Store::Remove(SequentialOfferIndexKey());
    return ShowAsync();
}

void IAPOfferPopup::WatchRewarded() {
    MyAdManager::ShowRewardedAd([this](AdManager::RewardedAdResult result) {
        if (result != AdManager::RewardedAdResult::Rewarded) return;
        FirebaseEventManager::SendEvent("c_rewarded_noAdsOffer");
        MyIAPOffersManager::StartNoAdsTrial();
        if (IsVisible()) Close();            // the reward may come late
    });
}
