/*
 * Finds the player's language and the texts in it. The saved code, or else that of the machine,
 * picks a folder under texts/, and FromTable looks up an entry in one of its YAML tables, falling
 * back on the English handed to it. Questions, hints and end texts go through Place, which turns a
 * level's ID into a table and a number. A change of language only saves the code and tells the
 * listeners; the next lookup reads it anew.
 */
#include "game/LocalizationHelper.h"

#include <cstdlib>
#include <map>

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Store.h"
#include "game/LevelCatalogues.h"
#include "game/LevelFile.h"

static const char* const SAVED_LANGUAGE_CODE_KEY = "dravik.vtLegacy.languageCode";
// The order must be that of the level types, since Place uses the type as an index.
static const char* const LEVEL_TABLES[] = {"MainLevelsStringTable", "DailyLevelsStringTable", "MasterLevelsStringTable"};

namespace LocalizationHelper {
Event<> OnLanguageChanged;

static std::string MachineLanguage() {
    // The first variable that says something wins, so de_DE.UTF-8 gives de; a bare C is too short
    // and is passed over.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && std::string(value).size() >= 2 && std::string(value) != "POSIX")
            return std::string(value).substr(0, 2);
    return "en";
}

static bool IsAvailable(const std::string& code) {
    return code == "en" || (!code.empty() && code.find('/') == std::string::npos && std::filesystem::is_directory(Files::Installed("texts/" + code)));
}

std::string SavedLanguageCode() {
    std::string code = Store::GetText(SAVED_LANGUAGE_CODE_KEY, MachineLanguage());
    return IsAvailable(code) ? code : "en";
}

bool IsCurrentLanguageRTL() { return SavedLanguageCode() == "ar"; }

std::vector<std::string> AvailableLanguages() {
    std::vector<std::string> codes = {"en"};
    if (auto folder = Files::Installed("texts"); std::filesystem::exists(folder))
        for (auto& entry : std::filesystem::directory_iterator(folder)) codes.push_back(entry.path().filename());
    return codes;
}

void ChangeLanguage(const std::string& code) {
    if (code.empty()) return;
    if (!IsAvailable(code)) return Log::Error("Locale not found for language code: ", code);
    if (Store::GetText(SAVED_LANGUAGE_CODE_KEY) == code) return;
    Store::Set(SAVED_LANGUAGE_CODE_KEY, code);
    Store::Save();
    // Called last, so that listeners who ask for a text already get it in the new language.
    OnLanguageChanged();
}

std::string FromTable(const std::string& table, const std::string& entry, const std::string& english) {
    static std::map<std::string, std::map<std::string, std::string>> tables;
    std::string path = "texts/" + SavedLanguageCode() + "/" + table + ".yaml";
    // Tables are kept by path, language included, so a change of language needs no clearing. A
    // missing file leaves an empty table behind and isn't looked for again.
    auto found = tables.find(path);
    if (found == tables.end()) {
        found = tables.emplace(path, std::map<std::string, std::string>()).first;
        if (std::filesystem::exists(Files::Installed(path)))
            for (auto& [key, text] : Node::Load(path).Pairs()) found->second[key] = text.Text();
    }
    auto text = found->second.find(entry);
    return text == found->second.end() || text->second.empty() ? english : text->second;
}

std::string Translated(const std::string& english) { return FromTable("Texts", english, english); }

// The table and the number of a level's texts.
static std::pair<std::string, std::string> Place(const std::string& levelID) {
    auto [type, number] = AllLevelsInfoAsset::SplitLevelTypeAndIDNo(levelID);
    return {LEVEL_TABLES[int(type)], std::to_string(number)};
}

std::string GetQuestion(const std::string& levelID) {
    auto [table, number] = Place(levelID);
    return FromTable(table, "question_" + number, LevelFile::Load(levelID).question);
}

std::vector<std::string> GetLocalizedHintList(const std::string& levelID) {
    auto [table, number] = Place(levelID);
    std::vector<std::string> hints = LevelFile::Load(levelID).hints;
    // Keys count from 1: the first hint of number 7 is hint_7_1. The level file decides how many
    // hints there are.
    for (size_t i = 0; i < hints.size(); ++i) hints[i] = FromTable(table, "hint_" + number + "_" + std::to_string(i + 1), hints[i]);
    return hints;
}

std::string GetLocalizedEndText(const std::string& levelID) {
    auto [table, number] = Place(levelID);
    return FromTable(table, "end_" + number, LevelFile::Load(levelID).end);
}
}
