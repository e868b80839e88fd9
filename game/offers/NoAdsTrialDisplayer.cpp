/*
 * Looks up the trial's countdown at each OnFrame and shows the time left while it runs; OnShown
 * does so once at the start, so that nothing stale is seen.
 */
#include "game/offers/MyIAPOffersManager.h"
#include "game/ui/Screens.h"
#include "services/DravikCountdownManager.h"

// How long the player is still left in peace, below his bulbs.
class NoAdsTrialDisplayer : public ScreenPart {
    FIELD(SceneObject*, trial);
    FIELD(Label*, countdownText);

public:
    void OnShown() override { OnFrame(); }
    void OnFrame() override {
        auto countdown = DravikCountdownManager::GetCountdown(MyIAPOffersManager::NO_ADS_TRIAL_COUNTDOWN_ID);
        trial->SetShown(countdown && countdown->IsRunning());
        // The countdown may be null, but then the trial is hidden and it isn't touched here. From
        // 00:12:34, 12:34 would be left.
        if (trial->IsShown()) countdownText->Set(ClockText(std::chrono::duration<double>(countdown->RemainingTime()).count()).substr(3));
    }
};
COMPONENT(NoAdsTrialDisplayer)
