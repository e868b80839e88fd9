// Everything that the player can choose, and the ways to us.
#pragma once
#include "game/settings/LanguageSelector.h"

class SettingsLayout : public LayoutBase {
    FIELD(LanguageSelector*, languageSelector);
    FIELD(Button*, languageButton, ourOtherGamesButton);
public:
    static Task<> InitializeAndNavigateAsync();
    void OnCreate() override;
};
