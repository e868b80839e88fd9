// Which level comes at which position, how many there are, and how far the player has got.
#pragma once
#include <chrono>
#include <map>
#include <optional>
#include <string>

#include "game/play/LevelTypes.h"

// A level number is a position in the play order of its type and keys everything that is stored; an identifier ("12",
// "d7", "m3") names the level that is played there.
namespace AllLevelsInfoAsset {
std::pair<LevelType, int> SplitLevelTypeAndIDNo(const std::string& levelID);
}

class LevelSupplier {
public:
    virtual ~LevelSupplier() = default;

    virtual int TotalLevelCount() const;                 // up to the first position without a level
    virtual std::string GetLevelID(int levelNo) const;
    virtual bool IsLevelCompletedBefore(int levelNo) const;

    int ReachedLevelIndex() const;                       // levels completed or skipped for the first time
    int ReachedLevelNo() const;                          // the next to play; one more than there are when all are done
    void CountTo(int levelNo) { _levelCount = std::max(LevelSupplier::TotalLevelCount(), levelNo); }  // for makers: some before it may be missing
    bool IsEmpty() const { return LevelSupplier::TotalLevelCount() == 0; }
    bool IsLevelSkipped(int levelNo) const;
    LikeStatus GetLevelLikeStatus(int levelNo) const;
    bool IsHintUnlocked(int levelNo, int hintNo) const;

    bool SucceedLevel(int levelNo);                      // both: whether that is the first time
    bool SkipLevel(int levelNo);
    void SetLevelLikeStatus(int levelNo, LikeStatus status);
    void UnlockHint(int levelNo, int hintNo);

    virtual void SendLevelStartEvent(int levelNo) const = 0;
    virtual void SendLevelCompleteEvent(int levelNo) const = 0;
    virtual void SendLevelSkipEvent(int levelNo) const = 0;
    virtual void SendLevelLikeStatusEvent(int levelNo, LikeStatus status) const = 0;
    virtual void SendUseHintEvent(int levelNo) const = 0;

protected:
    LevelSupplier(std::string name, LevelType type) : _name(std::move(name)), _type(type) {}
    virtual void OnLevelCompletedFirstTime(int) {}
    std::string Key(const std::string& what) const { return _name + "_dravik.vtLegacy." + what; }
    // Positions that play another level than the one of their own number.
    std::map<int, int> _levelOrder;

private:
    bool IncreaseReachedLevelIndex(int levelNo);
    std::string _name;                                   // begins the stored keys: never change it
    LevelType _type;
    mutable std::optional<int> _levelCount;
};

class MainLevelSupplier : public LevelSupplier {
public:
    MainLevelSupplier();
    void ManipulateLevelOrder();                         // positions 51 to 100 play 501 to 550, the others move back
    bool CanManipulateLevelOrder() const;                // all levels that it moves exist
    void SendLevelStartEvent(int levelNo) const override;
    void SendLevelCompleteEvent(int levelNo) const override;
    void SendLevelSkipEvent(int levelNo) const override;
    void SendLevelLikeStatusEvent(int levelNo, LikeStatus status) const override;
    void SendUseHintEvent(int levelNo) const override;
};

// One level a day, in a cycle. Its numbers are days, and have no end.
class DailyLevelSupplier : public LevelSupplier {
public:
    DailyLevelSupplier();
    using Days = std::chrono::sys_days;
    using Clock = std::chrono::system_clock;

    int TotalLevelCount() const override;
    std::string GetLevelID(int levelNo) const override;
    bool IsLevelCompletedBefore(int levelNo) const override;
    int UniqueLevelCount() const { return LevelSupplier::TotalLevelCount(); }

    Days GetDailyDate(int dailyNo) const;
    int GetTodayDailyNo() const;
    bool IsDailyCompletedToday() const;
    std::chrono::seconds GetNextDailyTime() const;       // zero while today's is still to be played
    std::string GetDateAsEventString(int levelNo) const;

    void SendLevelStartEvent(int levelNo) const override;
    void SendLevelCompleteEvent(int levelNo) const override;
    void SendLevelSkipEvent(int) const override {}
    void SendLevelLikeStatusEvent(int levelNo, LikeStatus status) const override;
    void SendUseHintEvent(int levelNo) const override;

private:
    void OnLevelCompletedFirstTime(int levelNo) override;
};

class MasterLevelSupplier : public LevelSupplier {
public:
    MasterLevelSupplier() : LevelSupplier("MasterLevelSupplier", LevelType::Master) {}
    void SendLevelStartEvent(int levelNo) const override;
    void SendLevelCompleteEvent(int levelNo) const override;
    void SendLevelSkipEvent(int levelNo) const override;
    void SendLevelLikeStatusEvent(int levelNo, LikeStatus status) const override;
    void SendUseHintEvent(int levelNo) const override;
};
