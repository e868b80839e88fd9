/*
 * Finds the translated question, hints and end text of a level. Each goes through OfLevel, which
 * picks the table by type and builds the keys; the English text comes from the caller or the
 * level's file.
 */
#include "game/play/LevelTexts.h"

#include "game/play/LevelCatalogues.h"
#include "game/play/LevelFile.h"
#include "game/settings/LocalizationHelper.h"

// Indexed by the value of LevelType, so the order must match.
static const char* const LEVEL_TABLES[] = {"MainLevelsStringTable", "DailyLevelsStringTable", "MasterLevelsStringTable"};

namespace LocalizationHelper {
// In a table level 12 and d12 are both 12; among our own texts they are question_12 and question_d12.
static std::string OfLevel(const std::string& levelID, const std::string& kind, const std::string& rest, const std::string& english) {
    // For the question of "d12" the table key is question_12 and our own key is question_d12.
    auto [type, number] = AllLevelsInfoAsset::SplitLevelTypeAndIDNo(levelID);
    return FromTable(LEVEL_TABLES[int(type)], kind + "_" + std::to_string(number) + rest, english, kind + "_" + levelID + rest);
}

std::string GetQuestion(const std::string& levelID, const std::string& english) { return OfLevel(levelID, "question", "", english); }

std::vector<std::string> GetLocalizedHintList(const std::string& levelID) {
    std::vector<std::string> hints = LevelFile::Load(levelID).hints;
    // Keys count hints from 1: the first of "d12" is hint_12_1 in its table.
    for (size_t i = 0; i < hints.size(); ++i) hints[i] = OfLevel(levelID, "hint", "_" + std::to_string(i + 1), hints[i]);
    return hints;
}

std::string GetLocalizedEndText(const std::string& levelID) { return OfLevel(levelID, "end", "", LevelFile::Load(levelID).end); }
}
