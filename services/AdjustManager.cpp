/*
 * Finds out which network an install came from, and sends level, purchase and other events through
 * AttributionService. AdjustManager::Init has the question repeated until a record arrives; a
 * stored network name then spares later starts from asking. Level events need the other Init and
 * pass time and order checks before SendEvent, which marks unique ones in the Store. Purchases go
 * out as an event and are then verified, with the result only logged.
 */
#include "services/AdjustManager.h"

#include "engine/Object.h"
#include "engine/Store.h"
#include "services/AttributionService.h"
#include "services/DravikTimer.h"
#include "services/ReadJson.h"

using nlohmann::json;

namespace AdjustManager {
static const std::string NETWORK_NAME_KEY = "com.dravik.adjustNetworkName";
static AttributionCallback s_onAttributionLogged;

std::string NetworkName() { return Store::GetText(NETWORK_NAME_KEY); }
bool IsAttributionLogged() { return !NetworkName().empty(); }

// A field of the record as text; empty when it has none.
static std::string Field(const json& record, const std::string& name) {
    // Text comes without quotes, other values as JSON: the number 0.5 gives "0.5".
    auto field = record.find(name);
    if (field == record.end() || field->is_null()) return "";
    return field->is_string() ? field->get<std::string>() : field->dump();
}

static void LogAttribution(const json& record) {
    std::string network = Field(record, "network"), name = network;
    // Each word is erased until none is left: "Some Network Installs" becomes "SomeNetwork". The
    // parameters below still carry the network as it came.
    for (std::string word : {"Installs", " "})
        for (size_t at; (at = name.find(word)) != std::string::npos;) name.erase(at, word.size());
    if (!Store::Has(NETWORK_NAME_KEY)) {
        Store::Set(NETWORK_NAME_KEY, name);
        Store::Save();
    }
    std::vector<FirebaseEventManager::Parameter> parameters;
    for (std::string field : {"trackerToken", "trackerName", "network", "campaign", "adgroup", "creative", "clickLabel", "adid",
                              "costType", "costAmount", "costCurrency", "fbInstallReferrer"})
        parameters.push_back({field, field == "adid" ? AttributionService::Adid() : Field(record, field)});
    if (s_onAttributionLogged) s_onAttributionLogged(name, parameters);
    Log::Info("Adjust attribution logged! Network name : ", name);
}

// Asks until there is an answer. That there is no network yet is one too: the next start asks again.
static Task<> AskForAttribution() {
    // Waits 5, 10, 20 seconds and so on up to 320, then 600 each time. With a name already stored
    // it ends before asking, so the callback isn't called on that start.
    for (float wait = 5; !IsAttributionLogged(); wait = std::min(wait * 2, 600.0f)) {
        if (auto record = co_await AttributionService::GetAttribution()) {
            if (!Field(*record, "network").empty()) LogAttribution(*record);
            co_return;
        }
        co_await RealSeconds(wait);
    }
}

void Init(AttributionCallback onAttributionLogged) {
    // Set before the question is asked, as an answer taken from the settings needs no request and
    // may come at once.
    s_onAttributionLogged = std::move(onAttributionLogged);
    AttributionService::Launch();
    Scene::Busy nobody(nullptr);
    AskForAttribution();
}
}

namespace AdjustEventManager {
static const std::string EVENT_CHECK_PREFIX = "AdjustEvent_";
static LevelEvents s_levelEvents;
static std::function<bool()> s_shouldCheckTimeGetter, s_shouldCheckPriorEventGetter;
static bool s_isInitialized = false;

void Init(LevelEvents levelEvents, std::function<bool()> shouldCheckTimeGetter,
          std::function<bool()> shouldCheckPriorEventGetter) {
    s_levelEvents = std::move(levelEvents);
    s_shouldCheckTimeGetter = std::move(shouldCheckTimeGetter);
    s_shouldCheckPriorEventGetter = std::move(shouldCheckPriorEventGetter);
    s_isInitialized = true;
}
bool IsInitialized() { return s_isInitialized; }
// Clears only the flag; the marks of sent events stay in the Store.
void Reset() { s_isInitialized = false; }

bool IsEventSentBefore(const std::string& eventToken, const std::string& postfix) {
    return Store::Has(EVENT_CHECK_PREFIX + eventToken + postfix);
}

void SendUniqueLevelCompleteEvent(int levelNo) {
    if (!s_isInitialized) return Log::Error("AdjustEventManager --> must be initialized!");
    auto row = std::find_if(s_levelEvents.begin(), s_levelEvents.end(), [&](auto& event) { return event.first == levelNo; });
    if (row == s_levelEvents.end()) return;
    bool checksTime = !s_shouldCheckTimeGetter || s_shouldCheckTimeGetter();
    // MinTime is in minutes, so 1.5 needs 90 seconds. A refusal marks nothing, and completing the
    // level again later can still send the event.
    if (checksTime && row->second.MinTime * 60 > float(DravikTimer::SecondsPast()))
        return Log::Error("Time check could not pass!");
    bool checksPrior = s_shouldCheckPriorEventGetter && s_shouldCheckPriorEventGetter();
    // The prior event is that of the row before in the list, whatever its level number; the first
    // row has none to wait for.
    if (checksPrior && row != s_levelEvents.begin() && !IsEventSentBefore(std::prev(row)->second.EventToken))
        return Log::Error("Prior event check could not pass!");
    SendEvent(row->second.EventToken, true);
}

void SendEvent(const std::string& eventToken, bool isUnique, const std::string& postfix,
               const std::vector<PartnerParam>& partnerParams) {
    if (eventToken.empty()) return;
    if (isUnique && IsEventSentBefore(eventToken, postfix)) return Log::Info("Adjust event already sent before : ", eventToken);
    try {
        nlohmann::ordered_json event{{"event_token", eventToken}};
        // The first pair creates partner_params, so an event without pairs has no such field; a
        // repeated key keeps its last value.
        for (auto& [key, value] : partnerParams) event["partner_params"][key] = value;
        AttributionService::TrackEvent(std::move(event));
    } catch (const std::exception& e) {
        return Log::Error("Error occurred! : ", eventToken, " : ", e.what());
    }
    Log::Info("Adjust event sent : ", eventToken);
    if (!isUnique) return;
    // Marked only after TrackEvent has taken the event: if that throws, the catch returns first
    // and the next call can try again.
    Store::Set(EVENT_CHECK_PREFIX + eventToken + postfix, 1);
    Store::Save();
}

// The receipt holds a text that is JSON again, twice.
static std::string PurchaseToken(const std::string& receipt) {
    json step = ReadJson(receipt);
    // Opens one layer at a time: Payload is a string holding an object, whose json is a string
    // holding the object with the purchaseToken. A layer that is absent or not text gives an empty
    // token, and the purchase event still goes out with it.
    for (auto* name : {"Payload", "json"}) {
        if (!step.is_object() || !step.contains(name) || !step[name].is_string()) return "";
        step = ReadJson(step[name].get<std::string>());
    }
    return step.is_object() && step.contains("purchaseToken") && step["purchaseToken"].is_string() ? step["purchaseToken"] : "";
}

// Takes the purchase by value, because the coroutine may go on after the caller's event is gone.
static Task<> LogVerification(nlohmann::ordered_json purchase) {
    json result = co_await AttributionService::Verify(std::move(purchase));
    for (auto [words, field] : {std::pair("Verification status: ", "status"), {"Code: ", "code"}, {"Message: ", "message"}})
        Log::Info(words, AdjustManager::Field(result, field));
}

void SendPurchaseDataToAdjust(const PurchasedProduct& product, const std::string& eventToken) {
    if (eventToken.empty()) return;
    try {
        nlohmann::ordered_json event{{"event_token", eventToken},
                                     {"revenue", product.localizedPrice},
                                     {"currency", product.isoCurrencyCode},
                                     {"product_id", product.id},
                                     {"purchase_token", PurchaseToken(product.receipt)}};
        event["callback_params"] = {{"productId", product.id}, {"transactionId", product.transactionID}};
        // Passed as a copy, as the same event is verified below. If this throws, no verification
        // is asked for.
        AttributionService::TrackEvent(event);
        Scene::Busy nobody(nullptr);
        LogVerification(event);
    } catch (const std::exception& e) {
        Log::Error("Error occurred! : ", e.what());
    }
}
}
