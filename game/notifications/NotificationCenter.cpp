/*
 * Lets notifications appear on a Linux desktop while the game is closed, with two processes that
 * share files in the save folder. The game writes its list with Expect and sets a systemd user
 * timer for the times in it. The timer starts ShowDue, which shows what is due over D-Bus and
 * stays until none is open. A file lock tells it whether the game is in front, and a tap reaches a
 * running game through a named pipe or starts a new one with the data in its environment.
 */
#include "game/notifications/NotificationCenter.h"

#include <fcntl.h>
#include <gio/gio.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <map>
#include <set>
#include <thread>

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/draw/Window.h"
#include "services/ReadJson.h"
#include "services/TimeText.h"

using nlohmann::json;
using namespace std::chrono;

static const char* const LIST = "notifications.json";
static const char* const SHOWN = "notifications-shown.json";  // only `bulbs notify` writes it
static const char* const CALL = "call";                       // a pipe: who writes there calls the game to the front
static const char* const IN_FRONT = "in-front";               // locked as long as the game is
static const char* const LAUNCH_DATA = "BULBS_NOTIFICATION";

// What both sides know.

static json ReadList(const char* name) {
    // Anything but an array counts as an empty list, so callers can loop over the result without a
    // check.
    json list = ReadJsonFile(Files::Saved(name));
    return list.is_array() ? list : json::array();
}

std::vector<Notification> NotificationCenter::Expected() {
    std::vector<Notification> list;
    // The try is inside the loop, so a damaged entry costs only itself. Missing fields get
    // defaults, but an entry without a readable time is skipped.
    for (auto& one : ReadList(LIST)) try {
        auto time = TimeText::ReadTime(one.value("time", ""));
        if (time) list.push_back({one.value("id", 0), one.value("channel", ""), one.value("text", ""), one.value("data", ""), *time});
    } catch (const json::exception&) {               // a damaged one is left out
    }
    return list;
}

// The game.

// Inside quotes of a systemd unit.
static std::string Quoted(const std::string& word) {
    std::string quoted = "\"";
    for (char c : word) {
        if (c == '"' || c == '\\') quoted += '\\';
        // systemd expands % and $ in a command, and doubling them keeps them literal: 50% becomes
        // "50%%".
        if (c == '%' || c == '$') quoted += c;
        if (c == '\n') quoted += "\\n";
        else quoted += c;
    }
    return quoted + '"';
}

// KillMode=process spares a game that was started from a notification when the service ends;
// otherwise systemd would stop it as part of the service. The time limit ends a process whose
// notification nobody touches for a day.
std::string NotificationCenter::ServiceUnit(const std::string& program, const std::string& folder) {
    return "[Unit]\nDescription=Notifications from Bulbs\n\n"
           "[Service]\nExecStart=" + Quoted(program) + " notify " + Quoted(folder) + "\nKillMode=process\nRuntimeMaxSec=1d\n";
}

// Persistent makes systemd catch up after a start if a time passed while the machine was off. With
// an empty list no OnCalendar line is written, which the shell command takes as the sign to
// disable the timer.
std::string NotificationCenter::TimerUnit(const std::vector<Notification>& notifications) {
    std::string unit = "[Unit]\nDescription=Notifications from Bulbs\n\n[Timer]\nPersistent=true\nAccuracySec=15\n";
    for (auto& notification : notifications) {
        // Put in systemd's order this gives 2025-12-31 23:05:09 UTC; substr(10) brings the space
        // before the hour along.
        std::string time = TimeText::Of(notification.FireTime);  // 12/31/2025 23:05:09
        unit += "OnCalendar=" + time.substr(6, 4) + "-" + time.substr(0, 2) + "-" + time.substr(3, 2) + time.substr(10) + " UTC\n";
    }
    return unit + "\n[Install]\nWantedBy=timers.target\n";
}

// Several of these may run at once on a slow machine, and end in any order. So they take turns, and each does what the timer's
// file says by then.
static const char* const FOLLOW_TIMER = R"(sh -c 'exec > /dev/null 2>&1 9> "$0.lock"; flock 9; timer=bulbs-notifications.timer
    if grep -q OnCalendar "$0"; then systemctl --user daemon-reload && systemctl --user enable $timer && systemctl --user restart $timer
    else systemctl --user disable --now $timer; fi' )";

static void SetTimer(const std::vector<Notification>& notifications) {
    auto units = std::filesystem::path(g_get_user_config_dir()) / "systemd/user", timer = units / "bulbs-notifications.timer";
    // Without notifications no units are created, but an existing timer goes on to be rewritten as
    // empty, so that it gets disabled.
    if (notifications.empty() && !exists(timer)) return;
    std::filesystem::create_directories(units);
    std::string program = std::filesystem::read_symlink("/proc/self/exe");
    Files::Replace(units / "bulbs-notifications.service", NotificationCenter::ServiceUnit(program, Files::Saved("")));
    Files::Replace(timer, NotificationCenter::TimerUnit(notifications));
    // The quoted path follows the script and becomes its $0, which also names the lock file. The
    // string belongs to the caller, hence g_free.
    char* file = g_shell_quote(timer.c_str());
    // Runs on its own, so the game doesn't wait for systemctl.
    g_spawn_command_line_async((FOLLOW_TIMER + std::string(file)).c_str(), nullptr);
    g_free(file);
}

bool NotificationCenter::CanShow() {
    if (!isPlayersOwn) return true;
    GDBusConnection* bus = g_bus_get_sync(G_BUS_TYPE_SESSION, nullptr, nullptr);
    if (!bus) return false;
    std::set<std::string> names;
    // Names that can be activated count as well: such a service isn't running yet but starts when
    // called.
    for (auto* question : {"ListNames", "ListActivatableNames"}) {
        auto* answer = g_dbus_connection_call_sync(bus, "org.freedesktop.DBus", "/org/freedesktop/DBus", "org.freedesktop.DBus", question, nullptr,
                                                   G_VARIANT_TYPE("(as)"), G_DBUS_CALL_FLAGS_NONE, 1000, nullptr, nullptr);
        if (!answer) continue;
        GVariantIter* list;
        g_variant_get(answer, "(as)", &list);
        // The names are borrowed from the answer, so they are copied into the set before it is
        // released.
        for (const char* name; g_variant_iter_loop(list, "&s", &name);) names.insert(name);
        g_variant_iter_free(list);
        g_variant_unref(answer);
    }
    g_object_unref(bus);
    return names.contains("org.freedesktop.Notifications") && names.contains("org.freedesktop.systemd1");
}

void NotificationCenter::Expect(const std::vector<Notification>& notifications) {
    auto list = json::array();
    for (auto& one : notifications)
        list.push_back({{"id", one.NotificationId}, {"channel", one.ChannelId}, {"text", one.Text}, {"data", one.Data}, {"time", TimeText::Of(one.FireTime)}});
    try {
        // The list is written before the timer is set, so that a process started by the timer
        // finds the new one. It is written even when the game isn't the player's own; only the
        // timer is left alone then.
        Files::Replace(Files::Saved(LIST), list.dump(1));
        if (isPlayersOwn) SetTimer(notifications);
    } catch (const std::exception& e) {
        Log::Warning("notifications can't be sent on this machine: ", e.what());
    }
}

static void SetInFront(bool isInFront) {
    // Opened once and kept, since the lock lasts as long as the descriptor. The system releases it
    // when the game ends, even by a crash, and O_CLOEXEC keeps started programs from holding it
    // on.
    static int lock = open(Files::Saved(IN_FRONT).c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    flock(lock, isInFront ? LOCK_EX | LOCK_NB : LOCK_UN);
}

void NotificationCenter::Open() {
    if (!isPlayersOwn) return;
    SetInFront(true);
    // The lock follows the focus, so a game in the background doesn't hold notifications back.
    static auto focus = Window::onFocus += SetInFront;
    std::string call = Files::Saved(CALL);
    mkfifo(call.c_str(), 0600);
    // mkfifo also fails when the pipe is there from an earlier run, so what counts is whether a
    // pipe exists now.
    if (!std::filesystem::is_fifo(call)) return;
    std::thread([call] {
        // Opening for reading blocks until someone opens the other end. That alone is the call,
        // and nothing is read; closing and opening again waits for the next one.
        for (int pipe; (pipe = open(call.c_str(), O_RDONLY | O_CLOEXEC)) >= 0; close(pipe)) Window::Raise();  // waits for a call
    }).detach();
}

std::optional<std::string> NotificationCenter::TakeLaunch() {
    const char* data = std::getenv(LAUNCH_DATA);
    if (!data) return {};
    std::string taken = data;
    // Taken once: a second call finds nothing, and programs the game starts don't inherit it.
    unsetenv(LAUNCH_DATA);
    return taken;
}

// The timer's side.

namespace {
class Shower {
public:
    explicit Shower(GDBusConnection* bus) : _bus(bus) {
        // Subscribed before anything is shown, so that no early tap is missed. The signals arrive
        // while ShowDue runs the main loop, and OnSignal gets this object as a plain pointer.
        g_dbus_connection_signal_subscribe(bus, NAME, NAME, nullptr, PATH, nullptr, G_DBUS_SIGNAL_FLAGS_NONE, OnSignal, this, nullptr);
        for (auto& id : ReadList(SHOWN))
            if (id.is_number_integer()) _shown.insert(id.get<int>());
    }

    // Of several that have become due on a channel, while the machine was off, only the last one counts.
    void Update() {
        auto expected = NotificationCenter::Expected();
        auto isExpected = [&](int id) { return std::any_of(expected.begin(), expected.end(), [&](auto& one) { return one.NotificationId == id; }); };
        std::map<std::string, Notification> due;
        // Each due one is marked as shown, but a later entry of the list replaces an earlier one
        // on its channel: if 4 and 5 are both due on Main, only 5 appears and 4 never will.
        for (auto& one : expected)
            if (one.FireTime <= Clock::Now() && _shown.insert(one.NotificationId).second) due[one.ChannelId] = one;
        // Forgets numbers that are no longer in the list, so the file doesn't grow and a number
        // used again can be shown.
        std::erase_if(_shown, [&](int id) { return !isExpected(id); });
        // Saved before showing: if the process dies in between, a notification is lost but none
        // comes twice.
        Files::Replace(Files::Saved(SHOWN), json(_shown).dump());
        // With the game in front, due ones are dropped for good, since they are already marked.
        if (!IsGameInFront())
            for (auto& [channel, one] : due) Show(one);
        // Withdraws what the game no longer expects. The entry leaves _open only when the desktop
        // signals the closing, so IsDone waits for that.
        for (auto& [number, one] : std::map(_open))
            if (!isExpected(one.NotificationId)) Call("CloseNotification", g_variant_new("(u)", number));
    }
    bool IsDone() const { return _open.empty(); }

private:
    static constexpr const char *NAME = "org.freedesktop.Notifications", *PATH = "/org/freedesktop/Notifications";

    static bool IsGameInFront() {
        int lock = open(Files::Saved(IN_FRONT).c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
        // The game holds the lock exclusively, so even a shared one is refused while it is in
        // front. Nothing waits here, and close gives the lock back.
        bool isFree = flock(lock, LOCK_SH | LOCK_NB) == 0;
        close(lock);
        return !isFree;
    }

    guint32 Call(const char* method, GVariant* arguments) {  // the number it answers, if any
        GError* error = nullptr;
        GVariant* answer = g_dbus_connection_call_sync(_bus, NAME, PATH, NAME, method, arguments, nullptr, G_DBUS_CALL_FLAGS_NONE, -1, nullptr, &error);
        guint32 number = 0;
        if (error) Log::Error("the desktop shows no notifications: ", error->message);
        else if (g_variant_n_children(answer)) g_variant_get_child(answer, 0, "u", &number);
        if (answer) g_variant_unref(answer);
        g_clear_error(&error);
        return number;
    }

    void Show(const Notification& one) {
        const char* actions[] = {"default", "Play", nullptr};
        std::string icon = Files::Shipped("art/ui/game-icon.svg");
        guint32 number = Call("Notify", g_variant_new("(susss^asa{sv}i)", "Bulbs", 0u, icon.c_str(), "Bulbs", one.Text.c_str(), actions, nullptr, -1));
        // 0 stands for a failed call; recording it would keep ShowDue waiting for a notification
        // that was never shown.
        if (number) _open[number] = one;
    }

    static void OnSignal(GDBusConnection*, const char*, const char*, const char*, const char* signal, GVariant* arguments, void* shower) {
        auto& open = static_cast<Shower*>(shower)->_open;
        guint32 number = 0;
        g_variant_get_child(arguments, 0, "u", &number);
        auto found = open.find(number);
        // The desktop sends these signals for other programs' notifications too; their numbers
        // aren't in the map.
        if (found == open.end()) return;
        // Must come before the erase, as the data is read from the entry.
        if (std::string_view(signal) == "ActionInvoked") OpenGame(found->second.Data);
        open.erase(found);
    }

    static void OpenGame(const std::string& data) {
        // Without O_NONBLOCK this would wait for a reader. With it, opening fails at once if no
        // game is listening, and succeeding is already the call.
        int call = ::open(Files::Saved(CALL).c_str(), O_WRONLY | O_NONBLOCK | O_CLOEXEC);
        if (call >= 0) return void(close(call));     // it runs, and has heard it
        // The child takes its environment over at the start, so the variable can be removed right
        // after the spawn.
        setenv(LAUNCH_DATA, data.c_str(), 1);
        std::string program = std::filesystem::read_symlink("/proc/self/exe");
        const char* command[] = {program.c_str(), "play", nullptr};
        GError* error = nullptr;
        if (!g_spawn_async(nullptr, const_cast<char**>(command), nullptr, G_SPAWN_DEFAULT, nullptr, nullptr, nullptr, &error)) Log::Error(error->message);
        unsetenv(LAUNCH_DATA);
    }

    GDBusConnection* _bus;
    std::set<int> _shown;
    std::map<guint32, Notification> _open;           // by the desktop's number
};
}

int NotificationCenter::ShowDue() {
    GError* error = nullptr;
    GDBusConnection* bus = g_bus_get_sync(G_BUS_TYPE_SESSION, nullptr, &error);
    if (!bus) return Log::Error(error->message), 1;
    Shower shower(bus);
    // Does nothing but wake the main loop: the iteration below blocks until something happens, and
    // this brings Update round every five seconds to read the list again.
    auto tick = [](void*) -> gboolean { return G_SOURCE_CONTINUE; };
    g_timeout_add_seconds(5, tick, nullptr);         // the game may have changed the list
    // Update runs before each check, so the process ends at once if nothing was due, and otherwise
    // when the last notification is gone.
    for (shower.Update(); !shower.IsDone(); shower.Update()) g_main_context_iteration(nullptr, true);
    g_object_unref(bus);
    return 0;
}
