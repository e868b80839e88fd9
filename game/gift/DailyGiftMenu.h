// The seven days, and the gift of today. `use: gift-menu` puts it on a screen.
#pragma once
#include "game/gift/DailyGiftManager.h"
#include "game/ui/Screens.h"

class DailyGiftView : public ScreenPart {
public:
    FIELD(Label*, dayText, coinAmountText);
    FIELD(Icon*, giftImage);
    FIELD(SceneObject*, frame, claimedIcon);
    void SetView(int dayNo);

protected:
    virtual void SetVisual(int dayNo, const DailyGiftSettings& settings);
    virtual void SetGiftImage(int dayNo, const DailyGiftSettings& settings);
private:
    Tween _impatience;                       // of a gift that is ready
};

// The last day is large, and shows the sticker that waits there.
class FinalDailyGiftView : public DailyGiftView {
public:
    FIELD(Icon*, stickerImage);
    FIELD(SceneObject*, questionMark);
protected:
    void SetVisual(int, const DailyGiftSettings&) override {}
    void SetGiftImage(int dayNo, const DailyGiftSettings& settings) override;
};

class DailyGiftMenu : public ScreenPart {
public:
    FIELD(Label*, claimText, timerText);
    FIELD(Button*, continueButton, defaultClaimButton, rewardedClaimButton);
    FIELD(SceneObject*, unpacking, light);   // the gift of today, large, over everything else
    FIELD(Icon*, openedGift);
    FIELD(Label*, amountText);
    FIELD(Particles*, confetti);
    void OnCreate() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void Init(DailyGiftState giftState);
    void SetTimerText(std::chrono::seconds time);
    Task<> Claim(bool isRewarded);
    Task<> Unpack(size_t day, int bulbs);
    std::vector<DailyGiftView*> _dailyGiftViews;
    Event<DailyGiftState>::Id _stateListener;
    Event<std::chrono::seconds>::Id _timeListener;
};

// Over a level, and over the whole of the home screen.
class DailyGiftPopup : public PopupBase {};
class DailyGiftFullScreenPopup : public PopupBase {};
