// What the game tells while it is closed, and a desktop that shows it.
#include <fcntl.h>
#include <gio/gio.h>
#include <poll.h>
#include <sys/stat.h>

#include <fstream>
#include <thread>

#include "engine/Files.h"
#include "game/challenge/LevelChallengeManager.h"
#include "game/notifications/MyNotificationManager.h"
#include "game/notifications/NotificationCenter.h"
#include "game/notifications/NotificationManager.h"
#include "game/play/LevelFile.h"
#include "tests/Game.h"

using namespace std::chrono;
using NotificationCenter::Expected;

namespace {
// Every test begins at 10:00 UTC on 1 March 2027, so plans can be written down as fixed numbers of
// minutes.
class Notifications : public GameTest {
protected:
    Notifications() {
        setenv("TZ", "UTC", 1);
        // The shift is the distance from the machine's time to the chosen one. The clock isn't
        // stopped: it runs on from there.
        Clock::shift = floor<milliseconds>(sys_days(2027y / 3 / 1) + hours(10) - system_clock::now());
    }
    ~Notifications() override {
        // The fetched files and the shift belong to the whole program, not to the fixture, and
        // would outlast it.
        Files::fetched.clear();
        Clock::shift = milliseconds(0);
    }
    // The game starts, for a player who has allowed them.
    void Start() {
        Store::Set("phone.notificationPermission", 1);
        // Saved before Open, so the game starts with the permission already given.
        Store::Save();
        Open();
        MyNotificationManager::Init();
    }
    // When they come, in minutes from now, or those of other channels by their data.
    static std::string Planned(const std::string& channel) {
        // Gives data, a plus and the minutes for each in the order of the list, such as "t0_1+1440
        // ". Where a notification has no data, just "+60 " is left.
        std::string plan;
        for (auto& one : Expected()) {
            // Checked for all channels, not only the one asked for: a brace left in the text is a
            // placeholder that nobody filled.
            EXPECT_FALSE(one.Text.empty() || one.Text.find('{') != one.Text.npos) << one.Text;
            // Fire times are kept in the machine's time, so the shift is added before they are
            // compared with the game's clock. Rounding hides the moments that pass while the test
            // runs.
            auto in = round<minutes>(one.FireTime + Clock::shift.load() - Clock::Now());
            if (one.ChannelId == channel) plan += one.Data + "+" + std::to_string(in.count()) + " ";
        }
        return plan;
    }
};

TEST_F(Notifications, CallThePlayerBackForAMonth) {
    Start();
    std::string plan;
    // A day is 1440 minutes, so the list runs from t0_1+1440 to t0_30+43200.
    for (int day : {1, 2, 3, 4, 5, 7, 10, 15, 20, 30}) plan += "t0_" + std::to_string(day) + "+" + std::to_string(day * 24 * 60) + " ";
    EXPECT_EQ(Planned("Main"), plan);

    // Remembered to see that planning again hands out higher numbers and uses none twice.
    int last = Expected().back().NotificationId;
    // Switches them off, and the second call below switches them on again.
    MyNotificationManager::ReverseNotificationStatus();
    EXPECT_TRUE(Expected().empty());
    MyNotificationManager::Init();               // the next start changes nothing about it
    EXPECT_TRUE(Expected().empty());
    MyNotificationManager::ReverseNotificationStatus();
    EXPECT_EQ(Planned("Main"), plan);
    EXPECT_GT(Expected().front().NotificationId, last);
}

TEST_F(Notifications, FollowTheChallenge) {
    Open();
    WinLevels(7);
    Start();
    EXPECT_EQ(Planned("LevelChallenge"), "");
    LevelChallengeManager::AcceptChallenge();
    EXPECT_EQ(Planned("LevelChallenge"), "+60 +100 ");
    WinLevels(30);
    // 7 and 30 levels make 37. The event is raised by hand so that its listeners look at the
    // challenge again; the reminders to go on are then pointless.
    LevelManager::OnLevelFinished(37, LevelFinishStatus::Success);
    EXPECT_EQ(Planned("LevelChallenge"), "");
    LevelChallengeManager::ClaimReward(75);
    EXPECT_EQ(Planned("LevelChallenge"), "+120 ");
}

TEST_F(Notifications, RemindOfTheDailyLevelWhenThereIsOne) {
    std::ofstream(player.folder / "empty.yaml").put('\n');
    // One file with an empty line stands in for fifty daily levels, as here they only have to
    // exist, not to be played.
    for (int number = 1; number <= 50; ++number) Files::fetched[LevelFile::PathOf(LevelFile::IdOf(LevelType::Daily, number))] = player.folder / "empty.yaml";
    Start();
    // The levels are there, but this player hasn't won enough yet to be reminded of them.
    EXPECT_EQ(Planned("Daily"), "");
    WinLevels(10);
    Start();
    EXPECT_EQ(Planned("Daily"), "daily+320 ");   // at 15:20
    // Now it is 16:00 and 15:20 has passed, so the next reminder is tomorrow's: 1440 - 40 = 1400
    // minutes.
    Clock::shift = Clock::shift.load() + hours(6);
    Start();
    EXPECT_EQ(Planned("Daily"), "daily+1400 ");
    LevelManager::Daily().SucceedLevel(LevelManager::Daily().GetTodayDailyNo());
    // The event carries only a number and a status, so listeners can learn the type from nowhere
    // but here.
    LevelManager::CurrentLevelType = LevelType::Daily;
    LevelManager::OnLevelFinished(1, LevelFinishStatus::Success);
    // Solving today's level leaves tomorrow's reminder in place.
    EXPECT_EQ(Planned("Daily"), "daily+1400 ");
}

TEST_F(Notifications, OnlyOurOwnOpenTheGame) {
    std::string log;
    Log::Listen([&](LogLevel, const std::string& line) { log += line; });
    // t0_7 is one of the planned days and no data is an ordinary start. There is no day 8, and the
    // last two only look like something known.
    for (std::string data : {"t0_7", "", "t0_8", "daily2", "../x"}) {
        log.clear();
        setenv("BULBS_NOTIFICATION", data.c_str(), 1);
        Start();
        EXPECT_EQ(log.find("unknown notification") == log.npos, data == "t0_7" || data.empty()) << data;
        // The start has already used up the launch, so it can't be acted on twice.
        EXPECT_FALSE(NotificationCenter::TakeLaunch());
    }
    // The listener writes into a local string and has to go before the string does.
    Log::Listen(nullptr);
}

// A slow one ends after the next has begun.
TEST_F(Notifications, AreOnAfterAllWhenTheyWereOffForAMoment) {
    auto tools = player.folder / "tools", log = player.folder / "log";
    std::filesystem::create_directory(tools);
    std::ofstream(tools / "systemctl") << "#!/bin/sh\n[ $2 = disable ] && sleep 0.5\necho $2 >> " << log << "\n";
    std::filesystem::permissions(tools / "systemctl", std::filesystem::perms::owner_all);
    setenv("PATH", (tools.string() + ":" + std::getenv("PATH")).c_str(), 1);
    setenv("XDG_CONFIG_HOME", player.folder.c_str(), 1);
    NotificationCenter::isPlayersOwn = true;
    std::vector<Notification> one = {{1, "Main", "", "", Clock::Now() + hours(1)}};
    // On, off and on again without a pause; the last wish has to win.
    for (auto& list : {one, {}, one}) NotificationCenter::Expect(list);
    std::string done;
    // Waits up to five seconds for three calls to end. They are counted anew from the whole log
    // each time, so ended starts from 0.
    for (int i = 0, ended = 0; i < 500 && ended < 3; ++i) {
        std::this_thread::sleep_for(milliseconds(10));
        if (exists(log)) done = Files::Read(log);
        ended = 0;
        for (const char* last : {"disable\n", "restart\n"})
            for (size_t at = 0; (at = done.find(last, at)) != done.npos; ++at) ++ended;
    }
    EXPECT_TRUE(done.ends_with("restart\n")) << done;
}

TEST(NotificationUnits, AreWhatSystemdReads) {
    UtcTime time = sys_days(2027y / 1 / 2) + hours(3);
    // The zone is written out, so the timer means the same moment wherever the machine is.
    EXPECT_NE(NotificationCenter::TimerUnit({{1, "Main", "", "", time}}).find("\nOnCalendar=2027-01-02 03:00:00 UTC\n"), std::string::npos);
    // systemd expands a single percent sign, so it is doubled. Quotes are escaped and the line
    // break is written as \n, which keeps the whole path one argument instead of starting a second
    // ExecStart line.
    EXPECT_NE(NotificationCenter::ServiceUnit("/my games/100%/bulbs", "/home/\"me\"\nExecStart=x").find("\nExecStart=\"/my games/100%%/bulbs\" notify \"/home/\\\"me\\\"\\nExecStart=x\"\n"), std::string::npos);
}

// A desktop of its own: it shows what it is told, and taps it.
struct Desktop {
    // Filled on the desktop's own thread. Each call is entered here before it is answered.
    std::vector<std::string> shown;
    std::atomic<bool> isReady = false, isOver = false;
    GTestDBus* bus = g_test_dbus_new(G_TEST_DBUS_NONE);
    std::thread thread;

    Desktop() {
        // Also sets DBUS_SESSION_BUS_ADDRESS, which is how the game's code finds this bus. It must
        // be up before the thread connects to it.
        g_test_dbus_up(bus);
        thread = std::thread([this] { Live(); });
        // Without this wait, a notification could be sent before anyone owns the name.
        WaitUntil([this] { return isReady.load(); });
    }
    ~Desktop() {
        // The thread has to end first, as it still uses a connection to the bus, and a std::thread
        // destroyed while joinable ends the program.
        isOver = true;
        thread.join();
        g_test_dbus_stop(bus);
    }
    static void WaitUntil(const std::function<bool()>& condition) {
        // Gives up after about five seconds and lets the expectation fail, so a test can't hang
        // here.
        for (int i = 0; i < 500 && !condition(); ++i) std::this_thread::sleep_for(milliseconds(10));
        EXPECT_TRUE(condition());
    }

private:
    static constexpr const char *NAME = "org.freedesktop.Notifications", *PATH = "/org/freedesktop/Notifications";
    void Live() {
        auto* context = g_main_context_new();
        // GDBus delivers calls to the context that was the thread's default when the object was
        // registered. Pushed any later, OnCall wouldn't run in the loop below.
        g_main_context_push_thread_default(context);
        auto* connection = g_dbus_connection_new_for_address_sync(g_test_dbus_get_bus_address(bus),
            GDBusConnectionFlags(G_DBUS_CONNECTION_FLAGS_AUTHENTICATION_CLIENT | G_DBUS_CONNECTION_FLAGS_MESSAGE_BUS_CONNECTION), nullptr, nullptr, nullptr);
        auto* info = g_dbus_node_info_new_for_xml(R"(<node><interface name='org.freedesktop.Notifications'><method name='Notify'>
            <arg type='s' direction='in'/><arg type='u' direction='in'/><arg type='s' direction='in'/><arg type='s' direction='in'/><arg type='s' direction='in'/>
            <arg type='as' direction='in'/><arg type='a{sv}' direction='in'/><arg type='i' direction='in'/><arg type='u' direction='out'/></method>
            <method name='CloseNotification'><arg type='u' direction='in'/></method></interface></node>)", nullptr);
        GDBusInterfaceVTable table{OnCall, nullptr, nullptr, {}};
        g_dbus_connection_register_object(connection, PATH, info->interfaces[0], &table, this, nullptr, nullptr);
        // Ready is told when the name is owned, and by then the object is registered, so whoever
        // finds the name gets an answer.
        g_bus_own_name_on_connection(connection, NAME, G_BUS_NAME_OWNER_FLAGS_NONE, [](GDBusConnection*, const char*, void* self) { static_cast<Desktop*>(self)->isReady = true; },
                                     nullptr, this, nullptr);
        // Whoever looks for systemd on this bus finds the name taken; nothing is registered to
        // answer for it.
        g_bus_own_name_on_connection(connection, "org.freedesktop.systemd1", G_BUS_NAME_OWNER_FLAGS_NONE, nullptr, nullptr, nullptr, nullptr);
        while (!isOver) {
            // Doesn't block, since with no call coming in it would never look at isOver again.
            g_main_context_iteration(context, false);
            std::this_thread::sleep_for(milliseconds(5));
        }
    }
    static void OnCall(GDBusConnection* connection, const char*, const char*, const char*, const char* method, GVariant* arguments, GDBusMethodInvocation* call, void* self) {
        auto& shown = static_cast<Desktop*>(self)->shown;
        auto tell = [&](const char* signal, GVariant* what) { g_dbus_connection_emit_signal(connection, nullptr, PATH, NAME, signal, what, nullptr); };
        if (std::string_view(method) == "CloseNotification") {
            shown.push_back("withdrawn");
            g_dbus_method_invocation_return_value(call, nullptr);
            // "withdrawn" was just added itself, so the one it closes has the size before it: as
            // the fourth entry it closes number 3.
            return tell("NotificationClosed", g_variant_new("(uu)", guint32(shown.size() - 1), 3u));
        }
        const char* text;
        // The fifth argument of Notify is the body. The string is only borrowed from the
        // arguments, and push_back makes the copy that stays.
        g_variant_get_child(arguments, 4, "&s", &text);
        shown.push_back(text);
        auto number = guint32(shown.size());
        // The answer goes out before the signals, so the caller can know its number when the tap
        // arrives.
        g_dbus_method_invocation_return_value(call, g_variant_new("(u)", number));
        // Empties the list from this thread while ShowDue is still at work in the other.
        if (shown.back() == "never mind") NotificationCenter::Expect({});  // the game was opened meanwhile
        bool isTapped = shown.back() != "never mind";
        // 99 was never given out, so this is a tap on somebody else's notification and must not
        // count as one on ours.
        tell("ActionInvoked", g_variant_new("(us)", isTapped ? number : 99, "default"));
        if (isTapped) tell("NotificationClosed", g_variant_new("(uu)", number, 2u));
    }
};

TEST_F(Notifications, NobodyIsAskedWhereNoneCanBeShown) {
    NotificationCenter::isPlayersOwn = true;
    // An address where nobody listens, so there is no desktop at first. The Desktop below replaces
    // it.
    setenv("DBUS_SESSION_BUS_ADDRESS", "unix:path=/nowhere", 1);
    Open();
    LevelManager::StartLevel(3);
    Wait(1);
    EXPECT_FALSE(UIManager::ActivePopup());
    Desktop desktop;
    LevelManager::StartLevel(3);
    Wait(1);
    EXPECT_TRUE(UIManager::ActivePopup());
}

TEST_F(Notifications, ADamagedListEndsNothing) {
    Desktop desktop;
    std::string good = R"({"id": 7, "channel": "Main", "text": "hello", "time": "01/02/2026 03:00:00"})";
    // Wrong types, missing fields, a list within a list and text that breaks off. Each counts as
    // an empty list and lets ShowDue end normally.
    for (std::string damaged : {"[5]", "[null]", "{\"a\": 1}", "[{\"id\": \"x\"}]", "[{\"time\": 5}]", "[[]]", "5", "["}) {
        Files::Replace(Files::Saved("notifications.json"), damaged);
        Files::Replace(Files::Saved("notifications-shown.json"), damaged == "[5]" ? "[\"a\"]" : damaged);
        EXPECT_TRUE(Expected().empty()) << damaged;
        EXPECT_EQ(NotificationCenter::ShowDue(), 0) << damaged;
    }
    Files::Replace(Files::Saved("notifications.json"), "[5, " + good + "]");
    EXPECT_EQ(Expected().size(), 1u) << "the others are still there";
}

TEST_F(Notifications, AreShownOnceAndATapCallsTheGame) {
    // These times go straight into the list, so the game's clock and the machine's have to agree.
    Clock::shift = milliseconds(0);
    auto now = floor<seconds>(Clock::Now());
    // Three are due, but of the two in Main only the newer is shown. The puzzle comes first
    // because its time was earlier; tomorrow's stays.
    NotificationCenter::Expect({{1, "Main", "yesterday's", "t0_1", now - hours(24)}, {2, "Main", "today's", "t0_2", now - seconds(1)},
                                {3, "Daily", "a puzzle", "daily", now - hours(1)}, {4, "Main", "tomorrow's", "t0_3", now + hours(24)}});
    std::string pipe = Files::Saved("call");
    ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
    // Without O_NONBLOCK, open would wait for a writer.
    int game = open(pipe.c_str(), O_RDONLY | O_NONBLOCK);  // so it runs, and nobody starts another one
    Desktop desktop;
    EXPECT_EQ(NotificationCenter::ShowDue(), 0);
    EXPECT_EQ(desktop.shown, (std::vector<std::string>{"a puzzle", "today's"}));
    // No events are asked for, so poll reports only a hang-up, which comes once somebody has
    // opened the pipe and closed it again.
    pollfd called{game, 0, 0};
    EXPECT_EQ(poll(&called, 1, 0), 1);           // somebody was there
    // What was shown is remembered, so a second look brings nothing new.
    EXPECT_EQ(NotificationCenter::ShowDue(), 0);
    EXPECT_EQ(desktop.shown.size(), 2u);
    // Due at once, but the desktop empties the list as soon as it appears, so it has to be taken
    // back.
    NotificationCenter::Expect({{5, "Main", "never mind", "t0_3", now}});
    EXPECT_EQ(NotificationCenter::ShowDue(), 0);
    EXPECT_EQ(desktop.shown.back(), "withdrawn");
    close(game);
}
}
