// Covers the game while it is busy. A spinner comes when it takes longer, and a bar when somebody knows how far it is.
#pragma once
#include "game/ui/Screens.h"

class TaskOverlay : public PopupBase {
    FIELD(SceneObject*, _loadingIcon);
    FIELD(Bar*, _progressBar);
    FIELD(Button*, leaveButton);

public:
    void Show(bool isTransparent = false);
    void Hide();
    void UpdateProgress(float progress);     // 0 to 1; 0 hides the bar
    Task<bool> HideAsync() override;
    void OnCreate() override;
    // Whoever can do without what he waits for says so after Show, and looks whether the player wants to.
    bool canBeLeft = false, wasLeft = false;
    void OnBackButtonSignalReceived() override { wasLeft = canBeLeft; }
    Task<> ShowExampleAsync() override;

private:
    static constexpr float MIN_DELAY_TO_SHOW_BUSY_ANIMATION = 0.5f;
    void SetBusy(bool isTransparent);
    void ShowSpinner(bool isShown);
    Task<> SpinLater();
    void StopSpinning();
    std::optional<Task<>> _handleBusyAnimationCoroutine;
    Tween _spinning;
};
