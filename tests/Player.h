// A player who opens the game for the first time: an empty folder to save in, for as long as this lives.
#pragma once
#include <cstdlib>
#include <filesystem>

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
