// Bulbs are money: each is paid once, whatever happens in between.
#include "game/shop/EconomyManager.h"

#include <random>
#include <thread>

#include "tests/Player.h"

static std::string Purchase(int number) { return "purchase." + std::to_string(number); }

TEST(Economy, WhatCannotBeWrittenIsNotPaidAndWhatIsPaidIsPaidOnce) {
    NewPlayer player;
    {
        FullDisk full;
        EXPECT_FALSE(EconomyManager::PayOnce(Purchase(1), 100));
        EXPECT_FALSE(EconomyManager::PayOnce(Purchase(1), 100));
    }
    EXPECT_EQ(EconomyManager::BulbCount(), 150);
    Store::Load();                               // the game ended there
    EXPECT_EQ(EconomyManager::BulbCount(), 50);
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(EconomyManager::PayOnce(Purchase(1), 100));
    EXPECT_FALSE(EconomyManager::PayOnce("hint", -200)) << "there are not so many";
    EXPECT_TRUE(EconomyManager::PayOnce("hint", -150));
    {
        Store::OneWrite together;
        EXPECT_FALSE(EconomyManager::PayOnce(Purchase(2), 10)) << "not yet";
        EXPECT_TRUE(together.Save());
    }
    Store::Load();
    EXPECT_EQ(EconomyManager::BulbCount(), 10);
    EXPECT_TRUE(EconomyManager::PayOnce(Purchase(2), 10));
    EXPECT_EQ(EconomyManager::BulbCount(), 10);
}

// A shop delivers what was not confirmed again and again.
TEST(Economy, AKillAtAnyMomentPaysNothingTwice) {
    NewPlayer player;
    std::minstd_rand random(1);
    int confirmed = 0;
    for (int round = 0; round < 30; ++round) {
        int told[2];
        ASSERT_EQ(pipe(told), 0);
        pid_t game = fork();
        if (game == 0)
            for (int number = confirmed + 1;; ++number)
                if (!EconomyManager::PayOnce(Purchase(number), 10) || write(told[1], &number, sizeof number) != sizeof number) _exit(1);
        close(told[1]);
        ASSERT_EQ(read(told[0], &confirmed, sizeof confirmed), sizeof confirmed);
        std::this_thread::sleep_for(std::chrono::microseconds(random() % 5'000));
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        for (int number; read(told[0], &number, sizeof number) == sizeof number;) confirmed = number;
        close(told[0]);

        Store::Load();
        int paid = confirmed + Store::Has(Purchase(confirmed + 1));  // killed before it could confirm
        EXPECT_EQ(EconomyManager::BulbCount(), 50 + 10 * paid);
    }
}
