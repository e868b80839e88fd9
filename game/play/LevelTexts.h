// What a level says, in the player's language. Behind each is its entry in the table of its kind of level.
#pragma once
#include <string>
#include <vector>

namespace LocalizationHelper {
std::string GetQuestion(const std::string& levelID, const std::string& english);  // "question_{0}"
std::vector<std::string> GetLocalizedHintList(const std::string& levelID);        // "hint_{0}_{1}"
std::string GetLocalizedEndText(const std::string& levelID);                      // "end_{0}"; empty when there is none
}
