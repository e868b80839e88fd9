/*
 * Runs two popups around one amount of bulbs: the first promises it and plays an endless
 * demonstration of the switch, the second adds it to the player's bulbs. Both read the amount
 * afresh at each showing.
 */
#include "game/offers/ATTPopups.h"

#include "game/offers/ATTOfferManager.h"
#include "game/shop/EconomyManager.h"
#include "services/FirebaseManager.h"

COMPONENT(ATTPermissionPopup)
COMPONENT(ATTRewardPopup)

void ATTPermissionPopup::OnCreate() {
    PopupBase::OnCreate();
    // Off is where the scene file puts the knob, on is the mirrored place: from -30 it slides to
    // 30. It is read here, before the animation has moved it.
    _toggleInsideInitX = toggleInside->at.x;
    allowButton->onClick += [] {
        FirebaseEventManager::SendEvent("c_att_popup_allow");
        ATTOfferManager::OpenSettings();
    };
}

Task<> ATTPermissionPopup::ShowAsync() {
    rewardText->Set("+" + std::to_string(ATTOfferManager::BulbAmount()));
    // The old loop has to end first, or it would go on moving what is reset below.
    _showing.Kill();
    toggleBackground->color = toggleOffColor;
    toggleInside->at.x = _toggleInsideInitX;
    co_await PopupBase::ShowAsync();
    ShowHow();
}

// A hand taps the switch, again and again.
void ATTPermissionPopup::ShowHow() {
    handImage->object->scale = {1, 1};
    // The hand is smallest at 0.25, when the colour starts to change, and back to full size at
    // 0.5, when the knob starts to slide. It has faded out at 1.1.
    Sequence tap;
    tap.Insert(0, FadeTo(handImage, 1, 0))
        .Insert(0, ScaleTo(handImage, 0.8f, 0.25f).SetEase(Ease::InOutSine).SetLoops(2, Loop::Yoyo))
        .Insert(0.25f, ColorTo(toggleBackground, toggleOnColor, 0.1f).SetEase(Ease::InOutSine))
        .Insert(0.5f, MoveLocalToX(toggleInside, -_toggleInsideInitX, 0.1f).SetEase(Ease::InOutSine))
        .Insert(0.6f, FadeTo(handImage, 0, 0.5f).SetEase(Ease::InOutSine))
        .Wait(5)
        .Belong(object);
    _showing = tap.SetRealTime().SetLoops(FOREVER);
}

Task<bool> ATTPermissionPopup::HideAsync() {
    if (!co_await PopupBase::HideAsync()) co_return false;
    FirebaseEventManager::SendEvent("c_att_popup_deny");
    co_return true;
}

void ATTRewardPopup::OnCreate() {
    PopupBase::OnCreate();
    claimButton->onClick += [this] {
        // Switched off before the bulbs are added, so a second click while the popup closes adds
        // none.
        claimButton->isInteractable = false;
        EconomyManager::AddOrSubtractBulb(ATTOfferManager::BulbAmount());
        ATTOfferManager::SetRewardClaimed();
        Close();
    };
}

Task<> ATTRewardPopup::ShowAsync() {
    claimButton->isInteractable = true;
    rewardText->Set("+" + std::to_string(ATTOfferManager::BulbAmount()));
    co_await PopupBase::ShowAsync();
}
