/*
 * Lays an unseen popup over the game at once, and lets the spinner appear only after half a
 * second. Show calls SetVisible directly, without the animations of PopupBase, and SetBusy keeps
 * the task of SpinLater so that StopSpinning can cancel it. Show clears canBeLeft, so a caller
 * sets it afterwards.
 */
#include "game/ui/TaskOverlay.h"

COMPONENT(TaskOverlay)

void TaskOverlay::OnCreate() {
    PopupBase::OnCreate();
    _loadingIcon->Hide();
    leaveButton->onClick += [this] { OnBackButtonSignalReceived(); };
}

void TaskOverlay::Show(bool isTransparent) {
    canBeLeft = wasLeft = false;
    if (IsVisible()) return SetBusy(isTransparent);
    SetVisible(true);
    SetBusy(isTransparent);
    ::Hide(_progressBar);
}

Task<> TaskOverlay::ShowExampleAsync() {
    Show();
    UpdateProgress(0.6f);
    co_return;
}

void TaskOverlay::Hide() {
    if (!IsVisible()) return;
    StopSpinning();
    _loadingIcon->Hide();
    SetVisible(false);
}

Task<bool> TaskOverlay::HideAsync() {
    Hide();
    co_return true;
}

void TaskOverlay::SetBusy(bool isTransparent) {
    if (isTransparent) {
        StopSpinning();
        ShowSpinner(false);
    } else if (!_handleBusyAnimationCoroutine) {
        // The handle stays set until StopSpinning, so a repeated Show neither starts the delay
        // anew nor adds a second spinner.
        _handleBusyAnimationCoroutine = SpinLater();
    }
}

Task<> TaskOverlay::SpinLater() {
    ShowSpinner(false);
    co_await RealSeconds(MIN_DELAY_TO_SHOW_BUSY_ANIMATION);
    ShowSpinner(true);
    _loadingIcon->turn = 0;
    _spinning = TurnBy(_loadingIcon, -360, 1.2f).SetEase(Ease::Linear).SetLoops(FOREVER).SetRealTime();
}

void TaskOverlay::StopSpinning() {
    if (auto waiting = std::exchange(_handleBusyAnimationCoroutine, {})) waiting->Cancel();
    _spinning.Kill();
}

void TaskOverlay::ShowSpinner(bool isShown) {
    Get<SortingGroup>()->alpha = isShown ? 1 : 0;
    _loadingIcon->SetShown(isShown);
    // canBeLeft is read when the spinner appears, so setting it later doesn't bring the button.
    leaveButton->object->SetShown(isShown && canBeLeft);
}

void TaskOverlay::UpdateProgress(float progress) {
    // The bar starts a tenth full: a progress of 0.6 gives 0.1 + 0.54 = 0.64.
    if (progress > 0) _progressBar->value = 0.1f + 0.9f * progress;
    _progressBar->object->SetShown(progress > 0);
}
