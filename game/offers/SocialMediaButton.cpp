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
    Links::Open(Settings::Get().links.pages[page], [this] { CollectPrize(); });
}

void SocialMediaButton::CollectPrize() {
    EconomyManager::PayOnce(PrefsKey(), prizeAmount);
    prizeIcon->Hide();
}
