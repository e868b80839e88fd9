/*
 * Runs named countdowns and keeps them in Store, so that they go on after the game was closed. The
 * list of countdowns is stored apart from their times, which each one keeps under keys made from
 * its ID. Init restores the list and starts CountFrames, which lets the running ones count their
 * frames and, after a longer gap, catch up with the clock. Changes of status go through SetStatus,
 * which can tell the listeners; only Delete sets it silently. Handlers may create or delete
 * countdowns, so times are stored before events are raised, and the loops that raise events go
 * over copies.
 */
#include "services/DravikCountdownManager.h"

#include "engine/Object.h"
#include "engine/Store.h"
#include "services/ReadJson.h"

using namespace std::chrono;
using Status = DravikCountdownStatus;

static const std::string END_TIME_KEY_PREFIX = "com.dravik.countdown.end_";
static const std::string REMAINING_TIME_KEY_PREFIX = "com.dravik.countdown.remaining_";
static const std::string SAVED_COUNTDOWNS_KEY = "com.dravik.countdown.savedCountdowns";

// Events.

Event<>::Id DravikCountdown::StatusEvent::operator+=(Event<>::Handler handler) {
    // _now refers to the countdown's own status. When that is reached already, the handler runs
    // without being added, and null is returned because there is nothing to take off later.
    if (_now != _status) return _event += std::move(handler);
    Callback(std::move(handler))();
    return nullptr;
}

DravikCountdown::TimeEvent::Id DravikCountdown::TimeEvent::operator+=(Handler handler) {
    // Calls a copy, because the handler itself is moved into the event afterwards.
    CallbackWith<Span>{handler}(_now);
    return Event::operator+=(std::move(handler));
}

void DravikCountdown::SetStatus(StatusEvent& event, bool sendCallback) {
    // The event carries the status it stands for, so the two can't be mixed up. The status changes
    // before the event is raised, so handlers already see the new one.
    _status = event._status;
    if (sendCallback) event._event.Raise();
}

// One countdown.

DravikCountdown::DravikCountdown(std::string id, Span initialDuration, bool runOnlyGameplay, bool useUnscaledTime)
    : ID(std::move(id)), InitialDuration(initialDuration), RunOnlyGameplay(runOnlyGameplay), UseUnscaledTime(useUnscaledTime),
      _remainingTime(initialDuration) {}

void DravikCountdown::SetRemainingTime(Span time) {
    // The field has its new value before listeners hear of it; an equal value is told to nobody.
    if (std::exchange(_remainingTime, time) != time) OnRemainingTimeChange.Raise(time);
}

void DravikCountdown::SetAndSaveRemainingTime(Span time) {
    // Stored first: a listener may delete the countdown, and a write after that would bring its
    // key back.
    Store::Set(REMAINING_TIME_KEY_PREFIX + ID, TimeText::Of(time));
    SetRemainingTime(time);
}

void DravikCountdown::SetEndTime(std::optional<UtcTime> time) {
    _endTime = time;
    if (time) Store::Set(END_TIME_KEY_PREFIX + ID, TimeText::Of(*time));
    else Store::Remove(END_TIME_KEY_PREFIX + ID);
}

// The player was away. A clock that was set back gives nobody more than what was left before.
void DravikCountdown::CatchUp() {
    if (!RunOnlyGameplay) {
        // Say 5 minutes are left and the end is 12:05. At 12:03 this leaves 2 minutes. If the
        // clock says 11:00, the end would be 65 minutes away, so it moves to 11:05 and 5 minutes
        // stay. Without an end, one is set from now.
        if (!_endTime || *_endTime - Clock::Now() > _remainingTime) SetEndTime(Clock::Now() + _remainingTime);
        SetAndSaveRemainingTime(std::max(*_endTime - Clock::Now(), Span(0)));
    }
    if (_remainingTime <= Span(0)) EndCountdown();
}

void DravikCountdown::Restore() {
    // The status isn't stored: with no time left it becomes End, otherwise Resumed, even if the
    // countdown was paused before. Without a readable time the full duration counts.
    _remainingTime = TimeText::ReadSpan(Store::GetText(REMAINING_TIME_KEY_PREFIX + ID)).value_or(InitialDuration);
    _endTime = TimeText::ReadTime(Store::GetText(END_TIME_KEY_PREFIX + ID));
    CatchUp();
    if (_status != Status::End) ResumeCountdown();
}

void DravikCountdown::CountFrame() {
    _timeCounter += UseUnscaledTime ? Time::realDelta : Time::delta;
    if (!IsRunning() || _timeCounter < 1) return;
    // Whole seconds are taken off and the rest waits: 0.98 and a frame of 0.05 give 1.03, so one
    // second goes and 0.03 stays.
    int whole = int(_timeCounter);
    _timeCounter -= float(whole);
    _elapsedSeconds += whole;
    SetRemainingTime(_remainingTime - seconds(whole));
    if (!IsRunning()) return;                    // whoever heard it has ended it
    // Storing at multiples of ten seconds spares writes. The price is paid by a countdown that
    // runs only in gameplay: what it counted since is counted again if the game stops in between.
    if (_elapsedSeconds % 10 == 0) SetAndSaveRemainingTime(_remainingTime);
    if (_elapsedSeconds % 60 == 0) Store::Save();
    if (_remainingTime <= Span(0)) EndCountdown();
}

void DravikCountdown::StartCountdown(bool restart, bool sendCallback) {
    if (_status == Status::Deleted || (!restart && IsRunning())) return;
    if (!restart && _status == Status::Paused) return ResumeCountdown(sendCallback);
    _timeCounter = 0;
    // A restart, or a start after the end, gets the full time with the last AddTime on top: 5
    // minutes and 1 added make 6.
    Span span = InitialDuration + _additionalTime;
    SetEndTime(Clock::Now() + span);
    SetAndSaveRemainingTime(span);
    SetStatus(OnStart, sendCallback);
}

void DravikCountdown::PauseCountdown(bool sendCallback) {
    if (_status == Status::Deleted) return;
    if (!IsRunning()) return Log::Error("Not running!");
    SetAndSaveRemainingTime(_remainingTime);
    // Without an end the clock can't use up the time. Paused with 3 minutes left at 12:00 and
    // resumed at 12:30, it gets 12:33 as its new end.
    SetEndTime({});
    SetStatus(OnPause, sendCallback);
}

void DravikCountdown::ResumeCountdown(bool sendCallback) {
    if (_status == Status::Deleted) return;
    // A countdown that is merely Ready passes, which Restore relies on. The end that CatchUp set
    // there is kept below.
    if (IsRunning() || _status == Status::End) return Log::Error("Cannot resume!");
    if (!_endTime) SetEndTime(Clock::Now() + _remainingTime);
    SetStatus(OnResume, sendCallback);
}

void DravikCountdown::EndCountdown(bool sendCallback) {
    if (_status == Status::Deleted || _status == Status::End) return;
    // Zero is stored and told first, so listeners of OnRemainingTimeChange are called before those
    // of OnEnd.
    SetAndSaveRemainingTime(Span(0));
    SetStatus(OnEnd, sendCallback);
}

void DravikCountdown::AddTime(Span additionalTime, bool startIfOver) {
    if (_status == Status::Deleted) return;
    // A paused countdown has no end to move. Where there is one, it has to move together with the
    // remaining time, or CatchUp would take the later end for a clock that was set back.
    if (_endTime) SetEndTime(*_endTime + additionalTime);
    SetAndSaveRemainingTime(_remainingTime + additionalTime);
    _additionalTime = additionalTime;
    if (startIfOver) StartCountdown();
}

void DravikCountdown::Delete() {
    // Final: the public methods that change a countdown do nothing in this status, so a pointer
    // that somebody still holds can't store its keys again.
    _status = Status::Deleted;
    Store::Remove(REMAINING_TIME_KEY_PREFIX + ID);
    Store::Remove(END_TIME_KEY_PREFIX + ID);
}

// All of them.

struct Countdowns {
    std::vector<IDravikCountdown> live;          // in the order in which they were made
    RoutineHandle counter;
    milliseconds lastFrame{};

    void Restore() {
        std::string text = Store::GetText(SAVED_COUNTDOWNS_KEY);
        live.clear();
        try {
            for (auto& saved : text.empty() ? nlohmann::json::array() : ReadJson(text)) {
                // A missing field throws as well, so a single bad entry gives up the whole list.
                auto duration = TimeText::ReadSpan(saved.at("initialDuration"));
                if (!duration) throw std::runtime_error("a duration makes no sense");
                live.push_back(std::make_shared<DravikCountdown>(saved.at("id"), *duration, saved.at("runOnlyGameplay"), saved.at("useUnscaledTime")));
            }
        } catch (const std::exception& e) {
            Log::Error("the countdowns can't be read and start anew: ", e.what());
            // Keeps the unreadable text under another key, since Save below overwrites the list
            // with an empty one.
            Store::Set(SAVED_COUNTDOWNS_KEY + ".damaged", text);
            live.clear();
            Save();
        }
        Store::OneWrite together;
        // A copy, because handlers of OnCountdownInitialized may change `live`. Each countdown is
        // restored before it is announced, so that a listener finds its real state.
        for (auto& countdown : std::vector(live)) {
            countdown->Restore();
            DravikCountdownManager::OnCountdownInitialized(countdown);
        }
    }

    void Save() {
        auto list = nlohmann::ordered_json::array();
        // Lists only what stays fixed for a countdown; the names of the fields have to match those
        // that Restore reads.
        for (auto& countdown : live)
            list.push_back({{"id", countdown->ID},
                            {"initialDuration", TimeText::Of(countdown->InitialDuration)},
                            {"runOnlyGameplay", countdown->RunOnlyGameplay},
                            {"useUnscaledTime", countdown->UseUnscaledTime}});
        Store::Set(SAVED_COUNTDOWNS_KEY, list.dump());
        Store::Save();
    }

    IDravikCountdown Find(const std::string& id) const {
        auto found = std::find_if(live.begin(), live.end(), [&](auto& countdown) { return countdown->ID == id; });
        return found == live.end() ? nullptr : *found;
    }

    void Delete(const IDravikCountdown& countdown) {
        std::erase(live, countdown);
        countdown->Delete();
    }

    // A game that was put away or asleep has drawn no frames meanwhile.
    void CountFrame() {
        // More than two seconds between frames count as away; a shorter gap is left to the frame's
        // own delta.
        bool wasAway = Clock::SinceBoot() - std::exchange(lastFrame, Clock::SinceBoot()) > seconds(2);
        for (auto& countdown : std::vector(live)) {  // a handler may delete any of them
            if (wasAway && countdown->IsRunning()) countdown->CatchUp();
            // Asked again, since CatchUp may have ended it.
            if (countdown->IsRunning()) countdown->CountFrame();
        }
    }
    static Task<> CountFrames();
};
static Countdowns s_countdowns;

Task<> Countdowns::CountFrames() {
    for (;;) {
        co_await NextFrame();
        s_countdowns.CountFrame();
    }
}

namespace DravikCountdownManager {
Event<const IDravikCountdown&> OnCountdownInitialized;

void Init() {
    auto& counter = s_countdowns.counter;
    if (counter && !counter->isCancelled) return;
    Scene::Busy nobody(nullptr);
    // Without this the first frame would measure from zero and could count as a return from away.
    s_countdowns.lastFrame = Clock::SinceBoot();
    // Set before Restore, whose handlers may call GetCountdown and with it Init; the check above
    // then keeps the list from being restored a second time.
    counter = Countdowns::CountFrames().Handle();
    s_countdowns.Restore();
}

IDravikCountdown CreateCountdown(const std::string& id, DravikCountdown::Span initialDuration, bool runOnlyGameplay, bool useUnscaledTime,
                                 bool overwriteIfExists, bool start) {
    Init();
    auto refuse = [](const auto&... why) { return Log::Error(why...), nullptr; };
    if (id.empty()) return refuse("id cannot be null or empty!");
    if (initialDuration <= milliseconds(0)) return refuse("initialDuration must be positive!");
    Store::OneWrite together;
    if (auto old = s_countdowns.Find(id)) {
        if (!overwriteIfExists) return refuse("The countdown already exists with ID: ", id);
        Log::Info("The countdown will be overwritten with ID: ", id);
        // The old one goes before the new one stores anything, because both use the same keys.
        s_countdowns.Delete(old);
    }
    auto countdown = std::make_shared<DravikCountdown>(id, initialDuration, runOnlyGameplay, useUnscaledTime);
    s_countdowns.live.push_back(countdown);
    s_countdowns.Save();
    // Announced before the start, so that whoever subscribes here hears OnStart too.
    OnCountdownInitialized(countdown);
    if (start) countdown->StartCountdown();
    return countdown;
}

IDravikCountdown GetCountdown(const std::string& id) {
    Init();
    return s_countdowns.Find(id);
}

bool DeleteCountdown(const std::string& id) {
    // This pointer keeps the countdown alive after it has left the list.
    auto countdown = GetCountdown(id);
    if (!countdown) return false;
    s_countdowns.Delete(countdown);
    s_countdowns.Save();
    return true;
}

void DeleteAllCountdowns() {
    Init();
    while (!s_countdowns.live.empty()) s_countdowns.Delete(s_countdowns.live.back());
    s_countdowns.Save();
}
}

namespace DravikCountdownHelper {
bool Subscribe(const std::string& id, Action action) {
    // GetCountdown runs Init, so stored countdowns are back before the search. When one is found,
    // the action is used on it alone and not on a later one of the same name.
    if (auto countdown = DravikCountdownManager::GetCountdown(id)) return action(countdown), true;
    DravikCountdownManager::OnCountdownInitialized += [id, action](const IDravikCountdown& countdown) {
        if (countdown->ID == id) action(countdown);
    };
    return false;
}

using Call = std::function<void()>;
// This and the next ones use the events' own +=, so a status that is reached already calls back at
// once: for a countdown that has ended, SubscribeOnEnd calls before it returns.
bool SubscribeOnStart(const std::string& id, Call callback) { return Subscribe(id, [=](auto& countdown) { countdown->OnStart += callback; }); }
bool SubscribeOnPause(const std::string& id, Call callback) { return Subscribe(id, [=](auto& countdown) { countdown->OnPause += callback; }); }
bool SubscribeOnResume(const std::string& id, Call callback) { return Subscribe(id, [=](auto& countdown) { countdown->OnResume += callback; }); }
bool SubscribeOnEnd(const std::string& id, Call callback) { return Subscribe(id, [=](auto& countdown) { countdown->OnEnd += callback; }); }
bool SubscribeOnRemainingTimeChange(const std::string& id, std::function<void(DravikCountdown::Span)> callback) {
    return Subscribe(id, [=](auto& countdown) { countdown->OnRemainingTimeChange += callback; });
}
}
