/*
 * Turns game events into JSON reports for an outbox, holds them in a queue until the start, and
 * installs a handler that keeps a report when the program terminates. InitAsync checks the
 * settings, hooks the crash handler, opens the way for events, waits for the remote values and
 * then lets OnFirebaseInitialized come. When the check fails, events go on queueing and a later
 * InitAsync tries again.
 */
#include "services/FirebaseManager.h"

#include <deque>

#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Object.h"
#include "services/FirebaseRemoteConfigManager.h"
#include "services/Outbox.h"
#include "services/Settings.h"

// Both the service and, when none is set, its stand-in on this machine.
static Outbox s_outbox("events.jsonl", [] { return Settings::Get().analytics.address; });

static nlohmann::ordered_json Report(const FirebaseEventManager::FirebaseEvent& event) {
    nlohmann::ordered_json report{{"time", Clock::Seconds()}, {"name", event.Name}};
    // Each value keeps its own type, so 250 becomes a number and "starter" a text. Of two
    // parameters with the same name the last one stays.
    for (auto& [name, value] : event.Parameters)
        std::visit([&](auto& plain) { report["parameters"][name] = plain; }, value);
    return report;
}

namespace FirebaseEventManager {
static std::deque<FirebaseEvent> s_eventQueue;
static bool s_isInitialized = false;

static void Send(const FirebaseEvent& event) {
    if (event.Name.empty()) return;
    try {
        s_outbox.Add(Report(event));
    } catch (const std::exception& e) {
        Log::Error("-->FirebaseEventManager --> Error occurred! : ", event.Name, " : ", e.what());
    }
}

void SendEvent(FirebaseEvent firebaseEvent) {
    if (s_isInitialized) Send(firebaseEvent);
    else s_eventQueue.push_back(std::move(firebaseEvent));
}
void SendEvent(const std::string& eventName, std::vector<Parameter> parameters) { SendEvent({eventName, std::move(parameters)}); }

void Init() {
    s_isInitialized = true;
    s_outbox.Send();
    // The queue is emptied before the loop, so a second Init finds nothing to send twice.
    for (auto& event : std::exchange(s_eventQueue, {})) Send(event);
}
}

// An exception that nobody caught ends the game. The report is written first, and sent at the next start.
static std::terminate_handler s_end;
static void ReportCrash() {
    std::string what = "unknown";
    try {
        if (auto error = std::current_exception()) std::rethrow_exception(error);
    } catch (const std::exception& e) {
        what = e.what();
    } catch (...) {
    }
    try {
        s_outbox.Keep(Report({"crash", {{"fatal", 1}, {"error", what}}}));
    } catch (...) {
    }
    // The former handler ends the program; a terminate handler must not return.
    s_end();
}

namespace FirebaseManager {
Moment OnFirebaseInitialized;
bool IsFirebaseInitialized() { return OnFirebaseInitialized.HasCome(); }

// What is missing for events to be kept and sent.
static std::string CheckDependencies() {
    auto& address = Settings::Get().analytics.address;
    if (!address.empty() && !address.starts_with("https://")) return "the address of analytics is not https";
    return "";
}

static Task<> Init() {
    if (IsFirebaseInitialized()) co_return;
    try {
        if (auto missing = CheckDependencies(); !missing.empty())
            co_return Log::Error("Could not resolve all Firebase dependencies: ", missing);
        // Hooked just once: a second call would get ReportCrash itself back as the former handler,
        // and it would then call itself without end.
        if (!s_end) s_end = std::set_terminate(ReportCrash);
        FirebaseEventManager::Init();
        // A failed fetch ends this wait as well, so the start is completed then with default
        // values.
        co_await FirebaseRemoteConfigManager::InitAsync();
        Log::Info("Firebase is initialized!");
        OnFirebaseInitialized.Come();
    } catch (const std::exception& e) {
        Log::Error("FirebaseManager --> InitAsync() --> ", e.what());
    }
}
Task<> InitAsync() {
    Scene::Busy nobody(nullptr);
    return Init();
}

void Reset() {
    OnFirebaseInitialized = {};
    FirebaseEventManager::s_isInitialized = false;
    FirebaseEventManager::s_eventQueue.clear();
    FirebaseRemoteConfigManager::Reset();
}
}
