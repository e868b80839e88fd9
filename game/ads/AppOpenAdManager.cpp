/*
 * Shows an app open advertisement at the start and when the player returns. AdManager::Init must
 * have run with AdMob in use, since Begin takes its slot from there. The first load leads to
 * TryShowStartAd; OnPause notes when the player leaves and hands his return to OnReturn. Both ways
 * end in ShowAd, and both leave `_slot` to refill itself. The mark `s_isSafeExit` lets one return
 * pass without an advertisement.
 */
#include "game/ads/AppOpenAdManager.h"

#include "engine/Clock.h"
#include "engine/Store.h"
#include "engine/draw/Window.h"
#include "game/ads/AdMobManager.h"
#include "game/ui/Links.h"
#include "services/FirebaseManager.h"
#include "services/TimeText.h"

using namespace std::chrono;

static const char* const LAST_SHOWN_DATE_KEY = "com.dravik.appOpenAd.lastShownDate";
constexpr seconds START{5};                      // a first advertisement that comes later would break into the play

static bool s_isSafeExit = false;
static Task<> s_safeExitReset;

static Task<> ResetSafeExit(float delay) {
    co_await RealSeconds(delay);
    s_isSafeExit = false;
}

void AppOpenAdManager::SetSafeExit(float autoResetDelay) {
    s_isSafeExit = true;
    // An older timer would otherwise take away the new mark too early. With a delay of 0 no timer
    // runs, and the mark waits for a return.
    s_safeExitReset.Cancel();
    Scene::Busy nobody(nullptr);
    if (autoResetDelay > 0) s_safeExitReset = ResetSafeExit(autoResetDelay);
}

// What a calendar on the wall says.
static UtcTime LocalTime() {
    std::time_t now = Clock::Seconds();
    tm local{};
    localtime_r(&now, &local);
    // Wall time put into a UtcTime: 12:00 UTC at an offset of 7200 seconds becomes 14:00. Compare
    // it only with times made the same way, as the stored one is.
    return Clock::Now() + seconds(local.tm_gmtoff);
}

void AppOpenAdManager::Init(Rules rules) {
    auto& ads = AdManager::Instance();
    if (ads.object->Get<AppOpenAdManager>()) return Log::Error("AppOpenAdManager --> already initialized!");
    ads.object->Add<AppOpenAdManager>()->Begin(std::move(rules));
}

void AppOpenAdManager::Begin(Rules rules) {
    _rules = std::move(rules);
    // The start counts as a showing too, so the cooldown on return also runs from here.
    _startTime = _lastAdShownTime = Clock::SinceBoot();
    _pauseListener = Window::onPause += [this](bool isPaused) { OnPause(isPaused); };
    _linkListener = Links::OnLeaving += [] { SetSafeExit(0); };
    _shareListener = ShareManager::OnSheet += [](const ShareManager::Sheet&) { SetSafeExit(0); };  // he will want to paste it
    _slot = AdManager::Instance().AdMob()->AddAppOpenSlot(_rules.shouldShowAppOpenAd);
    // Only the first load may lead to a start advertisement. Added before Fill, so that it can't
    // be missed.
    _slot->onLoaded.AddOnce([this] { TryShowStartAd(); });
    _slot->onClicked += [] { FirebaseEventManager::SendEvent("c_ad_openads_click_total"); };
    _slot->Fill();
}

void AppOpenAdManager::OnDestroy() {
    // The listener holds `this`, and the window's event would go on calling it after the manager
    // is gone.
    Window::onPause -= _pauseListener;
    Links::OnLeaving -= _linkListener;
    ShareManager::OnSheet -= _shareListener;
}

void AppOpenAdManager::ShowAd(std::function<void()> onShown) {
    if (AdManager::Instance().IsBusy()) return;
    _slot->Show([=, this](AdEnd end) {
        // Only one that was seen to its end starts the cooldown and is counted; a refusal or a
        // late one changes nothing.
        if (end != AdEnd::Closed) return;
        _lastAdShownTime = Clock::SinceBoot();
        FirebaseEventManager::SendEvent("c_ad_openads_impression_total");
        onShown();
    });
}

void AppOpenAdManager::TryShowStartAd() {
    // Loaded 3 seconds after Begin it may show, after 6 it is kept for a return.
    if (!_rules.shouldShowOnStart() || Clock::SinceBoot() - _startTime > START) return;
    auto lastShown = TimeText::ReadTime(Store::GetText(LAST_SHOWN_DATE_KEY));
    // With an interval of 4 hours, one shown at 20:00 blocks until midnight. Without a stored time
    // there is nothing to wait for.
    if (lastShown && LocalTime() < *lastShown + hours(_rules.onStartShowIntervalInHours())) return;
    ShowAd([] {
        FirebaseEventManager::SendEvent("c_ad_openads_onstart_total");
        Store::Set(LAST_SHOWN_DATE_KEY, TimeText::Of(LocalTime()));
        Store::Save();
    });
}

// The game is also paused under a sheet, but then nobody has left.
void AppOpenAdManager::OnPause(bool isPaused) {
    if (isPaused) {
        _isAway = !Scene::sheet;
        _lastExitTime = Clock::SinceBoot();
    } else if (std::exchange(_isAway, false)) {
        Engine::Post([this] { OnReturn(); });
    } else {
        // The pause ended without anyone leaving. A mark set meanwhile is dropped, or it would
        // swallow the advertisement of a later, real return.
        s_isSafeExit = false;
    }
}

void AppOpenAdManager::OnReturn() {
    auto now = Clock::SinceBoot();
    const char* reason = nullptr;
    if (AdManager::Instance().IsBusy()) reason = "Player is already watching ads";
    else if (std::exchange(s_isSafeExit, false)) reason = "Player previously exited safely";
    else if (now - _lastExitTime < seconds(_rules.safeExitIntervalInSeconds())) reason = "Player returned very fast";
    else if (now - _lastAdShownTime < seconds(_rules.onResumeShowIntervalInSeconds())) reason = "Still in cooldown";
    if (reason) return Log::Info(reason, ", do not show the app open ad.");
    if (_rules.shouldShowOnResume()) ShowAd([] { FirebaseEventManager::SendEvent("c_ad_openads_onresume_total"); });
}
