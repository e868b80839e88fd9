// The level challenge's screens: the offer, which becomes its progress, and how it ended.
#pragma once
#include "game/challenge/LevelChallengeManager.h"
#include "game/ui/Screens.h"

class LevelChallengeInfoPopup : public PopupBase {
    FIELD(SceneObject*, challengeOffer, challengeProgress, runner);  // one of the first two is shown
    FIELD(Label*, description, rewardText, progressText, timerText);
    FIELD(Bar*, slider);
    FIELD(Button*, acceptButton, levelButton);
public:
    void OnCreate() override;
    void OnShown() override;
    void OnHidden() override;
    Task<> ShowAsync() override;
    Task<bool> HideAsync() override;         // an offer is turned down by it
    Task<> ShowExampleAsync() override;

private:
    void Init(LevelChallengeState challengeState);
    Task<> ShowThatItIsOver();
    Event<LevelChallengeState>::Id _stateListener;
    Event<LevelChallengeManager::Span>::Id _timeListener;
};

class LevelChallengeSuccessPopup : public PopupBase {
    FIELD(Button*, defaultClaimButton, rewardedClaimButton);
    FIELD(Particles*, confetti);
public:
    void OnCreate() override;
    Task<> ShowAsync() override;
    Task<> ShowExampleAsync() override;
private:
    void SetButtons(bool isOn);
    void Claim(int rewardAmount);
};

class LevelChallengeFailPopup : public PopupBase {
    FIELD(Label*, description, progressText);
    FIELD(Bar*, slider);
public:
    Task<> ShowAsync() override;
    Task<> ShowExampleAsync() override;
};
