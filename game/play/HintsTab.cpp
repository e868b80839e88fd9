#include "game/play/HintsTab.h"

#include "engine/Store.h"
#include "game/play/LevelManager.h"
#include "game/play/LevelTexts.h"
#include "game/shop/EconomyManager.h"
#include "game/shop/ShopLayout.h"

COMPONENT(HintsTab)
COMPONENT(HintImageHelper)
COMPONENT(UnlockHintButton)

std::string HintImageHelper::GetNextHintImage() { return hintSprites.at(_index++ % hintSprites.size()); }

void UnlockHintButton::SetHint(int number, const std::string& hint) {
    lockedHintBox->Get<Label>()->SetVariable("number", std::to_string(number));
    _isImageHint = hint == "<image>";
    if (_isImageHint) hintImage->Become(HintImageHelper::Instance()->GetNextHintImage());
    else hintTmp->Set(hint);
}

void UnlockHintButton::SetUnlocked(bool isUnlocked) {
    lockedHintBox->SetShown(!isUnlocked);
    unlockedTextHintBox->SetShown(isUnlocked && !_isImageHint);
    unlockedImageHintBox->SetShown(isUnlocked && _isImageHint);
    button->SetEnabled(!isUnlocked);
}

void UnlockHintButton::OnClick() {
    ButtonBase::OnClick();
    OnClicked.Raise();
}

void HintsTab::Init() {
    auto hints = LocalizationHelper::GetLocalizedHintList(LevelManager::CurrentLevelID);
    _totalHintCount = int(hints.size());
    while (int(_unlockHintButtons.size()) < _totalHintCount) {
        auto* row = object->scene->Copy(unlockHintButtonPrefab->object, scrollRect->object)->Get<UnlockHintButton>();
        row->OnClicked += [this] { UnlockNextHint(); };
        _unlockHintButtons.push_back(row);
    }
    SetButtons(hints);
    scrollRect->MoveTo(0);
}

void HintsTab::SetButtons(const std::vector<std::string>& hints) {
    if (std::count(hints.begin(), hints.end(), "<image>")) HintImageHelper::Instance()->StartOver();
    for (int i = 0; i < int(_unlockHintButtons.size()); ++i) {
        auto* row = _unlockHintButtons[size_t(i)];
        row->object->SetShown(i < _totalHintCount);
        if (i >= _totalHintCount) continue;
        row->SetHint(i + 1, hints[size_t(i)]);
        row->SetUnlocked(LevelManager::IsHintUnlocked(i + 1));
    }
}

void HintsTab::UnlockNextHint() {
    int hintNo = 1;
    while (LevelManager::IsHintUnlocked(hintNo)) ++hintNo;
    if (hintNo > _totalHintCount) return;
    {
        Store::OneWrite together;
        if (!EconomyManager::AddOrSubtractBulb(-HINT_COST)) return void(ShopLayout::Open());
        LevelManager::UnlockHint(hintNo);
    }
    auto* row = _unlockHintButtons[size_t(hintNo - 1)];
    row->SetUnlocked(true);
    ScaleTo(row, 0.8f, 0.35f).From().SetEase(Ease::OutBack).SetRealTime();
}
