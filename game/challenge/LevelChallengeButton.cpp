/*
 * Shows the challenge on other screens and opens its popups. Neither component keeps anything of
 * the challenge itself: they read LevelChallengeManager when they are shown and then follow its
 * events. The button holds its listeners from OnCreate to OnDestroy, the slider only while it is
 * shown.
 */
#include "game/challenge/LevelChallengeButton.h"

COMPONENT(LevelChallengeButton)
COMPONENT(LevelChallengeSlider)

using Challenge = LevelChallengeManager;

// It listens while it is hidden, too: a challenge may become ready.
void LevelChallengeButton::OnCreate() {
    ButtonBase::OnCreate();
    _stateListener = Challenge::OnChallengeStateChanged += [this](LevelChallengeState state) { Init(state); };
    _timeListener = Challenge::OnChallengeRemainingTimeChanged += [this](Challenge::Span time) { text->Set(ChallengeTimeText(time)); };
}

void LevelChallengeButton::OnDestroy() {
    // Both lambdas hold this, so they must go before the button does.
    Challenge::OnChallengeStateChanged -= _stateListener;
    Challenge::OnChallengeRemainingTimeChanged -= _timeListener;
}

void LevelChallengeButton::Init(LevelChallengeState challengeState) {
    bool isReady = challengeState == LevelChallengeState::Ready, isWon = challengeState == LevelChallengeState::Succeeded;
    object->SetShown(isReady || isWon || challengeState == LevelChallengeState::Active);
    text->Set(isReady ? "NEW CHALLENGE!" : isWon ? "TAKE YOUR PRIZE!" : ChallengeTimeText(Challenge::ChallengeRemainingTime()));
}

void LevelChallengeButton::OnClick() {
    ButtonBase::OnClick();
    bool isWon = Challenge::ChallengeState() == LevelChallengeState::Succeeded;
    // Ready and Active share one popup, which picks offer or progress itself.
    Challenge::ShowUI(isWon ? UIControllerId::LevelChallengeSuccessPopup : UIControllerId::LevelChallengeInfoPopup);
}

void LevelChallengeSlider::OnShown() {
    int completed = Challenge::CompletedChallengeLevelCount();
    slider->max = float(Challenge::ChallengeLevelCount());
    // The bar starts one level short and then fills up: with 12 of 30 won it moves from 11 to 12.
    slider->value = float(completed - 1);
    Animate(slider, slider->value, float(completed), 1.2f, [this](float now) { slider->value = now; }).SetEase(Ease::InOutSine).SetDelay(0.6f);
    progressText->Set(std::to_string(completed) + "/" + std::to_string(Challenge::ChallengeLevelCount()));
    timerText->Set(ChallengeTimeText(Challenge::ChallengeRemainingTime()));
    _timeListener = Challenge::OnChallengeRemainingTimeChanged += [this](Challenge::Span time) { timerText->Set(ChallengeTimeText(time)); };
}
