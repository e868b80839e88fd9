/*
 * Fills the privacy popup with its words and passes the player's choices on to DravikGdprManager.
 * A button opens the popup, and the popup opens the phone's form. The switch keeps no copy of its
 * value but reads the stored one.
 */
#include "game/ads/PrivacyScreen.h"

#include "game/ads/DravikGdprManager.h"
#include "game/settings/LocalizationHelper.h"
#include "game/ui/Links.h"

COMPONENT(CustomGdpr)
COMPONENT(PrivacySettingsButton)
COMPONENT(CustomGdprTermsAndPrivacyTMP)
COMPONENT(CustomGdprSwitchToggle)

namespace {
struct PrivacyTexts {
    FIELD(std::string, header, description, accept, doNotSell, button);
};
struct AllPrivacyTexts : SingletonDataAsset<AllPrivacyTexts> {
    static constexpr const char* FILE = "game/ads/PrivacyTexts.yaml";
    using Languages = std::map<std::string, PrivacyTexts>;
    FIELD(Languages, languages);
    static const PrivacyTexts& Get() {
        auto& all = Instance()->languages;
        auto found = all.find(LocalizationHelper::Shown());
        // A language without texts falls back to "en", so the data file must have that entry, or
        // at() throws.
        return found == all.end() ? all.at("en") : found->second;
    }
};
}

void CustomGdpr::OnCreate() {
    PopupBase::OnCreate();
    acceptButton->onClick += [this] { Close(); };
    formButton->onClick += [] { DravikGdprManager::ShowPrivacyOptionsForm(); };
}

Task<> CustomGdpr::ShowAsync() {
    auto& texts = AllPrivacyTexts::Get();
    // Set at each opening, so the words follow the language that holds then.
    headerText->Set(texts.header);
    descriptionText->Set(texts.description);
    consentText->Set(texts.doNotSell);
    acceptButton->Get<Label>()->Set(texts.accept);
    return PopupBase::ShowAsync();
}

void PrivacySettingsButton::OnShown() { Get<Label>()->Set(AllPrivacyTexts::Get().button); }
void PrivacySettingsButton::OnClick() {
    ButtonBase::OnClick();
    customGdpr->ShowAsync();
}

void CustomGdprTermsAndPrivacyTMP::OnCreate() {
    Get<Button>()->onClick += [this] {
        auto& links = Settings::Get().links;
        auto* text = Get<Label>();
        for (int i = 0; i < text->SpanCount(); ++i) {
            Rect words = text->SpanBounds(i);
            // A finger gets 20 more on every side: words from (100, 40) to (180, 60) take taps
            // from (80, 20) to (200, 80). Where two spans overlap the first wins.
            Vec2 at = object->ToLocal(Input::At()), finger{20, 20};
            if (Rect{words.min - finger, words.max + finger}.Contains(at)) return Links::Open(i == 0 ? links.termsOfService : links.privacyPolicy);
        }
    };
}

bool CustomGdprSwitchToggle::Status() const { return DravikGdprManager::IsDoNotSell(); }
void CustomGdprSwitchToggle::OnClick() {
    // Stored first, so that a Status asked by the base already gives the new value.
    DravikGdprManager::SetDoNotSell(!Status());
    SettingButtonBase::OnClick();
}
