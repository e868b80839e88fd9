/*
 * Hands the command line to the command named by its first word, whose result becomes the exit
 * code; an unknown command, or notify and sheet with other than one word after them, ends in the
 * usage line and 2.
 */
#include <cstdlib>
#include <iostream>

#include "game/LevelCommand.h"
#include "game/PlayCommand.h"
#include "game/SheetCommand.h"
#include "game/TextsCommand.h"
#include "game/notifications/NotificationCenter.h"

int main(int count, char** words) {
    // Without a command the range is empty, as both ends are then count.
    std::vector<std::string> rest(words + std::min(count, 2), words + count);
    std::string command = count > 1 ? words[1] : "";
    if (command == "play") return PlayCommand(rest);
    if (command == "level") return LevelCommand(rest);
    if (command == "notify" && rest.size() == 1) {  // by the system's timer, with the player's folder
        setenv("BULBS_DATA", rest[0].c_str(), 1);
        return NotificationCenter::ShowDue();
    }
    if (command == "sheet" && rest.size() == 1) return SheetCommand(rest[0]);
    if (command == "texts") return TextsCommand(rest);
    std::cerr << "use ./play, ./check or ./level\n";
    return 2;
}
