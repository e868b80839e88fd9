/*
 * Shows the days and hands out today's gift. When shown, the menu draws itself from the manager's
 * present state, then listens to its events and draws again on each change of state. Both claim
 * buttons lead to Claim, the rewarded one after its ad; Claim has the manager store the gift first
 * and plays the unpacking afterwards, so the animation is only for show. Each day's view compares
 * its own number with the claimed count to choose its picture and look.
 */
#include "game/gift/DailyGiftMenu.h"

#include "game/ads/MyAdManager.h"

COMPONENT(DailyGiftView)
COMPONENT(FinalDailyGiftView)
COMPONENT(DailyGiftMenu)
COMPONENT(DailyGiftPopup)
COMPONENT(DailyGiftFullScreenPopup)

// Days.

void DailyGiftView::SetView(int dayNo) {
    auto& settings = *DailyGiftSettings::Instance();
    int bulbs = settings.gifts[size_t(dayNo - 1)].CoinAmount;
    coinAmountText->Set(bulbs > 0 ? "x" + std::to_string(bulbs) : "");  // one may hold something else
    dayText->SetVariable("day", std::to_string(dayNo));
    SetGiftImage(dayNo, settings);
    SetVisual(dayNo, settings);
}

void DailyGiftView::SetVisual(int dayNo, const DailyGiftSettings& settings) {
    // Day numbers start at 1. With two gifts claimed, next is 3: days 1 and 2 look claimed, day 3
    // is current, the others get the default look. Once all are claimed, next lies past the last
    // day and no day is current.
    int next = DailyGiftManager::ClaimedGiftCount() + 1;
    auto& look = dayNo == next ? settings.currentLook : dayNo < next ? settings.claimedLook : settings.defaultLook;
    Get<Frame>()->color = look.background;
    dayText->Get<Frame>()->color = look.header;
    frame->SetShown(dayNo == next);
    claimedIcon->SetShown(dayNo < next);
    // Ends the earlier endless shake first, since SetView runs again on each change of state and
    // would put another on top.
    _impatience.Complete();
    if (dayNo == next && DailyGiftManager::GiftState() == DailyGiftState::Ready)
        _impatience = PunchTurn(giftImage, 12, 1, 6).SetDelay(0.7f).SetLoops(FOREVER).SetRealTime();
}

void DailyGiftView::SetGiftImage(int dayNo, const DailyGiftSettings& settings) {
    auto& gift = settings.gifts[size_t(dayNo - 1)];
    giftImage->Become(dayNo <= DailyGiftManager::ClaimedGiftCount() ? gift.OpenSprite() : gift.giftSprite);
}

void FinalDailyGiftView::SetGiftImage(int dayNo, const DailyGiftSettings& settings) {
    // The box follows its own day, but the sticker is revealed only when the whole row is claimed.
    DailyGiftView::SetGiftImage(dayNo, settings);
    auto& sticker = settings.finalDayPrizeData;
    questionMark->SetShown(!DailyGiftManager::AllGiftsClaimed());
    stickerImage->Become(DailyGiftManager::AllGiftsClaimed() ? sticker.StickerUnlocked() : sticker.StickerLocked());
}

// The menu.

void DailyGiftMenu::OnCreate() {
    defaultClaimButton->onClick += [this] { Claim(false); };
    rewardedClaimButton->onClick += [this] {
        defaultClaimButton->object->Hide();  // whoever watches wants twice the bulbs, even if the answer takes a moment
        MyAdManager::ShowRewardedAd([this](AdManager::RewardedAdResult result) {
            if (result == AdManager::RewardedAdResult::Rewarded) Claim(true);
            else defaultClaimButton->object->Show();
        }, DailyGiftManager::Gifts()[size_t(DailyGiftManager::ClaimedGiftCount())].CoinAmount);
    };
    _dailyGiftViews = object->GetInParts<DailyGiftView>();
    // Views and gifts pair up by index. If their numbers differ, no view is used: Init draws no
    // days, and Unpack lets the box appear without a flight.
    if (_dailyGiftViews.size() != DailyGiftManager::Gifts().size()) {
        Log::Error("Total gift count is not equal to daily gift views count!");
        _dailyGiftViews.clear();
    }
}

void DailyGiftMenu::OnShown() {
    unpacking->Hide();
    // Events tell only of changes, so the present state has to be drawn here first.
    Init(DailyGiftManager::GiftState());
    _stateListener = DailyGiftManager::OnGiftStateChanged += [this](DailyGiftState state) { Init(state); };
    _timeListener = DailyGiftManager::OnCooldownChanged += [this](std::chrono::seconds time) { SetTimerText(time); };
}

void DailyGiftMenu::OnHidden() {
    DailyGiftManager::OnGiftStateChanged -= _stateListener;
    DailyGiftManager::OnCooldownChanged -= _timeListener;
}

void DailyGiftMenu::Init(DailyGiftState giftState) {
    for (size_t i = 0; i < _dailyGiftViews.size(); ++i) _dailyGiftViews[i]->SetView(int(i) + 1);
    bool isReady = giftState == DailyGiftState::Ready;
    claimText->object->SetShown(isReady);
    defaultClaimButton->object->SetShown(isReady);
    // Only a ready state promises a gift at this index; after the last one the count equals the
    // size.
    int amount = isReady ? DailyGiftManager::Gifts()[size_t(DailyGiftManager::ClaimedGiftCount())].CoinAmount : 0;
    rewardedClaimButton->object->SetShown(amount > 0 && MyAdManager::IsRewardedAdReady());  // it brings them twice
    continueButton->object->SetShown(!isReady);
    timerText->object->SetShown(giftState == DailyGiftState::Cooldown);
    if (giftState == DailyGiftState::Cooldown) SetTimerText(DailyGiftManager::CooldownRemainingTime());
    rewardedClaimButton->Get<Label>()->Set("+" + std::to_string(amount * 2));
}

void DailyGiftMenu::SetTimerText(std::chrono::seconds time) { timerText->SetVariable("time", ClockText(double(time.count()))); }

Task<> DailyGiftMenu::Claim(bool isRewarded) {
    if (DailyGiftManager::GiftState() != DailyGiftState::Ready) co_return;
    // Kept before ClaimGift raises the count, or Unpack would show the following gift. A second
    // tap finds the state no longer Ready and ends above.
    size_t day = size_t(DailyGiftManager::ClaimedGiftCount());
    DailyGiftManager::ClaimGift(isRewarded);
    co_await Unpack(day, DailyGiftManager::Gifts()[day].CoinAmount * (isRewarded ? 2 : 1));
    PopIn(continueButton, 0, 0.4f);
}

// The box comes to the middle and bursts open; the bulbs that fly to the counter start there.
Task<> DailyGiftMenu::Unpack(size_t day, int bulbs) {
    auto& gift = DailyGiftManager::Gifts()[day];
    Thing box = openedGift;
    openedGift->Become(gift.giftSprite);
    unpacking->Show();
    light->Hide();
    amountText->object->Hide();
    box->at = {};
    // The middle, set above, is where the box ends; From() turns the move round, so that it starts
    // at the day's picture.
    if (day < _dailyGiftViews.size()) MoveTo(box, _dailyGiftViews[day]->giftImage->object->WorldAt(), 0.25f).From().SetRealTime();
    co_await PopIn(box, 0.3f, 0.3f);

    openedGift->Become(gift.OpenSprite());
    Audio::Play("unwrap");
    confetti->Play();
    light->Show();
    PopIn(light, 0, 0.4f);
    PunchScale(box, {0.3f, 0.3f}, 0.7f, 5).SetRealTime();
    PunchTurn(box, 10, 0.7f, 6).SetRealTime();
    amountText->Set(bulbs > 0 ? "+" + std::to_string(bulbs) : "");
    amountText->object->Show();
    PopIn(amountText, 0, 0.4f);
    co_await RealSeconds(1.3);
    unpacking->Hide();
}
