// Countdowns with a name that outlive the game.
//
//     auto trial = DravikCountdownManager::CreateCountdown("no_interstitial_trial", std::chrono::minutes(5), true);
//     trial->OnEnd += [] { … };
//
// One goes by the clock, also while the game is closed; one that runs only in gameplay counts only while somebody plays.
// After a start of the game all that have time left go on, and who listens to one that has ended meanwhile is called at once.
#pragma once
#include <memory>

#include "engine/Event.h"
#include "services/TimeText.h"

enum class DravikCountdownStatus { NotInitialized, Ready, Started, Paused, Resumed, End, Deleted };

class DravikCountdown {
public:
    using Span = TimeText::Span;

    // Who begins to listen to what is so already is called at once, and not again.
    class StatusEvent {
    public:
        StatusEvent(const DravikCountdownStatus& now, DravikCountdownStatus status) : _now(now), _status(status) {}
        Event<>::Id operator+=(Event<>::Handler handler);
        void operator-=(const Event<>::Id& id) { _event -= id; }
    private:
        friend class DravikCountdown;
        const DravikCountdownStatus& _now;
        DravikCountdownStatus _status;
        Event<> _event;
    };
    // Who begins to listen hears at once how much is left.
    class TimeEvent : Event<Span> {
    public:
        explicit TimeEvent(const Span& now) : _now(now) {}
        Id operator+=(Handler handler);
        using Event::operator-=;
    private:
        friend class DravikCountdown;
        const Span& _now;
    };

    const std::string ID;
    const Span InitialDuration;
    const bool RunOnlyGameplay, UseUnscaledTime;

private:
    DravikCountdownStatus _status = DravikCountdownStatus::Ready;
    Span _remainingTime;
    std::optional<UtcTime> _endTime;             // none while it is paused

public:
    StatusEvent OnStart{_status, DravikCountdownStatus::Started}, OnPause{_status, DravikCountdownStatus::Paused};
    StatusEvent OnResume{_status, DravikCountdownStatus::Resumed}, OnEnd{_status, DravikCountdownStatus::End};
    TimeEvent OnRemainingTimeChange{_remainingTime};

    DravikCountdown(std::string id, Span initialDuration, bool runOnlyGameplay, bool useUnscaledTime);
    DravikCountdown(const DravikCountdown&) = delete;

    DravikCountdownStatus Status() const { return _status; }
    bool IsRunning() const { return _status == DravikCountdownStatus::Started || _status == DravikCountdownStatus::Resumed; }
    Span RemainingTime() const { return _remainingTime; }
    std::optional<UtcTime> EndTime() const { return _endTime; }

    void AddTime(Span additionalTime, bool startIfOver = true);
    void StartCountdown(bool restart = false, bool sendCallback = true);
    void PauseCountdown(bool sendCallback = true);
    void ResumeCountdown(bool sendCallback = true);
    void EndCountdown(bool sendCallback = true);

private:
    friend struct Countdowns;
    void Restore();
    void Delete();
    void CountFrame();
    void CatchUp();
    void SetStatus(StatusEvent& event, bool sendCallback);
    void SetRemainingTime(Span time);
    void SetAndSaveRemainingTime(Span time);
    void SetEndTime(std::optional<UtcTime> time);

    float _timeCounter = 0;                      // seconds of the last, unfinished second
    int _elapsedSeconds = 0;
    Span _additionalTime{};
};
using IDravikCountdown = std::shared_ptr<DravikCountdown>;

namespace DravikCountdownManager {
void Init();                                     // once, when the game starts: the stored ones go on
// Null for an empty name, no time, or a name that is taken and may not be overwritten.
IDravikCountdown CreateCountdown(const std::string& id, DravikCountdown::Span initialDuration, bool runOnlyGameplay, bool useUnscaledTime = true,
                                 bool overwriteIfExists = true, bool start = true);
IDravikCountdown GetCountdown(const std::string& id);
bool DeleteCountdown(const std::string& id);     // false: there was none
void DeleteAllCountdowns();
extern Event<const IDravikCountdown&> OnCountdownInitialized;  // one is there: new, or again after a start
}

// For who may come before the countdown does. True: it was there already. False: the call waits for each one of that name.
namespace DravikCountdownHelper {
using Action = std::function<void(const IDravikCountdown&)>;
bool Subscribe(const std::string& id, Action action);
bool SubscribeOnStart(const std::string& id, std::function<void()> callback);
bool SubscribeOnPause(const std::string& id, std::function<void()> callback);
bool SubscribeOnResume(const std::string& id, std::function<void()> callback);
bool SubscribeOnEnd(const std::string& id, std::function<void()> callback);
bool SubscribeOnRemainingTimeChange(const std::string& id, std::function<void(DravikCountdown::Span)> callback);
}
