/*
 * Shows the badge for all master levels step by step and lets the player share it. ShowAsync hides
 * the parts before the popup appears, then starts Reveal, which brings them in one after another
 * without holding up the caller. The continue button comes last and closes the popup.
 */
#include "game/master/MasterBadgePopup.h"

#include "engine/Files.h"
#include "engine/draw/Pictures.h"
#include "game/settings/LocalizationHelper.h"
#include "services/FirebaseManager.h"
#include "services/Settings.h"
#include "services/ShareManager.h"

COMPONENT(MasterBadgePopup)

Task<> MasterBadgePopup::InitializeAndShowAsync(bool sendCallback) {
    auto* popup = co_await UIManager::GetUIAsync<MasterBadgePopup>();
    popup->_sendCallback = sendCallback;
    co_await popup->ShowAsync();
}

void MasterBadgePopup::OnCreate() {
    PopupBase::OnCreate();
    defaultShareButton->onClick += [this] { ShareMasterBadge(); };
    continueButton->onClick += [this] {
        Close();
        // The flag is cleared as it is read, so one showing sends the event at most once.
        if (std::exchange(_sendCallback, false)) OnBadgeClaimed();
    };
}

void MasterBadgePopup::ShareMasterBadge() {
    auto share = ShareManager::Create("Bulbs", "", LocalizationHelper::Translated("I won every master level of Bulbs!"), Settings::Get().shareLink, {},
                                      [] { FirebaseEventManager::SendEvent("c_master_share"); });
    auto picture = Files::Saved("MasterBadge.png");
    // A picture that fails doesn't stop the share: it goes out with text and link alone.
    try {
        Pictures::Paint(Pictures::Get(masterBadge->picture), 800, 900).Save(picture);
        share.picture = picture;
    } catch (const std::exception& e) {
        Log::Error("there is no picture of the badge: ", e.what());
    }
    share.Share();
}

Task<> MasterBadgePopup::ShowAsync() {
    title->SetAlpha(0);
    masterBadge->SetAlpha(0);
    shareButtonsHolder->scale = {};
    continueButton->object->Hide();
    co_await PopupBase::ShowAsync();
    Reveal();
}

Task<> MasterBadgePopup::Reveal() {
    co_await PopIn(title, 0.5f, 0.5f);
    co_await PopIn(masterBadge, 0.5f, 0.5f);
    co_await ScaleTo(shareButtonsHolder, 1, 0.5f).SetEase(Ease::OutBack).SetRealTime();
    // Off until it has fully popped in, so that an early tap does nothing.
    continueButton->SetEnabled(false);
    continueButton->object->Show();
    co_await PopIn(continueButton, 0, 1);
    continueButton->SetEnabled(true);
}
