// What a level's scene file says besides the scene, and which levels there are.
#pragma once
#include <string>
#include <vector>

#include "game/play/LevelTypes.h"

// Levels are named "12", "d7" and "m3"; level 12 lies in levels/main/1-100/Level12.yaml, with its class Level12 beside it.
struct LevelFile {
    std::string id, path;
    std::string question, end;
    std::vector<std::string> hints;
    Node win, lose, open;                    // steps that win the level, lose it where that's possible, and decide nothing
    Node also;                               // lists of steps that win it in other ways

    static LevelFile Load(const std::string& id);
    static std::string PathOf(const std::string& id);
    static std::string IdOf(LevelType type, int number);
    static bool Exists(const std::string& id);
    static std::vector<std::string> All();   // main, daily, master, each by number
};
