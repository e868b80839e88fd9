// Gathers every English text that a player can read, for those who translate them; see tools/texts.
#pragma once
#include <string>
#include <vector>

// Nothing: tells how far each language is. FILE: writes all texts there. --tried FILE: in a made-up language, which shows what is
// too narrow, and what is drawn and in no catalogue.
int TextsCommand(const std::vector<std::string>& words);
