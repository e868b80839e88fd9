/*
 * Follows the daily gift's state and shows a jumping box when it is ready, or the time left when
 * there is a label for it. Events and OnShown both lead to Init, which sets the whole look anew.
 * The listeners live from OnCreate to OnDestroy, the animation until the next Init or until the
 * button is hidden.
 */
#include "game/gift/DailyGiftButton.h"

COMPONENT(DailyGiftButton)

// It listens while it is hidden, too: a gift may become ready.
void DailyGiftButton::OnCreate() {
    ButtonBase::OnCreate();
    _stateListener = DailyGiftManager::OnGiftStateChanged += [this](DailyGiftState state) { Init(state); };
    _timeListener = DailyGiftManager::OnCooldownChanged += [this](std::chrono::seconds time) {
        if (timerText) timerText->Set(ClockText(double(time.count())));
    };
}

void DailyGiftButton::OnDestroy() {
    DailyGiftManager::OnGiftStateChanged -= _stateListener;
    DailyGiftManager::OnCooldownChanged -= _timeListener;
}

void DailyGiftButton::OnClick() {
    ButtonBase::OnClick();
    DailyGiftManager::ShowMenu(menu);
}

void DailyGiftButton::Init(DailyGiftState giftState) {
    bool isReady = giftState == DailyGiftState::Ready, isWaiting = giftState == DailyGiftState::Cooldown;
    // Must come before a new start: StartReadyAnimation takes the present height as the ground,
    // and in mid-jump that would be too high.
    StopReadyAnimation();
    object->SetShown(isReady || (isWaiting && timerText));
    if (timerText && isReady) timerText->Set("OPEN!");
    if (timerText && isWaiting) timerText->Set(ClockText(double(DailyGiftManager::CooldownRemainingTime().count())));
    if (isReady) StartReadyAnimation();
}

// The box crouches, jumps and lands.
void DailyGiftButton::StartReadyAnimation() {
    // With the ground at 100 the box jumps to 120 and bounces back to 100.
    float ground = giftImage->object->at.y;
    _readyAnimation = Sequence()
                          .Append(ScaleTo(giftImage, {0.9f, 0.8f}, 1))
                          .Append(ScaleTo(giftImage, 1.1f, 0.5f).SetEase(Ease::OutSine))
                          .Join(MoveLocalToY(giftImage, ground + 20, 0.5f))
                          .Wait(0.1f)
                          .Append(ScaleTo(giftImage, 1, 0.5f))
                          .Join(MoveLocalToY(giftImage, ground, 1.2f).SetEase(Ease::OutBounce))
                          .Belong(object)
                          .SetEase(Ease::Linear)
                          .SetDelay(2)
                          .SetLoops(FOREVER);
}

void DailyGiftButton::StopReadyAnimation() {
    if (!_readyAnimation.IsActive()) return;
    // Rewound before it is killed, so the box is back on the ground at its starting size.
    _readyAnimation.Rewind();
    _readyAnimation.Kill();
}
