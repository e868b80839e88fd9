/*
 * Turns level identifiers into the paths of their YAML files and reads such a file into a
 * LevelFile. The table PLACES ties each type to its prefix, folder and file letter, and IdOf,
 * PathOf and All work from it, so that an identifier from IdOf or All leads through PathOf back to
 * its file. Load reads that file, rejects unfit content and picks the steps for the language that
 * is shown.
 */
#include "game/play/LevelFile.h"

#include <algorithm>

#include "engine/Files.h"
#include "game/settings/LocalizationHelper.h"

// Indexed by the value of LevelType, so the rows must keep the order main, daily, master.
static const struct { const char *prefix, *folder, *letter; } PLACES[] = {{"", "main", ""}, {"d", "daily", "D"}, {"m", "master", "M"}};

std::string LevelFile::IdOf(LevelType type, int number) { return PLACES[int(type)].prefix + std::to_string(number); }

// Main levels are many: level 12 lies in 1-100.
static std::string HundredOf(int number) {
    // The - 1 keeps 100 in 1-100: 99 / 100 * 100 + 1 is 1, while 101 gives 101.
    int first = (number - 1) / 100 * 100 + 1;
    return std::to_string(first) + "-" + std::to_string(first + 99) + "/";
}

std::string LevelFile::PathOf(const std::string& id) {
    // "d7" becomes levels/daily/LevelD7.yaml; an identifier without d or m counts as main.
    auto& place = PLACES[id.starts_with('d') ? 1 : id.starts_with('m') ? 2 : 0];
    std::string number = id.substr(std::string(place.prefix).size());
    return std::string("levels/") + place.folder + "/" + (*place.prefix ? "" : HundredOf(std::atoi(number.c_str()))) + "Level" + place.letter + number + ".yaml";
}

bool LevelFile::Exists(const std::string& id) { return std::filesystem::exists(Files::Installed(PathOf(id))); }

std::vector<std::string> LevelFile::All() {
    std::vector<std::string> all;
    for (auto& place : PLACES) {
        std::vector<int> numbers;
        std::filesystem::path folder = Files::Installed(std::string("levels/") + place.folder);
        std::string start = std::string("Level") + place.letter;
        if (!std::filesystem::exists(folder)) continue;
        for (auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            std::string name = entry.path().stem();
            if (entry.path().extension() != ".yaml" || !name.starts_with(start)) continue;
            // A name without a number after its start gives 0 and is left out.
            if (int number = std::atoi(name.c_str() + start.size()); number > 0) numbers.push_back(number);
        }
        // Directories come in no certain order; sorting numbers, not names, puts 2 before 10.
        std::sort(numbers.begin(), numbers.end());
        for (int number : numbers) all.push_back(place.prefix + std::to_string(number));
    }
    return all;
}

LevelFile LevelFile::Load(const std::string& id) {
    Node file = Node::Load(PathOf(id));
    CheckWords(file, {"question", "hints", "end", "scene", "sounds", "fields", "win", "lose", "open", "also", "languages"}, "part of a level");
    for (const char* needed : {"question", "hints", "end", "scene", "win"})
        if (!file[needed]) file.Fail(std::string("'") + needed + "' is missing");
    // A language whose words ask for other steps has its own: `languages: {ru: {win: […]}}`
    auto steps = [&, own = file["languages"][LocalizationHelper::Shown()]](const char* word) { return own[word] ? own[word] : file[word]; };
    LevelFile level{id, file.File(), file["question"].Text(), file["end"].Text(), {}, steps("win"), steps("lose"), steps("open"), steps("also")};
    for (auto& hint : file["hints"].Items()) level.hints.push_back(hint.Text());
    return level;
}
