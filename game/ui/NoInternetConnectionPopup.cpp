#include "game/ui/NoInternetConnectionPopup.h"

void NoInternetConnectionPopup::OnCreate() {
    PopupBase::OnCreate();
    okButton->onClick += [this] { Close(); };
}
Task<> NoInternetConnectionPopup::InitializeAndShowAsync() {
    auto* popup = co_await UIManager::GetUIAsync<NoInternetConnectionPopup>();
    co_await popup->ShowAsync();
}
