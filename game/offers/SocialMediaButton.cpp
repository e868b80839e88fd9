/*
 * Opens a page and waits for the player to come back before it pays; the prize icon shows while
 * the stored key is missing.
 */
#include "game/offers/SocialMediaButton.h"

#include "engine/Store.h"
#include "game/shop/EconomyManager.h"
#include "game/ui/Links.h"
#include "services/FirebaseManager.h"
#include "services/Settings.h"

COMPONENT(SocialMediaButton)

void SocialMediaButton::OnShown() {
    prizeAmountText->Set("+" + std::to_string(prizeAmount));
    prizeIcon->SetShown(!Store::Has(PrefsKey()));
}

void SocialMediaButton::OnClick() {
    ButtonBase::OnClick();
    FirebaseEventManager::SendEvent("c_settings_" + page);
    Visit();
}

Task<> SocialMediaButton::Visit() {
    // Owned by the callback as well, so the flag lives as long as either side needs it.
    auto isBack = std::make_shared<bool>(false);
    Links::Open(Settings::Get().links.pages[page], [isBack] { *isBack = true; });
    co_await Until([isBack] { return *isBack; });
    EconomyManager::PayOnce(PrefsKey(), prizeAmount);
    prizeIcon->Hide();
}
