/*
 * Brings the game from launch to its home screen. StartWith claims the saved files, starts what
 * the rest leans on, loads the game's scene and hands over to StartGame. That shows the splash
 * while StartServices runs beside it, goes home, and waits for the services only at the very end,
 * before an offer. Most services start through Begin, so one that throws is logged and the others
 * still come.
 */
#include "game/GameManager.h"

#include "engine/Engine.h"
#include "engine/Files.h"
#include "engine/Store.h"
#include "engine/draw/Window.h"
#include "game/ads/MyAdManager.h"
#include "game/backend/DravikApiClientController.h"
#include "game/home/HomeLayout.h"
#include "game/home/SplashLayout.h"
#include "game/notifications/MyNotificationManager.h"
#include "game/offers/MyIAPOffersManager.h"
#include "game/play/LevelManager.h"
#include "game/settings/AudioManager.h"
#include "game/settings/FRCController.h"
#include "game/settings/LocalizationHelper.h"
#include "game/shop/IAPManager.h"
#include "game/ui/UnlockWarningPopup.h"
#include "game/won/MyAdjustEventManager.h"
#include "services/AdjustManager.h"
#include "services/ContentCatalogDependencyDownloadManager.h"
#include "services/DravikCountdownManager.h"
#include "services/DravikTimer.h"
#include "services/FacebookController.h"
#include "services/FirebaseManager.h"
#include "services/InternetConnectionChecker.h"
#include "services/NtpTimeProvider.h"
#include "services/Settings.h"

// A service that fails stops nothing else.
static void Begin(const char* service, const std::function<void()>& init) {
    // Only what derives from std::exception is caught; anything else thrown goes on to the caller.
    try {
        init();
    } catch (const std::exception& e) {
        Log::Error(service, " could not start: ", e.what());
    }
}

static Task<> StartServices() {
    // Firebase comes first and is waited for: the Adjust callback below sends its events through
    // it.
    co_await FirebaseManager::InitAsync();
    Begin("MyAdManager", [] { MyAdManager::Init(); });
    Begin("IAPManager", [] { IAPManager::Init(); });
    Begin("InternetConnectionChecker", [] { InternetConnectionChecker::Init([] { return FRCController::IsInternetMust().Value(); }); });
    Begin("AdjustManager", [] {
        AdjustManager::Init([](const std::string& network, const AdjustManager::Parameters& parameters) {
            FirebaseEventManager::SendEvent("c_adj_" + network);
            FirebaseEventManager::SendEvent("c_adjust_attribution", parameters);
        });
    });
}

static void TellWhatWasLost() {
    std::string damaged = Store::GetText("damagedSave");
    if (damaged.empty()) return;
    // The mark is either "all", when nothing could be kept, or any other text, when an earlier
    // save was taken instead.
    bool isAll = damaged == "all";
    Notice::Show(isAll ? "We are so sorry: your save was damaged,\nand the game has to begin anew."
                       : "Your last save was damaged,\nso we went back to the one before.\nSorry if a little is missing!", 6);
    // Removed and saved at once, or the same apology would come again at the next start.
    Store::Remove("damagedSave");
    Store::Save();
}

static Task<> StartGame(std::function<void()> first) {
    double start = Time::realNow;
    Log::isInfoOn = false;                       // warnings and errors are always written
    auto* splash = co_await UIManager::GetUIAsync<SplashLayout>();
    co_await splash->ShowAsync();
    // Not awaited yet: the services start while home is being loaded, and a slow one doesn't hold
    // up the splash.
    Task<> services = StartServices();
    auto* home = co_await UIManager::GetUIAsync<HomeLayout>();
    // The time counts from the start of this function, so loading is part of it: if home took 1.5
    // of 2 seconds, half a second is left. With a first action there is no wait.
    co_await Until([&] { return first || Time::realNow - start >= SplashLayout::DURATION; });
    co_await home->NavigateFromActiveLayoutAsync();
    splash->object->Destroy();
    if (first) first();
    TellWhatWasLost();
    DravikTimer::StartTimer();
    Begin("MyNotificationManager", [] { MyNotificationManager::Init(); });
    co_await services;
    // The services may have taken a while. Whoever has left home by now isn't disturbed with an
    // offer.
    if (home->IsFocused()) co_await MyIAPOffersManager::ShowOffer(MyIAPOffersManager::DueFirstPurchaseOffer());
}

static void TellThatNothingIsSaved() {
    Engine::Post([] { Notice::Show("Oh no! Your game can't be saved.\nIs there room left on this device?", 6); });
}

static void TellThatItIsOpen() {
    // The game's own scene isn't loaded on this path, so a small one with a canvas is made for the
    // popup.
    LoadSceneText("scene: {sky: {rays: blue}}")->root->Add<Canvas>();
    UnlockWarningPopup::InitializeAndShowAsync("You are playing already, in another window!", [] { Window::Close(); });
}

void GameManager::Start() { StartWith({}); }

void GameManager::StartWith(std::function<void()> first) {
    // Has to stay first: when another window holds the saved files, nothing below may run and
    // touch them.
    if (!Files::TakeSaved()) return TellThatItIsOpen();
    static auto telling = Store::onTrouble += TellThatNothingIsSaved;
    // The shift is given in hours: 1.5 becomes 5,400,000 milliseconds. It is set before the time
    // provider and the countdowns start.
    Begin("Clock", [] { Clock::shift = std::chrono::milliseconds(int64_t(double(Settings::Get().clockShift) * 3'600'000)); });
    Begin("NtpTimeProvider", [] { NtpTimeProvider::Init(); });
    Begin("ContentCatalogDependencyDownloadManager", [] { ContentCatalogDependencyDownloadManager::Init(); });
    Begin("DravikTimer", [] { DravikTimer::Init(); });
    Begin("DravikCountdownManager", [] { DravikCountdownManager::Init(); });
    Begin("DravikApiClientController", [] { DravikApiClientController::Start(); });
    MyAdjustEventManager::Init();
    LocalizationHelper::Init();
    AudioManager::Init();
    Scene* game = LoadScene("game/play/LevelManager.yaml");
    game->root->Add<FacebookController>();
    Scene::Busy busy(game);
    StartGame(std::move(first));
}
