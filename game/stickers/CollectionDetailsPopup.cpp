/*
 * Shows one sticker: a new one with a staged reveal and a claim, a known one just to look at. Init
 * stores the prize and callback and puts the parts into their starting state; ShowAsync then opens
 * the popup and either starts Reveal or shows the words at once. The claim buttons end in
 * InvokeOnClaimAndHideAsync. A successful HideAsync drops the prize, so Init has to run before
 * each ShowAsync.
 */
#include "game/stickers/CollectionDetailsPopup.h"

#include "game/ads/MyAdManager.h"
#include "services/FirebaseManager.h"

COMPONENT(CollectionDetailsPopup)

void CollectionDetailsPopup::OnCreate() {
    PopupBase::OnCreate();
    defaultClaimButton->onClick += [this] { Claim(false); };
    rewardedClaimButton->onClick += [this] {
        MyAdManager::ShowRewardedAd([this](AdManager::RewardedAdResult result) {
            // Without the reward nothing changes: the popup stays open and the plain claim can
            // still be taken.
            if (result != AdManager::RewardedAdResult::Rewarded) return;
            FirebaseEventManager::SendEvent("c_ad_rewarded_collection_claim");
            Claim(true);
        }, Prize() ? Prize()->bulbAmount : 0);
    };
    dailyGiftStickerClaimButton->onClick += [this] { InvokeOnClaimAndHideAsync(); };
}

Task<> CollectionDetailsPopup::InitializeAndShowAsync(const CollectionPrizeData* prizeData, bool isNew, std::function<void()> onClaim) {
    auto* popup = co_await UIManager::GetUIAsync<CollectionDetailsPopup>();
    popup->Init(prizeData, isNew, std::move(onClaim));
    co_await popup->ShowAsync();
}

void CollectionDetailsPopup::Init(const CollectionPrizeData* prizeData, bool isNew, std::function<void()> onClaim) {
    _prizeData = prizeData;
    _isNew = isNew;
    _onClaim = std::move(onClaim);
    // _prizeData is null by now too, so ShowAsync stops as well.
    if (!prizeData) return Log::Error("Prize cannot be null!");

    // Reveal brings back the buttons that fit; for a known sticker they stay hidden.
    for (auto* button : {defaultClaimButton, rewardedClaimButton, dailyGiftStickerClaimButton}) button->object->Hide();
    for (Drawable* part : std::initializer_list<Drawable*>{title, stickerName, stickerDescription}) part->SetAlpha(0);
    stickerIQHolder->alpha = 0;
    stickerImageLocked->Become(prizeData->StickerLocked());
    stickerImageUnlocked->Become(prizeData->StickerUnlocked());
    // A new sticker starts locked under its question mark, a known one unlocked; Reveal later
    // fades from one to the other.
    stickerImageLocked->SetAlpha(isNew ? 1 : 0);
    questionMarkImage->SetAlpha(isNew ? 1 : 0);
    stickerImageUnlocked->SetAlpha(isNew ? 0 : 1);
    backButton->SetShown(!isNew);
    popupHolder->Get<Box>()->size.y = isNew ? 960 : 1130;  // a new one makes room for its words later
    stickerName->Set(prizeData->stickerName);
    stickerDescription->Set(prizeData->stickerDescription);
    if (auto* prize = Prize()) {
        // The second button shows double: a prize of 50 gives "+50" and "+100".
        defaultClaimButton->Get<Label>()->Set("+" + std::to_string(prize->bulbAmount));
        rewardedClaimButton->Get<Label>()->Set("+" + std::to_string(prize->bulbAmount * 2));
    }
}

Task<> CollectionDetailsPopup::ShowAsync() {
    if (!_prizeData) {
        Log::Error("Prize data cannot be null!");
        co_return;
    }
    co_await PopupBase::ShowAsync();
    if (_isNew) {
        // Not awaited, so ShowAsync is done while the reveal still plays.
        Reveal();
        co_return;
    }
    stickerName->SetAlpha(1);
    stickerDescription->SetAlpha(1);
    if (!Prize()) co_return;
    stickerIQHolder->alpha = 1;
    stickerIQText->Set(std::to_string(Prize()->levelNo));
}

// It grows in the dark, turns out to be something, and only then can be taken.
Task<> CollectionDetailsPopup::Reveal() {
    PopIn(title, 0.5f, 0.5f);
    PopIn(stickerImageLocked, 0.5f, 2.5f).SetEase(Ease::InOutBack);
    co_await RealSeconds(2);
    Box* panel = popupHolder->Get<Box>();
    // Grows from the 960 that Init has set for a new sticker, to make room for name and
    // description.
    Animate(popupHolder, panel->size.y, 1320, 0.5f, [panel](float height) { panel->size.y = height; }).SetEase(Ease::OutBack).SetRealTime();
    FadeTo(stickerImageLocked, 0, 0.5f).SetRealTime();
    FadeTo(questionMarkImage, 0, 0.5f).SetRealTime();
    FadeTo(stickerImageUnlocked, 1, 0.5f).SetRealTime();
    MoveLocalToY(stickerHolder, stickerHolder->at.y - 100, 0.5f).From().SetRealTime();
    confetti->Play();
    co_await RealSeconds(0.5);
    PopIn(stickerName, 0.5f, 0.5f);
    co_await RealSeconds(0.2);
    PopIn(stickerDescription, 0.8f, 1);
    if (Prize()) ShowIQ();
    co_await RealSeconds(1.25);

    // Without a Prize() there are no bulbs to choose between, and the daily gift button alone is
    // offered.
    std::vector<Button*> buttons = {dailyGiftStickerClaimButton};
    if (Prize()) buttons = {rewardedClaimButton, defaultClaimButton};
    // Taken out of the list, the button stays hidden as Init left it, and only the plain claim
    // appears.
    if (!MyAdManager::IsRewardedAdReady()) std::erase(buttons, rewardedClaimButton);
    for (auto* button : buttons) {
        // The buttons come one after another but can't be pressed until the last is there;
        // otherwise the first could be taken before the player has seen the other.
        button->SetEnabled(false);
        button->object->Show();
        co_await PopIn(button, 0, 1);
    }
    for (auto* button : buttons) button->SetEnabled(true);
}

Task<> CollectionDetailsPopup::ShowIQ() {
    // Read before the waiting below, since the popup may be hidden and its prize dropped
    // meanwhile.
    int levelNo = Prize()->levelNo;
    stickerIQText->Set("");
    PopIn(stickerIQHolder, 0, 0.5f);
    // Awaited, so that the counting starts only when the number's holder is fully visible.
    co_await Animate(this, 0, 1, 0.5f, [this](float alpha) { stickerIQHolder->alpha = alpha; }).SetRealTime();
    // Counts up from 0 and cuts off fractions: 18.5 on the way shows as 18.
    Animate(this, 0, float(levelNo), 0.5f, [this](float iq) { stickerIQText->Set(std::to_string(int(iq))); }).SetRealTime();
}

void CollectionDetailsPopup::Claim(bool isRewarded) {
    if (!Prize()) return;
    // Both buttons go before the prize is collected, so a second tap can't collect it again while
    // the popup closes.
    defaultClaimButton->object->Hide();
    rewardedClaimButton->object->Hide();
    VorlenPointsManager::CollectPrize(*Prize(), isRewarded);
    InvokeOnClaimAndHideAsync();
}

Task<> CollectionDetailsPopup::InvokeOnClaimAndHideAsync() {
    // The callback is taken out before it is called, so it runs once even if this is entered
    // again; an empty one is skipped.
    if (auto onClaim = std::exchange(_onClaim, {})) onClaim();
    co_await HideAsync();
}

Task<bool> CollectionDetailsPopup::HideAsync() {
    // When the base doesn't hide, the prize is kept, for the popup still needs it.
    if (!co_await PopupBase::HideAsync()) co_return false;
    _prizeData = nullptr;
    co_return true;
}

void CollectionDetailsPopup::OnBackButtonSignalReceived() {
    // A new sticker can't be left by the back button, which would skip the claim and its callback.
    if (!_isNew) PopupBase::OnBackButtonSignalReceived();
}
