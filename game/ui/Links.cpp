/*
 * Opens an address outside the game and runs a callback when the player returns. Pause and focus
 * both feed SetAway, which acts on the change from away to back.
 */
#include "game/ui/Links.h"

#include "engine/draw/Window.h"
#include "game/ui/PhoneSheet.h"

static std::function<void()> s_onReturn;
static bool s_isAway = false;

static void SetAway(bool isAway) {
    // Emptied as it is posted, so it runs once even if pause and focus both report the return.
    if (std::exchange(s_isAway, isAway) && !isAway && s_onReturn) Engine::Post(std::exchange(s_onReturn, {}));
}

static Task<> ShowAddress(std::string address) {
    // Drops the 7 characters of `mailto:` and what follows a `?`; without one, the count runs past
    // the end and the whole rest is taken.
    if (address.starts_with("mailto:")) address = address.substr(7, address.find('?') - 7);
    if (co_await PhoneSheet::AskAsync("link", address, "COPY", "CLOSE")) Window::Copy(address);
}

void Links::Open(const std::string& address, std::function<void()> onReturn) {
    static const auto s_pause = Window::onPause += SetAway;         // put away, or under a sheet
    static const auto s_focus = Window::onFocus += [](bool isInFront) { SetAway(!isInFront); };
    if (onReturn) s_onReturn = std::move(onReturn);
    s_isAway = false;
    OnLeaving();
    if (!Window::OpenAddress(address)) ShowAddress(address);
}
