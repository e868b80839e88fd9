/*
 * Holds back the start of advertisements until the player's answer permits it. Init takes the
 * action, and Begin finds out whether to ask. Both ways end in StartIfAllowed, which runs the
 * action or leaves it for a later Ask.
 */
#include "game/ads/DravikGdprManager.h"

#include "engine/Store.h"
#include "game/ads/AppOpenAdManager.h"
#include "game/ads/ConsentForm.h"

static const char* const DO_NOT_SELL_KEY = "com.dravikgdpr.doNotSell";

namespace DravikGdprManager {
Event<> OnPrivacyChanged;
static Callback s_initAdManager;                 // until it has run

static void StartIfAllowed(bool isKnown) {
    auto answer = ConsentForm::Answer();
    // Without isKnown an answer that is still Unknown doesn't hold the start back; of the answers
    // only Nothing does.
    if (!s_initAdManager || answer == AdConsent::Nothing || (isKnown && ConsentForm::IsRequired())) return;
    // Emptied before it runs, so a later change of the answer can't start the networks twice.
    std::exchange(s_initAdManager, {})();
}

static Task<> Ask() {
    AppOpenAdManager::SetSafeExit(0);
    co_await ConsentForm::ShowAsync();
    OnPrivacyChanged();
    StartIfAllowed(true);
}

static Task<> Begin() {
    bool isKnown = co_await ConsentForm::UpdateAsync();
    if (isKnown && ConsentForm::IsRequired()) co_await Ask();
    else StartIfAllowed(isKnown);
}

void Init(std::function<void()> initAdManager) {
    s_initAdManager = std::move(initAdManager);
    Scene::Busy nobody(nullptr);
    Begin();
}

AdPrivacy Privacy() {
    auto answer = ConsentForm::Answer();
    return {.isAllowed = answer != AdConsent::Nothing, .isPersonal = answer == AdConsent::Personal, .isDoNotSell = IsDoNotSell()};
}

void ShowPrivacyOptionsForm() {
    Scene::Busy nobody(nullptr);
    Ask();
}

bool IsDoNotSell() { return Store::GetInt(DO_NOT_SELL_KEY) == 1; }
void SetDoNotSell(bool isDoNotSell) {
    Store::Set(DO_NOT_SELL_KEY, int(isDoNotSell));
    Store::Save();
    OnPrivacyChanged();
}
}
