// What is saved must be there again, whatever happens to the game or its file.
#include <gtest/gtest.h>
#include <linux/filter.h>
#include <linux/seccomp.h>
#include <sys/prctl.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>
#include <random>
#include <thread>

#include "engine/Files.h"
#include "engine/Log.h"
#include "tests/Player.h"

TEST(Store, KeepsTypedValuesFromRunToRun) {
    NewPlayer player;
    Store::Set("count", -7);
    Store::Set("share", 0.1f);
    Store::Set("whole", 2.f);
    Store::Set("name", "Zoë \"the cat\"\n");
    Store::Set("gone", 1);
    Store::Set("torn", "half a letter: \xC3");
    Store::Remove("gone");
    EXPECT_TRUE(Store::Save());
    Store::Set("count", 8);  // not saved
    Store::Load();
    EXPECT_EQ(Store::GetInt("count"), -7);
    EXPECT_EQ(Store::GetFloat("share"), 0.1f);
    EXPECT_EQ(Store::GetFloat("whole"), 2);
    EXPECT_EQ(Store::GetText("name"), "Zoë \"the cat\"\n");
    EXPECT_FALSE(Store::Has("gone"));
    EXPECT_EQ(Store::GetInt("gone", 50), 50);
    EXPECT_EQ(Store::GetInt("name", 3), 3);  // another type
    EXPECT_EQ(std::filesystem::status(Files::Saved("store.json")).permissions(), std::filesystem::perms(0600));
}

TEST(Store, WhatIsPaidAndWhatItBuysAreOneWrite) {
    NewPlayer player;
    {
        Store::OneWrite together;
        Store::Set("bulbs", 25);
        EXPECT_FALSE(Store::Save()) << "not yet";
        EXPECT_FALSE(std::filesystem::exists(player.folder / "store.json"));
        Store::Set("hint", 1);
    }
    Store::Load();
    EXPECT_EQ(Store::GetInt("bulbs") + Store::GetInt("hint"), 26);
}

TEST(Store, AFullDiskIsToldOnceAndNothingIsForgotten) {
    NewPlayer player;
    Store::Set("bulbs", 50);
    Store::Save();
    int told = 0;
    auto listening = Store::onTrouble += [&] { ++told; };
    {
        FullDisk full;
        Store::OneWrite together;
        Store::Set("bulbs", 75);
        EXPECT_FALSE(together.Save());
        EXPECT_FALSE(Store::Save());
    }
    EXPECT_EQ(told, 1);
    EXPECT_NE(Files::Read(Files::Saved("store.json")).find("50"), std::string::npos);
    EXPECT_TRUE(Store::Save());
    Store::Load();
    EXPECT_EQ(Store::GetInt("bulbs"), 75);
    {
        FullDisk again;
        Store::Set("bulbs", 80);
        EXPECT_FALSE(Store::Save());
    }
    EXPECT_EQ(told, 2);
    Store::onTrouble -= listening;
}

TEST(Store, OneGameAtATimeHasThePlayersFolder) {
    NewPlayer player;
    {
        OtherGame other([] { Files::TakeSaved(); });
        EXPECT_FALSE(Files::TakeSaved());
        NewPlayer somebodyElse;
        EXPECT_TRUE(Files::TakeSaved());
    }
    EXPECT_TRUE(Files::TakeSaved());
    EXPECT_TRUE(Files::TakeSaved()) << "it was this one";
}

// Some network folders know no locks.
static void ForbidLocks() {
    sock_filter rules[] = {BPF_STMT(BPF_LD | BPF_W | BPF_ABS, offsetof(seccomp_data, nr)), BPF_JUMP(BPF_JMP | BPF_JEQ | BPF_K, SYS_flock, 0, 1),
                           BPF_STMT(BPF_RET | BPF_K, SECCOMP_RET_ERRNO | ENOLCK), BPF_STMT(BPF_RET | BPF_K, SECCOMP_RET_ALLOW)};
    sock_fprog program{std::size(rules), rules};
    prctl(PR_SET_NO_NEW_PRIVS, 1, 0, 0, 0);
    if (prctl(PR_SET_SECCOMP, SECCOMP_MODE_FILTER, &program) != 0) _exit(1);
}

TEST(Store, AFolderThatCannotBeLockedSavesAllTheSame) {
    NewPlayer player;
    OtherGame game([] {
        ForbidLocks();
        if (!Files::TakeSaved()) _exit(1);
        Store::Set("bulbs", 75);
        Store::Save();
    });
    Store::Load();
    EXPECT_EQ(Store::GetInt("bulbs"), 75);
}

TEST(Store, WhateverBitFlipsTheSaveOrTheOneBeforeItIsThere) {
    NewPlayer player;
    auto last = player.folder / "store.json";
    auto save = [](int bulbs) {
        Store::Set("bulbs", bulbs);
        Store::Set("name", "Zoë");
        Store::Save();
    };
    for (int i = 0; i < 2000 && !exists(player.folder / "store-before.json"); ++i) {  // the disk takes its time
        Store::Set("count", i);
        save(100);
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    save(200);
    std::string sound = Files::Read(last), before = Files::Read(player.folder / "store-before.json");
    Log::Listen([](LogLevel, const std::string&) {});
    int steppedIn = 0;
    for (size_t bit = 0; bit < sound.size() * 9; ++bit) {  // and it is cut off at each length
        std::string damaged = sound.substr(0, bit / 9);
        if (bit % 9) damaged = sound, damaged[bit / 9] = char(damaged[bit / 9] ^ 1 << (bit % 9 - 1));
        std::ofstream(last) << damaged;
        std::ofstream(player.folder / "store-before.json") << before;
        Store::Load();
        bool isOlder = Store::GetText("damagedSave") == "last";
        ASSERT_EQ(Store::GetInt("bulbs"), isOlder ? 100 : 200) << damaged;
        ASSERT_EQ(Store::GetText("name"), "Zoë") << damaged;
        Store::Remove("damagedSave");
        Store::Save();
        Store::Load();
        ASSERT_FALSE(Store::Has("damagedSave")) << "it is told once";
        ASSERT_EQ(Store::GetInt("bulbs"), isOlder ? 100 : 200) << damaged;
        steppedIn += isOlder;
        std::filesystem::remove(player.folder / "store.json.damaged-1");
    }
    Log::Listen(nullptr);
    EXPECT_GT(steppedIn, int(sound.size()) * 7);
}

TEST(Store, OlderGamesWroteNoChecksum) {
    NewPlayer player;
    std::ofstream(player.folder / "store.json") << "{\n\"bulbs\":75\n}";
    Store::Load();
    EXPECT_EQ(Store::GetInt("bulbs"), 75);
    EXPECT_FALSE(Store::Has("damagedSave"));
}

TEST(Store, ADamagedFileIsKeptAsideAndTheGameStarts) {
    for (std::string damaged : {std::string(), std::string("{\"secret\": 1"), std::string(64, 0)}) {
        NewPlayer player;
        std::ofstream(player.folder / "store.json") << damaged;
        std::string log;
        Log::Listen([&](LogLevel, const std::string& line) { log += line; });
        Store::Load();
        Log::Listen(nullptr);
        EXPECT_NE(log.find("store.json.damaged-1"), std::string::npos);
        EXPECT_EQ(log.find("secret"), std::string::npos);
        EXPECT_EQ(Files::Read(player.folder / "store.json.damaged-1"), damaged);
        EXPECT_EQ(Store::GetText("damagedSave"), "all");
        EXPECT_EQ(Store::GetInt("secret", 5), 5);
        Store::Set("secret", 2);
        EXPECT_TRUE(Store::Save());
    }
}

// Saves one state after the other and tells each, until the game is killed.
[[noreturn]] static void PlayOn(int bulbs, int tell) {
    for (;;) {
        Store::Set("bulbs", ++bulbs);
        Store::Set("stickers", std::string(size_t(bulbs % 5000), 'x'));
        Store::Set("paid", bulbs);
        if (!Store::Save() || write(tell, &bulbs, sizeof bulbs) != sizeof bulbs) _exit(1);
    }
}

TEST(Store, AKillAtAnyMomentLeavesTheLastSavedState) {
    NewPlayer player;
    std::minstd_rand random(1);
    int last = 0;
    for (int round = 0; round < 40; ++round) {
        int told[2];
        ASSERT_EQ(pipe(told), 0);
        pid_t game = fork();
        if (game == 0) PlayOn(last, told[1]);
        close(told[1]);
        ASSERT_EQ(read(told[0], &last, sizeof last), sizeof last);  // it has begun
        std::this_thread::sleep_for(std::chrono::microseconds(random() % 8'000));
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        for (int bulbs; read(told[0], &bulbs, sizeof bulbs) == sizeof bulbs;) last = bulbs;
        close(told[0]);

        Store::Load();
        int found = Store::GetInt("bulbs");
        EXPECT_TRUE(found == last || found == last + 1) << found << " after " << last;  // killed before it could tell
        EXPECT_EQ(Store::GetInt("paid"), found);
        EXPECT_EQ(Store::GetText("stickers").size(), size_t(found % 5000));
        last = found;
    }
    Files::TakeSaved();                          // the next game clears away what was half written
    using std::filesystem::directory_iterator;
    EXPECT_EQ(std::distance(directory_iterator(player.folder), directory_iterator()), 3) << "the values, those before them, and the lock";
}
