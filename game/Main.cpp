#include <iostream>

#include "engine/draw/Window.h"
#include "game/GameManager.h"
#include "game/LevelCommand.h"
#include "game/SheetCommand.h"
#include "services/Settings.h"

static int Play() {
    try {
        Settings::Get();
    } catch (const SceneError& mistake) {
        Log::Error(mistake.what());
        return 1;
    }
    if (!Window::Open("Bulbs")) return 1;
    GameManager::Start();
    Window::Run();
    return 0;
}

int main(int count, char** words) {
    std::vector<std::string> rest(words + std::min(count, 2), words + count);
    std::string command = count > 1 ? words[1] : "";
    if (command == "play") return Play();
    if (command == "level") return LevelCommand(rest);
    if (command == "sheet" && rest.size() == 1) return SheetCommand(rest[0]);
    std::cerr << "use ./play, ./check or ./level\n";
    return 2;
}
