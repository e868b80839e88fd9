// The language shown, and every text in it. English level texts stand in the level files, other English texts where they
// are shown. A further language is a folder like texts/ar with one file per table: Texts.yaml has those English texts and what
// they are called there, and `language`, its own name; MainLevelsStringTable.yaml, DailyLevelsStringTable.yaml and
// MasterLevelsStringTable.yaml hold what game/play/LevelTexts.h tells. It can be chosen as soon as all of them are there.
//
// Texts on screens and in scenes are translated when they are drawn, so a screen says `label: "PLAY {level}"` in English,
// and its code  levelText->SetVariable("level", "12").
#pragma once
#include <chrono>
#include <string>
#include <vector>

namespace LocalizationHelper {
void Init();                                 // shows all texts in the language that was chosen
std::vector<std::string> Languages();        // the codes of English and all that can be chosen
std::string OwnName(const std::string& code);  // "Deutsch"
std::string MachineLanguage();               // its code
std::string SavedLanguageCode();             // the machine's language until one was chosen
void ChangeLanguage(const std::string& languageCode);

std::string Translated(const std::string& english);
std::string Upper(const std::string& text);
std::string MonthAndDay(std::chrono::sys_days date);             // "June 13"
std::string ShortMonth(std::chrono::sys_days date);              // "Jun"
// Of another table; the English text, if any, when there is no such entry.
std::string FromTable(const std::string& table, const std::string& entry, const std::string& english = "");
}
