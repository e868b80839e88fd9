#include "game/play/LevelTexts.h"

#include "game/play/LevelCatalogues.h"
#include "game/play/LevelFile.h"
#include "game/settings/LocalizationHelper.h"

static const char* const LEVEL_TABLES[] = {"MainLevelsStringTable", "DailyLevelsStringTable", "MasterLevelsStringTable"};

namespace LocalizationHelper {
// The table and the number of a level's texts.
static std::pair<std::string, std::string> Place(const std::string& levelID) {
    auto [type, number] = AllLevelsInfoAsset::SplitLevelTypeAndIDNo(levelID);
    return {LEVEL_TABLES[int(type)], std::to_string(number)};
}

std::string GetQuestion(const std::string& levelID, const std::string& english) {
    auto [table, number] = Place(levelID);
    return FromTable(table, "question_" + number, english);
}

std::vector<std::string> GetLocalizedHintList(const std::string& levelID) {
    auto [table, number] = Place(levelID);
    std::vector<std::string> hints = LevelFile::Load(levelID).hints;
    for (size_t i = 0; i < hints.size(); ++i) hints[i] = FromTable(table, "hint_" + number + "_" + std::to_string(i + 1), hints[i]);
    return hints;
}

std::string GetLocalizedEndText(const std::string& levelID) {
    auto [table, number] = Place(levelID);
    return FromTable(table, "end_" + number, LevelFile::Load(levelID).end);
}
}
