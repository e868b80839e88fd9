// Where the game's own files lie, and the player's.
#pragma once
#include <filesystem>
#include <string>

namespace Files {
// "art/pieces/meadow.yaml" of the installed game, which lies in BULBS_HOME, else in the folder it was built from; or the
// newer one that was fetched since.
std::filesystem::path Installed(const std::string& relative);
extern std::filesystem::path fetched;                 // the folder of what was fetched; empty: nothing was
// What the game keeps for the player on this machine: BULBS_DATA, else bulbs/ in the user's data folder. The folder is
// there when this returns, and nobody else can read it.
std::filesystem::path Saved(const std::string& relative);

std::string Read(const std::filesystem::path& path);  // throws std::runtime_error
// Puts a whole new file in the place of the old one. A crash or a kill at any moment leaves one or the other, never a
// mixture. Only the player can read it. Throws std::runtime_error.
void Replace(const std::filesystem::path& path, const std::string& text);
// Moves a damaged file out of the way, to a free name beside it, and returns where it lies now.
std::filesystem::path KeepAside(const std::filesystem::path& path);
}
