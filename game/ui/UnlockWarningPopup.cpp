#include "game/ui/UnlockWarningPopup.h"

#include "game/settings/LocalizationHelper.h"

Task<> UnlockWarningPopup::InitializeAndShowAsync(int unlockLevelNo) {
    std::string text = LocalizationHelper::Translated("Win {count} levels first, then this is yours!");
    if (size_t at = text.find("{count}"); at != std::string::npos) text.replace(at, 7, std::to_string(unlockLevelNo));
    co_await InitializeAndShowAsync(std::move(text));
}

Task<> UnlockWarningPopup::InitializeAndShowAsync(std::string popupDescription, std::function<void()> onHide) {
    auto* popup = co_await UIManager::GetUIAsync<UnlockWarningPopup>();
    popup->descriptionText->Set(popupDescription);
    popup->_onHide = std::move(onHide);
    co_await popup->ShowAsync();
}

Task<bool> UnlockWarningPopup::HideAsync() {
    if (!co_await PopupBase::HideAsync()) co_return false;
    if (auto onHide = std::exchange(_onHide, {})) onHide();
    co_return true;
}
