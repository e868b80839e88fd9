// A player who opens the game for the first time: an empty folder to save in, for as long as this lives.
#pragma once
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <functional>

#include "engine/Store.h"

struct NewPlayer {
    std::filesystem::path folder;
    NewPlayer() : _before(std::getenv("BULBS_DATA") ?: "") {
        std::string name = std::filesystem::temp_directory_path() / "bulbs-player-XXXXXX";
        folder = mkdtemp(name.data());
        Enter(folder);
    }
    ~NewPlayer() {
        Enter(_before);
        std::filesystem::remove_all(folder);
    }

private:
    std::string _before;
    static void Enter(const std::string& folder) {
        setenv("BULBS_DATA", folder.c_str(), 1);
        if (!folder.empty()) Store::Load();
    }
};

// No file can grow while it lives.
struct FullDisk {
    FullDisk() {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &_before);
        rlimit none{0, _before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &none);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &_before); }

private:
    rlimit _before;
};

// A second game, in a process of its own: this one waits for its `start`, and kills it, whatever it does then.
class OtherGame {
public:
    explicit OtherGame(const std::function<void()>& start, const std::function<void()>& then = [] {}) {
        int told[2];
        EXPECT_EQ(pipe(told), 0);
        if ((_process = fork()) == 0) {
            start();
            if (write(told[1], "", 1) == 1) then(), pause();
            _exit(1);
        }
        close(told[1]);
        char ready;
        EXPECT_EQ(read(told[0], &ready, 1), 1);
        close(told[0]);
    }
    ~OtherGame() {
        kill(_process, SIGKILL);
        waitpid(_process, nullptr, 0);
    }
    OtherGame(const OtherGame&) = delete;

private:
    pid_t _process;
};
