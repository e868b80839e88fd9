/*
 * Answers as the user, auth, activity and progress services in one, all at a single address and
 * told apart by path. A request passes through Respond, which notes it with Tell and gives out or
 * checks tokens. Users, tokens and notes are shared with the thread that calls TakeTold or
 * ForgetTokens, so they are touched under _lock.
 */
#include "tests/BackendPeer.h"

#include "engine/Clock.h"
#include "services/Protected.h"
#include "services/Settings.h"
#include "services/backend/Records.h"

BackendPeer::BackendPeer(int port) : peer(port) {
    // The handler holds this, so the object must stay where it was built.
    peer.Answer([this](const Peer::Request& request) { return Respond(request); });
}

void BackendPeer::NameInSettings() const {
    // The leading colons are needed because the method Settings hides the class of that name.
    auto& backend = ::Settings::Get().backend;
    backend.gameId = GAME_ID;
    backend.user = backend.auth = backend.activity = backend.levelProgress = peer.address;
}

std::string BackendPeer::Settings() const {
    std::string text = "certificate: " + ::Settings::Get().certificate + "\nbackend:\n  gameId: " + GAME_ID + "\n";
    for (std::string service : {"user", "auth", "activity", "levelProgress"}) text += "  " + service + ": " + peer.address + "\n";
    return text;
}

// Builds a token in the shape of a JWT: header, claims and a last part, joined by dots. That last
// part is random and no signature; it keeps two tokens made for one device in the same second
// apart.
std::string BackendPeer::AccessToken(int seconds, const std::string& deviceId) {
    auto part = [](const Json& json) {
        std::string text = Base64::Encode(json.dump());
        std::replace(text.begin(), text.end(), '+', '-');
        std::replace(text.begin(), text.end(), '/', '_');
        // The URL form of Base64 goes without padding: {"a":1} gives eyJhIjoxfQ== and is cut to
        // eyJhIjoxfQ.
        text.erase(text.find_last_not_of('=') + 1);
        return text;
    };
    // The question marks bring an underscore into the text.
    return part({{"alg", "none"}}) + "." + part({{"sub", deviceId}, {"why", "???"}, {"exp", Clock::Seconds() + seconds}}) + "." + Guid::Random().Text();
}

// Respond calls this with _lock held, so onTold must not call TakeTold or ForgetTokens.
void BackendPeer::Tell(const std::string& what) {
    _told.push_back(what);
    if (onTold) onTold(what);
}
std::vector<std::string> BackendPeer::TakeTold() {
    std::lock_guard guard(_lock);
    return std::exchange(_told, {});
}
void BackendPeer::ForgetTokens() {
    std::lock_guard guard(_lock);
    // The users stay, so a device known before can still get tokens from /token.
    _tokens.clear();
}

std::pair<int, std::string> BackendPeer::GiveTokens(const std::string& deviceId) {
    std::string access = AccessToken(lifetime, deviceId), refresh = "refresh-" + Guid::Random().Text();
    // Access and refresh tokens share one map, each leading to its device. The caller holds _lock.
    _tokens[access] = _tokens[refresh] = deviceId;
    return {200, Json{{"access_token", access}, {"refresh_token", refresh}, {"token_type", "bearer"}}.dump()};
}

std::pair<int, std::string> BackendPeer::Respond(const Peer::Request& request) {
    std::lock_guard guard(_lock);
    auto value = [](const std::map<std::string, std::string>& values, const std::string& name) {
        auto found = values.find(name);
        // A missing field reads as empty text, so the checks below need no case of their own for
        // it.
        return found == values.end() ? "" : found->second;
    };
    auto said = [&](const char* name) { return value(request.values, name); };
    std::string question = request.method + " " + request.path;
    if (question == "POST /token") {
        if (said("clientId") != "login-client" || !_users.count(said("deviceId"))) return {401, "nobody"};
        Tell("tokens for " + said("deviceId"));
        return GiveTokens(said("deviceId"));
    }
    if (question == "POST /token/refresh") {
        auto known = _tokens.find(said("refresh_token"));
        if (said("client_id") != "login-client" || said("grant_type") != "refresh_token" || known == _tokens.end()) return {401, "nobody"};
        // Copied first, because erasing makes known invalid. A refresh token works once.
        std::string deviceId = known->second;
        _tokens.erase(known);
        Tell("new tokens for " + deviceId);
        return GiveTokens(deviceId);
    }
    // The token paths above are answered without this header; everything below needs it.
    if (value(request.headers, "X-GAME-ID") != GAME_ID) return {403, "no such game"};
    if (question == "POST /v3/users") {
        std::string deviceId = said("deviceId");
        if (deviceId.empty()) return {400, "no device"};
        // Registering again replaces the vendorAdId and adds no user, so the guest number, taken
        // from the size, does not grow.
        _users[deviceId] = said("vendorAdId");
        Tell("user " + deviceId);
        return {200, Json{{"id", Guid::Random().Text()}, {"username", "guest " + std::to_string(_users.size())}, {"deviceId", deviceId},
                          {"vendorAdId", said("vendorAdId")}, {"region", "WORLD_WIDE"}, {"game", GAME_ID}, {"gameData", Json::object()},
                          {"profile", {{"displayName", "Guest"}, {"avatarIconUrl", ""}}}}.dump()};
    }
    if (question.starts_with("POST /v1.0.8/activities")) {
        Tell("activity " + said("name") + ": " + said("data"));
        return {200, "OK"};
    }
    std::string token = value(request.headers, "Authorization");
    // "Bearer " takes 7 characters. What counts is that the token is in the map; exp is not read
    // here.
    if (!token.starts_with("Bearer ") || !_tokens.count(token.substr(7))) return {401, "nobody"};
    if (question == "POST /v2/progress") {
        Tell("progress " + request.body);
        return {200, ""};
    }
    // Reached only with a known token; without one, an unknown path gets 401.
    return {404, ""};
}
