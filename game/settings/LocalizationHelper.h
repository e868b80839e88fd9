// The language shown, and every text in it.
//
// English stands where it is said: in levels, screens and code. What it is called elsewhere stands in texts/de.po and its
// like, which texts/README.md explains; what is missing there stays English. Texts on screens and in scenes are translated when
// they are drawn, so a screen says `label: "PLAY {level}"` in English, and its code  levelText->SetVariable("level", "12").
#pragma once
#include <array>
#include <chrono>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace LocalizationHelper {
void Init();                                 // shows all texts in the language that was chosen
std::vector<std::string> Languages();        // the codes of English and all that can be chosen
std::string OwnName(const std::string& code);  // "Deutsch"
std::filesystem::path FileOf(const std::string& code);  // its catalogue
std::string MachineLanguage();               // its code
std::string SavedLanguageCode();             // the machine's language until one was chosen
void ChangeLanguage(const std::string& languageCode);
void Show(const std::string& languageCode);  // until the game ends, without a choice of the player
std::string Shown();                         // its code

// For texts that are put together by code. A word with several meanings has a context: "May" is a month.
std::string Translated(const std::string& english, const std::string& context = "");
// Fills {count} and its like, in the form that goes with the number: "1 lamp", "2 lamps".
using Variables = std::map<std::string, std::string>;
std::string Filled(const std::string& english, const Variables& variables);
std::string Upper(const std::string& text);
constexpr std::array MONTHS{"January", "February", "March", "April", "May", "June", "July", "August", "September", "October", "November", "December"};
constexpr std::array SHORT_MONTHS{"Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
constexpr const char *MONTH_BEFORE_A_DAY = "month before a day", *MONTH_IN_THREE_LETTERS = "month in three letters";
std::string MonthAndDay(std::chrono::sys_days date);             // "June 13"
std::string ShortMonth(std::chrono::sys_days date);              // "Jun"
// Of a table that a server may have sent, or of our own texts; the English text when neither has such an entry.
std::string FromTable(const std::string& table, const std::string& entry, const std::string& english, const std::string& context);
}
