/*
 * Makes a row for each available language when the popup is created and marks the chosen one. A
 * press changes the language, then sets the marks from the saved code and not from the pressed
 * row, so a refused change moves no mark.
 */
#include "game/settings/LanguageSelector.h"

#include "game/settings/LocalizationHelper.h"

COMPONENT(LanguageSelector)

void LanguageSelector::OnCreate() {
    PopupBase::OnCreate();
    for (auto& code : LocalizationHelper::Languages()) {
        SceneObject* row = object->scene->Copy(languageButtonPrefab->object);
        row->Show();
        row->Get<Label>()->Set(LocalizationHelper::OwnName(code));
        _buttons[code] = row->Get<Button>();
        // The code is captured as a copy, since the list it comes from is gone after the loop.
        _buttons[code]->onClick += [this, code] {
            LocalizationHelper::ChangeLanguage(code);
            UpdateActiveButtonImage();
        };
    }
    // Four languages give 240 + 162 * 4 = 888; seven would give 1374 and are held at 1300.
    popupHolder->Get<Box>()->size.y = std::min(240 + 162 * float(_buttons.size()), 1300.0f);  // longer lists scroll
    UpdateActiveButtonImage();
}

void LanguageSelector::UpdateActiveButtonImage() {
    std::string chosen = LocalizationHelper::SavedLanguageCode();
    for (auto& [code, button] : _buttons) button->object->Find("check")->SetShown(code == chosen);
    languageButtonText->Set(LocalizationHelper::OwnName(chosen));
}

// It comes from below, and goes there.
constexpr float BELOW = -2500;
Task<> LanguageSelector::ShowAnimation() {
    // Set before the move, so that it starts from below each time.
    popupHolder->at.y = BELOW;
    co_await MoveLocalToY(popupHolder, 0, 0.3f).SetEase(Ease::OutBack, 1.2f).SetRealTime();
}
Task<> LanguageSelector::HideAnimation() { co_await MoveLocalToY(popupHolder, BELOW, 0.3f).SetEase(Ease::InBack, 1.2f).SetRealTime(); }
