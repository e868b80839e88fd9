// The buttons around a level, and those of its settings panel.
#pragma once
#include "game/ui/Buttons.h"

class HomeButton : public ButtonBase {
    std::string ClickSFX() const override { return "gen-click-close"; }
    void OnClick() override;
};

class MusicButton : public SettingButtonBase {
    bool Status() const override;
    void OnClick() override;
};

class SoundButton : public SettingButtonBase {
    bool Status() const override;
    void OnClick() override;
};

// Opens and closes the settings panel. Time stands still meanwhile.
class SettingsGameplayButton : public ButtonBase {
public:
    FIELD(SceneObject*, fadeImage, settingsHolder);               // a tap on the first closes the panel too
    FIELD(std::string, settingsSprite) = "gear";
    FIELD(std::string, closeSprite) = "cross-round";

    bool IsPanelOpen() const { return _isOn; }
    void ToggleSettingsButtonClick() { SetPanelOpen(!_isOn); }
    void OnCreate() override;
    void OnHidden() override { SetPanelOpen(false); }
    void OnClick() override;

private:
    void SetPanelOpen(bool isOpen);
    bool _isOn = false;
};
