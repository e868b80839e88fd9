// Runs the life of a level: starts it by its number, and leads on when it has told its result. One of these stands in the
// game's own scene, LevelManager.yaml, with the icons that show a result. What lies between two levels, from the party on,
// stands in game/won/AfterLevel.cpp.
#pragma once
#include "engine/Engine.h"
#include "game/play/LevelCatalogues.h"
#include "game/ui/Screens.h"

class LevelManager : public Component {
public:
    static constexpr int DAILY_UNLOCK_LEVEL_NO = 10, MASTER_UNLOCK_LEVEL_NO = 50;

    static inline Event<int> OnLevelStarted;                         // it is playing now
    static inline Event<int, LevelFinishStatus> OnLevelFinished;

    // What is played. A level number is a position in the play order of its type.
    static inline int CurrentLevelNo = 0;
    static inline std::string CurrentLevelID;
    static inline LevelType CurrentLevelType = LevelType::Main;
    static inline bool IsCurrentLevelPlaying = false;

    // Without a type these speak of the current one.
    using Type = std::optional<LevelType>;
    static LevelSupplier& GetLevelSupplier(Type type = {});
    static DailyLevelSupplier& Daily();
    static int ReachedLevelNo(Type type = {}) { return GetLevelSupplier(type).ReachedLevelNo(); }
    static int HighestCompletedLevelNo(Type type = {});
    static int TotalLevelCount(Type type = {}) { return GetLevelSupplier(type).TotalLevelCount(); }
    static bool IsAllLevelsCompleted(Type type = {});                // never true of a type without levels
    static bool IsDailyLevelCheckPassed() { return HighestCompletedLevelNo() >= DAILY_UNLOCK_LEVEL_NO; }
    static bool IsMasterLevelCheckPassed() { return HighestCompletedLevelNo() >= MASTER_UNLOCK_LEVEL_NO; }
    static bool IsLevelRunning();                                    // it is being played, and neither won nor lost yet
    // Of the current level.
    static bool IsHintUnlocked(int hintNo) { return GetLevelSupplier().IsHintUnlocked(CurrentLevelNo, hintNo); }
    static void UnlockHint(int hintNo) { GetLevelSupplier().UnlockHint(CurrentLevelNo, hintNo); }
    static void SetLevelLikeStatus(LikeStatus status) { GetLevelSupplier().SetLevelLikeStatus(CurrentLevelNo, status); }

    static bool IsMasterRewardClaimed();
    static void ClaimMasterReward(int bulbs);                        // once

    static void SetLevelType(LevelType levelType) { CurrentLevelType = levelType; }
    // Each begins its work and returns. While one level is being started, a second start does nothing.
    static void StartLevel(int levelNo) { if (s_instance) s_instance->StartLevelAsync(levelNo, CurrentLevelType); }
    static void RestartLevel() { StartLevel(CurrentLevelNo); }
    static void StartDailyLevel() { s_instance->StartLevelAsync(Daily().GetTodayDailyNo(), LevelType::Daily); }
    static void StartReachedLevel();
    static void StartNextLevel();
    static Task<> GoOn();                                            // the next level, or what comes before it
    static void FinishLevel(LevelFinishStatus status, Vec2 iconPosition = {});
    static Task<> ReturnHomepage() { return s_instance ? s_instance->GoHome() : Task<>(); }

    FIELD(SceneObject*, successIcon) = nullptr;
    FIELD(SceneObject*, failIcon) = nullptr;
    FIELD(SoundGroup, successSFX, failSFX);
    void OnCreate() override;
    void OnDestroy() override;

private:
    static inline LevelManager* s_instance = nullptr;
    Task<> StartLevelAsync(int levelNo, LevelType levelType);
    Task<bool> Download(const std::string& scenePath, class TaskOverlay* overlay);
    Task<> Load(int levelNo);
    void Begin();
    void OnBegun();
    Task<> UnloadLevelSceneAsync();
    void ShowResult(SceneObject* icon, const SoundGroup& sound, Vec2 iconPosition);
    Task<> Succeed(Vec2 iconPosition);
    Task<> FailAndRestart(Vec2 iconPosition);
    Task<> Skip();
    Task<> LeadOn(LevelFinishStatus status, bool isLevelCompletedFirstTime);
    Task<> GoHome();
    Task<> OpenGrid(bool isMaster, bool returnsHome);

    bool _isStarting = false;
    Scene* _level = nullptr;
    Task<> _result;                          // leads on from the level that has ended
    Event<LevelFinishStatus, Vec2>::Id _finishListener;
};
