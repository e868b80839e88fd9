/*
 * Gives buttons their behaviour on a tap. ButtonBase ties the click to the virtual OnClick, which
 * plays the sound and the haptics; the derived buttons here call it first and then close a screen
 * or change their icon. ButtonSounds stands apart and only adds a sound to a plain button.
 */
#include "game/ui/Buttons.h"

COMPONENT(CloseUIButton)
COMPONENT(ButtonSounds)

static void PlayClick(const std::string& sound) { Audio::Play(sound.empty() ? "gen-click" : sound); }

void ButtonBase::OnCreate() { button->onClick += [this] { OnClick(); }; }

void ButtonBase::OnClick() {
    PlayClickSound();
    Haptic();
}

void ButtonBase::PlayClickSound() { PlayClick(ClickSFX()); }

void CloseUIButton::ReadFields(FieldReader& read) {
    read("targetUI", targetUI);                  // before the others, so that it isn't looked for by name
    ButtonBase::ReadFields(read);
}

UIBase* CloseUIButton::TargetUI() {
    // Walks outwards and keeps the nearest screen for later taps; a target that is already set
    // skips the search.
    for (auto* around = object; around && !targetUI; around = around->Parent()) targetUI = around->Get<UIBase>();
    return targetUI;
}

void CloseUIButton::OnClick() {
    ButtonBase::OnClick();
    button->isInteractable = false;              // a second tap can't close twice
    if (auto* layout = dynamic_cast<LayoutBase*>(TargetUI())) layout->NavigateToPreviousLayoutAsync();
    else if (auto* popup = dynamic_cast<PopupBase*>(TargetUI())) popup->Close();
}

void SettingButtonBase::OnClick() {
    ButtonBase::OnClick();
    UpdateIcon();
}

void SettingButtonBase::UpdateIcon() {
    if (auto* icon = Get<Icon>()) icon->Become(Status() ? onIcon : offIcon);
}

void ButtonSounds::OnCreate() {
    Get<Button>()->onClick += [this] { PlayClick(clickSFX); };
}
