/*
 * Keeps the progress of the daily gifts in two stored values, how many were taken and when the
 * next is due, and derives the state from them and the network's clock whenever it is asked.
 * ClaimGift moves the values on and pays the bulbs; OnFrame compares the derived state with the
 * one last told and sends an event when they differ. So listeners hear of a claim through OnFrame,
 * not from ClaimGift itself.
 */
#include "game/gift/DailyGiftManager.h"

#include "engine/Store.h"
#include "game/shop/EconomyManager.h"
#include "game/stickers/CollectionDetailsPopup.h"
#include "services/NtpTimeProvider.h"
#include "services/TimeText.h"

COMPONENT(DailyGiftManager)

using namespace std::chrono;

static const char* const KEY_CLAIMED_GIFT_COUNT = "com.dravik.dailyGift.claimedGiftCount";
static const char* const KEY_NEXT_GIFT_TIME = "com.dravik.dailyGift.nextGiftTime";
constexpr hours COOLDOWN_DURATION{20};

// None: the next gift is ready.
static UtcTime NextGiftTime() { return TimeText::ReadTime(Store::GetText(KEY_NEXT_GIFT_TIME)).value_or(UtcTime()); }
static void SetNextGiftTime() { Store::Set(KEY_NEXT_GIFT_TIME, TimeText::Of(NtpTimeProvider::UtcNow() + COOLDOWN_DURATION)); }

// Swaps the first "closed" in the name: "box-closed" becomes "box-open". A name without it comes
// back as it is.
std::string DailyGiftData::OpenSprite() const {
    size_t at = giftSprite.find("closed");
    return at == std::string::npos ? giftSprite : std::string(giftSprite).replace(at, 6, "open");
}

const std::vector<DailyGiftData>& DailyGiftManager::Gifts() {
    static const std::vector<DailyGiftData> none;
    auto* settings = DailyGiftSettings::Instance();
    return settings ? settings->gifts : none;
}

int DailyGiftManager::ClaimedGiftCount() { return std::max(Store::GetInt(KEY_CLAIMED_GIFT_COUNT), 0); }
seconds DailyGiftManager::CooldownRemainingTime() { return floor<seconds>(NextGiftTime() - NtpTimeProvider::UtcNow()); }

DailyGiftState DailyGiftManager::GiftState() {
    if (!NtpTimeProvider::IsDateSynchronized()) return DailyGiftState::NotInitialized;
    // Without settings Gifts is empty, so 0 of 0 counts as all claimed and the state never gets to
    // Ready.
    if (AllGiftsClaimed()) return DailyGiftState::Done;
    return NextGiftTime() > NtpTimeProvider::UtcNow() ? DailyGiftState::Cooldown : DailyGiftState::Ready;
}

static Task<> ShowSticker() {
    co_await RealSeconds(1.8);                   // the box opens first
    co_await CollectionDetailsPopup::InitializeAndShowAsync(&DailyGiftSettings::Instance()->finalDayPrizeData, true);
}

// Bulbs, count and time are one write: whatever happens, a gift comes once.
void DailyGiftManager::ClaimGift(bool isRewarded) {
    if (GiftState() != DailyGiftState::Ready) return;
    // Ready means that the count is below the number of gifts, so the index is valid. The gift is
    // picked before the count goes up.
    auto& gift = Gifts()[size_t(ClaimedGiftCount())];
    {
        Store::OneWrite together;
        Store::Set(KEY_CLAIMED_GIFT_COUNT, ClaimedGiftCount() + 1);
        // No wait begins after the last gift: with seven, the count goes from 6 to 7 and the state
        // is Done.
        if (!AllGiftsClaimed()) SetNextGiftTime();
        EconomyManager::AddOrSubtractBulb(gift.CoinAmount * (isRewarded ? 2 : 1));
    }
    if (gift.StickerNo > 0) ShowSticker();
}

Task<> DailyGiftManager::ShowMenu(UIControllerId menu) {
    if (GiftState() == DailyGiftState::NotInitialized) {
        Log::Error("DailyGiftManager --> not initialized yet!");
        co_return;
    }
    auto* popup = co_await UIManager::GetUIAsync<PopupBase>(menu);
    co_await popup->ShowAsync();
}

// A gift that was taken while the clock was wrong keeps nobody waiting for years.
void DailyGiftManager::OnCreate() {
    _listener = NtpTimeProvider::OnDateSynchronized += [] {
        // A wait set by a right clock is at most 20 hours. One that reads as three years becomes
        // 20 hours from now; a shorter one stays.
        if (CooldownRemainingTime() <= COOLDOWN_DURATION) return;
        SetNextGiftTime();
        Store::Save();
    };
}
void DailyGiftManager::OnDestroy() { NtpTimeProvider::OnDateSynchronized -= _listener; }

void DailyGiftManager::OnFrame() {
    auto state = GiftState();
    if (std::exchange(_told, state) != state) OnGiftStateChanged(state);
    if (state != DailyGiftState::Cooldown) return;
    auto time = CooldownRemainingTime();
    if (std::exchange(_toldTime, time) != time) OnCooldownChanged(time);
}
