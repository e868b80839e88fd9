// One sticker, large: what it is called, or, when it was just won, its unveiling and the bulbs that come with it.
#pragma once
#include "game/stickers/VorlenPointsManager.h"
#include "game/ui/Screens.h"

class CollectionDetailsPopup : public PopupBase {
    FIELD(SceneObject*, backButton, stickerHolder);
    FIELD(Icon*, stickerImageLocked, stickerImageUnlocked);
    FIELD(SortingGroup*, stickerIQHolder);
    FIELD(Label*, questionMarkImage, title, stickerIQText, stickerName, stickerDescription);
    FIELD(Button*, defaultClaimButton, rewardedClaimButton, dailyGiftStickerClaimButton);
    FIELD(Particles*, confetti);

public:
    // A new one can only be left by taking it; `onClaim` runs then.
    static Task<> InitializeAndShowAsync(const CollectionPrizeData* prizeData, bool isNew, std::function<void()> onClaim = {});
    void Init(const CollectionPrizeData* prizeData, bool isNew, std::function<void()> onClaim = {});

    void OnCreate() override;
    Task<> ShowAsync() override;
    Task<bool> HideAsync() override;
    void OnBackButtonSignalReceived() override;
    Task<> ShowExampleAsync() override { return InitializeAndShowAsync(&VorlenPointsManager::PrizeList()[0], true); }

private:
    const VorlenPointsPrizeData* Prize() const { return dynamic_cast<const VorlenPointsPrizeData*>(_prizeData); }
    Task<> Reveal();
    Task<> ShowIQ();
    void Claim(bool isRewarded);
    Task<> InvokeOnClaimAndHideAsync();

    const CollectionPrizeData* _prizeData = nullptr;
    bool _isNew = false;
    Callback _onClaim;
};
