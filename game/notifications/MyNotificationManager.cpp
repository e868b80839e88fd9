/*
 * Plans the game's notifications on three channels: a call to come back after some days, the daily
 * level, and the level challenge. Init drops what an earlier run planned, plans all of it again
 * and subscribes to the events after which a single channel is replanned. Planning only fills the
 * manager's cache; Send then schedules it or withdraws it, depending on the phone's permission and
 * the player's stored switch. Init also looks at whether a notification opened the game, and may
 * start the daily level for it.
 */
#include "game/notifications/MyNotificationManager.h"

#include <cstring>

#include "engine/Singletons.h"
#include "engine/Store.h"
#include "game/challenge/LevelChallengeManager.h"
#include "game/notifications/NotificationCenter.h"
#include "game/notifications/NotificationManager.h"
#include "game/play/LevelManager.h"
#include "game/settings/FRCController.h"
#include "game/settings/LocalizationHelper.h"
#include "game/ui/TaskOverlay.h"
#include "services/FirebaseManager.h"
#include "services/NtpTimeProvider.h"

using namespace std::chrono;

static const char* const NOTIFICATION_STATUS_KEY = "com.dravik.notificationStatus";
// Travels with the reminder and comes back through TakeLaunch when it is tapped.
static const char* const DAILY_NOTIFICATION_DATA = "daily";
namespace NotificationChannel {
static const char *const MAIN = "Main", *const DAILY = "Daily", *const LEVEL_CHALLENGE = "LevelChallenge";
}

namespace {
struct NotificationTexts : SingletonDataAsset<NotificationTexts> {
    static constexpr const char* FILE = "game/notifications/NotificationTexts.yaml";
    struct Later {
        FIELD(int, days) = 1;
        FIELD(std::vector<std::string>, texts);
    };
    FIELD(std::vector<Later>, later);
    FIELD(std::vector<std::string>, daily);
    FIELD(std::string, challengeReminder1, challengeReminder2, challengeReady);
};
}

// What is planned.

// A time of day on the player's clock, so many days from now; the present one when none is said.
static UtcTime LocalTime(int days, int hour = -1, int minute = 0) {
    std::time_t now = Clock::Seconds();
    std::tm local;
    localtime_r(&now, &local);
    // The day may run past the end of the month; mktime puts it right, so January 30 and 3 days
    // become February 2.
    local.tm_mday += days;
    if (hour >= 0) {
        local.tm_hour = hour;
        local.tm_min = minute;
        local.tm_sec = 0;
    }
    // Lets mktime find out whether summer time applies on that day, so 15:20 stays 15:20 across a
    // change of the clocks.
    local.tm_isdst = -1;
    return floor<milliseconds>(system_clock::from_time_t(std::mktime(&local)));
}

static std::string Told(const std::string& text, int minutes = 0) {
    return LocalizationHelper::Filled(text, {{"minutes", std::to_string(minutes)}, {"count", std::to_string(LevelChallengeManager::ChallengeLevelCount())}});
}

// At the first 15:20 at which there is a daily level to be played.
static void SetDailyLevelReminder(const NotificationTexts& texts) {
    if (LevelManager::Daily().IsEmpty() || !LevelManager::IsDailyLevelCheckPassed()) return;
    // GetNextDailyTime is a span from now, hence the sum. If the level comes at 16:00 today,
    // today's 15:20 is too early and day becomes 1; one that comes at exactly 15:20 also waits for
    // the next day.
    UtcTime next = Clock::Now() + LevelManager::Daily().GetNextDailyTime();
    int day = 0;
    while (LocalTime(day, 15, 20) <= next) ++day;
    NotificationManager::ScheduleNotification(NotificationChannel::DAILY, Told(Random::Pick(texts.daily)), LocalTime(day, 15, 20), DAILY_NOTIFICATION_DATA);
}

static void SetLevelChallengeNotifications(const NotificationTexts& texts) {
    auto tell = [](milliseconds in, const std::string& text) {
        // A moment that has already passed is dropped, not told late.
        if (in > milliseconds(0)) NotificationManager::ScheduleNotification(NotificationChannel::LEVEL_CHALLENGE, text, Clock::Now() + in);
    };
    auto remind = [&](int minutesBefore, const std::string& text) {  // a negative number switches it off
        // With 90 minutes left, an offset of 60 is told in 30 minutes; an offset of 120 gives -30
        // and is dropped by tell.
        if (minutesBefore >= 0) tell(LevelChallengeManager::ChallengeRemainingTime() - minutes(minutesBefore), Told(text, minutesBefore));
    };
    auto state = LevelChallengeManager::ChallengeState();
    if (state == LevelChallengeState::Active) {
        remind(FRCController::LevelChallengeNotification1OffsetInMinutes(), texts.challengeReminder1);
        remind(FRCController::LevelChallengeNotification2OffsetInMinutes(), texts.challengeReminder2);
    } else if (state == LevelChallengeState::RewardClaimed) {
        // Once the reward is claimed, the only thing to tell is the end of the cooldown. In states
        // other than these two the channel stays empty.
        tell(LevelChallengeManager::CooldownRemainingTime(), Told(texts.challengeReady));
    }
}

// While the player wants none, they are only remembered.
static void Send() {
    if (MyNotificationManager::IsNotificationsAllowed()) NotificationManager::ScheduleAllCachedNotifications();
    else NotificationManager::CancelAllNotifications(false);
}

// Clears the channel before planning, so that no outdated reminder stays beside the new one. The
// other channels keep their plans.
static void Replan(const char* channel, void (*plan)(const NotificationTexts&)) {
    NotificationManager::CancelAllNotificationsInChannel(channel);
    if (auto* texts = NotificationTexts::Instance()) plan(*texts);
    Send();
}

// A tap on one has opened the game.

static Task<> TryToStartDailyLevel() {
    if (LevelManager::Daily().IsEmpty() || !LevelManager::IsDailyLevelCheckPassed()) co_return Log::Error("Check is not passed!");
    if (!co_await NtpTimeProvider::TrySynchronizeOnceAsync()) co_return Log::Error("Date is not synchronized!");
    auto* overlay = co_await UIManager::GetUIAsync<TaskOverlay>();
    // Covers the wait for the remote configuration, and goes away whether or not that succeeded.
    overlay->Show();
    co_await FirebaseRemoteConfigManager::InitAsync();
    overlay->Hide();
    if (FirebaseRemoteConfigManager::IsInitialized()) LevelManager::StartDailyLevel();
    else Log::Error("FirebaseRemoteConfig is not initialized!");
}

// What comes from outside counts only if it is one of ours.
static void CheckIfUserCameFromNotification(const NotificationTexts& texts) {
    auto data = NotificationCenter::TakeLaunch();
    // No value means an ordinary start. An empty string is something else: the challenge
    // notifications are scheduled without data, so it counts as known.
    if (!data) return;
    bool isKnown = data->empty() || *data == DAILY_NOTIFICATION_DATA;
    // Has to match the data that Init gives these notifications. If a number of days is taken out
    // of the texts file, a tap on one planned before counts as unknown.
    for (auto& later : texts.later) isKnown |= *data == "t0_" + std::to_string(later.days);
    if (!isKnown) return Log::Warning("the game was opened by an unknown notification");
    // The data becomes part of the event's name, as in c_notification_t0_3_android, which is why
    // unknown data must not get this far.
    FirebaseEventManager::SendEvent("c_notification_" + *data + "_android");
    if (*data == DAILY_NOTIFICATION_DATA) TryToStartDailyLevel();
}

namespace MyNotificationManager {
Event<bool> OnNotificationStatusChanged;

void Init() {
    auto* texts = NotificationTexts::Instance();
    if (!texts) return;
    NotificationCenter::Open();
    CheckIfUserCameFromNotification(*texts);
    // The player is here now, so the days of absence count from today again.
    for (auto* channel : {NotificationChannel::MAIN, NotificationChannel::DAILY, NotificationChannel::LEVEL_CHALLENGE})
        NotificationManager::CancelAllNotificationsInChannel(channel);
    // A start at 18:05 with days = 3 plans for 18:05 three days on, with the data t0_3.
    for (auto& later : texts->later)
        NotificationManager::ScheduleNotification(NotificationChannel::MAIN, Told(Random::Pick(later.texts)), LocalTime(later.days), "t0_" + std::to_string(later.days));
    SetDailyLevelReminder(*texts);
    SetLevelChallengeNotifications(*texts);
    Send();

    // Being static, both subscriptions are made once, even if Init runs again.
    static auto won = LevelManager::OnLevelFinished += [](int, LevelFinishStatus status) {
        if (status == LevelFinishStatus::Success && LevelManager::CurrentLevelType == LevelType::Daily) Replan(NotificationChannel::DAILY, SetDailyLevelReminder);
    };
    static auto challenged = LevelChallengeManager::OnChallengeStateChanged += [](LevelChallengeState) {
        Replan(NotificationChannel::LEVEL_CHALLENGE, SetLevelChallengeNotifications);
    };
}

// Both must agree. A player who never touched the switch has no stored value, which counts as on.
bool IsNotificationsAllowed() { return NotificationManager::IsNotificationsAllowedNative() && Store::GetInt(NOTIFICATION_STATUS_KEY, 1) == 1; }

static void SetSwitch(bool isOn) {
    Store::Set(NOTIFICATION_STATUS_KEY, int(isOn));
    Store::Save();
}

// Sends first, so that listeners hear of the change when the schedule already follows it.
static void Tell(bool isAllowed) {
    Send();
    OnNotificationStatusChanged(isAllowed);
}

Task<> RequestPermissionAndScheduleNotifications() {
    if (IsNotificationsAllowed()) co_return;
    // Stored before the phone is asked. If the player refuses there, the switch stays on, and
    // permission given later in the phone's settings is enough.
    SetSwitch(true);
    if (!co_await NotificationManager::RequestPermission(true)) co_return;
    FirebaseEventManager::SendEvent("c_notification_allow_android");
    Tell(true);
}

void ReverseNotificationStatus() {
    // Also taken when the switch is on but the phone forbids notifications: a press then asks the
    // phone and doesn't switch off.
    if (!IsNotificationsAllowed()) return void(RequestPermissionAndScheduleNotifications());
    SetSwitch(false);
    Tell(false);
}
}
