/*
 * Chooses a language, loads its catalogue and finds what an English text is called in it. The code
 * comes from the store, or from the machine while none is stored, and falls back to English if it
 * is not available. Show then exchanges the catalogue, the font and the hook through which texts
 * are translated. Texts in scenes go through OfText, which tries several contexts; code asks
 * Translated, Filled or FromTable. All of them read the state that Show sets, so Init has to come
 * before the first text is needed.
 */
#include "game/settings/LocalizationHelper.h"

#include <glib.h>

#include <cstdlib>

#include "engine/Engine.h"
#include "engine/Files.h"
#include "engine/Store.h"
#include "game/settings/FontLocalizer.h"
#include "puzzle/Character.h"
#include "services/Catalogue.h"

static const char* const SAVED_LANGUAGE_CODE_KEY = "dravik.vtLegacy.languageCode";

namespace LocalizationHelper {
static std::string s_shown = "en";
static Catalogue s_texts;

std::string MachineLanguage() {
    // LC_ALL goes before LC_MESSAGES and LANG, as POSIX has it. "de_DE.UTF-8" gives "de"; "C" is
    // too short and is passed over.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && std::string(value).size() >= 2 && std::string(value) != "POSIX")
            return std::string(value).substr(0, 2);
    return "en";
}

// The build makes them out of texts/*.po; a newer one may have come from a server.
std::filesystem::path FileOf(const std::string& code) {
    auto fetched = Files::fetched.find("texts/" + code + ".mo");
    return fetched != Files::fetched.end() ? fetched->second : std::filesystem::path(LANGUAGES) / (code + ".mo");
}

// A language without a name is still being written.
static bool IsAvailable(const std::string& code) { return code == "en" || (!OwnName(code).empty() && exists(FileOf(code))); }

std::vector<std::string> Languages() {
    std::vector<std::string> codes = {"en"};
    for (auto& [code, info] : TextornFontMapInfoAsset::Instance()->languages)
        if (code != "en" && IsAvailable(code)) codes.push_back(code);
    return codes;
}

std::string OwnName(const std::string& code) {
    auto& languages = TextornFontMapInfoAsset::Instance()->languages;
    auto found = languages.find(code);
    return found == languages.end() ? "" : found->second.name;
}

std::string SavedLanguageCode() {
    std::string code = Store::GetText(SAVED_LANGUAGE_CODE_KEY, MachineLanguage());
    // The stored code itself is left alone, so the choice counts again once its catalogue is back.
    return IsAvailable(code) ? code : "en";
}

void ChangeLanguage(const std::string& code) {
    if (code.empty()) return;
    if (!IsAvailable(code)) return Log::Error("Locale not found for language code: ", code);
    // Compares with the stored choice, not with the language shown: whoever picks the language the
    // machine already speaks still gets it stored.
    if (Store::GetText(SAVED_LANGUAGE_CODE_KEY) == code) return;
    Store::Set(SAVED_LANGUAGE_CODE_KEY, code);
    Store::Save();
    Show(code);
}

std::string Shown() { return s_shown; }
void Init() { Show(SavedLanguageCode()); }

// Which number a text speaks of.
static long CountIn(const std::string& english, const Variables& variables) {
    // The first of these that has a value and stands in the text decides the form. With {minutes}
    // at 5 and {seconds} at 30 it is 5; with none of them it is 1.
    for (const char* name : {"count", "minutes", "seconds"})
        if (auto found = variables.find(name); found != variables.end() && english.find("{" + found->first + "}") != std::string::npos)
            return std::atol(found->second.c_str());
    return 1;
}

// What a level says is looked up with the level and the thing that says it, or is written on: one English word may be two
// elsewhere. Things in a row, like cat1 and cat2, are one.
static std::string OfText(const Text& text) {
    if (text.text.empty()) return "";
    const SceneObject* speaker = text.speaker ? text.speaker : text.object;
    const std::string& scene = speaker->scene->name;
    long count = CountIn(text.text, text.Variables());
    auto saidBy = [&](const SceneObject* who) {
        // Cuts the digits off the end: cat1 and cat2 in one scene both ask with the scene's name
        // and "cat".
        return s_texts.Find(scene + " " + who->name.substr(0, who->name.find_last_not_of("0123456789") + 1), text.text, count);
    };
    // Goes from the speaker up through its parents, so the nearest one wins. The topmost object is
    // not asked.
    for (auto* who = speaker; who->Parent(); who = who->Parent())
        if (auto* found = saidBy(who)) return found;
    for (auto* person : speaker->GetInParts<CharacterAnimController>())   // whose mood has the words
        if (auto* found = saidBy(person->object)) return found;
    // Last come the scene by itself and then no context at all, before the English text is given
    // back.
    for (auto& context : {scene, std::string()})
        if (auto* found = s_texts.Find(context, text.text, count)) return found;
    return text.text;
}

void Show(const std::string& code) {
    s_shown = code;
    // A language without a catalogue file gets an empty one. The hook below is then null, and
    // texts stay as written.
    s_texts = exists(FileOf(code)) ? Catalogue(FileOf(code)) : Catalogue();
    FontLocalizer::UpdateFontInfo(code);
    Text::translated = s_texts.IsEmpty() ? nullptr : OfText;
    // Raised last, when catalogue, font and hook already belong to the new language.
    ++Text::language;
}

std::string Translated(const std::string& english, const std::string& context) {
    const char* found = s_texts.Find(context, english);
    return found ? found : english;
}

std::string Filled(const std::string& english, const Variables& variables) {
    const char* found = s_texts.Find("", english, CountIn(english, variables));
    std::string text = found ? found : english;
    // Fills the first place of each name. The 2 stands for the braces: {count} takes 5 + 2 = 7
    // letters.
    for (auto& [name, value] : variables)
        if (size_t at = text.find("{" + name + "}"); at != std::string::npos) text.replace(at, name.size() + 2, value);
    return text;
}

// What a server sent for one table, like `question_12: Wake the cat up!`
static Variables ReadTable(const std::string& path) {
    Variables table;
    // A file that can't be read is logged, and the caller goes on with the entries read so far, or
    // with none.
    try {
        Node file = Node::Load(path);
        for (auto& [entry, text] : file.Pairs()) table[entry] = text.Text();
    } catch (const SceneError& e) {
        Log::Error("a table of texts can't be read: ", e.what());
    }
    return table;
}

std::string FromTable(const std::string& table, const std::string& entry, const std::string& english, const std::string& context) {
    std::string path = "texts/" + s_shown + "/" + table + ".yaml";
    if (auto fetched = Files::fetched.find(path); fetched != Files::fetched.end()) {
        static std::map<std::filesystem::path, Variables> tables;
        // A table is read once for each fetched file and then kept, even when reading it failed. A
        // file under another path is read anew.
        auto [known, isNew] = tables.try_emplace(fetched->second);
        if (isNew) known->second = ReadTable(path);
        // An empty entry counts as missing and leads on to our own texts.
        if (auto text = known->second.find(entry); text != known->second.end() && !text->second.empty()) return text->second;
    }
    return Translated(english, context);
}

std::string Upper(const std::string& text) {
    // Works on UTF-8 as a whole, not byte by byte, and the length may change: "ß" becomes "SS".
    char* upper = g_utf8_strup(text.data(), gssize(text.size()));
    std::string result = upper;
    g_free(upper);
    return result;
}

// Counts from 0 to fit the arrays of names: June is month 6 and gives 5.
static size_t MonthOf(std::chrono::sys_days date) { return unsigned(std::chrono::year_month_day(date).month()) - 1; }

std::string MonthAndDay(std::chrono::sys_days date) {
    unsigned day = unsigned(std::chrono::year_month_day(date).day());
    // The pattern itself is translated too, so a language can put the day before the month.
    return Filled("{month} {day}", {{"month", Translated(MONTHS[MonthOf(date)], MONTH_BEFORE_A_DAY)}, {"day", std::to_string(day)}});
}

std::string ShortMonth(std::chrono::sys_days date) { return Translated(SHORT_MONTHS[MonthOf(date)], MONTH_IN_THREE_LETTERS); }
}
