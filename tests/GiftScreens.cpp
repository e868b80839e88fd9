// Seven days with a gift each, and what may come between them.
#include <random>
#include <thread>

#include "game/gift/CollectionStickerDailyGiftButton.h"
#include "game/gift/DailyGiftButton.h"
#include "game/gift/DailyGiftMenu.h"
#include "game/shop/EconomyManager.h"
#include "game/stickers/CollectionDetailsPopup.h"
#include "game/stickers/CollectionsLayout.h"
#include "game/ui/UnlockWarningPopup.h"
#include "tests/Game.h"

using namespace std::chrono;

namespace {
class GiftScreens : public GameTest {
protected:
    ~GiftScreens() override { Clock::shift = milliseconds(0); }
    void OpenLater(milliseconds later = {}) {
        Clock::shift = Clock::shift.load() + later;
        NtpTimeProvider::Stop();
        Open();
        NtpTimeProvider::Init();
        Wait(0.1f);
    }
    SceneObject* Button() { return home->object->Find("giftButton"); }
    void OpenGifts() {
        Tap(home, "giftButton");
        Wait(0.3f);
        ASSERT_TRUE(Get<DailyGiftFullScreenPopup>()->IsFocused());
    }
};

TEST_F(GiftScreens, SevenDaysBringSevenGiftsAndASticker) {
    Open();
    EXPECT_FALSE(Button()->IsShown());           // until the time is known
    int bulbs = 50;
    for (int day = 1; day <= 7; ++day) {
        OpenLater(hours(day == 1 ? 0 : 20));
        ASSERT_TRUE(Button()->IsShown()) << day;
        if (day == 1) KeepPicture("home-gift");
        OpenGifts();
        auto* popup = Get<DailyGiftFullScreenPopup>();
        if (day == 4) KeepPicture("gift-ready");
        for (int i = 0; i < 2; ++i) Tap(popup, "defaultClaimButton");
        bulbs += DailyGiftManager::Gifts()[size_t(day - 1)].CoinAmount;
        EXPECT_EQ(EconomyManager::BulbCount(), bulbs);
        Wait(0.7f);
        if (day == 4) KeepPicture("gift-opened");
        Wait(1.5f);
        if (day == 7) break;
        Tap(popup, "continueButton");
        Wait(0.5f);
        EXPECT_TRUE(home->IsFocused());
        EXPECT_TRUE(Button()->Find("timerText")->Get<Label>()->text.starts_with("19:59:5"));
        if (day == 4) KeepPicture("home-gift-waits");
    }
    auto* sticker = Get<CollectionDetailsPopup>();
    ASSERT_TRUE(sticker->IsFocused());
    Wait(7);
    KeepPicture("gift-sticker");
    Tap(sticker, "dailyGiftStickerClaimButton");
    Wait(0.5f);
    KeepPicture("gift-all");
    EXPECT_EQ(EconomyManager::BulbCount(), bulbs);
    OpenLater(hours(24));
    EXPECT_FALSE(Button()->IsShown());
    Tap(home, "collectionsButton");
    auto* album = Get<CollectionsLayout>();
    KeepPicture("album-gift");
    Tap(album, "dailyGiftSticker");
    Wait(0.3f);
    EXPECT_TRUE(Get<CollectionDetailsPopup>()->IsFocused());
}

TEST_F(GiftScreens, AnOpenMenuSeesTheWaitEnd) {
    OpenLater();
    OpenGifts();
    auto* popup = Get<DailyGiftFullScreenPopup>();
    Tap(popup, "defaultClaimButton");
    Wait(2);
    auto left = [&] { return popup->object->Find("timerText")->Get<Label>()->Plain(); };
    EXPECT_TRUE(left().starts_with("Next gift in 19:59:5")) << left();
    Clock::shift = hours(20) - seconds(5);
    Wait(0.1f);
    EXPECT_TRUE(popup->object->Find("continueButton")->IsShown());
    Clock::shift = hours(20) + seconds(1);
    Wait(0.1f);
    EXPECT_TRUE(popup->object->Find("defaultClaimButton")->IsShown());
}

TEST_F(GiftScreens, NobodyWaitsLongerThanTwentyHours) {
    OpenLater(hours(24 * 365));
    DailyGiftManager::ClaimGift(false);
    OpenLater(-hours(24 * 365));                 // the clock was wrong
    EXPECT_EQ(DailyGiftManager::GiftState(), DailyGiftState::Cooldown);
    for (int start = 0; start < 2; ++start) OpenLater(hours(10));  // the wait goes on between two starts
    EXPECT_EQ(DailyGiftManager::GiftState(), DailyGiftState::Ready);
}

TEST_F(GiftScreens, ALevelShowsOnlyAGiftThatIsReady) {
    OpenLater();
    LevelManager::StartLevel(1);
    Wait(0.5f);
    auto* gameplay = UIManager::ActiveLayout();
    auto* button = gameplay->object->Find("giftButton");
    KeepPicture("level-gift");
    Tap(gameplay, "giftButton");
    Wait(0.3f);
    KeepPicture("level-gift-open");
    EXPECT_EQ(Time::scale, 0);
    Tap(Get<DailyGiftPopup>(), "defaultClaimButton");
    Wait(2);
    Tap(Get<DailyGiftPopup>(), "continueButton");
    Wait(0.5f);
    EXPECT_FALSE(button->IsShown());
    Clock::shift = hours(20);
    Wait(0.1f);
    EXPECT_TRUE(button->IsShown());
}

TEST_F(GiftScreens, TheAlbumTellsWhereItsStickerIs) {
    OpenLater();
    Tap(home, "collectionsButton");
    Tap(Get<CollectionsLayout>(), "dailyGiftSticker");
    Wait(0.3f);
    EXPECT_TRUE(Get<UnlockWarningPopup>()->IsFocused());
    KeepPicture("gift-sticker-warning");
}

// A gift is taken whole or not at all, also by who kills the game.
TEST(Gifts, OnlyABoxOpens) {
    DailyGiftData gift;
    gift.giftSprite = "gift-box/closed#5BA8FF";
    EXPECT_EQ(gift.OpenSprite(), "gift-box/open#5BA8FF");
    gift.giftSprite = "birthday-cake";
    EXPECT_EQ(gift.OpenSprite(), "birthday-cake");
}

TEST(Gifts, AKillInTheMiddleOfAClaimLosesNothingAndGivesNothingTwice) {
    auto live = [] {
        for (int day = 1; day <= 6; ++day) {
            DailyGiftManager::ClaimGift(day % 2);
            Clock::shift = Clock::shift.load() + hours(20);
        }
    };
    NtpTimeProvider::Init();
    Engine::Frame(1 / 60.f);
    auto start = steady_clock::now();
    { NewPlayer player; live(); }
    auto length = steady_clock::now() - start;
    std::minstd_rand random(1);
    std::set<int> counts;
    for (int round = 0; round < 40; ++round) {
        NewPlayer player;
        {
            OtherGame game([] {}, live);
            std::this_thread::sleep_for(length * (random() % 1000) / 800);
        }
        Store::Load();
        int claimed = DailyGiftManager::ClaimedGiftCount(), bulbs = 50;
        for (int day = 1; day <= claimed; ++day) bulbs += DailyGiftManager::Gifts()[size_t(day - 1)].CoinAmount * (day % 2 ? 2 : 1);
        ASSERT_EQ(EconomyManager::BulbCount(), bulbs) << claimed;
        ASSERT_EQ(Store::Has("com.dravik.dailyGift.nextGiftTime"), claimed > 0);
        counts.insert(claimed);
    }
    EXPECT_GT(counts.size(), 2u);                // it was killed here and there
    NtpTimeProvider::Stop();
    Clock::shift = milliseconds(0);
}
}
