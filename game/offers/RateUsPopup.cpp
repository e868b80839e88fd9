/*
 * Asks for a star rating on chosen levels until one has been submitted. ShowAsync resets the stars
 * and starts PrepareReview without waiting for it, so the popup opens at once. Submit then takes
 * one of two ways: the review over the game if the preparation has succeeded by then, or the store
 * page if it hasn't or the review fails.
 */
#include "game/offers/RateUsPopup.h"

#include "engine/Store.h"
#include "game/ads/AppOpenAdManager.h"
#include "game/settings/FRCController.h"

COMPONENT(RateUsPopup)

static const char* const IS_RATE_SENT_KEY = "com.dravik.isRateSent";

bool RateUsPopup::IsDue(int levelNo) {
    auto levels = FRCExtensions::ParseToIntList(FRCController::RateUsLevels());
    return !Store::Has(IS_RATE_SENT_KEY) && std::count(levels.begin(), levels.end(), levelNo);
}

Task<> RateUsPopup::TryShow(int levelNo) {
    if (!IsDue(levelNo) || UIManager::ActivePopup()) co_return;
    auto* popup = co_await UIManager::GetUIAsync<RateUsPopup>();
    co_await popup->ShowAsync();
}

void RateUsPopup::OnCreate() {
    PopupBase::OnCreate();
    for (int i = 0; i < int(stars.size()); ++i) stars[size_t(i)]->onClick += [this, i] { SetRate(i + 1); };
    submitButton->onClick += [this] { Submit(); };
}

Task<> RateUsPopup::ShowAsync() {
    // Clears the stars of an earlier showing and blocks submitting until one is chosen.
    SetRate(0);
    PrepareReview();
    co_await PopupBase::ShowAsync();
}

void RateUsPopup::SetRate(int rate) {
    _userRate = rate;
    submitButton->isInteractable = rate > 0;
    for (int i = 0; i < int(stars.size()); ++i) stars[size_t(i)]->Get<Icon>()->SetState(i < rate ? "full" : "empty");
}

Task<> RateUsPopup::PrepareReview() {
    _isReviewReadyToLaunch = false;
    auto error = co_await StoreReview::RequestReviewFlow();
    if (error == StoreReview::ReviewError::NoError) _isReviewReadyToLaunch = true;
    else Log::Error("PrepareReviewObject has error ", WordFor(error));
}

Task<> RateUsPopup::Submit() {
    submitButton->isInteractable = false;
    // Stored before the waiting starts, so a game that is closed during the review doesn't ask
    // again.
    Store::Set(IS_RATE_SENT_KEY, 1);
    Store::Save();
    AppOpenAdManager::SetSafeExit(0);
    auto error = StoreReview::ReviewError::NoError;
    if (_isReviewReadyToLaunch) error = co_await StoreReview::LaunchReviewFlow(_userRate);
    if (error != StoreReview::ReviewError::NoError) Log::Error("LaunchFlowOperationRoutine has error: ", WordFor(error));
    // A player who declines the review counts as NoError and isn't sent to the store page.
    if (!_isReviewReadyToLaunch || error != StoreReview::ReviewError::NoError) StoreReview::OpenStorePage();
    Close();
}
