// The album: every sticker of the prize track. What was won since the last visit is unlocked before the player's eyes.
#pragma once
#include "game/stickers/VorlenPointsManager.h"
#include "game/ui/Buttons.h"

class CollectionStickerButton : public ButtonBase {
public:
    FIELD(Icon*, lockImage, stickerImageLocked, stickerImageUnlocked);
    FIELD(Label*, levelText, prizeAmountText);

    void SetSticker(const VorlenPointsPrizeData& prize, bool animate);
    void OnClick() override;
    void OnHidden() override { _stickerTween.Complete(); }

private:
    void Unlock();
    const VorlenPointsPrizeData* _prize = nullptr;
    Tween _stickerTween;
};

class CollectionsLayout : public LayoutBase {
    FIELD(Button*, continueButton);
    FIELD(Scroll*, scrollRect);
    FIELD(CollectionStickerButton*, stickerPrefab);
public:
    static Task<> InitializeAndNavigateAsync();
    void OnCreate() override;
    Task<> ShowAsync() override;
private:
    std::vector<CollectionStickerButton*> _stickers;
};
