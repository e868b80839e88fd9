// Buttons with a life of their own. A screen file puts them on an object as `HomeButton: {}`; their fields take the things
// of the same name around them.
//
//     class HomeButton : public ButtonBase {
//         std::string ClickSFX() const override { return "gen-click-close"; }
//         void OnClick() override { ButtonBase::OnClick(); LevelManager::ReturnHomepage(); }
//     };
//     COMPONENT(HomeButton)
//
// A plain `Button: {}` clicks with the usual sound, or with that of its `ButtonSounds: {clickSFX: …}`.
#pragma once
#include "game/ui/Screens.h"

class ButtonBase : public ScreenPart {
public:
    FIELD(std::string, clickSFX);            // empty: the usual click
    Button* button = nullptr;
    virtual std::string ClickSFX() const { return clickSFX; }

    void OnAdded() override { button = object->GetOrAdd<Button>(); }
    void OnCreate() override;                // who overrides it calls it first
    virtual void OnClick();
    virtual void Show() { object->Show(); }
    virtual void Hide() { object->Hide(); }
    virtual void PlayClickSound();
    virtual void Haptic() {}
};

// Leads back from a layout, or closes a popup: the one it lies in, or the one named.
class CloseUIButton : public ButtonBase {
public:
    UIBase* targetUI = nullptr;
    void ReadFields(FieldReader& read) override;
    std::string ClickSFX() const override { return "gen-click-close"; }
    UIBase* TargetUI();
    void OnShown() override { button->isInteractable = true; }
    void OnClick() override;
};

// Something that is on or off, with an icon for each. Who derives flips the setting first and then calls OnClick.
class SettingButtonBase : public ButtonBase {
public:
    FIELD(std::string, onIcon, offIcon);
    virtual bool Status() const = 0;
    void OnShown() override { UpdateIcon(); }
    void OnClick() override;
    void UpdateIcon();
};

class ButtonSounds : public Component {
public:
    FIELD(std::string, clickSFX);
    void OnCreate() override;
};
