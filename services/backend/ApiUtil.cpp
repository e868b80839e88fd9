/*
 * Joins the API classes to the account that Authentication keeps. Init hands Authentication the
 * two activity functions below, so that it can report through the same API whose token it
 * supplies. WithPlayer reads the stored token each time it is called, which lets a new client pick
 * up a renewed one. Init has to come first, since the token file has no folder before it.
 */
#include "services/backend/ApiUtil.h"

#include "engine/Object.h"

namespace ApiUtil {
static std::string s_gameId;

void Init(const std::string& gameId, const std::string& dataDirectory) {
    if (gameId.empty()) throw std::invalid_argument("gameId cannot be null or empty");
    if (dataDirectory.empty()) throw std::invalid_argument("dataDirectory cannot be null or empty");
    s_gameId = gameId;
    Authentication::Init(gameId, dataDirectory, LogActivity, SaveActivity);
}

Configuration WithPlayer(Configuration configuration) {
    configuration.AccessToken = Authentication::AccessToken();
    configuration.ApiKeyPrefix = Authentication::GetApiKeyPrefix();
    return configuration;
}

static Task<> Forget(Task<std::optional<std::string>> task) {
    try {
        // What goes wrong after the call has begun ends here, unlogged; the callers of Forget
        // catch what is thrown before there is a task.
        co_await task;
    } catch (const std::exception&) {
    }
}

void LogActivity(const std::string& name, const std::optional<std::string>& data) {
    if (Settings::Get().backend.activity.empty()) return;
    Scene::Busy nobody(nullptr);
    try {
        Forget(ActivityApi().Create.Async(name, data));
    } catch (const std::exception& e) {
        Log::Error("Exception occured while logging ", name, " activity/event: ", Authentication::Discreet(e.what()));
    }
}

void SaveActivity(const std::string& deviceId, const std::string& name, const std::string& data) {
    if (Settings::Get().backend.activity.empty()) return;
    Scene::Busy nobody(nullptr);
    try {
        Forget(ActivityApi().Save.Async(deviceId, name, data));
    } catch (const std::exception& e) {
        Log::Error("Exception occured while logging ", name, " activity/event of ", Authentication::Shorten(deviceId), ": ",
                   Authentication::Discreet(e.what(), deviceId));
    }
}

std::string TournamentApiWebSocketUrl() {
    return "wss://" + Settings::Get().backend.tournamentNews + "/v1.0.11/ws?token=" + Authentication::AccessToken() + "&gameId=" + s_gameId;
}
}
