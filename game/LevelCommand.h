// ./level: plays levels without a window, as fast as the machine can.
#pragma once
#include <string>
#include <vector>

int LevelCommand(const std::vector<std::string>& words);  // the exit status
