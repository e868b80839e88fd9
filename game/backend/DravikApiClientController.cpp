/*
 * Gets the device a session with the backend and reports finished levels to it. Start sets up
 * ApiUtil, begins the login and sends what the outbox still holds. A report first collects the
 * names of network and campaign, then goes through Submit, which renews a refused token and tries
 * a second time. What fails for a reason that may pass goes into the outbox, which uses CarryFirst
 * to send its lines by the same Submit. Those who need a new login share the one in s_login.
 */
#include "game/backend/DravikApiClientController.h"

#include "engine/Files.h"
#include "engine/Object.h"
#include "engine/Store.h"
#include "services/Outbox.h"
#include "services/backend/ApiUtil.h"

using Controller = DravikApiClientController;
using Dravik::VLevelApi::Model::ProgressLog;

constexpr float PATIENCE = 10;                   // seconds for an answer
constexpr int MOST_TRIES = 12;
static const std::string ADID_KEY = "AdjustAdId";

// A record that names no network says that nobody knows yet.
static Task<> AskForAttribution(std::function<void(Controller::Record)> answer) {
    auto record = co_await AttributionService::GetAttribution();
    bool isKnown = record && record->contains("network") && record->at("network") != "" && !record->at("network").is_null();
    answer(isKnown ? record : std::nullopt);
}

Controller::Query<std::string> Controller::askForAdid = [](auto answer) { answer(AttributionService::Adid()); };
// Only phones have one. Without it the backend gets an empty text.
Controller::Query<std::string> Controller::askForAdvertisingId = [](auto answer) { answer(""); };
Controller::Query<Controller::Record> Controller::askForAttribution = [](auto answer) { AskForAttribution(answer); };

// The first answer, which may come from another thread; an empty one when none comes.
template <class T> static Task<T> ConvertToTask(Controller::Query<T> ask) {
    // Shared by the callback and the waiting task, so an answer after the 10 seconds still has a
    // place to go.
    struct Letter {
        std::mutex lock;
        std::optional<T> value;
        // The guard lives to the end of the whole expression, so the value is looked at under the
        // lock.
        bool HasCome() { return std::lock_guard(lock), value.has_value(); }
    };
    auto letter = std::make_shared<Letter>();
    ask([letter](T value) {
        std::lock_guard guard(letter->lock);
        if (!letter->value) letter->value = std::move(value);
    });
    double end = Time::realNow + PATIENCE;
    co_await Until([&] { return letter->HasCome() || Time::realNow >= end; });
    std::lock_guard guard(letter->lock);
    co_return letter->value.value_or(T());
}

static Task<std::string> PrepareAdjustAdIdAsync() {
    std::string id = Store::GetText(ADID_KEY);
    if (!id.empty()) co_return id;
    // Asks 12 times at most, with 11 pauses of 2 seconds between. If no ask is answered, that
    // takes about 12 * 10 + 11 * 2 = 142 seconds, and the empty id isn't stored.
    for (int tries = 1; (id = co_await ConvertToTask(Controller::askForAdid)).empty() && tries < MOST_TRIES; ++tries) co_await RealSeconds(2);
    if (!id.empty()) {
        Store::Set(ADID_KEY, id);
        Store::Save();
    }
    co_return id;
}

static Task<> AuthenticateAsync() {
    // No std::exception leaves this task, so who awaits s_login has to look at Authenticated() to
    // learn how it went.
    try {
        std::string deviceId = co_await PrepareAdjustAdIdAsync();
        std::string advertisingId = co_await ConvertToTask(Controller::askForAdvertisingId);
        Callback welcome([] { Controller::OnDravikApiAuthenticated(); });
        co_await Authentication::EnsureAuthenticatedWithRetry(deviceId, advertisingId, 5, 1000, welcome);
        Log::Info("Authenticated : ", Authentication::Authenticated() ? "True" : "False");
    } catch (const std::exception&) {
        // The session has told it.
    }
}

static Task<> s_login;                           // one for all who wait

// Reports of levels. One that can't be told now waits in the outbox, also for the next start.

static Task<bool> IsTokenRefused(ProgressLog log) {
    // This sends the report. False means that it has been delivered, true that the token was
    // refused; other failures are thrown on.
    try {
        co_await Authentication::EnsureValidToken();
        co_await ApiUtil::ProgressLogApi().SubmitProgress.WithHttpInfoAsync(log);
    } catch (const ApiException& e) {
        if (e.ErrorCode != 401) throw;
        co_return true;
    } catch (const AuthServerException& e) {
        if (!e.IsRefusal()) throw;
        co_return true;
    }
    co_return false;
}
// The device registers anew when the account has no good token any more.
static Task<> Renew() {
    try {
        if (Authentication::Authenticated()) co_await Authentication::RefreshTokens();
    } catch (const AuthServerException& e) {
        // A refusal isn't passed on; whether Authenticated() still holds decides about a new
        // login.
        if (!e.IsRefusal()) throw;
    }
    if (Authentication::Authenticated()) co_return;
    // Joins a login that is running already instead of starting a second.
    if (!s_login.IsRunning()) s_login = AuthenticateAsync();
    co_await s_login;
}
static Task<> Submit(ProgressLog log) {
    if (!co_await IsTokenRefused(log)) co_return;
    co_await Renew();
    // A second refusal is thrown to the caller, so there is no endless renewal.
    co_await ApiUtil::ProgressLogApi().SubmitProgress.WithHttpInfoAsync(log);
}

// Not when the backend has understood it and doesn't want it.
static bool MayComeLater(const std::exception& e) {
    // A 503 may come later, a 400 is given up.
    if (auto* answer = dynamic_cast<const ApiException*>(&e)) return answer->ErrorCode >= 500;
    if (auto* answer = dynamic_cast<const AuthServerException*>(&e)) return !answer->IsRefusal();
    return dynamic_cast<const NoAnswerException*>(&e);
}

static Task<size_t> CarryFirst(std::string, std::string lines) {
    std::string line = lines.substr(0, lines.find('\n'));
    // Counts the newline if there is one: of "ab", a newline and "cd" it takes 3, and of a last
    // line "cd" without one 2.
    size_t length = std::min(line.size() + 1, lines.size());
    try {
        co_await Submit(Records::Parse<ProgressLog>(line));
    } catch (const std::exception& e) {
        // 0 keeps the line for another time. Other failures count as done, so one bad record can't
        // hold up those behind it.
        if (MayComeLater(e)) co_return 0;
        Log::Error("DravikLevelApi exception : ", e.what());
    }
    co_return length;
}
static Outbox s_outbox("progress.jsonl", [] { return Settings::Get().backend.levelProgress; }, CarryFirst);

void Controller::Start() {
    auto& backend = Settings::Get().backend;
    if (backend.user.empty() && backend.auth.empty() && backend.activity.empty() && backend.levelProgress.empty()) return;
    ApiUtil::Init(backend.gameId, Files::Saved("").string());
    Scene::Busy nobody(nullptr);
    if (!backend.user.empty() && !backend.auth.empty()) s_login = AuthenticateAsync();
    // Doesn't wait for the login: a refused token leads Submit to Renew, which joins s_login.
    s_outbox.Send();
}

struct NetworkInfos {
    std::string network, campaign, trackerName;
};
static Task<NetworkInfos> GetNetworkInfos() {
    static const std::string NETWORK = "Adj_Network_Info", CAMPAIGN = "Adj_Campaign_Info", TRACKER = "Adj_TrackerName_Info";
    const NetworkInfos unknown{"DravikUnknownNetwork", "DravikUnknownCampaign", "DravikUnknownTrackerName"};
    try {
        // Once stored, the names are used for every later report. Unknown ones aren't stored, so
        // the next report asks again.
        if (Store::Has(NETWORK))
            co_return NetworkInfos{Store::GetText(NETWORK, unknown.network), Store::GetText(CAMPAIGN, unknown.campaign),
                                   Store::GetText(TRACKER, unknown.trackerName)};
        auto record = co_await ConvertToTask(Controller::askForAttribution);
        if (!record) co_return unknown;
        auto field = [&](const char* name) {
            auto found = record->find(name);
            return found != record->end() && found->is_string() ? found->get<std::string>() : "";
        };
        NetworkInfos infos{field("network"), field("campaign"), field("trackerName")};
        // "Some Ads Installs" loses the word first, then the spaces, and becomes "SomeAds".
        for (std::string word : {"Installs", " "})
            for (size_t at; (at = infos.network.find(word)) != std::string::npos;) infos.network.erase(at, word.size());
        Store::Set(NETWORK, infos.network);
        Store::Set(CAMPAIGN, infos.campaign);
        Store::Set(TRACKER, infos.trackerName);
        Store::Save();
        co_return infos;
    } catch (const std::exception& e) {
        Log::Error("GetNetworkInfos exception : ", e.what());
    }
    // An error has names of its own, so the report still goes out and differs from one whose
    // network is unknown.
    co_return NetworkInfos{"DravikErrorNetwork", "DravikErrorCampaign", "DravikErrorTrackerName"};
}

static Task<> Report(int levelNo) {
    auto infos = co_await GetNetworkInfos();
    ProgressLog log{levelNo, ProgressLog::LevelTypeEnum::TYPE1, ProgressLog::PlatformEnum::ANDROID,
                    infos.network, infos.campaign, infos.trackerName};
    try {
        co_await Submit(log);
    } catch (const std::exception& e) {
        Log::Error("DravikLevelApi exception : ", e.what());
        // Kept with the names found now; CarryFirst sends them as they stand.
        if (MayComeLater(e)) s_outbox.Add(Records::Write(log));
    }
}
Task<> Controller::SendLevelCompleteEventAsync(int levelNo) {
    if (Settings::Get().backend.levelProgress.empty()) return {};
    Scene::Busy nobody(nullptr);
    return Report(levelNo);
}
