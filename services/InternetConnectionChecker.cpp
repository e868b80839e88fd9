/*
 * Keeps one connection status for the whole program. CheckConnection first looks at the machine's
 * network interfaces and, where a page is to be asked, goes on with a HEAD request; both ways end
 * in Report, which stores the status and tells those who listen. Init starts a routine that
 * repeats the check until Reset cancels it.
 */
#include "services/InternetConnectionChecker.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>

#include "engine/Object.h"
#include "services/Http.h"
#include "services/Settings.h"

// An address of any network but the machine's own.
static bool HasNetwork() {
    ifaddrs* all = nullptr;
    // When the interfaces can't be listed, a network is assumed, so that a question to the page
    // may still decide.
    if (getifaddrs(&all) != 0) return true;
    bool isFound = false;
    for (auto* one = all; one; one = one->ifa_next) {
        // An interface may have no address at all; AF_UNSPEC then matches neither family below.
        int family = one->ifa_addr ? one->ifa_addr->sa_family : AF_UNSPEC;
        isFound |= (family == AF_INET || family == AF_INET6) && one->ifa_flags & IFF_RUNNING && !(one->ifa_flags & IFF_LOOPBACK);
    }
    freeifaddrs(all);
    return isFound;
}

namespace InternetConnectionChecker {
Event<Status> OnConnectionStatusChanged;
std::function<bool()> isNetworkReachable = HasNetwork;
static Status s_connectionStatus = Status::NotChecked;
static std::function<bool()> s_shouldCheckURLGetter;
static float s_requestTimeOutInSeconds = 10;
static RoutineHandle s_autoCheck;

Status ConnectionStatus() { return s_connectionStatus; }
bool IsInitialized() { return s_autoCheck != nullptr; }

static void Report(Status status, const CallbackWith<Status>& callback) {
    // The new status is stored before the event is raised, so a handler that calls
    // ConnectionStatus sees it already. The first check after NotChecked counts as a change, too.
    if (std::exchange(s_connectionStatus, status) != status) {
        Log::Info("Internet connection status is changed! : ", WordFor(status));
        OnConnectionStatusChanged.Raise(status);
    }
    if (callback) callback(status);
}

static Task<> CheckConnectionByURL(CallbackWith<Status> callback) {
    auto answer = co_await Http::Send({.method = "HEAD", .url = Settings::Get().connection.page, .timeout = s_requestTimeOutInSeconds});
    // Any status but 0 will do: even a 404 shows that something outside has answered.
    Report(answer.status ? Status::Connected : Status::NotConnected, callback);
}

void CheckConnection(std::function<void(Status)> callback, std::optional<bool> checkURL) {
    // Without a network the callback runs before this function returns; only a question to the
    // page makes it come later.
    if (Settings::Get().fault == Fault::NetworkDown || !isNetworkReachable()) return Report(Status::NotConnected, callback);
    // What the caller says goes first, also when it is false; the getter is asked only if he says
    // nothing.
    bool asksPage = checkURL ? *checkURL : s_shouldCheckURLGetter && s_shouldCheckURLGetter();
    if (!asksPage || Settings::Get().connection.page.empty()) return Report(Status::Connected, callback);
    Scene::Busy nobody(nullptr);
    CheckConnectionByURL(std::move(callback));
}

static Task<> AutoCheckConnectionRoutine(std::function<bool()> condition, float interval) {
    for (;;) {
        if (!condition || condition()) CheckConnection();
        // The interval runs from the start of a check, as the routine doesn't wait for the page's
        // answer.
        co_await RealSeconds(interval);
    }
}

void Init(std::function<bool()> autoCheckConditionGetter, std::function<bool()> shouldCheckURLGetter, float checkIntervalInSeconds,
          float requestTimeOutInSeconds) {
    if (IsInitialized()) return Log::Error("InternetConnectionChecker --> Already initialized!");
    s_shouldCheckURLGetter = std::move(shouldCheckURLGetter);
    s_requestTimeOutInSeconds = requestTimeOutInSeconds;
    Scene::Busy nobody(nullptr);
    s_autoCheck = AutoCheckConnectionRoutine(std::move(autoCheckConditionGetter), checkIntervalInSeconds).Handle();
}

void Reset() {
    if (s_autoCheck) s_autoCheck->Cancel();
    s_autoCheck = nullptr;
    s_shouldCheckURLGetter = nullptr;
    s_connectionStatus = Status::NotChecked;
    OnConnectionStatusChanged.Clear();
    isNetworkReachable = HasNetwork;
}
}
