/*
 * Fetches a JSON object of settings and keeps its members as texts, which ParameterInfo looks up
 * through Find and converts at each read. Fetch takes them from an installed file when no address
 * is set, else from the copy in the store if that is fresh enough, else from the server.
 * OnInitialized comes only after the values are in place; after a failure it stays away, and the
 * next InitAsync fetches anew.
 */
#include "services/FirebaseRemoteConfigManager.h"

#include <ctime>
#include <iomanip>
#include <map>
#include <set>

#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Object.h"
#include "engine/Store.h"
#include "services/Http.h"
#include "services/ReadJson.h"
#include "services/Settings.h"

using nlohmann::json;

namespace FirebaseRemoteConfigManager {
Moment OnInitialized;
static std::map<std::string, std::string> s_values;
static std::set<std::string> s_refused;
static Task<> s_fetching;                             // one for all who wait

// What came last from the server lies in the store: where from, when, and the values.
static const std::string CACHE_KEY = "com.dravik.remoteValues";
constexpr std::time_t CACHE_EXPIRATION = 3600;
constexpr float TIMEOUT = 10;                         // the player waits for it when the game opens
constexpr size_t LONGEST = 256 << 10;                 // bytes of all values; they are written with every save

bool IsInitialized() { return OnInitialized.HasCome(); }

void Register(const std::string& key) {
    // Lives inside the function so that it exists even when a static parameter in another file
    // registers before this file's statics are set up.
    static std::set<std::string> keys;
    if (!keys.insert(key).second) throw std::invalid_argument("two parameters have the key " + key);
}
std::string Find(const std::string& key) {
    auto found = s_values.find(key);
    return found == s_values.end() ? "" : found->second;
}
void Refuse(const std::string& key, const std::string& value) {
    if (!s_refused.insert(key).second) return;
    Log::Warning("the remote value '", value, "' of ", key, " makes no sense; the default holds");
}

struct Fetched {
    std::map<std::string, std::string> values;
    std::time_t time = 0;
    std::string trouble;                              // empty when all went well
};

// {"skip_price_android": 40, …}
static Fetched Read(const std::string& text, std::time_t time) {
    json object = ReadJson(text);
    if (!object.is_object()) return {.trouble = "the answer is no JSON object"};
    Fetched fetched{.time = time};
    // Texts are kept bare and the rest as JSON writes it, so 40 becomes "40" and true becomes
    // "true", which ReadText understands. A null is left out and so means the default.
    for (auto& [key, value] : object.items())
        if (!value.is_null()) fetched.values[key] = value.is_string() ? value.get<std::string>() : value.dump();
    return fetched;
}

static std::optional<Fetched> Cached(const std::string& address) {
    try {
        json cached = ReadJson(Store::GetText(CACHE_KEY));
        std::time_t time = cached.at("time"), age = Clock::Seconds() - time;
        // An age of 3599 seconds still counts, 3600 does not. A negative age, as after the clock
        // was set back, or another address in the settings leads to a new question to the server.
        if (cached.at("address") == address && age >= 0 && age < CACHE_EXPIRATION) return Read(cached.at("values"), time);
    } catch (const std::exception&) {                 // none, or a damaged one: ask anew
    }
    return {};
}

static Task<Fetched> Fetch() {
    auto& settings = Settings::Get().values;
    std::time_t now = Clock::Seconds();
    if (settings.address.empty()) {
        if (auto fault = co_await Http::MeetFault(TIMEOUT); !fault.IsOk()) co_return Fetched{.trouble = fault.Trouble()};
        auto file = Files::Installed(settings.file);
        co_return Read(exists(file) ? Files::Read(file) : "{}", now);
    }
    std::string address = settings.address;
    if (auto cached = Cached(address)) co_return *cached;
    auto answer = co_await Http::Send({.url = address, .timeout = TIMEOUT, .limit = LONGEST});
    if (!answer.IsOk()) co_return Fetched{.trouble = answer.Trouble()};
    Fetched fetched = Read(answer.body, now);
    // A bad answer isn't stored, so it can't stand in for the server during the next hour.
    if (!fetched.trouble.empty()) co_return fetched;
    // The answer is stored as one text, which Cached gives to Read just as if it had come from the
    // server.
    Store::Set(CACHE_KEY, json{{"address", address}, {"time", now}, {"values", answer.body}}.dump());
    Store::Save();
    co_return fetched;
}

static Task<> FetchDataAsync() {
    try {
        Log::Info("Fetching data...");
        Fetched fetched = co_await Fetch();
        if (!fetched.trouble.empty()) co_return Log::Error("FetchDataAsync was unsuccessful\nLastFetchStatus: ", fetched.trouble);
        s_values = std::move(fetched.values);
        Log::Info("Remote data loaded and ready for use. Last fetch time ", std::put_time(std::gmtime(&fetched.time), "%F %T"), ".");
        OnInitialized.Come();
    } catch (const std::exception& e) {
        Log::Error("FirebaseRemoteConfigManager --> InitAsync() --> ", e.what());
    }
}

static Task<> Init() {
    if (IsInitialized()) co_return;
    // Callers that come while a fetch runs wait for the same task; a finished one that failed is
    // replaced.
    if (!s_fetching.IsRunning()) s_fetching = FetchDataAsync();
    co_await s_fetching;
}
Task<> InitAsync() {
    Scene::Busy nobody(nullptr);
    return Init();
}

void Reset() {
    OnInitialized = {};
    s_values.clear();
    s_refused.clear();
}
}
