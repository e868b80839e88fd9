// A button, or anything else that can be tapped, that pays bulbs for an advertisement.
//
//     watchRewardedAd: {frame: white, icon: clapper-board, label: "", WatchRewardedAd: {rewardAmountText: watchRewardedAd}}
#pragma once
#include "game/ui/Screens.h"
#include "services/FirebaseManager.h"

class WatchRewardedAd : public ScreenPart {
public:
    FIELD(Text*, rewardAmountText);
    FIELD(std::string, amountPrefix) = "x";
    using Events = std::vector<FirebaseEventManager::FirebaseEvent>;
    Events firebaseEvents;                       // what is told of one that was paid for, besides the usual
    static Events EventsOfLevel(const std::string& place, int levelNo);  // places have names like levelend
    Event<> OnRewarded;

    void OnCreate() override;
    void OnShown() override;
    void Watch();

private:
    int _rewardAmount = 0;
};

// Comes to who leaves the shop.
class WatchRewardedAdPopup : public PopupBase {
    FIELD(Button*, watchButton);
    FIELD(WatchRewardedAd*, watchRewardedAd) = nullptr;
public:
    void OnCreate() override;
};
