/*
 * Shows the popup when the status changes to NotConnected. Its button starts a new check, and a
 * check that fails leads back to the same method, so the round goes on until one succeeds.
 */
#include "game/ui/NoInternetConnectionPopup.h"
#include "services/InternetConnectionChecker.h"

using namespace InternetConnectionChecker;

// Tells the player when the connection is lost that the game needs, and whenever he tries again without success.
class MyInternetChecker : public Component {
    Event<Status>::Id _listener;

    void OnCreate() override {
        _listener = OnConnectionStatusChanged += [this](Status status) {
            if (status == Status::NotConnected) ShowNoInternetConnectionPopup();
        };
    }
    void OnDestroy() override { OnConnectionStatusChanged -= _listener; }

    Task<> ShowNoInternetConnectionPopup() {
        auto* popup = co_await UIManager::GetUIAsync<NoInternetConnectionPopup>();
        // The button runs its callback before it closes the popup, so a failed check can arrive
        // while it is still up; the next showing waits until it is gone.
        co_await Until([popup] { return !popup->IsVisible() && !Input::isLocked; });
        co_await NoInternetConnectionPopup::InitializeAndShowAsync("No internet! Check your connection, then try again.", [this] {
            CheckConnection([this](Status status) {
                if (status == Status::NotConnected) ShowNoInternetConnectionPopup();
            });
        });
    }
};
COMPONENT(MyInternetChecker)
