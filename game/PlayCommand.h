// ./play: the game in its window, or at once the level or the screen that is worked on.
#pragma once
#include <string>
#include <vector>

int PlayCommand(const std::vector<std::string>& words);  // gives the exit code
