// The way to the daily gift, on the home screen and beside a level. It is there only while there is something to wait for.
#pragma once
#include "game/gift/DailyGiftManager.h"
#include "game/ui/Buttons.h"

class DailyGiftButton : public ButtonBase {
public:
    FIELD(Icon*, giftImage);
    FIELD(Label*, timerText);                // ~ beside a level, where the button shows only a gift that is ready
    FIELD(UIControllerId, menu) = UIControllerId::DailyGiftPopup;
    void OnCreate() override;
    void OnDestroy() override;
    void OnShown() override { Init(DailyGiftManager::GiftState()); }
    void OnHidden() override { StopReadyAnimation(); }
    void OnClick() override;

private:
    void Init(DailyGiftState giftState);
    void StartReadyAnimation();
    void StopReadyAnimation();
    Tween _readyAnimation;
    Event<DailyGiftState>::Id _stateListener;
    Event<std::chrono::seconds>::Id _timeListener;
};
