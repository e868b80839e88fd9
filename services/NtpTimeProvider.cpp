/*
 * Asks a time server over UDP and carries its answer on with the clock that counts since boot.
 * SynchronizeTime repeats TrySynchronizeTimeAsync until it succeeds; that one awaits
 * RequestNetworkTimeAsync, which leaves the blocking work to a detached thread and watches its
 * flag. A success stores the date together with the moment of the answer, and then
 * OnDateSynchronized comes, which is also the mark that the time is known. Whoever raises
 * s_question makes the requests under lower numbers give up.
 */
#include "services/NtpTimeProvider.h"

#include <netdb.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <cstring>
#include <iomanip>
#include <string_view>
#include <thread>

#include "engine/Object.h"
#include "services/Http.h"
#include "services/Settings.h"

using namespace std::chrono;

constexpr size_t NTP_BUFFER_SIZE = 48;
constexpr char NTP_HEADER = 0x1B;                          // version 3, a client
constexpr int MAX_RETRY_ATTEMPTS = 10;
constexpr int INITIAL_RETRY_DELAY_SECONDS = 1;
constexpr int MAX_RETRY_DELAY_SECONDS = 30;
constexpr int OPERATION_TIMEOUT_MS = 5000;

Moment NtpTimeProvider::OnDateSynchronized;
static bool s_isRunning = false;
// Belongs together with s_lastSyncTime: the date that held when the clock since boot stood there.
// UtcNow uses the two only once OnDateSynchronized has come.
static UtcTime s_ntpDate;
static milliseconds s_lastSyncTime;
static int s_question = 0;                                 // a higher number ends the one that was asked under a lower one
static RoutineHandle s_synchronizing;

// The day on which this program was built, or the one before.
static UtcTime BuildDay() {
    // "Jan  2 2026" gives month 0 / 3 + 1 = 1, day 2 (stoi skips the blank) and year 2026, so the
    // result is January 1. The day is taken off because __DATE__ is local to the building machine,
    // where the date may be ahead of UTC.
    std::string date = __DATE__;                           // "Jan  2 2026"
    auto month = std::string_view("JanFebMarAprMayJunJulAugSepOctNovDec").find(date.substr(0, 3)) / 3 + 1;
    return sys_days(year(std::stoi(date.substr(7))) / int(month) / std::stoi(date.substr(4, 2))) - days(1);
}

// Only a sound answer sets the clock: of full length, from a server that knows the time, and not older than the game.
static std::optional<UtcTime> ConvertToDateTime(const std::string& ntpData) {
    auto byte = [&](size_t at) { return uint64_t(uint8_t(ntpData[at])); };
    // The length is tested first, since the other tests read bytes. The low three bits of the
    // first byte are the mode, 4 for a server; the second byte is the stratum, where 0 brings no
    // time and 16 means not synchronized.
    if (ntpData.size() < NTP_BUFFER_SIZE || (byte(0) & 7) != 4 || byte(1) < 1 || byte(1) > 15) return {};
    uint64_t seconds = 0, fraction = 0;
    // The server's time of sending starts at byte 40, highest byte first: four bytes of seconds
    // since 1900, then four of fractions in units of 1/2^32 second.
    for (size_t i = 0; i < 4; ++i) {
        seconds = seconds << 8 | byte(40 + i);
        fraction = fraction << 8 | byte(44 + i);
    }
    if (seconds == 0) return {};
    // Counts below 2^31 would lie before 1968, so they are taken for the next round: 1 becomes
    // 2^32 + 1, a second after the new beginning.
    if (seconds < 1u << 31) seconds += 1ull << 32;         // the count begins anew in 2036
    // A fraction of 2^31 is half a second: 2^31 * 1000 >> 32 = 500 ms. The product needs the 64
    // bits.
    UtcTime time = sys_days(year(1900) / 1 / 1) + milliseconds(seconds * 1000 + (fraction * 1000 >> 32));
    if (time < BuildDay()) return {};
    return time;
}

namespace {
// One question to the server, asked by a thread that may outlive whoever waits for it.
struct Exchange {
    std::string server, port, answer, error;
    milliseconds arrived{};                                // by the machine's clock since it was started
    std::atomic<bool> isDone = false;

    void Run() {
        addrinfo hints{}, *address = nullptr;
        hints.ai_socktype = SOCK_DGRAM;
        if (int code = getaddrinfo(server.c_str(), port.c_str(), &hints, &address)) {
            error = gai_strerror(code);
        } else {
            Ask(*address);
            freeaddrinfo(address);
        }
        // Set last, whether the lookup failed or not: the waiting side reads the other fields only
        // after it sees this flag.
        isDone = true;
    }

private:
    void Ask(const addrinfo& address) {
        int line = socket(address.ai_family, SOCK_DGRAM | SOCK_CLOEXEC, 0);
        char request[NTP_BUFFER_SIZE] = {NTP_HEADER}, reply[NTP_BUFFER_SIZE];
        pollfd ready{line, POLLIN, 0};
        ssize_t size = -1;
        // For a datagram socket, connect only fixes the other end, so that recv takes nothing from
        // other addresses.
        if (connect(line, address.ai_addr, address.ai_addrlen) == 0 && send(line, request, sizeof request, 0) > 0) {
            // On a timeout size stays -1, and the error below is made of this errno.
            if (poll(&ready, 1, OPERATION_TIMEOUT_MS) == 0) errno = ETIMEDOUT;
            else size = recv(line, reply, sizeof reply, 0);
        }
        arrived = Clock::SinceBoot();
        if (size < 0) error = std::strerror(errno);
        else answer.assign(reply, size_t(size));
        if (line >= 0) close(line);
    }
};
}

Task<std::optional<UtcTime>> NtpTimeProvider::RequestNetworkTimeAsync() {
    auto refused = [](const std::string& why) {
        Log::Warning("NTP data request failed: ", why);
        return std::nullopt;
    };
    // Noted before the first wait, so that a newer question is noticed even if it comes during
    // that wait.
    int question = s_question;
    if (auto fault = co_await Http::MeetFault(OPERATION_TIMEOUT_MS / 1000.f); !fault.IsOk()) co_return refused(fault.Trouble());
    auto& settings = Settings::Get().time;
    if (settings.server.empty()) co_return Clock::Now();

    auto exchange = std::make_shared<Exchange>();
    exchange->server = settings.server;
    exchange->port = std::to_string(settings.port);
    // The thread's own copy of the pointer keeps the exchange alive when the waiting routine has
    // long given up.
    std::thread([exchange] { exchange->Run(); }).detach();
    // This limit covers the name lookup as well, which OPERATION_TIMEOUT_MS doesn't bound inside
    // the thread.
    double end = Time::realNow + OPERATION_TIMEOUT_MS / 1000.0;
    co_await Until([=] { return exchange->isDone || question != s_question || Time::realNow > end; });
    if (question != s_question) co_return refused("another question took its place");
    if (!exchange->isDone) co_return refused("there was no answer in time");
    if (!exchange->error.empty()) co_return refused(exchange->error);
    auto time = ConvertToDateTime(exchange->answer);
    if (!time) co_return refused("the answer makes no sense");
    // What has passed since the reply came in is added: arrived at 100 s and noticed at 160 s
    // makes 60 s more.
    co_return *time + Clock::shift.load() + (Clock::SinceBoot() - exchange->arrived);  // the game may have slept since
}

static Task<bool> TrySynchronizeTimeAsync() {
    if (NtpTimeProvider::IsDateSynchronized()) co_return true;
    int question = s_question;
    auto time = co_await NtpTimeProvider::RequestNetworkTimeAsync();
    // Compared again here, because a request without a server returns a time without looking at
    // the number.
    if (!time || question != s_question) co_return false;
    // Both values must be there before Come, as from then on UtcNow reckons with them, and a
    // handler may ask for the time at once.
    s_ntpDate = *time;
    s_lastSyncTime = Clock::SinceBoot();
    std::tm now = NtpTimeProvider::Now();
    Log::Info("Time synchronized successfully: ", std::put_time(&now, "%F %T"));
    NtpTimeProvider::OnDateSynchronized.Come();
    co_return true;
}

// Who plays without a network may have one later, and then wants his gift. So this goes on, also when somebody else has asked
// meanwhile.
static Task<> SynchronizeTime() {
    for (int failed = 0; !co_await TrySynchronizeTimeAsync();) {
        if (++failed == MAX_RETRY_ATTEMPTS) Log::Error("Operation failed after all retry attempts");
        // The waits are 2, 4, 8, 16 and then 30 seconds. The inner limit keeps the shift within an
        // int however long the failures go on; the tenth one is only logged as an error.
        int wait = std::min(INITIAL_RETRY_DELAY_SECONDS << std::min(failed, 10), MAX_RETRY_DELAY_SECONDS);
        Log::Info("Retrying in ", wait, " seconds...");
        co_await RealSeconds(float(wait));
    }
}

void NtpTimeProvider::Init() {
    // A second call starts no second routine; after Stop, Init may be called again.
    if (std::exchange(s_isRunning, true)) return;
    Scene::Busy nobody(nullptr);
    s_synchronizing = SynchronizeTime().Handle();
}

void NtpTimeProvider::Stop() {
    s_isRunning = false;
    // Requests still waiting give up when they next compare numbers. The thread isn't stopped; it
    // ends by itself.
    ++s_question;
    if (s_synchronizing) s_synchronizing->Cancel();
    OnDateSynchronized.Forget();
}

bool NtpTimeProvider::IsDateSynchronized() { return OnDateSynchronized.HasCome(); }

Task<bool> NtpTimeProvider::TrySynchronizeOnceAsync() {
    // Takes the place of the question that the routine may have open. That attempt counts as
    // failed, and the routine's next one finds the time known if this one succeeded.
    if (!IsDateSynchronized()) ++s_question;
    Scene::Busy nobody(nullptr);
    return TrySynchronizeTimeAsync();
}

UtcTime NtpTimeProvider::UtcNow() {
    if (!s_isRunning) Log::Warning("NtpTimeProvider is not initialized yet");
    // Synchronized at 100 s since boot and asked at 400 s, this gives the server's date plus 300
    // s, whatever the machine's date was set to in between.
    return IsDateSynchronized() ? s_ntpDate + (Clock::SinceBoot() - s_lastSyncTime) : Clock::Now();
}

std::tm NtpTimeProvider::Now() {
    std::time_t time = system_clock::to_time_t(UtcNow());
    std::tm local;
    localtime_r(&time, &local);
    return local;
}
