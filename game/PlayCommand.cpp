/*
 * Reads the words of the command, then opens the window on the whole game, one level or one
 * screen. A level or a screen is played by a Guest, whose temporary folder takes the place of the
 * player's and is removed when PlayCommand returns. Wrong words end in 2, a mistake in the
 * settings or a window that doesn't open in 1.
 */
#include "game/PlayCommand.h"

#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <random>

#include "engine/draw/Window.h"
#include "game/GameManager.h"
#include "game/notifications/NotificationCenter.h"
#include "game/play/LevelFile.h"
#include "game/play/LevelManager.h"
#include "services/Settings.h"

static const char* const USAGE = R"(usage: ./play [LEVEL or SCREEN] [--screen long|wide]
  LEVEL      12, d7 or m3: opens it at once, for a new player who leaves no trace
  SCREEN     a screen by its class, like HomeLayout, in the same way
  --screen   the window of a long phone, or a wide one)";

// A new player whose folder goes with him.
struct Guest {
    // mkdtemp writes the real name over the six X, so the destructor removes the very folder that
    // was made.
    std::string folder = std::filesystem::temp_directory_path() / "bulbs-guest-XXXXXX";
    Guest() { setenv("BULBS_DATA", mkdtemp(folder.data()), 1); }
    ~Guest() { std::filesystem::remove_all(folder); }
};

static void StartLevel(const std::string& levelID) {
    auto type = AllLevelsInfoAsset::SplitLevelTypeAndIDNo(levelID).first;
    auto& levels = LevelManager::GetLevelSupplier(type);
    // A level's ID need not be its number in the supplier, so numbers are tried from 1 until one
    // gives the wanted ID.
    int levelNo = 0;
    do levels.CountTo(++levelNo);
    while (levels.GetLevelID(levelNo) != levelID);
    LevelManager::SetLevelType(type);
    LevelManager::StartLevel(levelNo);
}

int PlayCommand(const std::vector<std::string>& words) {
    std::string wanted;
    Vec2 screen{SCREEN_WIDTH, 10};
    for (size_t i = 0; i < words.size(); ++i) {
        // A --screen at the end leaves the size empty and then fails on its dash; an unknown size
        // like tall, or a second level, ends in the usage too.
        std::string size = words[i] == "--screen" && i + 1 < words.size() ? words[++i] : "";
        if (size == "long") screen.y = 12.5f;
        else if (size == "wide") screen.x = 7.5f;
        else if (size.empty() && !words[i].starts_with('-') && wanted.empty()) wanted = words[i];
        else return std::cerr << USAGE << "\n", 2;
    }
    bool isLevel = LevelFile::Exists(wanted);
    auto screens = UIManager::Names();
    if (!wanted.empty() && !isLevel && !std::count(screens.begin(), screens.end(), wanted)) {
        std::cerr << "there is no level or screen " << wanted << "; the screens are";
        for (auto& name : screens) std::cerr << " " << name;
        return std::cerr << "\n", 2;
    }

    try {
        Settings::Get();
    } catch (const SceneError& mistake) {
        Log::Error(mistake.what());
        return 1;
    }
    // Lives until the return, since its folder is needed as long as Window::Run goes on.
    std::optional<Guest> guest;
    if (!wanted.empty()) {
        guest.emplace();
        Settings::Get().ads.consent = ConsentAnswer::Refuse;  // nobody asks him
    }
    NotificationCenter::isPlayersOwn = !guest;
    Random::Seed(std::random_device()());
    if (!Window::Open("Bulbs", 960, screen)) return 1;
    if (isLevel) GameManager::StartWith([=] { StartLevel(wanted); });
    else if (guest) GameManager::StartWith([=] { UIManager::Load(wanted)->ShowExampleAsync(); });
    else GameManager::Start();
    Window::Run();
    return 0;
}
