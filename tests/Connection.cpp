// The time, the way to the outside, and how long somebody has played.
#include "engine/draw/Window.h"
#include "services/DravikTimer.h"
#include "services/InternetConnectionChecker.h"
#include "services/NtpTimeProvider.h"
#include "services/Protected.h"
#include "services/Settings.h"
#include "tests/Peer.h"
#include "tests/Player.h"

using namespace std::chrono_literals;
using InternetConnectionChecker::Status;

// Tests the game's clock, its view of the network and its count of play time. The time tests point
// NtpTimeProvider at a TimePeer on the same machine, which answers, stays silent or answers
// nonsense, and then compare UtcNow with the expected time. The connection tests replace the
// question whether there is a network by a flag and collect the status changes. What they test is
// static state shared by the whole program, so the fixtures reset the engine and the settings
// before and after. Waiting is done with WaitUntil and Finish, or with single frames of a given
// length.
static UtcTime DeviceNow() { return std::chrono::floor<std::chrono::milliseconds>(std::chrono::system_clock::now()); }
static UtcTime At(uint64_t seconds) { return UtcTime(std::chrono::seconds(seconds)); }
// Far from the machine's own time, so that a clock that had not followed the server could not pass
// for one that had.
constexpr uint64_t LATER = 2'000'000'000;        // 2033

struct TimeTest : testing::Test {
    TimePeer peer;
    int heard = 0;
    Event<>::Id listener;
    // The settings must name the peer's port before a test calls Init or asks for the time. The
    // listener's id is kept because the event is static and outlives this fixture.
    void SetUp() override {
        Engine::Reset();
        Settings::Get().time = {.server = "127.0.0.1", .port = peer.port};
        listener = NtpTimeProvider::OnDateSynchronized += [this] { ++heard; };
    }
    // The listener goes first: it holds a pointer to this fixture, which is about to be destroyed.
    // The shift of the clock is static too and would otherwise reach into the next test.
    void TearDown() override {
        NtpTimeProvider::OnDateSynchronized -= listener;
        NtpTimeProvider::Stop();
        Clock::shift = 0ms;
        Settings::Get() = {};
        Engine::Reset();
    }
    // The window is open to one side only: the expected time up to, but without, 5 s later.
    // Callers that compare with the machine's clock therefore subtract a second, as DeviceNow may
    // be read after the time it is compared with.
    static bool IsAbout(UtcTime time, UtcTime expected) { return time >= expected && time < expected + 5s; }
};

TEST_F(TimeTest, FollowsTheServer) {
    peer.Answer(TimePeer::Sound(LATER));
    // Added between two listeners that count. That heard reaches 2 below shows that the exception
    // keeps neither of them from being called.
    auto failing = NtpTimeProvider::OnDateSynchronized += [] { throw std::runtime_error("not my day"); };
    auto after = NtpTimeProvider::OnDateSynchronized += [this] { ++heard; };
    EXPECT_FALSE(NtpTimeProvider::IsDateSynchronized());
    EXPECT_TRUE(IsAbout(NtpTimeProvider::UtcNow(), DeviceNow() - 1s));
    NtpTimeProvider::Init();
    EXPECT_TRUE(WaitUntil(NtpTimeProvider::IsDateSynchronized));
    EXPECT_TRUE(IsAbout(NtpTimeProvider::UtcNow(), At(LATER)));
    EXPECT_EQ(NtpTimeProvider::Today(), std::chrono::floor<std::chrono::days>(At(LATER)));
    // Already synchronized, so this is true without another question: peer.asked is still 1 below.
    EXPECT_TRUE(Finish(NtpTimeProvider::TrySynchronizeOnceAsync()));
    // Lets real time run past 100 s, so that a second question asked later on would show in the
    // count.
    WaitUntil([] { return Time::realNow > 100; }, 10'000);
    EXPECT_EQ(peer.asked, 1);
    EXPECT_EQ(heard, 2);
    NtpTimeProvider::OnDateSynchronized += [this] { ++heard; };
    EXPECT_EQ(heard, 3);                         // too late, so at once
    // A shift of the clock after the synchronization moves the network's time by the same 24
    // hours.
    Clock::shift = 24h;
    EXPECT_TRUE(IsAbout(NtpTimeProvider::UtcNow(), At(LATER) + 24h));
    NtpTimeProvider::OnDateSynchronized -= failing;
    NtpTimeProvider::OnDateSynchronized -= after;
}

TEST_F(TimeTest, OnlyASoundAnswerCounts) {
    // Takes an answer that would be accepted and spoils one byte, so that a refusal can have no
    // other cause.
    auto changed = [](size_t at, char byte) {
        auto answer = TimePeer::Sound(LATER);
        answer[at] = byte;
        return answer;
    };
    // An NTP answer has 48 bytes, so 47 are one too few. The low three bits of byte 0 are the
    // mode: 0x1B ends in 011, which is 3, a client, where a server sends 4. Byte 1 is the stratum,
    // and the time of sending lies in bytes 40 to 47.
    const std::pair<const char*, std::string> nonsense[] = {
        {"short", TimePeer::Sound(LATER).substr(0, 47)},
        {"a client's", changed(0, 0x1B)},
        {"of a server that wants peace", changed(1, 0)},
        {"of a server without the time", changed(1, 16)},
        {"no time", TimePeer::Sound(0).replace(40, 8, 8, 0)},
        {"older than the game", TimePeer::Sound(1'500'000'000)},
    };
    for (auto& [what, answer] : nonsense) {
        peer.Answer(answer);
        EXPECT_FALSE(Finish(NtpTimeProvider::TrySynchronizeOnceAsync())) << what;
    }
    // NTP counts from 1900, which is 2,208,988,800 s before 1970. The sum is 4,294,967,300, or 4
    // more than 2^32, so the field holds just 4 and the reader has to add the lost round.
    peer.Answer(TimePeer::Sound(2'085'978'500));  // 2036: the 32 bits of the seconds begin anew
    auto time = Finish(NtpTimeProvider::RequestNetworkTimeAsync());
    EXPECT_TRUE(time && IsAbout(*time, At(2'085'978'500)));
    // Still 0 although the last answer was sound: RequestNetworkTimeAsync hands over the time
    // without setting the clock by it.
    EXPECT_EQ(heard, 0);
}

TEST_F(TimeTest, TriesTenTimesThenOnDemand) {
    std::string log;
    // Lines are joined without a separator, so the comparison below also shows that there was one
    // error in all and none for the single tries. The listener refers to a local variable and is
    // taken off again before the test ends.
    Log::Listen([&](LogLevel level, const std::string& line) { if (level == LogLevel::Error) log += line; });
    NtpTimeProvider::Init();                     // nobody answers; each try takes 5 s, and the waits 180 s
    EXPECT_TRUE(WaitUntil([&] { return !log.empty(); }, 500));
    double gaveUp = Time::realNow;
    Log::Listen(nullptr);
    EXPECT_EQ(log, "Operation failed after all retry attempts");
    EXPECT_TRUE(WaitUntil([&] { return peer.asked == 10; }));
    // Ten tries of 5 s and 180 s of waiting make 230 s; anything from 220 to 240 passes.
    EXPECT_NEAR(gaveUp, 10 * 5 + 180, 10);

    auto silent = NtpTimeProvider::TrySynchronizeOnceAsync();
    // The question has to reach the peer before an answer is prepared, or the first request might
    // be answered after all.
    EXPECT_TRUE(WaitUntil([&] { return peer.asked == 11; }));
    peer.Answer(TimePeer::Sound(LATER));
    EXPECT_TRUE(Finish(NtpTimeProvider::TrySynchronizeOnceAsync()));
    EXPECT_FALSE(Finish(silent));                // the later question took its place
    EXPECT_EQ(heard, 1);
}

TEST_F(TimeTest, ANetworkThatComesLateIsFound) {
    Settings::Get().time = {};
    Settings::Get().fault = Fault::NetworkDown;
    NtpTimeProvider::Init();
    EXPECT_FALSE(Finish(NtpTimeProvider::TrySynchronizeOnceAsync()));  // somebody else asks, and gives up
    // Ten tries at a silent server are over after some 230 s. Without a network the search must
    // still be going on after 600 s, or the last line could not succeed.
    WaitUntil([] { return Time::realNow > 600; }, 10'000);
    EXPECT_EQ(heard, 0);
    Settings::Get().fault = Fault::None;
    EXPECT_TRUE(WaitUntil([this] { return heard == 1; }, 40));
}

TEST_F(TimeTest, WithoutAServerTheMachineKnowsTheTimeUnlessAFaultIsOn) {
    Settings::Get().time = {};
    Settings::Get().fault = Fault::NetworkDown;
    EXPECT_FALSE(Finish(NtpTimeProvider::TrySynchronizeOnceAsync()));
    Settings::Get().fault = Fault::None;
    NtpTimeProvider::Init();
    // Looked at without waiting: with no server to ask, Init is done when it returns.
    EXPECT_TRUE(NtpTimeProvider::IsDateSynchronized());
    EXPECT_TRUE(IsAbout(NtpTimeProvider::UtcNow(), DeviceNow() - 1s));
}

struct ConnectionTest : testing::Test {
    bool hasNetwork = true;
    std::vector<Status> changes;
    void SetUp() override {
        Engine::Reset();
        InternetConnectionChecker::Reset();
        InternetConnectionChecker::isNetworkReachable = [this] { return hasNetwork; };
        InternetConnectionChecker::OnConnectionStatusChanged += [this](Status status) { changes.push_back(status); };
    }
    void TearDown() override {
        InternetConnectionChecker::Reset();
        Settings::Get() = {};
        Engine::Reset();
    }
    // NotChecked stands for "no answer yet". If none comes before WaitUntil gives up, it is
    // returned as it is and the comparison in the test fails.
    static Status Check(std::optional<bool> asksPage) {
        auto status = Status::NotChecked;
        InternetConnectionChecker::CheckConnection([&](Status answer) { status = answer; }, asksPage);
        WaitUntil([&] { return status != Status::NotChecked; });
        return status;
    }
};

TEST_F(ConnectionTest, AsksThePageOnlyWhenToldTo) {
    Peer peer;
    Settings::Get().connection.page = peer.address + "/";  // a 404 is an answer too
    EXPECT_EQ(Check({}), Status::Connected);
    EXPECT_TRUE(peer.TakeRequests().empty());
    EXPECT_EQ(Check(true), Status::Connected);
    EXPECT_EQ(peer.TakeRequests(), std::vector<std::string>{"HEAD /"});
    // The network is still there, but the page is not: the result now depends on whether the page
    // is asked.
    peer.Close();
    EXPECT_EQ(Check(true), Status::NotConnected);
    EXPECT_EQ(Check(false), Status::Connected);
    hasNetwork = false;
    EXPECT_EQ(Check(false), Status::NotConnected);
    // Five checks, four entries: the second one found Connected again, and a status that stays the
    // same is not reported.
    EXPECT_EQ(changes, (std::vector{Status::Connected, Status::NotConnected, Status::Connected, Status::NotConnected}));
}

TEST_F(ConnectionTest, ChecksFollowEachOtherInRealTimeWhileTheyAreWanted) {
    bool isWanted = true;
    InternetConnectionChecker::Init([&] { return isWanted; });
    Time::scale = 0;
    hasNetwork = false;
    // Init has checked once, while there was a network. The next check is due after 10 s: 9.9 s
    // are too few, 10.1 s are enough, and a time scale of 0 does not hold it up.
    Engine::Frame(9.9f);
    EXPECT_EQ(changes, std::vector{Status::Connected});
    Engine::Frame(0.2f);
    EXPECT_EQ(InternetConnectionChecker::ConnectionStatus(), Status::NotConnected);
    isWanted = false;
    hasNetwork = true;
    // Fifty seconds with the network back, but no check is wanted, so the old status stays.
    for (int i = 0; i < 5; ++i) Engine::Frame(10);
    EXPECT_EQ(InternetConnectionChecker::ConnectionStatus(), Status::NotConnected);
    int errors = Log::ErrorCount();
    InternetConnectionChecker::Init();
    EXPECT_EQ(Log::ErrorCount(), errors + 1);
}

TEST(PlayTime, CountsRealSecondsInTheForeground) {
    Engine::Reset();
    NewPlayer player;
    auto stored = [] { return SettingsStoreExtensions::GetFromSettingsStore("DravikTimer.SecondsPast", 0); };
    // Quarters of a second are exact in binary, so the sums below carry no rounding error.
    auto pass = [](int seconds) { for (int i = 0; i < seconds * 4; ++i) Engine::Frame(0.25f); };
    DravikTimer::Init();
    pass(3);
    EXPECT_EQ(DravikTimer::SecondsPast(), 0);
    DravikTimer::StartTimer();
    Time::scale = 0;                             // a popup is open
    pass(7);
    EXPECT_EQ(DravikTimer::SecondsPast(), 7);
    // The total is stored in steps of five seconds: at 7 the store still says 5.
    EXPECT_EQ(stored(), 5);
    // One frame adds one second at most and the rest is carried over: 7 becomes 8 with 2.5 s left.
    // The four short frames that follow bring 9, 10 and 11, with half a second to spare.
    Engine::Frame(3.5f);                         // a long frame is counted bit by bit
    EXPECT_EQ(DravikTimer::SecondsPast(), 8);
    pass(1);
    EXPECT_EQ(DravikTimer::SecondsPast(), 11);
    Window::onPause.Raise(true);
    Engine::Frame(100);
    Window::onPause.Raise(false);
    Engine::Frame(100);                          // the first frame after the pause is as long as the pause
    EXPECT_EQ(DravikTimer::SecondsPast(), 11);
    pass(49);
    EXPECT_EQ(DravikTimer::SecondsPast(), 60);
    // Nothing is saved by hand before this, so the 60 found afterwards was written while the timer
    // ran.
    Engine::Reset();                             // the game is killed here
    Store::Load();
    DravikTimer::Init();
    EXPECT_EQ(DravikTimer::SecondsPast(), 60);
    Engine::Reset();
}
