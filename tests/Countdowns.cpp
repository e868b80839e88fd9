// Countdowns through pauses, restarts and changed clocks.
#include "engine/Engine.h"
#include "services/DravikCountdownManager.h"
#include "tests/Player.h"

using namespace std::chrono;
using namespace DravikCountdownManager;
using Status = DravikCountdownStatus;

namespace {
// Runs countdowns through frames, shifted clocks and restarts and compares the time left. Start
// plays the restart: it moves the clock, resets the engine, loads the store and calls Init. What
// has not reached the store by then is lost, so tests call Store::Save before a Start they want to
// survive. Wait passes frames of one second, while Clock::shift lets time go by without any frame.
struct Countdowns : testing::Test {
    NewPlayer player;
    Countdowns() { Start(); }
    ~Countdowns() override {
        Clock::shift = milliseconds(0);
        Engine::Reset();
    }
    // The game is killed and opened again after so long.
    static void Start(milliseconds later = {}) {
        Clock::shift = Clock::shift.load() + later;
        Engine::Reset();
        Store::Load();
        Init();
    }
    static void Wait(int count) {
        for (; count > 0; --count) Engine::Frame(1);
    }
    // The countdown must exist, as the pointer is used unchecked.
    static double Left(const char* id) { return duration<double>(GetCountdown(id)->RemainingTime()).count(); }
};

TEST_F(Countdowns, TellWhatHappensAndForgetWhoCallsThem) {
    std::string heard;
    DravikCountdownHelper::SubscribeOnRemainingTimeChange("a", [&](milliseconds left) { heard += std::to_string(left.count()) + " "; });
    // False because there is no countdown "a" yet, but the callback is kept and called later. It
    // deletes the countdown from within its own end.
    EXPECT_FALSE(DravikCountdownHelper::SubscribeOnEnd("a", [&] {
        heard += "end ";
        DeleteCountdown("a");
    }));
    auto a = CreateCountdown("a", milliseconds(2500), true), b = CreateCountdown("b", seconds(9), true);
    Wait(3);
    // The full time comes first, then one value a second. 500 less 1000 is passed on as -500, and
    // a 0 follows before the end.
    EXPECT_EQ(heard, "2500 1500 500 -500 0 end ");
    EXPECT_EQ(a->Status(), Status::Deleted);
    EXPECT_EQ(Left("b"), 6);
    a->StartCountdown();
    EXPECT_FALSE(a->IsRunning());
    EXPECT_FALSE(DeleteCountdown("a"));

    b->EndCountdown();
    b->OnEnd += [&] { heard = "at once"; };
    EXPECT_EQ(heard, "at once");
    b->AddTime(seconds(5));
    // An ended countdown begins again with its whole length: 9 + 5 = 14, not the 6 it had left
    // plus 5.
    EXPECT_EQ(Left("b"), 14);
    EXPECT_EQ(CreateCountdown("b", seconds(1), true, true, false), nullptr);
    EXPECT_EQ(CreateCountdown("b", seconds(0), true), nullptr);
    EXPECT_EQ(CreateCountdown("", seconds(1), true), nullptr);
    // The three refusals above return null and leave the running countdown with this id alone.
    EXPECT_TRUE(b->IsRunning());
}

TEST_F(Countdowns, GoOnAfterARestartByTheClockOrByPlay) {
    CreateCountdown("example1", minutes(1), false);
    CreateCountdown("example2", seconds(90), false, false, false);
    CreateCountdown("example3", minutes(2), false, true, false, false);  // not started
    CreateCountdown("example4", seconds(150), true, true, false);
    CreateCountdown("example5", seconds(72), false)->PauseCountdown();
    CreateCountdown("example6", minutes(1), false)->AddTime(minutes(1));
    // Twenty seconds of frames while the game's time stands still: example4 counts them and goes
    // from 150 to 130, example2 and example5 do not.
    Time::scale = 0;
    Wait(20);
    Time::scale = 1;
    EXPECT_EQ(Left("example2"), 90);
    EXPECT_EQ(Left("example5"), 72);
    Store::Save();
    Start(seconds(65));
    EXPECT_EQ(GetCountdown("example1")->Status(), Status::End);
    // 90 s less the 65 s away; example6 has 120 - 65 = 55 in the same way. The margins are for the
    // time the test itself takes.
    EXPECT_NEAR(Left("example2"), 25, 2);
    EXPECT_EQ(Left("example3"), 120);
    EXPECT_EQ(Left("example4"), 130);
    EXPECT_NEAR(Left("example5"), 72, 1);
    EXPECT_NEAR(Left("example6"), 55, 2);
    // Resumed says that a countdown came back from the store, not that it is running: example3 was
    // not started and has it too.
    for (auto* id : {"example2", "example3", "example4", "example5"}) EXPECT_EQ(GetCountdown(id)->Status(), Status::Resumed) << id;
}

TEST_F(Countdowns, ASleepingGameCountsTooAndATurnedClockGivesNothing) {
    auto wait = CreateCountdown("wait", hours(2), false);
    Clock::shift = hours(1);                     // no frame meanwhile
    Wait(1);
    EXPECT_NEAR(Left("wait"), 3600, 3);
    Store::Save();
    Start(-hours(24));
    EXPECT_NEAR(Left("wait"), 3600, 3);
    // Nothing is saved by hand between the two starts, so the first one must have stored the
    // turned clock as its new beginning. Measured from the earlier save, the clock would still be
    // 23 hours behind and the countdown would not end.
    Start(hours(1));                             // and it goes on from there
    EXPECT_EQ(GetCountdown("wait")->Status(), Status::End);
}

TEST_F(Countdowns, ADamagedListStartsAnewAndIsKept) {
    CreateCountdown("old", hours(1), false);
    // Cut off, an id that is a number, and an object where a list belongs. Each text is kept under
    // another key, and new countdowns can be made at once.
    for (std::string damaged : {"[{\"id\": \"old\"", "[{\"id\": 3}]", "{\"a\": 1}"}) {
        Store::Set("com.dravik.countdown.savedCountdowns", damaged);
        Store::Save();
        Start();
        EXPECT_EQ(GetCountdown("old"), nullptr);
        EXPECT_EQ(Store::GetText("com.dravik.countdown.savedCountdowns.damaged"), damaged);
        EXPECT_TRUE(CreateCountdown("new", hours(1), false));
    }
}

TEST(TimeTexts, AreReadAsTheyAreWritten) {
    UtcTime time = sys_days(2025y / 12 / 31) + hours(23) + minutes(5) + seconds(9);
    EXPECT_EQ(TimeText::Of(time), "12/31/2025 23:05:09");
    EXPECT_EQ(TimeText::ReadTime("12/31/2025 23:05:09"), time);
    // Day before month, a day that does not exist, no seconds, and something after the end.
    for (auto* wrong : {"", "31/12/2025 23:05:09", "2/30/2025 00:00:00", "12/31/2025 23:05", "12/31/2025 23:05:09 PM"}) EXPECT_FALSE(TimeText::ReadTime(wrong)) << wrong;
    // Days stand before a dot and fractions have seven digits: 26 hours are 1 day and 2 hours, and
    // 72,007 ms are 1 minute, 12 seconds and 0.0070000.
    for (auto& [text, span] : std::map<std::string, milliseconds>{
             {"02:00:00", hours(2)}, {"1.02:00:00", hours(26)}, {"-00:00:00.5000000", milliseconds(-500)}, {"00:01:12.0070000", milliseconds(72007)}}) {
        EXPECT_EQ(TimeText::Of(span), text);
        EXPECT_EQ(TimeText::ReadSpan(text), span);
    }
    // "25:00:00" and "0.02:00:00" make sense to a reader, but Of would write neither: from 24
    // hours on there is a day, and no days are left out.
    for (auto* wrong : {"", "2", "25:00:00", "0.02:00:00", "x.02:00:00"}) EXPECT_FALSE(TimeText::ReadSpan(wrong)) << wrong;
}
}
