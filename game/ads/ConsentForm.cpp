/*
 * Asks the player on sheets what advertisements may know of him, unless the settings answer in his
 * place, and keeps the answer in the store, where Answer and IsRequired read it.
 */
#include "game/ads/ConsentForm.h"

#include "engine/Store.h"
#include "game/ui/PhoneSheet.h"
#include "services/Http.h"

static const char* const ANSWER_KEY = "phone.adConsent";
constexpr float PATIENCE = 5;                    // seconds

static void Keep(AdConsent answer) {
    Store::Set(ANSWER_KEY, int(answer));
    Store::Save();
}

namespace ConsentForm {
// A stored number outside the enum is pulled to its nearer end: 7 becomes Personal, -1 becomes
// Unknown.
AdConsent Answer() { return AdConsent(std::clamp(Store::GetInt(ANSWER_KEY), 0, int(AdConsent::Personal))); }
bool IsRequired() { return Settings::Get().ads.isConsentNeeded && Answer() == AdConsent::Unknown; }

Task<bool> UpdateAsync() {
    auto said = Settings::Get().ads.consent;
    if (said == ConsentAnswer::Silent) co_await RealSeconds(PATIENCE);
    if (said == ConsentAnswer::Silent || said == ConsentAnswer::Fails) co_return false;
    co_return (co_await Http::MeetFault(PATIENCE)).IsOk();
}

Task<> ShowAsync() {
    auto said = Settings::Get().ads.consent;
    if (said == ConsentAnswer::Accept) co_return Keep(AdConsent::Personal);
    if (said == ConsentAnswer::Refuse) co_return Keep(AdConsent::Plain);
    for (;;) {
        std::string button = co_await PhoneSheet::OpenAsync(LoadScene("game/ads/ConsentForm.yaml"));
        if (button == "accept") co_return Keep(AdConsent::Personal);
        if (button == "refuse") co_return Keep(AdConsent::Plain);
        if (button != "manage") co_return;
        button = co_await PhoneSheet::OpenAsync(LoadScene("game/ads/ConsentChoices.yaml"));
        // Each choice is matched by its own word. A sheet left with another button keeps nothing,
        // and the loop opens the first form again.
        for (auto answer : {AdConsent::Personal, AdConsent::Plain, AdConsent::Nothing})
            if (button == WordFor(answer)) co_return Keep(answer);
    }
}
}
