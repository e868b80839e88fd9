// Where the game's own files lie.
#pragma once
#include <filesystem>
#include <string>

namespace Files {
// "art/pieces/meadow.yaml" of the installed game: BULBS_HOME, else the folder it was built from.
std::filesystem::path Installed(const std::string& relative);
std::string Read(const std::filesystem::path& path);  // throws std::runtime_error
}
