#include <iostream>

#include "game/LevelCommand.h"
#include "game/PlayCommand.h"
#include "game/SheetCommand.h"

int main(int count, char** words) {
    std::vector<std::string> rest(words + std::min(count, 2), words + count);
    std::string command = count > 1 ? words[1] : "";
    if (command == "play") return PlayCommand(rest);
    if (command == "level") return LevelCommand(rest);
    if (command == "sheet" && rest.size() == 1) return SheetCommand(rest[0]);
    std::cerr << "use ./play, ./check or ./level\n";
    return 2;
}
