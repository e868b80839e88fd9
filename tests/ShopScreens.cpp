// Things are bought with touches, and with all that the phone's store may answer.
#include <fstream>

#include "game/ads/ConsentForm.h"
#include "game/offers/MyIAPOffersManager.h"
#include "game/shop/EconomyManager.h"
#include "game/shop/IAPButtonHandler.h"
#include "game/shop/IAPManager.h"
#include "game/shop/ShopLayout.h"
#include "services/Protected.h"
#include "services/Settings.h"
#include "tests/Game.h"

namespace {
class ShopScreens : public GameTest {
protected:
    // The settings are shared by all tests, and several here change the store, the fault or the
    // values, so the defaults are put back.
    ~ShopScreens() override { Settings::Get() = {}; }
    // Sets shop, which is null before; Words and the taps on the shop rely on it.
    void OpenShop() {
        Open();
        IAPManager::Init();
        Tap(home, "bulbButton");
        Wait(0.5f);
        shop = Get<ShopLayout>();
        ASSERT_TRUE(shop->IsFocused());
    }
    // What a card says, as far as it is shown.
    std::string Words(const std::string& card) {
        // Joins the labels in the order content, old price, price, discount, with a space after
        // each. Hidden ones are left out, so a card without a sale gives just its content and its
        // price.
        std::string words;
        for (auto* text : {"packContentText", "oldPriceText", "priceText", "discountText"})
            if (auto* label = shop->object->Find(card)->Find(text); label->IsShown()) words += label->Get<Label>()->text + " ";
        return words;
    }
    ShopLayout* shop = nullptr;
};

TEST_F(ShopScreens, WhatIsShownIsWhatIsBought) {
    OpenShop();
    KeepPicture("shop");
    // The discount follows from the two prices: 6.07 is about 87% of 6.98, which gives -13%.
    EXPECT_EQ(Words("starter"), "250<picture=light-bulb> + <picture=bulb-packs/no-ads-sign> 6.98 6.07 USD -13% ");
    Tap(shop, "starter");
    Wait(0.5f);
    KeepPicture("shop-store");
    Answer("Cancel");
    EXPECT_EQ(EconomyManager::BulbCount(), 50);
    Tap(shop, "starter");
    Answer("Fail");
    KeepPicture("shop-failed");
    // Yes tries again and brings the store back. Only the purchase that went through pays: 50 and
    // 250 make 300.
    Answer("yesButton");
    Answer("Buy");
    EXPECT_EQ(EconomyManager::BulbCount(), 300);
    EXPECT_TRUE(MyIAPManager::IsAdsRemoved());
    Wait(1);
    KeepPicture("shop-bought");

    // There are no advertisements any more that could be removed.
    EXPECT_EQ(Words("starter"), "250<picture=light-bulb> 1.99 1.73 USD -13% ");
    EXPECT_FALSE(shop->object->Find("silence")->IsShown());
    Tap(shop, "starter");
    Answer("Buy");
    EXPECT_EQ(EconomyManager::BulbCount(), 550);
    Tap(shop, "bulbButton");                     // is where it leads to already
    // One step back is enough to reach home, so the tap before it did not open the shop a second
    // time.
    Back();
    EXPECT_TRUE(home->IsFocused());
}

// Who wants no advertisements has none already, until he changes his mind.
TEST_F(ShopScreens, NobodyBuysThePeaceThatHeHas) {
    // The third round goes back to the first answer, to show that the cards return and are not
    // hidden for good.
    for (auto consent : {AdConsent::Plain, AdConsent::Nothing, AdConsent::Plain}) {
        Store::Set("phone.adConsent", int(consent));
        // The count is the same in each round, so the consent alone decides whether the offer is
        // due.
        SettingsStoreExtensions::SetToSettingsStore(5, "com.dravik.watchedInterstitialCount");
        Store::Save();
        OpenShop();
        bool hasAds = consent == AdConsent::Plain;
        for (auto* card : {"pack1", "pack2", "pack4", "silence"}) EXPECT_EQ(shop->object->Find(card)->IsShown(), hasAds) << card;
        EXPECT_EQ(shop->object->Find("watchRewardedAd")->IsShown(), hasAds);
        EXPECT_EQ(Words("starter").find("no-ads") != std::string::npos, hasAds);
        if (!hasAds) KeepPicture("shop-no-ads");
        EXPECT_EQ(MyIAPOffersManager::DueNoAdsOffer() != IAPOffer::None, hasAds);
    }
}

TEST_F(ShopScreens, AShopWithoutANetworkOpensWhenThereIsOne) {
    Settings::Get().fault = Fault::NetworkDown;
    OpenShop();
    EXPECT_EQ(Words("pack2"), "500<picture=light-bulb> --- ");
    Settings::Get().fault = Fault::None;
    // Nothing is tapped or called here: the shop tries again by itself, and the dashes give way to
    // a price within these six seconds.
    Wait(6);
    EXPECT_EQ(Words("pack2"), "500<picture=light-bulb> 3.49 USD ");
    Settings::Get().fault = Fault::NetworkDown;
    Tap(shop, "pack2");
    Answer("noButton");                          // it didn't work
    // The network failed during the purchase, so no purchase may have been written down.
    EXPECT_FALSE(exists(player.folder / "purchases.json"));
}

TEST_F(ShopScreens, PricesAndPacksChangeFromAfar) {
    // Each case has the values from afar, the card and the words it must show. Half of 1.99 is
    // 0.995, shown as 1.00. A sale of 100 percent and a pack of 0 bulbs are not taken over, so the
    // usual 250 at 1.99 stay. A sale of 0 leaves one price, with no old one beside it.
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"{}", "pack1", "250<picture=light-bulb> 1.99 USD "},
        {R"({"shop_pack1_sale_percent_android": 50, "shop_pack1_bulb_amount_android": 300})", "pack1", "300<picture=light-bulb> 1.99 1.00 USD -50% "},
        {R"({"shop_pack1_sale_percent_android": 100, "shop_pack1_bulb_amount_android": 0})", "pack1", "250<picture=light-bulb> 1.99 USD "},
        {R"({"shop_pack12_sale_percent_android": 0})", "supreme", "2500<picture=light-bulb> + <picture=bulb-packs/no-ads-sign> 16.98 USD "},
    };
    for (auto& [values, card, words] : cases) {
        // The stream lives for this statement only, so the file is closed and complete before
        // anything reads it.
        std::ofstream(player.folder / "values.json") << values;
        Settings::Get().values.file = player.folder / "values.json";
        // Forgets the values of the case before, which would otherwise still count for this one.
        FirebaseManager::Reset();
        Open();
        FirebaseManager::InitAsync();
        Wait(0.5f);
        OpenShop();
        EXPECT_EQ(Words(card), words) << values;
    }
}

TEST_F(ShopScreens, NothingIsSoldWithoutAStoreOrWithoutRoomToSave) {
    Settings::Get().store = StoreAnswer::Closed;
    OpenShop();
    EXPECT_EQ(Words("pack2"), "500<picture=light-bulb> --- ");
    // With no store to ask, the tap must open nothing at all.
    Tap(shop, "pack2");
    Wait(0.5f);
    EXPECT_FALSE(Scene::sheet);

    Settings::Get().store = StoreAnswer::Ask;    // it comes when the shop is open already
    IAPManager::Init();
    // The open shop takes the prices over at once: there is no wait and no second opening in
    // between.
    EXPECT_EQ(Words("pack2"), "500<picture=light-bulb> 3.49 USD ");
    // Made only after the shop is open, and kept until the test ends, so the purchase is what
    // meets the full disk. The store says yes, but what cannot be saved must not count as sold.
    FullDisk full;
    Tap(shop, "pack2");
    Answer("Buy");
    Answer("noButton");                          // it didn't work
    EXPECT_FALSE(Scene::sheet);
    EXPECT_FALSE(exists(player.folder / "purchases.json"));
}
}
