// The language shown, and every text in it. English level texts stand in the level files, other English texts where they
// are shown. A further language begins with texts/ar/Texts.yaml, which has those English texts and what they are called
// there, and has one more file per table: texts/ar/MainLevelsStringTable.yaml, and so on, with the entries named below.
//
// Texts on screens and in scenes are translated when they are drawn, so a screen says `label: "PLAY {level}"` in English,
// and its code  levelText->SetVariable("level", "12").
#pragma once
#include <chrono>
#include <string>
#include <vector>

#include "game/play/LevelTypes.h"

namespace LocalizationHelper {
void Init();                                 // shows all texts in the language that was chosen
std::string SavedLanguageCode();             // the machine's language until one was chosen
void ChangeLanguage(const std::string& languageCode);

std::string GetQuestion(const std::string& levelID, const std::string& english);  // "question_{0}"
std::vector<std::string> GetLocalizedHintList(const std::string& levelID);  // "hint_{0}_{1}"
std::string GetLocalizedEndText(const std::string& levelID);     // "end_{0}"; empty when there is none
std::string Translated(const std::string& english);
std::string Upper(const std::string& text);
std::string MonthAndDay(std::chrono::sys_days date);             // "June 13"
std::string ShortMonth(std::chrono::sys_days date);              // "Jun"
// Of another table; the English text, if any, when there is no such entry.
std::string FromTable(const std::string& table, const std::string& entry, const std::string& english = "");
}
