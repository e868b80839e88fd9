/*
 * Opens the settings and connects their buttons to the language list and to the layout with our
 * other games. Both ways to a layout wait until it has been fetched and then navigate to it from
 * the active one.
 */
#include "game/settings/SettingsLayout.h"

#include "services/FirebaseManager.h"

COMPONENT(SettingsLayout)

Task<> SettingsLayout::InitializeAndNavigateAsync() {
    auto* settings = co_await UIManager::GetUIAsync<SettingsLayout>();
    co_await settings->NavigateFromActiveLayoutAsync();
}

static Task<> OpenOtherGames() {
    // Asked for by its id and as a plain LayoutBase, so its own header is not needed here.
    auto* games = co_await UIManager::GetUIAsync<LayoutBase>(UIControllerId::OurOtherGamesLayout);
    co_await games->NavigateFromActiveLayoutAsync();
}

void SettingsLayout::OnCreate() {
    LayoutBase::OnCreate();
    languageButton->onClick += [this] {
        FirebaseEventManager::SendEvent("c_settings_language");
        languageSelector->ShowAsync();
    };
    ourOtherGamesButton->onClick += [] { OpenOtherGames(); };
}
