// Offers between levels: which one comes, and how it ends.
#include "game/GameManager.h"
#include "game/offers/IAPOfferPopup.h"
#include "game/offers/MyIAPOffersManager.h"
#include "game/shop/EconomyManager.h"
#include "game/shop/IAPManager.h"
#include "game/shop/ShopLayout.h"
#include "game/won/LevelSucceedLayout.h"
#include "services/Protected.h"
#include "tests/Game.h"

namespace {
class OfferScreens : public GameTest {
protected:
    static void ShowOffer(IAPOffer offer) {
        MyIAPOffersManager::ShowOffer(offer);
        // Time for the popup to slide in, before which a test shouldn't look at it.
        Wait(0.5f);
    }
    // Finds the popup by the offer's word with Popup behind it. The cast gives null if what is
    // loaded is of another class.
    static IAPOfferPopup* Popup(IAPOffer offer) { return dynamic_cast<IAPOfferPopup*>(UIManager::Load(WordFor(offer) + "Popup")); }
};

TEST_F(OfferScreens, EachPlayerGetsTheOneThatSuitsHim) {
    using enum IAPOffer;
    // The rows are steps of one player's life and must stay in order: what an earlier row has
    // shown can keep an offer from coming again. The last two differ only in purchases, and only
    // the player without any gets ExclusiveOffer.
    const struct {
        int purchases, bulbs, level, advertisements;
        IAPOffer afterLevel, afterAdvertisement;
    } cases[] = {
        {0, 50, 6, 0, None, None},               // too early
        {0, 50, 7, 0, FirstPurchaseOffer1, None},
        {0, 50, 7, 1, StandardOffer, NoAdsOffer1},  // the first one comes once a day
        {0, 50, 8, 2, None, None},
        {0, 50, 17, 3, StandardOffer, NoAdsOffer2},
        {0, 50, 17, 4, StandardOffer, None},
        {1, 250, 17, 11, BuyAgainOffer1, None},
        {1, 251, 17, 12, BuyAgainOffer2, None},  // nothing to watch
        {1, 1000, 17, 13, BuyAgainOffer2, NoAdsOffer3},
        {2, 1001, 27, 14, DoubleOffer, None},
        {2, 1001, 50, 25, None, NoAdsOffer3},
        {0, 1001, 50, 25, ExclusiveOffer, NoAdsOffer3},
    };
    Open();
    // Nothing is offered until the shop is initialised.
    EXPECT_EQ(MyIAPOffersManager::DueDefaultOffer(), None);
    IAPManager::Init();
    for (auto& [purchases, bulbs, level, advertisements, afterLevel, afterAdvertisement] : cases) {
        SettingsStoreExtensions::SetToSettingsStore(purchases, "com.dravik.confirmedPurchaseCount");
        SettingsStoreExtensions::SetToSettingsStore(advertisements, "com.dravik.watchedInterstitialCount");
        // The call takes a difference, not a total: from 50 to 250 it adds 200. WinLevels likewise
        // gets only the levels still missing.
        EconomyManager::AddOrSubtractBulb(bulbs - EconomyManager::BulbCount());
        WinLevels(level - LevelManager::HighestCompletedLevelNo());
        LevelManager::CurrentLevelNo = level;
        // Both are asked before either is shown, as showing one can change what is due.
        auto due = MyIAPOffersManager::DueDefaultOffer(), dueAfterAdvertisement = MyIAPOffersManager::DueNoAdsOffer();
        EXPECT_EQ(WordFor(due), WordFor(afterLevel)) << level << " " << bulbs;
        EXPECT_EQ(WordFor(dueAfterAdvertisement), WordFor(afterAdvertisement)) << advertisements;
        for (auto offer : {due, dueAfterAdvertisement}) {
            if (offer == None) continue;
            ShowOffer(offer);
            KeepPicture("offer-" + WordFor(offer));
            EXPECT_TRUE(Popup(offer)->IsFocused()) << WordFor(offer);
            // Closes the popup so that the next row starts from home again.
            Back();
        }
    }
    EXPECT_TRUE(home->IsFocused());
}

TEST_F(OfferScreens, NobodyIsToldTheSameTwice) {
    Open();
    IAPManager::Init();
    auto seen = [](IAPOffer offer, const char* name) {
        ShowOffer(offer);
        // Copied before Back, since the next showing may put other words into the same label.
        std::string words = Popup(offer)->object->Find(name)->Get<Label>()->text;
        Back();
        return words;
    };
    std::vector<std::string> packs, greetings;
    for (int i = 0; i < 4; ++i) packs.push_back(seen(IAPOffer::StandardOffer, "packContentText"));
    for (int i = 0; i < 5; ++i) greetings.push_back(seen(IAPOffer::FirstPurchaseOffer1, "title"));
    // Three different texts take turns, so the fourth showing is the first again.
    EXPECT_EQ(std::set(packs.begin(), packs.end()).size(), 3u);
    EXPECT_EQ(packs[0], packs[3]);
    // The welcome is for the first time only; the other four greetings say something else.
    EXPECT_EQ(std::count(greetings.begin(), greetings.end(), "WELCOME!"), 1);
    EXPECT_NE(seen(IAPOffer::NoAdsOffer2, "packContentText"), packs[0]);
}

TEST_F(OfferScreens, AnOfferAfterALevelIsBoughtAndGone) {
    Open();
    IAPManager::Init();
    WinLevels(7);
    // Settled beforehand, so the question about notifications can't come up instead of the offer.
    Store::Set("phone.notificationPermission", 1);
    LevelManager::StartLevel(8);
    Wait(0.3f);
    LevelManager::FinishLevel(LevelFinishStatus::Success);
    Wait(10);
    auto* offer = Popup(IAPOffer::FirstPurchaseOffer1);
    ASSERT_TRUE(offer->IsFocused());
    int bulbs = EconomyManager::BulbCount();
    Tap(offer, "buyButton");
    Wait(0.5f);
    Answer("Fail");                              // the popup is gone by now
    // The first attempt fails, the player agrees to try again, and the second goes through.
    Answer("yesButton");
    Answer("Buy");
    EXPECT_TRUE(Get<LevelSucceedLayout>()->IsFocused());
    // Two attempts, but the 300 bulbs come once.
    EXPECT_EQ(EconomyManager::BulbCount(), bulbs + 300);
    EXPECT_FALSE(MyIAPManager::IsFPO1Purchasable());
}

TEST_F(OfferScreens, TheFirstOneComesAtTheStartButDisturbsNoLevel) {
    Open();
    WinLevels(7);
    // Reset starts the game over from what is saved, and the seven wins have to be in it.
    Store::Save();
    // The level comes first because there the offer must not appear. The other way round, it would
    // already have been shown today.
    for (bool isInLevel : {true, false}) {
        Engine::Reset();
        // Captured by value, so the callback doesn't depend on the loop variable still being there
        // when it runs.
        GameManager::StartWith([=] { if (isInLevel) LevelManager::StartLevel(1); });
        Wait(3);
        EXPECT_EQ(Popup(IAPOffer::FirstPurchaseOffer1)->IsFocused(), !isInLevel);
    }
}

TEST_F(OfferScreens, TheShopHasTheFirstOfferUntilItIsBought) {
    Open();
    IAPManager::Init();
    auto* shop = Get<ShopLayout>();
    auto isThere = [&] {
        ShopLayout::Open();
        Wait(0.5f);
        return shop->object->Find("fpo1Pack")->IsShown();
    };
    // The pack is hidden until its offer has been shown once.
    EXPECT_FALSE(isThere());
    Back();
    ShowOffer(IAPOffer::FirstPurchaseOffer1);
    // Only half a second after it appeared the button does nothing yet; two seconds later the same
    // tap closes it.
    Tap(Popup(IAPOffer::FirstPurchaseOffer1), "closeButton");
    EXPECT_TRUE(UIManager::ActivePopup());       // it can be closed when it was seen
    Wait(2);
    Tap(Popup(IAPOffer::FirstPurchaseOffer1), "closeButton");
    Wait(0.5f);
    EXPECT_TRUE(isThere());
    KeepPicture("shop-first");
    Tap(shop, "fpo1Pack");
    Answer("Buy");
    // It goes at once, without the shop being opened again.
    EXPECT_FALSE(shop->object->Find("fpo1Pack")->IsShown());
}

TEST_F(OfferScreens, ATrialWithoutAdvertisementsEndsEvenIfItIsNotTheFirst) {
    Open();
    auto* clock = home->object->Find("trial");
    EXPECT_FALSE(clock->IsShown());
    // The second round shows that a finished trial leaves nothing behind that would spoil the
    // next.
    for (int trial = 0; trial < 2; ++trial) {
        MyIAPOffersManager::StartNoAdsTrial();
        Wait(1.5f);
        // A trial lasts five minutes. After 1.5 seconds 4:58.5 are left, shown rounded up.
        EXPECT_EQ(clock->Find("countdownText")->Get<Label>()->text, "04:59");
        // Only time spent in the game uses up the trial, so eight hours on the clock must not end
        // it.
        Clock::shift = Clock::shift.load() + std::chrono::hours(8);  // asleep: nobody was left in peace meanwhile
        Wait(0.1f);
        EXPECT_TRUE(clock->IsShown());
        if (trial == 0) KeepPicture("home-trial");
        // 3000 frames of 0.1 seconds are the full five minutes, so the trial is over whatever had
        // passed before.
        for (int i = 0; i < 3000; ++i) Engine::Frame(0.1f);
        EXPECT_FALSE(clock->IsShown());
    }
    // The shift belongs to the whole program and is put back for whatever runs next.
    Clock::shift = std::chrono::milliseconds(0);
}
}
