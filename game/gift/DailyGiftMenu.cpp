#include "game/gift/DailyGiftMenu.h"

#include "game/Later.h"

COMPONENT(DailyGiftView)
COMPONENT(FinalDailyGiftView)
COMPONENT(DailyGiftMenu)
COMPONENT(DailyGiftPopup)
COMPONENT(DailyGiftFullScreenPopup)

// Days.

void DailyGiftView::SetView(int dayNo) {
    auto& settings = *DailyGiftSettings::Instance();
    coinAmountText->Set("x" + std::to_string(settings.gifts[size_t(dayNo - 1)].CoinAmount));
    dayText->SetVariable("day", std::to_string(dayNo));
    SetGiftImage(dayNo, settings);
    SetVisual(dayNo, settings);
}

void DailyGiftView::SetVisual(int dayNo, const DailyGiftSettings& settings) {
    int next = DailyGiftManager::ClaimedGiftCount() + 1;
    auto& look = dayNo == next ? settings.currentLook : dayNo < next ? settings.claimedLook : settings.defaultLook;
    Get<Frame>()->color = look.background;
    dayText->Get<Frame>()->color = look.header;
    frame->SetShown(dayNo == next);
    claimedIcon->SetShown(dayNo < next);
    _impatience.Complete();
    if (dayNo == next && DailyGiftManager::GiftState() == DailyGiftState::Ready)
        _impatience = PunchTurn(giftImage, 12, 1, 6).SetDelay(0.7f).SetLoops(FOREVER).SetRealTime();
}

void DailyGiftView::SetGiftImage(int dayNo, const DailyGiftSettings& settings) {
    std::string picture = settings.gifts[size_t(dayNo - 1)].giftSprite;
    if (dayNo <= DailyGiftManager::ClaimedGiftCount()) picture.replace(picture.find("closed"), 6, "open");
    giftImage->Become(picture);
}

Task<> DailyGiftView::Open() {
    Audio::Play("unwrap");
    PunchScale(giftImage, {0.35f, 0.35f}, 0.6f, 5).SetRealTime();
    co_await PunchTurn(giftImage, 14, 0.6f, 6).SetRealTime();
}

void FinalDailyGiftView::SetGiftImage(int dayNo, const DailyGiftSettings& settings) {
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
            else Init(DailyGiftManager::GiftState());
        });
    };
    _dailyGiftViews = object->GetInParts<DailyGiftView>();
    if (_dailyGiftViews.size() != DailyGiftManager::Gifts().size()) {
        Log::Error("Total gift count is not equal to daily gift views count!");
        _dailyGiftViews.clear();
    }
}

void DailyGiftMenu::OnShown() {
    _isOpening = false;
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
    rewardedClaimButton->object->SetShown(isReady && MyAdManager::IsRewardedAdReady());
    continueButton->object->SetShown(!isReady && !_isOpening);
    timerText->object->SetShown(giftState == DailyGiftState::Cooldown);
    if (giftState == DailyGiftState::Cooldown) SetTimerText(DailyGiftManager::CooldownRemainingTime());
    if (!isReady) return;
    int amount = DailyGiftManager::Gifts()[size_t(DailyGiftManager::ClaimedGiftCount())].CoinAmount;
    rewardedClaimButton->Get<Label>()->Set("+" + std::to_string(amount * 2));
}

void DailyGiftMenu::SetTimerText(std::chrono::seconds time) { timerText->SetVariable("time", ClockText(double(time.count()))); }

Task<> DailyGiftMenu::Claim(bool isRewarded) {
    size_t day = size_t(DailyGiftManager::ClaimedGiftCount());
    if (DailyGiftManager::GiftState() != DailyGiftState::Ready) co_return;
    _isOpening = true;
    DailyGiftManager::ClaimGift(isRewarded);
    Init(DailyGiftManager::GiftState());
    if (day < _dailyGiftViews.size()) {
        confetti->object->SetWorldAt(_dailyGiftViews[day]->object->WorldAt());
        confetti->Play();
        co_await _dailyGiftViews[day]->Open();
    }
    _isOpening = false;
    Init(DailyGiftManager::GiftState());
    PopIn(continueButton, 0, 0.4f);
}
