/*
 * Fills in the popup's text and button before showing it, and runs the given action when the
 * button is pressed.
 */
#include "game/ui/NoInternetConnectionPopup.h"

COMPONENT(NoInternetConnectionPopup)

void NoInternetConnectionPopup::OnCreate() {
    PopupBase::OnCreate();
    gotItButton->onClick += [this] {
        // Emptied before the call, so one showing can't run it twice.
        if (auto onButtonClick = std::exchange(_onButtonClick, {})) onButtonClick();
        Close();
    };
}

Task<> NoInternetConnectionPopup::InitializeAndShowAsync(std::string description, std::function<void()> onButtonClick) {
    auto* popup = co_await UIManager::GetUIAsync<NoInternetConnectionPopup>();
    popup->descriptionText->Set(description.empty() ? "Bulbs can't reach the internet right now." : description);
    // Asked before the move below, after which the parameter's state can't be relied on.
    popup->gotItButton->Get<Label>()->Set(onButtonClick ? "TRY AGAIN" : "GOT IT");
    popup->_onButtonClick = std::move(onButtonClick);
    co_await popup->ShowAsync();
}
