/*
 * Runs the home screen and its row of cards. ShowAsync selects the main levels, lets the base show
 * the screen, fills the prize track, turns the row to the card that matters and then offers a due
 * master reward without waiting for it. The row tells Highlight which card is in front, and each
 * card opens or closes itself in SetVisual. Events from the badge popup and the prize track change
 * the buttons for as long as the layout exists.
 */
#include "game/home/HomeLayout.h"

#include "game/ads/MyAdManager.h"
#include "game/home/QuitConfirmationPopup.h"
#include "game/master/MasterBadgePopup.h"
#include "game/master/MasterRewardPopup.h"
#include "game/othergames/OtherGames.h"
#include "game/play/LevelManager.h"
#include "game/settings/AudioManager.h"
#include "game/settings/SettingsLayout.h"
#include "game/stickers/CollectionsLayout.h"

COMPONENT(HomeLayout)
COMPONENT(CarouselGalleryExtensionComponent)
COMPONENT(LevelListAdapter)

// Cards.

void CarouselGalleryExtensionComponent::OnCreate() {
    bool isEmpty = LevelManager::GetLevelSupplier(levelType).IsEmpty();
    playable->SetShown(!isEmpty);
    comingText->SetShown(isEmpty);
}

void CarouselGalleryExtensionComponent::SetVisual(bool isFront, bool animate) {
    // Shown before the fade, so that they are there as the back clears. Whether they stay is
    // judged after it by the alpha that was reached, not by isFront.
    if (isFront) activatedItems->Show();
    Tween turning = FadeTo(topLayer, isFront ? 0 : 1, 0.15f);
    turning.OnComplete([this] { activatedItems->SetShown(topLayer->color.a < 1); });
    if (!animate) turning.Complete();
    if (!isFront || !animate) return;
    levelTypeText->object->scale = {1, 1};
    ScaleTo(levelTypeText, 0, 0.3f).From().SetEase(Ease::OutBack);
}

void LevelListAdapter::OnCreate() {
    // The list is taken before cards are added to the same object: three cards become six, and the
    // copies aren't copied in turn.
    auto cards = object->Parts();
    for (SceneObject* card : cards) object->scene->Copy(card);
    Get<Carousel>()->onFront += [this](int front) { Highlight(front); };
}

void LevelListAdapter::Highlight(int front) {
    auto& cards = Get<Carousel>()->Cards();
    for (size_t i = 0; i < cards.size(); ++i) cards[i]->Get<CarouselGalleryExtensionComponent>()->SetVisual(int(i) == front, !_isJumping);
    if (!_isJumping) Audio::Play("gen-level-swipe");
}

void LevelListAdapter::SetScrollPosition() {
    auto& daily = LevelManager::Daily();
    bool isDailyDue = !daily.IsEmpty() && LevelManager::IsDailyLevelCheckPassed() && !daily.IsDailyCompletedToday();
    // Holding the flag during the move makes Highlight switch the cards without animation or
    // sound. It starts as true, so the same holds before the first move.
    _isJumping = true;
    // Card 0 is master, 1 main and 2 daily. Daily comes to the front only while it is unlocked and
    // today's level is still to be won.
    Get<Carousel>()->MoveTo(isDailyDue ? 2 : 1);
    _isJumping = false;
}

// Home.

void HomeLayout::OnCreate() {
    LayoutBase::OnCreate();
    settingsButton->onClick += [] { SettingsLayout::InitializeAndNavigateAsync(); };
    collectionsButton->onClick += [] { CollectionsLayout::InitializeAndNavigateAsync(); };
    ourOtherGamesButton->onClick += [] { OurOtherGamesLayout::InitializeAndNavigateAsync(); };
    masterBadgeButton->onClick += [] { MasterBadgePopup::InitializeAndShowAsync(false); };
    masterBadgeButton->object->SetShown(LevelManager::IsAllLevelsCompleted(LevelType::Master));
    _badgeListener = MasterBadgePopup::OnBadgeClaimed += [this] {
        if (masterBadgeButton->object->IsShownItself()) return;
        masterBadgeButton->object->Show();
        PopIn(masterBadgeButton, 0, 0.5f);
    };
    if (auto* prize = VorlenPointsManager::GetLastCollectedPrize()) SetCollectionButtonImage(*prize);
    _listener = VorlenPointsManager::OnPrizeCollected += [this](auto& prize) { SetCollectionButtonImage(prize); };
}

void HomeLayout::OnDestroy() {
    // Both handlers hold this layout, so they must go before it does.
    VorlenPointsManager::OnPrizeCollected -= _listener;
    MasterBadgePopup::OnBadgeClaimed -= _badgeListener;
    LayoutBase::OnDestroy();
}

void HomeLayout::SetCollectionButtonImage(const CollectionPrizeData& prize) {
    auto* sticker = collectionsButton->object->GetInParts<Icon>().at(0);
    sticker->Become(prize.StickerUnlocked());
    sticker->Get<Box>()->size = {190, 190};
}

Task<> HomeLayout::ShowAsync() {
    // A visit to the master levels leaves their type selected, so home sets it back.
    LevelManager::SetLevelType(LevelType::Main);
    AudioManager::StartPlaylist(AudioManager::MenuPlaylist);
    co_await LayoutBase::ShowAsync();
    vorlenPointsSlider->Initialize();
    levelListAdapter->SetScrollPosition();
    OfferMasterReward();
}

// Once home is all that is seen.
Task<> HomeLayout::OfferMasterReward() {
    // Waits for focus and unlocked input. Leaving home ends the wait too, which is why visibility
    // is checked again below.
    co_await Until([this] { return !IsVisible() || (IsFocused() && !Input::isLocked); });
    bool isDue = LevelManager::IsAllLevelsCompleted(LevelType::Master) && !LevelManager::IsMasterRewardClaimed();
    if (isDue && IsVisible()) co_await MasterRewardPopup::InitializeAndShowAsync();
}

Task<> HomeLayout::OnUIEnterAsync() {
    MyAdManager::HideBanner();
    co_await LayoutBase::OnUIEnterAsync();
}

Task<> HomeLayout::OnUIExitAsync() {
    MyAdManager::ShowBanner();
    co_await LayoutBase::OnUIExitAsync();
}

static Task<> AskWhetherToLeave() {
    auto* popup = co_await UIManager::GetUIAsync<QuitConfirmationPopup>();
    co_await popup->ShowAsync();
}
void HomeLayout::OnBackButtonSignalReceived() { AskWhetherToLeave(); }

void HomeLayout::ShowVorlenPointsTutorial() {
    vorlenPointsTutorial->Init(1, [this] { return vorlenPointsSlider->CurrentPrizePosition(); });
}
