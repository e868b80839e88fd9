#include <iostream>

#include "game/LevelCommand.h"

int main(int count, char** words) {
    std::vector<std::string> rest(words + std::min(count, 2), words + count);
    std::string command = count > 1 ? words[1] : "";
    if (command == "level") return LevelCommand(rest);
    std::cerr << "use ./play, ./check or ./level\n";
    return 2;
}
