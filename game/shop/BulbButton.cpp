/*
 * Shows the number of bulbs and follows it while the button is shown. A loss changes the text at
 * once, while a gain lets a bulb fly in first and changes the text when it lands. OnShown reads
 * the count anew, as changes are not heard while hidden.
 */
#include "game/shop/BulbButton.h"

#include "game/shop/EconomyManager.h"
#include "game/shop/ShopLayout.h"
#include "puzzle/Display.h"

COMPONENT(BulbButton)

void BulbButton::OnShown() {
    UpdateBulbCountText();
    _listener = EconomyManager::OnBulbCountChanged += [this](int before, int now) { OnBulbCountChanged(before, now); };
}

void BulbButton::OnHidden() {
    EconomyManager::OnBulbCountChanged -= _listener;
    // A bulb may still be flying when the button is hidden.
    _animationTween.Complete();
}

void BulbButton::UpdateBulbCountText() { bulbCountText->Set(std::to_string(EconomyManager::BulbCount())); }

void BulbButton::OnBulbCountChanged(int previousCount, int currentCount) {
    if (previousCount >= currentCount) {
        Juice::Squeeze(this);
        return UpdateBulbCountText();
    }
    _animationTween = CurrencyAnimator::Animate(bulbImagePrefab, {}, bulbIcon->object->WorldAt(), 1, 10, Ease::InQuad, {}, [this] {
        // Reads the count at landing, so changes made during the flight are included.
        UpdateBulbCountText();
        Audio::Play("gen-pickup");
        PunchScale(bulbIcon, {0.1f, 0.1f}, 0.3f).SetRealTime();
    });
}

void BulbButton::OnClick() {
    ButtonBase::OnClick();
    if (!UIManager::ActivePopup()) ShopLayout::Open();  // above a popup it only shows
}
