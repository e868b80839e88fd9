#include "game/play/LevelCatalogues.h"

#include <climits>

#include "engine/Log.h"
#include "engine/Store.h"
#include "game/play/LevelFile.h"
#include "game/play/LevelParametersCalculator.h"
#include "game/settings/FRCController.h"
#include "game/shop/EconomyManager.h"
#include "services/FirebaseManager.h"
#include "services/NtpTimeProvider.h"
#include "services/Protected.h"
#include "services/ReadJson.h"

using SettingsStoreExtensions::GetFromSettingsStore;
using SettingsStoreExtensions::SetToSettingsStore;

// Sums that leave the range of an int come back at its other end; what asks for the daily type counts on it.
static int Wrapped(int64_t sum) { return int(uint32_t(sum)); }

std::pair<LevelType, int> AllLevelsInfoAsset::SplitLevelTypeAndIDNo(const std::string& levelID) {
    LevelType type = levelID.starts_with('d') ? LevelType::Daily : levelID.starts_with('m') ? LevelType::Master : LevelType::Main;
    std::string number = levelID.substr(type == LevelType::Main ? 0 : 1);
    if (!number.empty() && number.size() < 9 && number.find_first_not_of("0123456789") == std::string::npos) return {type, std::stoi(number)};
    Log::Error("SplitLevelTypeAndIDNo --> levelID format is wrong!");
    return {LevelType::Main, 0};
}

int LevelSupplier::TotalLevelCount() const {
    if (!_levelCount) {
        int count = 0;
        while (LevelFile::Exists(LevelSupplier::GetLevelID(count + 1))) ++count;
        _levelCount = count;
    }
    return *_levelCount;
}

std::string LevelSupplier::GetLevelID(int levelNo) const {
    auto moved = _levelOrder.find(levelNo);
    return LevelFile::IdOf(_type, moved == _levelOrder.end() ? levelNo : moved->second);
}

int LevelSupplier::ReachedLevelIndex() const { return GetFromSettingsStore(Key("reachedLevelIndex"), 0); }
int LevelSupplier::ReachedLevelNo() const { return std::min(Wrapped(int64_t(ReachedLevelIndex()) + 1), Wrapped(int64_t(TotalLevelCount()) + 1)); }

bool LevelSupplier::IsLevelCompletedBefore(int levelNo) const {
    return levelNo != ReachedLevelIndex() + 1 || levelNo > TotalLevelCount();
}

static std::string SkippedLevel(int levelNo) { return "skippedLevel_" + std::to_string(levelNo); }
static std::string LikeOfLevel(int levelNo) { return "levelLikeStatus_" + std::to_string(levelNo); }
static std::string HintOfLevel(int levelNo, int hintNo) { return "unlockedHint_" + std::to_string(levelNo) + "_" + std::to_string(hintNo); }

bool LevelSupplier::IsLevelSkipped(int levelNo) const { return Store::Has(Key(SkippedLevel(levelNo))); }
LikeStatus LevelSupplier::GetLevelLikeStatus(int levelNo) const { return LikeStatus(Store::GetInt(Key(LikeOfLevel(levelNo)))); }
bool LevelSupplier::IsHintUnlocked(int levelNo, int hintNo) const { return Store::Has(Key(HintOfLevel(levelNo, hintNo))); }

bool LevelSupplier::IncreaseReachedLevelIndex(int levelNo) {
    bool isFirst = !IsLevelCompletedBefore(levelNo);
    if (isFirst) {
        SetToSettingsStore(ReachedLevelIndex() + 1, Key("reachedLevelIndex"));
        OnLevelCompletedFirstTime(levelNo);
    }
    Store::Save();
    return isFirst;
}

bool LevelSupplier::SucceedLevel(int levelNo) {
    SendLevelCompleteEvent(levelNo);
    Store::Remove(Key(SkippedLevel(levelNo)));
    return IncreaseReachedLevelIndex(levelNo);
}

bool LevelSupplier::SkipLevel(int levelNo) {
    // A level that was won before keeps its mark.
    if (!IsLevelCompletedBefore(levelNo)) Store::Set(Key(SkippedLevel(levelNo)), 1);
    SendLevelSkipEvent(levelNo);
    return IncreaseReachedLevelIndex(levelNo);
}

void LevelSupplier::SetLevelLikeStatus(int levelNo, LikeStatus status) {
    if (status == LikeStatus::None) return;
    Store::Set(Key(LikeOfLevel(levelNo)), int(status));
    Store::Save();
    SendLevelLikeStatusEvent(levelNo, status);
}

void LevelSupplier::UnlockHint(int levelNo, int hintNo) {
    Store::Set(Key(HintOfLevel(levelNo, hintNo)), 1);
    Store::Save();
    SendUseHintEvent(levelNo);
}

MainLevelSupplier::MainLevelSupplier() : LevelSupplier("MainLevelSupplier", LevelType::Main) {
    for (int position = 531; position <= 580; ++position) _levelOrder[position] = position + 70;
}

bool MainLevelSupplier::CanManipulateLevelOrder() const { return TotalLevelCount() >= 550; }

void MainLevelSupplier::ManipulateLevelOrder() {
    auto old = _levelOrder;
    auto before = [&](int position) { return old.contains(position) ? old[position] : position; };
    for (int n = 501; n <= 550; ++n) _levelOrder[n - 450] = before(n);
    for (int n = 101; n <= 550; ++n) _levelOrder[n] = before(n - 50);
}

DailyLevelSupplier::DailyLevelSupplier() : LevelSupplier("DailyLevelSupplier", LevelType::Daily) {}

static const char* const LAST_COMPLETED_DAILY_KEY = "dravik.vtLegacy.lastCompletedDailyNo";
constexpr std::chrono::sys_days FIRST_DAILY_DATE = std::chrono::year(2024) / 6 / 13;

int DailyLevelSupplier::TotalLevelCount() const { return INT_MAX; }
// A day that hasn't come yet was won while the clock was wrong, and counts for nothing.
bool DailyLevelSupplier::IsLevelCompletedBefore(int levelNo) const {
    int last = GetFromSettingsStore(LAST_COMPLETED_DAILY_KEY, 0);
    return last >= levelNo && last <= GetTodayDailyNo();
}
void DailyLevelSupplier::OnLevelCompletedFirstTime(int levelNo) { SetToSettingsStore(levelNo, LAST_COMPLETED_DAILY_KEY); }

std::string DailyLevelSupplier::GetLevelID(int levelNo) const {
    std::string data = FRCController::DailyManipulationData().Value();
    if (data != "{}") {
        auto json = ReadJson(data);
        if (json.is_object() && json["dailyManipulationData"].is_array())
            for (auto& pair : json["dailyManipulationData"])
                if (pair.is_object() && pair.value("dailyNo", nlohmann::json()) == levelNo && pair["levelID"].is_string()) {
                    auto [type, number] = AllLevelsInfoAsset::SplitLevelTypeAndIDNo(pair["levelID"]);
                    if (std::string id = LevelFile::IdOf(type, number); LevelFile::Exists(id)) return id;
                }
    }
    int count = UniqueLevelCount();
    return LevelSupplier::GetLevelID(count ? Wrapped(int64_t(levelNo) - 1) % count + 1 : levelNo);
}

DailyLevelSupplier::Days DailyLevelSupplier::GetDailyDate(int dailyNo) const {
    return FIRST_DAILY_DATE + std::chrono::days(int64_t(dailyNo) - 1);
}

int DailyLevelSupplier::GetTodayDailyNo() const {
    return int(std::chrono::duration_cast<std::chrono::days>(NtpTimeProvider::UtcNow() - FIRST_DAILY_DATE).count()) + 1;
}

bool DailyLevelSupplier::IsDailyCompletedToday() const { return IsLevelCompletedBefore(GetTodayDailyNo()); }

std::chrono::seconds DailyLevelSupplier::GetNextDailyTime() const {
    if (!IsDailyCompletedToday()) return {};
    return std::chrono::duration_cast<std::chrono::seconds>(GetDailyDate(GetTodayDailyNo() + 1) - NtpTimeProvider::UtcNow());
}

std::string DailyLevelSupplier::GetDateAsEventString(int levelNo) const {
    std::chrono::year_month_day date(GetDailyDate(levelNo));
    char text[32];
    std::snprintf(text, sizeof text, "%02u/%02u/%04d", unsigned(date.month()), unsigned(date.day()), int(date.year()));
    return text;
}

// What the game tells of levels. Most events come twice: once with the level in the name, once with it as a parameter.
static std::string FourDigits(int levelNo) {
    char text[16];
    std::snprintf(text, sizeof text, "%04d", levelNo);
    return text;
}
using FirebaseEventManager::SendEvent;
static const char* Thumbs(LikeStatus status) { return status == LikeStatus::Like ? "c_thumbs_up" : "c_thumbs_down"; }

void MainLevelSupplier::SendLevelStartEvent(int levelNo) const {
    SendEvent("c_start_level_" + FourDigits(levelNo));
    SendEvent("c_start_level", {{"level", FourDigits(levelNo)}, {"levelID", GetLevelID(levelNo)}, {"total_bulb", int64_t(EconomyManager::BulbCount())}});
}
void MainLevelSupplier::SendLevelCompleteEvent(int levelNo) const {
    SendEvent("c_complete_level_total");
    SendEvent("c_complete_level_" + FourDigits(levelNo));
    SendEvent("c_complete_level", {{"level", FourDigits(levelNo)}, {"levelID", GetLevelID(levelNo)},
                              {"duration", double(LevelParametersCalculator::DurationInSeconds())}, {"bulb_spent", int64_t(LevelParametersCalculator::BulbSpent())}});
}
void MainLevelSupplier::SendLevelSkipEvent(int levelNo) const {
    SendEvent("c_skip_level_" + FourDigits(levelNo));
    SendEvent("c_skip_level", {{"level", FourDigits(levelNo)}, {"levelID", GetLevelID(levelNo)}});
}
void MainLevelSupplier::SendLevelLikeStatusEvent(int levelNo, LikeStatus status) const {
    SendEvent(std::string(Thumbs(status)) + "_level_" + FourDigits(levelNo));
    SendEvent(Thumbs(status), {{"level", FourDigits(levelNo)}, {"levelID", GetLevelID(levelNo)}});
}
void MainLevelSupplier::SendUseHintEvent(int levelNo) const {
    SendEvent("c_hint_level_" + FourDigits(levelNo));
    SendEvent("c_hint", {{"level", FourDigits(levelNo)}, {"levelID", GetLevelID(levelNo)}});
}

void DailyLevelSupplier::SendLevelStartEvent(int levelNo) const {
    SendEvent("c_start_daily_level_" + GetDateAsEventString(levelNo));
    SendEvent("c_start_daily_level", {{"level", FourDigits(levelNo)}});
}
void DailyLevelSupplier::SendLevelCompleteEvent(int levelNo) const {
    SendEvent("c_complete_daily_level_total");
    SendEvent("c_complete_daily_level_" + GetDateAsEventString(levelNo));
}
void DailyLevelSupplier::SendLevelLikeStatusEvent(int levelNo, LikeStatus status) const {
    std::string name = std::string(Thumbs(status)) + "_daily_level";
    SendEvent(name + "_" + GetDateAsEventString(levelNo));
    SendEvent(name, {{"level", FourDigits(levelNo)}});
}
void DailyLevelSupplier::SendUseHintEvent(int levelNo) const { SendEvent("c_hint_daily_level_" + GetDateAsEventString(levelNo)); }

void MasterLevelSupplier::SendLevelStartEvent(int levelNo) const {
    SendEvent("c_start_master_level_" + FourDigits(levelNo));
    SendEvent("c_start_master_level", {{"level", FourDigits(levelNo)}, {"total_bulb", int64_t(EconomyManager::BulbCount())}});
}
void MasterLevelSupplier::SendLevelCompleteEvent(int levelNo) const {
    SendEvent("c_complete_master_level_total");
    SendEvent("c_complete_master_level_" + FourDigits(levelNo));
    SendEvent("c_complete_master_level", {{"level", FourDigits(levelNo)}, {"duration", double(LevelParametersCalculator::DurationInSeconds())},
                                     {"bulb_spent", int64_t(LevelParametersCalculator::BulbSpent())}});
}
void MasterLevelSupplier::SendLevelSkipEvent(int levelNo) const {
    SendEvent("c_skip_master_level_" + FourDigits(levelNo));
    SendEvent("c_skip_master_level", {{"level", FourDigits(levelNo)}});
}
void MasterLevelSupplier::SendLevelLikeStatusEvent(int levelNo, LikeStatus status) const {
    std::string name = std::string(Thumbs(status)) + "_master_level";
    SendEvent(name + "_" + FourDigits(levelNo));
    SendEvent(name, {{"level", FourDigits(levelNo)}});
}
void MasterLevelSupplier::SendUseHintEvent(int levelNo) const {
    SendEvent("c_hint_master_level_" + FourDigits(levelNo));
    SendEvent("c_hint_master_level", {{"level", FourDigits(levelNo)}});
}
