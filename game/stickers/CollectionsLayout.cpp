/*
 * Fills the album with one button per prize and plays the unlocking of the stickers collected
 * since the count was last stored. OnCreate makes the buttons in the order of PrizeList, so the
 * index of a button is also that of its prize. ShowAsync then hands each button its prize, lets
 * the stored count decide which may animate, and stores the new count. A tap leads to the details
 * popup for a collected sticker and to the unlock warning for a locked one.
 */
#include "game/stickers/CollectionsLayout.h"

#include "engine/Store.h"
#include "game/play/LevelManager.h"
#include "game/stickers/CollectionDetailsPopup.h"
#include "game/ui/UnlockWarningPopup.h"

COMPONENT(CollectionsLayout)
COMPONENT(CollectionStickerButton)

static const char* const COLLECTED_PRIZE_COUNT_KEY = "dravik.collectionsLayout.collectedPrizeCount";

Task<> CollectionsLayout::InitializeAndNavigateAsync() {
    auto* album = co_await UIManager::GetUIAsync<CollectionsLayout>();
    co_await album->NavigateFromActiveLayoutAsync();
}

void CollectionsLayout::OnCreate() {
    LayoutBase::OnCreate();
    continueButton->onClick += [] { LevelManager::StartReachedLevel(); };
    for (size_t i = 0; i < VorlenPointsManager::PrizeList().size(); ++i) {
        SceneObject* sticker = object->scene->Copy(stickerPrefab->object);
        sticker->Show();
        _stickers.push_back(sticker->Get<CollectionStickerButton>());
    }
}

Task<> CollectionsLayout::ShowAsync() {
    // Awaited first, so that the unlocking starts after the base has finished showing the layout.
    co_await LayoutBase::ShowAsync();
    // With 3 stored and 5 collected, `animate` is true from index 3 on: 3 and 4 unlock, while the
    // locked ones from 5 on stay still, as SetSticker also asks whether they are collected.
    int revealed = Store::GetInt(COLLECTED_PRIZE_COUNT_KEY), collected = VorlenPointsManager::CollectedPrizeCount();
    for (int i = 0; i < int(_stickers.size()); ++i) _stickers[size_t(i)]->SetSticker(VorlenPointsManager::PrizeList()[size_t(i)], i >= revealed);
    Store::Set(COLLECTED_PRIZE_COUNT_KEY, collected);
    Store::Save();
    // With 5 collected the view goes to index 4, the last one won; with none, max keeps the index
    // at 0.
    if (!_stickers.empty()) ScrollVerticallyTo(scrollRect, _stickers[size_t(std::max(collected - 1, 0))], -500);
}

// Stickers.

void CollectionStickerButton::SetSticker(const VorlenPointsPrizeData& prize, bool animate) {
    // An unlocking that still runs is ended first, or it would go on writing over the alphas set
    // below.
    _stickerTween.Complete();
    // Only the address is kept, so the prize has to outlive the button; ShowAsync passes elements
    // of PrizeList.
    _prize = &prize;
    bool isCollected = VorlenPointsManager::IsPrizeCollected(prize);
    stickerImageLocked->Become(prize.StickerLocked());
    stickerImageUnlocked->Become(prize.StickerUnlocked());
    levelText->SetVariable("level", std::to_string(prize.levelNo));
    prizeAmountText->Set("+" + std::to_string(prize.bulbAmount));
    for (Drawable* part : std::initializer_list<Drawable*>{lockImage, stickerImageLocked, levelText}) part->SetAlpha(isCollected ? 0 : 1);
    prizeAmountText->object->SetShown(!isCollected);
    stickerImageUnlocked->SetAlpha(isCollected ? 1 : 0);
    // The parts already have their final look here; Unlock plays towards it from the locked one.
    if (isCollected && animate) Unlock();
}

// The lock turns and falls away, and the outline comes to life.
void CollectionStickerButton::Unlock() {
    button->SetEnabled(false);
    // An earlier run leaves the lock at 90 degrees.
    lockImage->object->turn = 0;
    Sequence unlocking;
    // `from` is where the fade starts, and it ends at the alpha SetSticker has set: the lock goes
    // from 1 to 0, the unlocked picture from 0 to 1.
    auto fade = [&](float at, Drawable* part, float from, float seconds) {
        unlocking.Insert(at, FadeTo(part, from, seconds).From());
    };
    unlocking.Insert(0, ScaleTo(lockImage, 1.2f, 0.5f)).Insert(0, TurnTo(lockImage, 90, 1).SetEase(Ease::InOutBack));
    fade(1, lockImage, 1, 0.2f);
    fade(1, levelText, 1, 0.2f);
    fade(1, stickerImageLocked, 1, 0.5f);
    fade(1, stickerImageUnlocked, 0, 0.5f);
    unlocking.Insert(1, ScaleTo(stickerImageUnlocked, 0.8f, 0.5f).From().SetEase(Ease::OutBack));
    unlocking.Belong(object).SetRealTime().OnComplete([this] { button->SetEnabled(true); });
    // Kept so that OnHidden and the next SetSticker can complete it early.
    _stickerTween = unlocking;
}

void CollectionStickerButton::OnClick() {
    ButtonBase::OnClick();
    // Null until the first SetSticker, as the buttons are made in OnCreate but get their prizes in
    // ShowAsync.
    if (!_prize) return Log::Error("There is a problem!");
    if (VorlenPointsManager::IsPrizeCollected(*_prize)) CollectionDetailsPopup::InitializeAndShowAsync(_prize, false);
    else UnlockWarningPopup::InitializeAndShowAsync(_prize->levelNo);
}
