// The level challenge on other screens.
#pragma once
#include "game/challenge/LevelChallengeManager.h"
#include "game/ui/Buttons.h"

// On the home screen: a new challenge, the time of the running one, or a prize that waits.
class LevelChallengeButton : public ButtonBase {
public:
    FIELD(Label*, text);
    void OnCreate() override;
    void OnDestroy() override;
    void OnShown() override { Init(LevelChallengeManager::ChallengeState()); }
    void OnClick() override;
private:
    void Init(LevelChallengeState challengeState);
    Event<LevelChallengeState>::Id _stateListener;
    Event<LevelChallengeManager::Span>::Id _timeListener;
};

// After a level: how far a running challenge is.
class LevelChallengeSlider : public ScreenPart {
public:
    FIELD(Bar*, slider);
    FIELD(Label*, progressText, timerText);
    void OnShown() override;
    void OnHidden() override { LevelChallengeManager::OnChallengeRemainingTimeChanged -= _timeListener; }
private:
    Event<LevelChallengeManager::Span>::Id _timeListener;
};
