/*
 * Shows the final day's sticker as locked or unlocked, depending on whether all daily gifts are
 * claimed. A click asks again and opens either the sticker's details or a warning.
 */
#include "game/gift/CollectionStickerDailyGiftButton.h"

#include "game/gift/DailyGiftManager.h"
#include "game/stickers/CollectionDetailsPopup.h"
#include "game/ui/UnlockWarningPopup.h"

COMPONENT(CollectionStickerDailyGiftButton)

void CollectionStickerDailyGiftButton::OnShown() {
    bool isThere = DailyGiftManager::AllGiftsClaimed();
    auto& prize = DailyGiftSettings::Instance()->finalDayPrizeData;
    stickerImageLocked->Become(prize.StickerLocked());
    stickerImageUnlocked->Become(prize.StickerUnlocked());
    stickerImageUnlocked->object->SetShown(isThere);
    // The opposite of the unlocked image, so just one of the two looks is seen.
    for (Thing part : {Thing(stickerImageLocked), Thing(lockImage), Thing(stickerText)}) part->SetShown(!isThere);
}

void CollectionStickerDailyGiftButton::OnClick() {
    ButtonBase::OnClick();
    auto& settings = *DailyGiftSettings::Instance();
    if (DailyGiftManager::AllGiftsClaimed()) CollectionDetailsPopup::InitializeAndShowAsync(&settings.finalDayPrizeData, false);
    else UnlockWarningPopup::InitializeAndShowAsync(settings.stickerWarning);
}
