/*
 * Shows what it costs to skip the running level and, when pressed, takes the bulbs and finishes
 * the level as skipped.
 */
#include "game/play/SkipLevelPopup.h"

#include "engine/Store.h"
#include "game/play/LevelManager.h"
#include "game/settings/FRCController.h"
#include "game/shop/EconomyManager.h"
#include "game/shop/ShopLayout.h"

COMPONENT(SkipLevelPopup)

void SkipLevelPopup::OnCreate() {
    PopupBase::OnCreate();
    skipButton->onClick += [this] { OnSkipButtonClicked(); };
}

void SkipLevelPopup::OnShown() {
    // Kept until the press, so the player pays what the label says even if another price arrives
    // meanwhile.
    _skipCost = FRCController::SkipLevelPrice().Value();
    skipPriceText->SetVariable("price", std::to_string(_skipCost));
}

void SkipLevelPopup::OnSkipButtonClicked() {
    if (!LevelManager::IsLevelRunning()) return Close();
    {
        // Holds the payment and the finished level together in one write.
        Store::OneWrite together;
        if (!EconomyManager::AddOrSubtractBulb(-_skipCost)) return void(ShopLayout::Open());
        LevelManager::FinishLevel(LevelFinishStatus::Skip);
    }
    SetVisible(false);
}
