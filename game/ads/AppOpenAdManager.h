// An advertisement for who opens the game, and one for who comes back to it: not too often, and never for somebody who went out
// by a way of our own.
#pragma once
#include "game/ads/AdManager.h"
#include "services/ShareManager.h"

class AppOpenAdManager : public Component {
public:
    struct Rules {                               // asked each time
        std::function<bool()> shouldShowAppOpenAd, shouldShowOnStart, shouldShowOnResume;
        std::function<int()> onStartShowIntervalInHours, onResumeShowIntervalInSeconds, safeExitIntervalInSeconds;
    };
    static void Init(Rules rules);               // once the network that has them is ready

    // The player leaves for something that we have opened for him. Counts until he is back, or for so many seconds if more than 0.
    static void SetSafeExit(float autoResetDelay);

    void OnDestroy() override;

private:
    void Begin(Rules rules);
    void OnPause(bool isPaused);
    void OnReturn();
    void TryShowStartAd();
    void ShowAd(std::function<void()> onShown);

    Rules _rules;
    AdSlot* _slot = nullptr;
    bool _isAway = false;
    std::chrono::milliseconds _startTime{}, _lastExitTime{}, _lastAdShownTime{};
    Event<bool>::Id _pauseListener;
    Event<>::Id _linkListener;
    Event<const ShareManager::Sheet&>::Id _shareListener;
};
