// Seven gifts for a new player: each can be taken 20 hours after the one before. The network's time counts, so there are none
// until it is known.
#pragma once
#include "engine/Engine.h"
#include "game/stickers/VorlenPointsManager.h"
#include "game/ui/UIControllerId.h"

ENUM(DailyGiftState, NotInitialized = 0, Ready = 1, Cooldown = 2, Done = 3)

struct DailyGiftData {
    FIELD(int, CoinAmount) = 0;
    FIELD(int, StickerNo) = 0;               // above 0: the sticker comes with it
    FIELD(std::string, giftSprite);          // any picture; what is "closed" opens when it is taken
    std::string OpenSprite() const;
};

struct DailyGiftSettings : SingletonDataAsset<DailyGiftSettings> {
    static constexpr const char* FILE = "game/gift/DailyGiftSettings.yaml";
    struct Look {
        FIELD(Color, background, header);
    };
    FIELD(std::vector<DailyGiftData>, gifts);
    FIELD(CollectionPrizeData, finalDayPrizeData);
    FIELD(std::string, stickerWarning);      // for who taps the sticker too early
    FIELD(Look, defaultLook, currentLook, claimedLook);  // of a day
};

// One stands in the game's own scene and tells all that show the gifts what has changed.
class DailyGiftManager : public Component {
public:
    static inline Event<DailyGiftState> OnGiftStateChanged;
    static inline Event<std::chrono::seconds> OnCooldownChanged;  // each second of the wait

    static DailyGiftState GiftState();
    static const std::vector<DailyGiftData>& Gifts();
    static int ClaimedGiftCount();
    static bool AllGiftsClaimed() { return ClaimedGiftCount() >= int(Gifts().size()); }
    static std::chrono::seconds CooldownRemainingTime();
    static void ClaimGift(bool isRewarded);  // rewarded: twice the bulbs. Does nothing unless one is ready
    static Task<> ShowMenu(UIControllerId menu);

    void OnCreate() override;
    void OnDestroy() override;
    void OnFrame() override;

private:
    Event<>::Id _listener;
    DailyGiftState _told = DailyGiftState::NotInitialized;
    std::chrono::seconds _toldTime{};
};
