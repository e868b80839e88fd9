#include <iostream>

#include "engine/Window.h"
#include "game/GameManager.h"
#include "game/LevelCommand.h"

static int Play() {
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
    std::cerr << "use ./play, ./check or ./level\n";
    return 2;
}
