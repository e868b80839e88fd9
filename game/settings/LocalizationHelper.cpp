#include "game/settings/LocalizationHelper.h"

#include <glib.h>

#include <cstdlib>
#include <map>
#include <set>

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Store.h"
#include "engine/draw/Draw.h"
#include "game/settings/FontLocalizer.h"

static const char* const TABLES[] = {"Texts", "MainLevelsStringTable", "DailyLevelsStringTable", "MasterLevelsStringTable"};
static const char* const SAVED_LANGUAGE_CODE_KEY = "dravik.vtLegacy.languageCode";

namespace LocalizationHelper {
std::string MachineLanguage() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && std::string(value).size() >= 2 && std::string(value) != "POSIX")
            return std::string(value).substr(0, 2);
    return "en";
}

static bool IsAvailable(const std::string& code) {
    auto isThere = [&](const char* table) { return std::filesystem::exists(Files::Installed("texts/" + code + "/" + table + ".yaml")); };
    return code == "en" || std::all_of(std::begin(TABLES), std::end(TABLES), isThere);
}

std::vector<std::string> Languages() {
    std::set<std::string> codes;
    std::error_code isMissing;
    for (auto& folder : std::filesystem::directory_iterator(Files::Shipped("texts"), isMissing)) codes.insert(folder.path().filename());
    for (auto& [name, file] : Files::fetched)
        if (name.starts_with("texts/")) codes.insert(std::filesystem::path(name).parent_path().filename());
    std::vector<std::string> languages = {"en"};
    std::copy_if(codes.begin(), codes.end(), std::back_inserter(languages), IsAvailable);
    return languages;
}

std::string SavedLanguageCode() {
    std::string code = Store::GetText(SAVED_LANGUAGE_CODE_KEY, MachineLanguage());
    return IsAvailable(code) ? code : "en";
}

void ChangeLanguage(const std::string& code) {
    if (code.empty()) return;
    if (!IsAvailable(code)) return Log::Error("Locale not found for language code: ", code);
    if (Store::GetText(SAVED_LANGUAGE_CODE_KEY) == code) return;
    Store::Set(SAVED_LANGUAGE_CODE_KEY, code);
    Store::Save();
    Init();
}

using Table = std::map<std::string, std::string>;
static const Table& TableOf(const std::string& name, const std::string& code = SavedLanguageCode()) {
    static std::map<std::string, Table> tables;
    std::string path = "texts/" + code + "/" + name + ".yaml";
    auto [found, isNew] = tables.try_emplace(path);
    if (!isNew || !std::filesystem::exists(Files::Installed(path))) return found->second;
    Node file = Node::Load(path);
    for (auto& [key, text] : file.Pairs()) found->second[key] = text.Text();
    return found->second;
}

static const std::string& In(const Table& table, const std::string& entry, const std::string& english) {
    auto text = table.find(entry);
    return text == table.end() || text->second.empty() ? english : text->second;
}

std::string FromTable(const std::string& table, const std::string& entry, const std::string& english) {
    return In(TableOf(table), entry, english);
}

std::string OwnName(const std::string& code) { return code == "en" ? "English" : In(TableOf("Texts", code), "language", code); }

std::string Translated(const std::string& english) { return FromTable("Texts", english, english); }

void Init() {
    static const Table* shown;
    shown = &TableOf("Texts");
    FontLocalizer::UpdateFontInfo(SavedLanguageCode());
    Text::translated = shown->empty() ? nullptr : +[](const std::string& text) -> const std::string& { return In(*shown, text, text); };
}

std::string Upper(const std::string& text) {
    char* upper = g_utf8_strup(text.data(), gssize(text.size()));
    std::string result = upper;
    g_free(upper);
    return result;
}

static const char* const MONTHS[] = {"January", "February", "March",     "April",   "May",      "June",
                                     "July",    "August",   "September", "October", "November", "December"};

std::string MonthAndDay(std::chrono::sys_days date) {
    std::chrono::year_month_day parts(date);
    std::string text = Translated("{month} {day}");
    auto fill = [&](const std::string& name, const std::string& value) {
        if (size_t at = text.find(name); at != std::string::npos) text.replace(at, name.size(), value);
    };
    fill("{month}", Translated(MONTHS[unsigned(parts.month()) - 1]));
    fill("{day}", std::to_string(unsigned(parts.day())));
    return text;
}

std::string ShortMonth(std::chrono::sys_days date) {
    std::string month = MONTHS[unsigned(std::chrono::year_month_day(date).month()) - 1];
    return Translated(month.substr(0, 3));
}
}
