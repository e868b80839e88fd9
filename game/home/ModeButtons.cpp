/*
 * Draws the buttons for main, daily and master levels and starts what they stand for. OnShown
 * reads the progress anew and sets texts and icons to fit; OnClick goes on or, for a kind that is
 * still locked, shows a warning with the level needed. The daily button also watches the date and
 * runs a countdown that makes it ready again. Its start passes through two waits, first for the
 * date and then for the remote config, and ends in a popup if either fails.
 */
#include "game/home/ModeButtons.h"

#include "game/home/MasterLevelsLayout.h"
#include "game/play/LevelManager.h"
#include "game/play/LevelMenuLayout.h"
#include "game/settings/LocalizationHelper.h"
#include "game/ui/NoInternetConnectionPopup.h"
#include "game/ui/TaskOverlay.h"
#include "game/ui/UnlockWarningPopup.h"
#include "services/FirebaseRemoteConfigManager.h"
#include "services/NtpTimeProvider.h"

COMPONENT(MainLevelsButton)
COMPONENT(DailyTimer)
COMPONENT(DailyLevelsButton)
COMPONENT(MasterLevelsButton)

static void TrySetActive(Thing thing, bool isActive) {
    if (thing) thing->SetShown(isActive);
}

void MainLevelsButton::OnShown() {
    int total = LevelManager::TotalLevelCount(), completed = LevelManager::HighestCompletedLevelNo();
    levelText->Set(completed < total ? "PLAY {level}" : "ALL WON!");
    levelText->SetVariable("level", std::to_string(LevelManager::ReachedLevelNo()));
    // Cut to the total: a highest level of 503 with 500 in all reads 500/500.
    levelProgressText->Set(std::to_string(std::min(completed, total)) + "/" + std::to_string(total));
}

void MainLevelsButton::OnClick() {
    ButtonBase::OnClick();
    LevelManager::StartReachedLevel();
}

// Daily levels.

void DailyTimer::Initialize(std::chrono::seconds time, std::function<void()> onTimeUp) {
    // Zero or less closes the timer without calling onTimeUp.
    if (time.count() <= 0) return Close();
    _timeCounter = 0;
    _remainingTime = time;
    _onTimeUp = std::move(onTimeUp);
    timerText->Set(ClockText(double(time.count())));
    object->Show();
}

void DailyTimer::OnFrame() {
    _timeCounter += Time::realDelta;
    if (_timeCounter < 1) return;
    // Whole seconds are taken off and the rest is kept: after a frame of 2.3 seconds the clock
    // drops by 2, and 0.3 counts towards the next.
    float whole = std::floor(_timeCounter);
    _timeCounter -= whole;
    _remainingTime -= std::chrono::seconds(int(whole));
    timerText->Set(ClockText(double(_remainingTime.count())));
    if (_remainingTime.count() > 0) return;
    // Close follows the callback, so a callback that started the timer anew would see it hidden at
    // once.
    if (_onTimeUp) _onTimeUp();
    Close();
}

void DailyLevelsButton::OnCreate() {
    ButtonBase::OnCreate();
    _listener = NtpTimeProvider::OnDateSynchronized += [this] { UpdateDateText(); };
}
void DailyLevelsButton::OnDestroy() { NtpTimeProvider::OnDateSynchronized -= _listener; }

void DailyLevelsButton::UpdateDateText() {
    auto today = std::chrono::floor<std::chrono::days>(NtpTimeProvider::Today());
    if (dateText) dateText->Set(LocalizationHelper::Upper(LocalizationHelper::MonthAndDay(today)));
    if (dayText) dayText->Set(std::to_string(unsigned(std::chrono::year_month_day(today).day())));
    if (monthText) monthText->Set(LocalizationHelper::ShortMonth(today));
}

void DailyLevelsButton::SetReady(bool isReady) {
    TrySetActive(readyText, isReady);
    readyIcon->SetShown(isReady);
    completedIcon->SetShown(!isReady);
}

// At midnight there is a new one.
void DailyLevelsButton::OnFrame() {
    if ((_untilLook -= Time::realDelta) > 0) return;
    _untilLook = 1;
    // Looks once a second. A new day, or a clock corrected to another date, redraws the whole
    // button, while the listener from OnCreate changes only the date texts.
    if (_today != NtpTimeProvider::Today()) OnShown();
}

void DailyLevelsButton::OnShown() {
    _today = NtpTimeProvider::Today();
    UpdateDateText();
    bool isOpen = LevelManager::IsDailyLevelCheckPassed();
    TrySetActive(lockText, !isOpen);
    lockIcon->SetShown(!isOpen);
    if (isOpen) {
        SetReady(!LevelManager::Daily().IsDailyCompletedToday());
        dailyTimer->Initialize(LevelManager::Daily().GetNextDailyTime(), [this] { SetReady(true); });
    } else {
        if (lockText) lockText->SetVariable("count", std::to_string(LevelManager::DAILY_UNLOCK_LEVEL_NO));
        TrySetActive(readyText, false);
        readyIcon->Hide();
        completedIcon->Hide();
        dailyTimer->Close();
    }
}

void DailyLevelsButton::OnClick() {
    ButtonBase::OnClick();
    if (LevelManager::IsDailyLevelCheckPassed()) StartDailyLevel();
    else UnlockWarningPopup::InitializeAndShowAsync(LevelManager::DAILY_UNLOCK_LEVEL_NO);
}

// Which level is today's, only the network can say for sure.
Task<> DailyLevelsButton::StartDailyLevel() {
    // A second tap during the wait for the clock ends here.
    if (std::exchange(_isStarting, true)) co_return;
    bool isDateKnown = co_await NtpTimeProvider::TrySynchronizeOnceAsync();
    _isStarting = false;
    if (!IsOn() || UIManager::ActivePopup() || Input::isLocked) co_return;  // the player has gone on meanwhile
    if (isDateKnown) {
        auto* overlay = co_await UIManager::GetUIAsync<TaskOverlay>();
        overlay->Show();
        co_await FirebaseRemoteConfigManager::InitAsync();
        overlay->Hide();
        if (FirebaseRemoteConfigManager::IsInitialized()) {
            LevelManager::StartDailyLevel();
            co_return;
        }
    }
    // Reached when the date or the config could not be had; the log tells which. Without a date
    // the config isn't even asked for.
    Log::Error(isDateKnown ? "FirebaseRemoteConfig is not initialized!" : "Date is not synchronized!");
    co_await NoInternetConnectionPopup::InitializeAndShowAsync();
}

// Master levels.

void MasterLevelsButton::OnShown() {
    bool isOpen = LevelManager::IsMasterLevelCheckPassed();
    TrySetActive(lockText, !isOpen);
    TrySetActive(levelText, isOpen);
    lockIcon->SetShown(!isOpen);
    if (lockText) lockText->SetVariable("count", std::to_string(LevelManager::MASTER_UNLOCK_LEVEL_NO));
    if (!levelText) return;
    bool isAllDone = LevelManager::IsAllLevelsCompleted(LevelType::Master);
    levelText->Set(isAllDone ? "All {level} won!" : "LEVEL {level}");
    // When all are won this is the total, as in "All 100 won!"; otherwise the level reached, as in
    // "LEVEL 7".
    levelText->SetVariable("level", std::to_string(isAllDone ? LevelManager::TotalLevelCount(LevelType::Master) : LevelManager::ReachedLevelNo(LevelType::Master)));
}

static Task<> OpenMasterLevels() {
    // Selected first, because the question below names no level type, and neither does
    // MasterLevelsLayout when it starts a level.
    LevelManager::SetLevelType(LevelType::Master);
    if (LevelManager::IsAllLevelsCompleted()) {
        co_await LevelMenuLayout::InitializeAndNavigateAsync(true, false);
    } else {
        auto* layout = co_await UIManager::GetUIAsync<MasterLevelsLayout>();
        co_await layout->NavigateFromActiveLayoutAsync();
    }
}

void MasterLevelsButton::OnClick() {
    ButtonBase::OnClick();
    if (LevelManager::IsMasterLevelCheckPassed()) OpenMasterLevels();
    else UnlockWarningPopup::InitializeAndShowAsync(LevelManager::MASTER_UNLOCK_LEVEL_NO);
}
