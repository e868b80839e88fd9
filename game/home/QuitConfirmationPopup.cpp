/*
 * Asks whether to leave, and reports the opening and each answer as an event. Yes closes the
 * game's window, No closes just the popup.
 */
#include "game/home/QuitConfirmationPopup.h"

#include "engine/draw/Window.h"
#include "services/FirebaseManager.h"

COMPONENT(QuitConfirmationPopup)

void QuitConfirmationPopup::OnCreate() {
    PopupBase::OnCreate();
    yesButton->onClick += [this] { OnYesButtonClicked(); };
    noButton->onClick += [this] { OnNoButtonClicked(); };
}

Task<> QuitConfirmationPopup::ShowAsync() {
    FirebaseEventManager::SendEvent("c_exit_popup_open");
    // No switches both buttons off as the popup closes, so each showing has to switch them on
    // again.
    yesButton->isInteractable = noButton->isInteractable = true;
    co_await PopupBase::ShowAsync();
}

void QuitConfirmationPopup::OnYesButtonClicked() {
    FirebaseEventManager::SendEvent("c_exit_popup_yes");
    Window::Close();
}

void QuitConfirmationPopup::OnNoButtonClicked() {
    FirebaseEventManager::SendEvent("c_exit_popup_no");
    yesButton->isInteractable = noButton->isInteractable = false;
    Close();
}
