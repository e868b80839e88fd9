// The language shown, and every text in it. English level texts stand in the level files, other English texts where they
// are shown. A further language begins with texts/ar/Texts.yaml, which has those English texts and what they are called
// there, and has one more file per table: texts/ar/MainLevelsStringTable.yaml, and so on; what these hold, game/play/LevelTexts.h
// tells.
//
// Texts on screens and in scenes are translated when they are drawn, so a screen says `label: "PLAY {level}"` in English,
// and its code  levelText->SetVariable("level", "12").
#pragma once
#include <chrono>
#include <string>

namespace LocalizationHelper {
void Init();                                 // shows all texts in the language that was chosen
std::string SavedLanguageCode();             // the machine's language until one was chosen
void ChangeLanguage(const std::string& languageCode);

std::string Translated(const std::string& english);
std::string Upper(const std::string& text);
std::string MonthAndDay(std::chrono::sys_days date);             // "June 13"
std::string ShortMonth(std::chrono::sys_days date);              // "Jun"
// Of another table; the English text, if any, when there is no such entry.
std::string FromTable(const std::string& table, const std::string& entry, const std::string& english = "");
}
