// Whatever happens between the button and the bulbs, the player has what he has paid for, once.
#include <fstream>
#include <nlohmann/json.hpp>
#include <random>
#include <thread>

#include "game/shop/EconomyManager.h"
#include "game/shop/IAPManager.h"
#include "game/shop/MyIAPManager.h"
#include "services/Settings.h"
#include "tests/Player.h"

namespace {
// Buys from a pretended store, whose behaviour is set in Settings, and checks the wallet against
// the ledger in purchases.json. Buy passes on what the catalogue promises for a name;
// IAPManager::Init stands for the next start of the game, which hands over what was paid for but
// never given. Child processes play the games that die on the way, so the parent has to load the
// store again before it sees what they saved. Settings are shared by the whole process, so tests
// that change them put them back at the end.
void Buy(const std::string& name) { IAPManager::Buy(name, IAPCatalogItems::Get(name).WalletItemsToAdd()); }

TEST(Purchases, AKillAtAnyMomentLosesNothingAndGivesNothingTwice) {
    NewPlayer player;
    Settings::Get().store = StoreAnswer::Buy;
    // A fixed seed gives the same row of random numbers in each run.
    std::minstd_rand random(1);
    Buy("pack1");                                // the first one takes longer
    auto start = std::chrono::steady_clock::now();
    Buy("pack1");
    auto length = std::chrono::steady_clock::now() - start;
    int killedOnTheWay = 0;
    for (int round = 0; round < 100; ++round) {
        {
            OtherGame game([] { IAPManager::Init(); }, [] {
                for (auto* name : {"pack1", "starter", "double", "pack2"}) Buy(name);
            });
            // The pause lies between zero and just under two purchase lengths: 750 gives one and a
            // half. The kill follows when the block ends, so the other game is dead before its
            // files are read.
            std::this_thread::sleep_for(length * (random() % 1000) / 500);
        }

        Store::Load();
        int countBefore = MyIAPManager::ConfirmedPurchaseCount();
        IAPManager::Init();                      // the next start
        // Loading once more shows that the start has saved what it gave, and not just kept it in
        // memory.
        Store::Load();
        std::ifstream file(player.folder / "purchases.json");
        auto ledger = nlohmann::json::parse(file);
        long bulbs = 50;
        bool isAdsRemoved = false;
        for (auto& purchase : ledger) {
            std::string id = purchase["id"];
            // Replays the ledger from the 50 bulbs of a new player: pack1 makes 300, a double
            // after it 600. The sum stops at INT_MAX, which repeated doubling would soon pass.
            bulbs = std::min<long>(bulbs + (id.ends_with("double") ? bulbs : id.ends_with("pack2") ? 500 : 250), INT_MAX);
            isAdsRemoved |= id.ends_with("starter");
            EXPECT_TRUE(purchase["isConfirmed"]);
        }
        ASSERT_EQ(EconomyManager::BulbCount(), bulbs) << round;
        ASSERT_EQ(MyIAPManager::IsAdsRemoved(), isAdsRemoved);
        ASSERT_EQ(MyIAPManager::ConfirmedPurchaseCount(), int(ledger.size()));
        // If the start raises the count of confirmed purchases, the kill fell between payment and
        // confirmation. Without one such round the test would have proved nothing.
        killedOnTheWay += MyIAPManager::ConfirmedPurchaseCount() > countBefore;
    }
    EXPECT_GT(killedOnTheWay, 0);               // between the payment and the bulbs
    Settings::Get() = {};
}

// What is crossed out is what the parts cost one by one, and who buys more at once never pays more for a bulb.
TEST(Purchases, NoPriceLies) {
    auto price = [](const std::string& name) { return IAPCatalogItems::Get(name).price; };
    for (auto [bundle, pack] : {std::pair("starter", "pack1"), {"middle", "pack2"}, {"supreme", "pack4"}}) {
        EXPECT_EQ(price(bundle), price(pack) + price("no_ads")) << bundle;
        EXPECT_GT(IAPCatalogItems::Get(bundle).AskedPrice(), price(pack)) << bundle;
        EXPECT_EQ(price(IAPCatalogItems::Get(bundle).withoutAds), price(pack)) << bundle;
    }
    for (auto& shelf : {std::vector{"pack1", "pack2", "pack3", "pack4"}, {"starter_bulbs", "middle_bulbs", "pack3", "supreme_bulbs"}}) {
        double before = 1;                       // cents
        for (auto* name : shelf) {
            // Cents per bulb, which must fall from each pack to the next on the shelf.
            double each = double(IAPCatalogItems::Get(name).AskedPrice()) / IAPCatalogItems::Get(name).WalletItemsToAdd().Bulb;
            EXPECT_LT(each, before) << name;
            before = each;
        }
    }
}

TEST(Purchases, WhatWasPromisedBeforeThePhoneDiedIsGiven) {
    NewPlayer player;
    Settings::Get().store = StoreAnswer::PayThenDie;
    EconomyManager::AddOrSubtractBulb(1150);
    // Leaving by _exit skips the destructors, so the child can't remove the folder that the parent
    // still uses.
    if (fork() == 0) Buy("double"), _exit(0);    // "1200, then 2400"
    wait(nullptr);
    Store::Load();
    EXPECT_EQ(EconomyManager::BulbCount(), 1200);
    EconomyManager::AddOrSubtractBulb(-200);
    if (fork() == 0) Buy("double"), _exit(0);    // "1000, then 2000", while the first one hasn't arrived yet
    wait(nullptr);
    for (int start = 0; start < 2; ++start) IAPManager::Init();
    // Each purchase gives what was promised when it was made, 1200 and 1000, which makes 3200.
    // Doubling the wallet on arrival would give 4000, and the second start must add nothing.
    EXPECT_EQ(EconomyManager::BulbCount(), 1000 + 1200 + 1000);
    Settings::Get() = {};
}

// What a parent has to allow, or a bank, is paid when nobody waits for it any more.
TEST(Purchases, ALatePaymentArrivesWhileTheGameRuns) {
    NewPlayer player;
    Settings::Get().store = StoreAnswer::PayThenDie;
    IAPManager::Init();
    if (fork() == 0) Buy("pack1"), _exit(0);     // nobody tells this game
    wait(nullptr);
    EXPECT_EQ(EconomyManager::BulbCount(), 50);
    // Six seconds of play without another Init: the running game has to notice the payment by
    // itself.
    for (int i = 0; i < 60; ++i) Engine::Frame(0.1f);
    EXPECT_EQ(EconomyManager::BulbCount(), 300);
    Settings::Get() = {};
}

TEST(Purchases, ADamagedLedgerStillBringsWhatWasPaidFor) {
    const std::string paid = R"({"number": "1", "id": "com.dravikstudio.vtlegacy.pack1", "price": 299, "currency": "EUR", "isConfirmed": null})";
    // A readable payment brings 250 on top of 50, even among nonsense; a ledger without one leaves
    // 50.
    const std::pair<std::string, int> CASES[] = {{"[" + paid + "]", 300}, {"[null, 5, " + paid + ", [], {}]", 300}, {"[null]", 50}, {"{}", 50}, {"[", 50}};
    for (auto& [ledger, bulbs] : CASES) {
        NewPlayer player;
        std::ofstream(player.folder / "purchases.json") << ledger;
        Settings::Get().store = StoreAnswer::Buy;
        for (int start = 0; start < 2; ++start) IAPManager::Init();
        EXPECT_EQ(EconomyManager::BulbCount(), bulbs) << ledger;
        Buy("pack1");
        EXPECT_EQ(EconomyManager::BulbCount(), bulbs + 250) << "the shop is open after " << ledger;
        Settings::Get() = {};
    }
}

TEST(Purchases, PeaceOutlivesALostSave) {
    for (auto& [name, isForEver] : {std::pair("no_ads", true), {"supreme", true}, {"pack4", false}}) {
        NewPlayer player;
        Settings::Get().store = StoreAnswer::Buy;
        Buy(name);
        // Both copies of the save go, while the ledger stays.
        for (auto* file : {"store.json", "store-before.json"}) std::filesystem::remove(player.folder / file);
        Store::Load();
        EXPECT_FALSE(MyIAPManager::IsAdsRemoved());
        IAPManager::Init();
        Store::Load();
        EXPECT_EQ(MyIAPManager::IsAdsRemoved(), isForEver) << name;
        // Only the removal of ads is restored. Bulbs that were handed over once are not given
        // again.
        EXPECT_EQ(EconomyManager::BulbCount(), 50);
        Settings::Get() = {};
    }
}
}
