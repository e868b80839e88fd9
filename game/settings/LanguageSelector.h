// The languages that the game speaks. A choice counts at once; the list stays open until the player closes it.
#pragma once
#include "game/ui/Screens.h"

class LanguageSelector : public PopupBase {
    FIELD(Button*, languageButtonPrefab);
    FIELD(Label*, languageButtonText);       // says elsewhere what was chosen
public:
    void OnCreate() override;
    Task<> ShowAnimation() override;
    Task<> HideAnimation() override;

private:
    void UpdateActiveButtonImage();
    std::map<std::string, Button*> _buttons;  // by the code of the language
};
