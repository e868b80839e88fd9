// Where the game's own files lie, and the player's.
#pragma once
#include <filesystem>
#include <map>
#include <string>

namespace Files {
// "art/pieces/meadow.yaml" of the game, which lies in BULBS_HOME, else in the folder it was built from; or the newer one
// that stands in for it.
std::filesystem::path Installed(const std::string& relative);
std::filesystem::path Shipped(const std::string& relative);  // the game's own in any case
extern std::map<std::string, std::filesystem::path> fetched;  // what stands in for the game's files now, by their names

// What the game keeps for the player on this machine: BULBS_DATA, else bulbs/ in the user's data folder. The folder is
// there when this returns, and nobody else can read it.
std::filesystem::path Saved(const std::string& relative);
// Two running games would write over each other's values. Takes the player's folder for this one until it ends; false:
// another one has it. A folder that can't be locked counts as taken by nobody.
bool TakeSaved();

std::string Read(const std::filesystem::path& path);  // throws std::runtime_error
// Puts a whole new file in the place of the old one. A crash or a kill at any moment leaves one or the other, never a
// mixture. Only the player can read it. Throws std::runtime_error.
void Replace(const std::filesystem::path& path, const std::string& text);
// Moves a damaged file out of the way, to a free name beside it, and returns where it lies now.
std::filesystem::path KeepAside(const std::filesystem::path& path);
}
