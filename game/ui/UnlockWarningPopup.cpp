/*
 * Puts a reason on the one popup of this class, shows it, and runs a callback after it has hidden.
 * The version for a level number sets the label's variable and then goes through the version for a
 * text.
 */
#include "game/ui/UnlockWarningPopup.h"

COMPONENT(UnlockWarningPopup)

Task<> UnlockWarningPopup::InitializeAndShowAsync(int unlockLevelNo) {
    auto* popup = co_await UIManager::GetUIAsync<UnlockWarningPopup>();
    popup->descriptionText->SetVariable("count", std::to_string(unlockLevelNo));
    co_await InitializeAndShowAsync("Win {count} levels first, then this is yours!");
}

Task<> UnlockWarningPopup::InitializeAndShowAsync(std::string popupDescription, std::function<void()> onHide) {
    auto* popup = co_await UIManager::GetUIAsync<UnlockWarningPopup>();
    popup->descriptionText->Set(popupDescription);
    popup->_onHide = std::move(onHide);
    co_await popup->ShowAsync();
}

Task<bool> UnlockWarningPopup::HideAsync() {
    if (!co_await PopupBase::HideAsync()) co_return false;
    // The callback is taken out before it runs, so it may open the popup again with a new one
    // without that being lost.
    if (auto onHide = std::exchange(_onHide, {})) onHide();
    co_return true;
}
