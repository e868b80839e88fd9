#include "game/play/GameplayButtons.h"

#include "game/play/LevelManager.h"
#include "game/settings/AudioManager.h"
#include "services/FirebaseManager.h"

COMPONENT(HomeButton)
COMPONENT(MusicButton)
COMPONENT(SoundButton)
COMPONENT(SettingsGameplayButton)

void HomeButton::OnClick() {
    ButtonBase::OnClick();
    LevelManager::ReturnHomepage();
}

bool MusicButton::Status() const { return AudioManager::MusicStatus(); }
void MusicButton::OnClick() {
    FirebaseEventManager::SendEvent("c_settings_music");
    AudioManager::ReverseMusicStatus();
    SettingButtonBase::OnClick();
}

bool SoundButton::Status() const { return AudioManager::SoundStatus(); }
void SoundButton::OnClick() {
    FirebaseEventManager::SendEvent("c_settings_sound");
    AudioManager::ReverseSoundStatus();
    SettingButtonBase::OnClick();
}

void SettingsGameplayButton::OnCreate() {
    ButtonBase::OnCreate();
    fadeImage->GetOrAdd<Button>()->onClick += [this] { OnClick(); };
    SetPanelOpen(false);
}

void SettingsGameplayButton::OnClick() {
    ButtonBase::OnClick();
    ToggleSettingsButtonClick();
}

void SettingsGameplayButton::SetPanelOpen(bool isOpen) {
    _isOn = isOpen;
    fadeImage->SetShown(isOpen);
    settingsHolder->SetShown(isOpen);
    Get<Icon>()->Become(isOpen ? closeSprite : settingsSprite);
}
