/*
 * Handles the buttons that open an address, share the game or begin a mail to support. Each lets
 * ButtonBase handle the click first. The address and support buttons send their event before the
 * link opens, while the share button hands its event over as a callback.
 */
#include "game/settings/LinkButtons.h"

#include <glib.h>
#include <sys/utsname.h>

#include "game/settings/LocalizationHelper.h"
#include "game/ui/Links.h"
#include "services/FirebaseManager.h"
#include "services/Settings.h"
#include "services/ShareManager.h"

COMPONENT(AddressButton)
COMPONENT(ShareButton)
COMPONENT(SupportButton)

static const char* const VERSION = "1.0";

using LocalizationHelper::Translated;

void AddressButton::OnClick() {
    ButtonBase::OnClick();
    FirebaseEventManager::SendEvent(event);
    auto& links = Settings::Get().links;
    // Two names have fields of their own; others are looked up among the pages. An address that
    // comes out empty ends in the error below.
    auto& to = address == "privacyPolicy" ? links.privacyPolicy : address == "termsOfService" ? links.termsOfService : links.pages[address];
    if (to.empty()) return Log::Error("no address is named ", address, ": it stands under links and pages in services/Settings.h");
    Links::Open(to);
}

void ShareButton::OnClick() {
    ButtonBase::OnClick();
    ShareManager::CreateAndShare("Bulbs", "", Translated("My head is smoking. Try Bulbs!"), Settings::Get().shareLink, {},
                                 [] { FirebaseEventManager::SendEvent("c_settings_share"); });
}

std::string SupportButton::MyEscapeURL(const std::string& text) {
    // No reserved characters are let through and letters beyond ASCII are escaped too: "&" becomes
    // %26 and can't end the value early. The result belongs to us, so it is copied and then freed.
    char* escaped = g_uri_escape_string(text.c_str(), nullptr, false);
    std::string result = escaped;
    g_free(escaped);
    return result;
}

std::string SupportButton::Mail() {
    utsname machine{};
    uname(&machine);
    // May be null; the kernel's name then stands in, and g_free accepts null.
    char* system = g_get_os_info(G_OS_INFO_KEY_PRETTY_NAME);
    std::string body = "\n\n\n" + Translated("Please leave this here, it helps us:") + "\n" +
                       Log::Join(machine.machine, ", ", system ? system : machine.sysname, ", Bulbs ", VERSION);
    g_free(system);
    // Subject and body are escaped one by one, because the "?" and "&" between them must stay
    // readable as separators.
    return "mailto:" + Settings::Get().links.support + "?subject=" + MyEscapeURL(Translated("About Bulbs")) + "&body=" + MyEscapeURL(body);
}

void SupportButton::OnClick() {
    ButtonBase::OnClick();
    FirebaseEventManager::SendEvent("c_settings_support");
    Links::Open(Mail());
}
