/*
 * Talks to the attribution server, or answers from the settings when no address is set. Events go
 * into an Outbox, which Launch sets sending, while GetAttribution and Verify post directly and
 * wait for the reply. Events and requests alike pass through Signed, which adds the app token and
 * the install's Adid.
 */
#include "services/AttributionService.h"

#include <random>

#include "engine/Clock.h"
#include "services/Http.h"
#include "services/Outbox.h"
#include "services/Protected.h"
#include "services/ReadJson.h"
#include "services/Settings.h"

namespace AttributionService {
static std::string Address(const std::string& page) {
    auto& address = Settings::Get().attribution.address;
    return address.empty() ? "" : address + page;
}
static Outbox s_outbox("attribution.jsonl", [] { return Address("/events"); });

void Launch() { s_outbox.Send(); }

std::string Adid() {
    static const std::string KEY = "com.dravik.adjustAdid";
    auto adid = SettingsStoreExtensions::GetFromSettingsStore<std::string>(KEY, "");
    if (!adid.empty()) return adid;
    std::random_device chance;
    // Reached only when none is stored: 32 hex digits, saved right away so that the next start
    // finds the same ones.
    for (int i = 0; i < 32; ++i) adid += "0123456789abcdef"[chance() % 16];
    SettingsStoreExtensions::SetToSettingsStore(adid, KEY);
    Store::Save();
    return adid;
}

static nlohmann::ordered_json Signed(nlohmann::ordered_json what) {
    what["app_token"] = Settings::Get().attribution.appToken;
    what["adid"] = Adid();
    what["environment"] = "production";
    return what;
}
static Http::Request Post(const std::string& page, nlohmann::ordered_json body) {
    std::string text = Signed(std::move(body)).dump();
    return {.method = "POST", .url = Address(page), .body = text, .headers = {"Content-Type: application/json"}};
}

Task<std::optional<Record>> GetAttribution() {
    if (Address("").empty()) co_return Record{{"network", Settings::Get().attribution.network}};
    auto answer = co_await Http::Send(Post("/attribution", {}));
    Record record = ReadJson(answer.body);
    // A failed request and a reply that isn't an object both count as no answer, which makes
    // AdjustManager ask again later.
    if (!answer.IsOk() || !record.is_object()) co_return std::nullopt;
    co_return record;
}

void TrackEvent(nlohmann::ordered_json event) {
    // Stamped now, since the Outbox may send it much later, even in another run.
    event["time"] = Clock::Seconds();
    s_outbox.Add(Signed(std::move(event)));
}

Task<Record> Verify(nlohmann::ordered_json purchase) {
    if (Address("").empty()) co_return Record{{"status", "not_verified"}, {"code", 0}, {"message", "there is nobody to ask"}};
    auto answer = co_await Http::Send(Post("/verify", std::move(purchase)));
    Record result = ReadJson(answer.body);
    if (answer.IsOk() && result.is_object()) co_return result;
    // Also reached when the request went well but the body isn't an object; code then holds the
    // status of that reply.
    co_return Record{{"status", "unknown"}, {"code", answer.status}, {"message", answer.Trouble()}};
}
}
