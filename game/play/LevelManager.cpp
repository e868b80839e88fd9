/*
 * Takes a level from its number to its result and on to what follows. StartLevelAsync fetches the
 * file, Load swaps the scene and Begin lets it run; LevelBase::OnFinished then reaches
 * FinishLevel, which hands over to Succeed, FailAndRestart or Skip. The suppliers are shared by
 * the whole program, and the current type decides which of them answers when none is named. The
 * flag IsCurrentLevelPlaying is on only between Begin and unloading, and results outside that time
 * are ignored.
 */
#include "game/play/LevelManager.h"

#include "engine/Store.h"
#include "engine/draw/Window.h"
#include "engine/ui/Widgets.h"
#include "game/play/GameplayLayout.h"
#include "game/play/Level.h"
#include "game/play/LevelFile.h"
#include "game/play/LevelMenuLayout.h"
#include "game/play/LevelParametersCalculator.h"
#include "game/settings/FRCController.h"
#include "game/shop/EconomyManager.h"
#include "game/shop/Owed.h"
#include "game/ui/NoInternetConnectionPopup.h"
#include "game/ui/TaskOverlay.h"
#include "services/ContentCatalogDependencyDownloadManager.h"

COMPONENT(LevelManager)

static const char* const MANIPULATE_LEVEL_ORDER_KEY = "com.dravik.shouldManipulateLevelOrder";
static const char* const MASTER_REWARD_CLAIMED_KEY = "com.dravik.masterRewardClaimed";

struct Suppliers {
    MainLevelSupplier main;
    DailyLevelSupplier daily;
    MasterLevelSupplier master;
};
// Made at the first call, so the suppliers can be asked before a LevelManager exists.
static Suppliers& All() {
    static Suppliers suppliers;
    return suppliers;
}

LevelSupplier& LevelManager::GetLevelSupplier(Type type) {
    switch (type.value_or(CurrentLevelType)) {
    case LevelType::Daily: return All().daily;
    case LevelType::Master: return All().master;
    default: return All().main;
    }
}
DailyLevelSupplier& LevelManager::Daily() { return All().daily; }

// The daily type has no end, and no reached level either: its numbers wrap round, so that its checks are always passed.
int LevelManager::HighestCompletedLevelNo(Type type) { return int(uint32_t(ReachedLevelNo(type)) - 1u); }
// With 150 levels this is true once the reached number is 151. The sum is unsigned because the
// count of a type without end may be the largest int, where adding 1 to an int would be undefined.
bool LevelManager::IsAllLevelsCompleted(Type type) {
    return !GetLevelSupplier(type).IsEmpty() && ReachedLevelNo(type) == int(uint32_t(TotalLevelCount(type)) + 1u);
}

// The flag must be tested first: it goes on after a level is loaded and off before its scene is
// unloaded, so the pointers behind it are followed only in between.
bool LevelManager::IsLevelRunning() { return IsCurrentLevelPlaying && !s_instance->_level->root->Get<LevelBase>()->IsOver; }

bool LevelManager::IsMasterRewardClaimed() { return Store::Has(MASTER_REWARD_CLAIMED_KEY); }
void LevelManager::ClaimMasterReward(int bulbs) { EconomyManager::PayOnce(MASTER_REWARD_CLAIMED_KEY, bulbs); }

void LevelManager::OnCreate() {
    s_instance = this;
    Owed::PayAll();                              // the game was ended before the player had it
    _finishListener = LevelBase::OnFinished += [](LevelFinishStatus status, Vec2 iconPosition) { FinishLevel(status, iconPosition); };

    // Whoever begins with this rule in force keeps the order that it makes.
    All() = {};
    // The suppliers were just replaced by new ones, which drops any order and counts set up by an
    // earlier LevelManager.
    auto& main = All().main;
    if (!main.CanManipulateLevelOrder()) return;
    // A reached number of 1 means nothing has been completed or skipped yet. The key stays stored,
    // so the order holds at later starts too; a player with progress but no key keeps the plain
    // order, since the stored progress is kept by position.
    if (main.ReachedLevelNo() == 1) {
        Store::Set(MANIPULATE_LEVEL_ORDER_KEY, 1);
        Store::Save();
    }
    if (Store::Has(MANIPULATE_LEVEL_ORDER_KEY)) main.ManipulateLevelOrder();
}

// With s_instance null, StartLevel, FinishLevel and ReturnHomepage do nothing.
void LevelManager::OnDestroy() {
    LevelBase::OnFinished -= _finishListener;
    s_instance = nullptr;
    IsCurrentLevelPlaying = false;
    CurrentLevelType = LevelType::Main;
}

void LevelManager::StartReachedLevel() {
    // When all are done this is one more than there are, so there is nothing to start and the grid
    // opens instead.
    int next = ReachedLevelNo();
    if (next > TotalLevelCount()) s_instance->OpenGrid(false, false);
    else StartLevel(next);
}

Task<> LevelManager::OpenGrid(bool isMaster, bool returnsHome) { co_await LevelMenuLayout::InitializeAndNavigateAsync(isMaster, returnsHome); }

// What is on the device never waits: its update counts from the next time on.
Task<bool> LevelManager::Download(const std::string& scenePath, TaskOverlay* overlay) {
    using namespace ContentCatalogDependencyDownloadManager;
    DownloadLevel(scenePath);
    // Null means there is nothing to wait for, and the result is then true.
    auto download = IsHere(scenePath) ? nullptr : GetDownloadInfo(scenePath);
    overlay->canBeLeft = true;
    // Leaving the overlay ends the wait while the download is still in progress, so the result is
    // false.
    while (download && download->operationResult == OperationResult::InProgress && !overlay->wasLeft) {
        overlay->UpdateProgress(download->progress);
        co_await NextFrame();
    }
    co_return !download || download->operationResult == OperationResult::Succeeded || download->operationResult == OperationResult::NothingToDownload;
}

// Fetches, loads and begins a level. Whichever way it goes, the overlay is hidden and _isStarting
// is cleared before the outcome is dealt with; otherwise no further level could be started.
Task<> LevelManager::StartLevelAsync(int levelNo, LevelType levelType) {
    if (_isStarting) co_return;
    if (levelNo < 1 || levelNo > TotalLevelCount(levelType)) {
        Log::Error("LevelNo is invalid!");
        co_return;
    }
    _isStarting = true;
    // Set before the download because GetLevelSupplier() below goes by the current type; the old
    // one is kept to be put back when the start fails.
    LevelType typeBefore = std::exchange(CurrentLevelType, levelType);
    auto* overlay = co_await UIManager::GetUIAsync<TaskOverlay>();
    overlay->Show();
    bool isThere = co_await Download(LevelFile::PathOf(GetLevelSupplier().GetLevelID(levelNo)), overlay);
    std::string trouble;
    if (isThere) {
        try {
            co_await Load(levelNo);
        } catch (const std::exception& e) {
            // Only the text is carried out of the handler, since a coroutine may not co_await
            // inside a catch block.
            trouble = e.what();
        }
    }
    overlay->Hide();
    _isStarting = false;
    if (isThere && trouble.empty()) {
        Begin();
        co_return;
    }
    SetLevelType(typeBefore);
    if (!isThere) {
        // A player who left the overlay gets no message about the connection.
        if (overlay->wasLeft) co_return;
        Log::Error("Dependency Download Failed!");
        co_await NoInternetConnectionPopup::InitializeAndShowAsync();
    } else {
        Log::Error(trouble);
        Notice::Show("This level could not be opened.");
        // Load unloads the previous level first, so there may be no level to fall back to.
        co_await GoHome();
    }
}

Task<> LevelManager::Load(int levelNo) {
    co_await UnloadLevelSceneAsync();
    std::string levelID = GetLevelSupplier().GetLevelID(levelNo);
    ContentCatalogDependencyDownloadManager::Open(LevelFile::PathOf(levelID), [&] { _level = LoadLevel(levelID); });
    _level->isFrozen = true;  // its own time begins when the player sees it

    // Set only after the scene has loaded, so a scene that fails to load leaves the previous
    // number and identifier in place.
    CurrentLevelNo = levelNo;
    CurrentLevelID = levelID;
    auto* gameplay = co_await UIManager::GetUIAsync<GameplayLayout>();
    gameplay->Init();
    co_await gameplay->NavigateFromActiveLayoutAsync();
    _level->root->Get<LevelBase>()->Initialize(gameplay->QuestionTmp());
}

// Runs after the overlay is hidden, so that loading does not count as playing time. The calculator
// is reset before OnLevelStarted tells the others.
void LevelManager::Begin() {
    _level->isFrozen = false;
    Input::HoldPhone(Orientation::Upright);  // however the last level was played
    IsCurrentLevelPlaying = true;
    LevelParametersCalculator::OnLevelStarted();
    OnLevelStarted(CurrentLevelNo);
    GetLevelSupplier().SendLevelStartEvent(CurrentLevelNo);
    OnBegun();
}

Task<> LevelManager::UnloadLevelSceneAsync() {
    // Cleared before the scene goes, so that a result told during unloading is ignored by
    // FinishLevel.
    IsCurrentLevelPlaying = false;
    if (_level) {
        Window::Dissolve();
        // _level is emptied before the scene is unloaded, so it never points to a scene that is
        // gone.
        UnloadScene(std::exchange(_level, nullptr));
        co_await NextFrame();
    }
    successIcon->Hide();
    failIcon->Hide();
}

void LevelManager::FinishLevel(LevelFinishStatus status, Vec2 iconPosition) {
    if (!s_instance || !IsCurrentLevelPlaying) return;
    Scene::Busy busy(s_instance->object->scene);  // what begins here outlives the level
    // Settled first, so that the listeners of OnLevelFinished read the time of this level and not
    // of the one before.
    LevelParametersCalculator::SettleDuration();
    switch (status) {
    case LevelFinishStatus::Success: s_instance->_result = s_instance->Succeed(iconPosition); break;
    case LevelFinishStatus::Fail: s_instance->_result = s_instance->FailAndRestart(iconPosition); break;
    case LevelFinishStatus::Skip: s_instance->_result = s_instance->Skip(); break;
    }
    OnLevelFinished(CurrentLevelNo, status);
}

void LevelManager::ShowResult(SceneObject* icon, const SoundGroup& sound, Vec2 iconPosition) {
    sound.Play();
    icon->SetWorldAt(iconPosition);
    icon->Show();
    UIManager::SetDisablerOverlay(true);
}

// Records the win, shows the icon for 1.5 seconds, unloads the level and leads on. The level is
// recorded before the wait, so ending the game meanwhile does not lose it.
Task<> LevelManager::Succeed(Vec2 iconPosition) {
    bool isFirst = false;
    {
        Store::OneWrite together;                // a day that counts as won is paid, too
        isFirst = GetLevelSupplier().SucceedLevel(CurrentLevelNo);
        // Winning the same day again owes nothing.
        if (isFirst && CurrentLevelType == LevelType::Daily) Owed::Set(Debt::Day, FRCController::DailyDefaultBulbAmount());
    }
    ShowResult(successIcon, successSFX, iconPosition);
    co_await Seconds(1.5);
    co_await UnloadLevelSceneAsync();
    co_await LeadOn(LevelFinishStatus::Success, isFirst);
}

Task<> LevelManager::FailAndRestart(Vec2 iconPosition) {
    ShowResult(failIcon, failSFX, iconPosition);
    co_await Seconds(1.5);
    failIcon->Hide();
    // ShowResult blocked input; it must be given back before the level starts again.
    UIManager::SetDisablerOverlay(false);
    RestartLevel();
}

Task<> LevelManager::Skip() {
    // The number is read before unloading, and no icon is shown for a skip.
    bool isFirst = GetLevelSupplier().SkipLevel(CurrentLevelNo);
    co_await UnloadLevelSceneAsync();
    co_await LeadOn(LevelFinishStatus::Skip, isFirst);
}

Task<> LevelManager::GoHome() {
    // Without this, a result still waiting out its 1.5 seconds would go on and lead the player
    // away from home.
    _result.Cancel();
    co_await UnloadLevelSceneAsync();
    ContentCatalogDependencyDownloadManager::Open("", [] {});  // what was fetched for a level changes no screen
    auto* home = co_await UIManager::GetUIAsync<LayoutBase>(UIControllerId::HomeLayout);
    co_await home->NavigateFromActiveLayoutAsync();
}
