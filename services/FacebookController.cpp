/*
 * At the start puts one activate_app event with the time into an outbox, then tells the listeners
 * of OnFacebookInitialized.
 */
#include "services/FacebookController.h"

#include "engine/Clock.h"
#include "engine/Engine.h"
#include "engine/draw/Window.h"
#include "services/Outbox.h"
#include "services/Settings.h"

COMPONENT(FacebookController)

Event<> FacebookController::OnFacebookInitialized;

static void ActivateApp() {
    static Outbox outbox("social.jsonl", [] { return Settings::Get().social.address; });
    outbox.Add({{"time", Clock::Seconds()}, {"event", "activate_app"}});
}

void FacebookController::OnStart() {
    static auto pause = Window::onPause += [](bool isPaused) { Log::Info(isPaused ? "Game paused" : "Game resumed"); };
    try {
        ActivateApp();
    } catch (const std::exception& e) {
        Log::Error("Failed to Initialize the Facebook SDK: ", e.what());
    }
    // Raised after a caught failure too, so those who listen for it are told in either case.
    OnFacebookInitialized.Raise();
}
