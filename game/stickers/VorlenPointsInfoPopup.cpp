/*
 * Shows the info popup with a picture that pulses until OnHidden kills the tween.
 */
#include "game/stickers/VorlenPointsInfoPopup.h"

COMPONENT(VorlenPointsInfoPopup)

Task<> VorlenPointsInfoPopup::InitializeAndShowAsync() {
    auto* popup = co_await UIManager::GetUIAsync<VorlenPointsInfoPopup>();
    co_await popup->ShowAsync();
}

Task<> VorlenPointsInfoPopup::ShowAsync() {
    // A second call during the animation would overwrite the handle of an endless tween, which
    // OnHidden could then no longer kill.
    if (IsAnimating) co_return;
    vorlenImage->scale = {0.9f, 0.9f};
    _vorlenTween = ScaleTo(vorlenImage, 1, 1).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo).SetRealTime();
    co_await PopupBase::ShowAsync();
}
