/*
 * Keeps the player's tokens and user record in two files of the data directory, and gets, renews
 * and drops them. EnsureAuthenticatedWithRetry repeats EnsureAuthenticated, which renews an
 * expired token, accepts the stored player if the device is the same, and otherwise registers a
 * new one. Stored tokens are read from the file at each question, so a saved one counts at once
 * for whoever asks next. Init has to run first, because PathOf throws without a folder.
 * OnAuthenticationStateChanged is raised after tokens are saved and after a logout.
 */
#include "services/backend/Authentication.h"

#include <glib.h>

#include <cmath>

#include "engine/Files.h"
#include "engine/Object.h"
#include "services/Protected.h"

TokenData TokenData::FromJson(const std::string& text) {
    auto json = Records::Parse<Json>(text);
    auto member = [&](const char* name) {
        auto* value = Records::Find(json, name);
        return value ? value->get<std::string>() : "";
    };
    return {member("access_token"), member("refresh_token")};
}

std::string TokenData::ToJson() const { return Records::Dump({{"access_token", AccessToken}, {"refresh_token", RefreshToken}}, 2); }

// The middle one of a token's three parts says when it ends. Whether it is genuine is the backend's business.
bool TokenData::IsExpired(std::time_t now) const {
    try {
        // Without a dot first is npos, first + 1 wraps to 0, and the second search finds nothing
        // either, so such a token counts as expired.
        size_t first = AccessToken.find('.'), second = AccessToken.find('.', first + 1);
        if (second == std::string::npos) return true;
        std::string part = AccessToken.substr(first + 1, second - first - 1);
        // Tokens use the URL alphabet of Base64 and leave out the padding. Both are put back for
        // the decoder: a part of 22 characters is filled up to 24.
        std::replace(part.begin(), part.end(), '-', '+');
        std::replace(part.begin(), part.end(), '_', '/');
        part.resize((part.size() + 3) / 4 * 4, '=');
        auto end = Records::Parse<Json>(Base64::Decode(part)).at("exp");
        // A token ends in its very second: with exp 1000 it is expired when now is 1000. A missing
        // exp throws in at() and ends in the catch below, so what can't be read counts as expired
        // too.
        return !end.is_number() || double(now) >= std::nearbyint(end.get<double>());
    } catch (const std::exception&) {
        return true;
    }
}

namespace AuthServer {
constexpr char CLIENT_ID[] = "login-client";

static std::string StatusName(int status) {
    static const std::map<int, const char*> names{
        {400, "BadRequest"}, {401, "Unauthorized"}, {403, "Forbidden"}, {404, "NotFound"}, {405, "MethodNotAllowed"},
        {408, "RequestTimeout"}, {409, "Conflict"}, {429, "TooManyRequests"}, {500, "InternalServerError"}, {502, "BadGateway"},
        {503, "ServiceUnavailable"}, {504, "GatewayTimeout"}};
    auto name = names.find(status);
    return name == names.end() ? std::to_string(status) : name->second;
}

static Task<TokenData> ExecuteTokenRequestAsync(std::string endpoint, std::vector<std::pair<std::string, std::string>> form) {
    Http::Request request{.method = "POST", .url = Settings::Get().backend.auth + endpoint, .body = ApiClient::Form(form)};
    request.headers = {"Content-Type: application/x-www-form-urlencoded"};
    auto answer = co_await Http::Send(request);
    // Status 0 means no answer. For a bad status the number goes into the exception, and Refresh
    // asks that exception whether it was a refusal.
    if (!answer.status) throw AuthServerException(answer.error);
    if (!answer.IsOk()) throw AuthServerException("Request failed. Status code: " + StatusName(answer.status), answer.status);
    if (answer.body.empty()) throw AuthServerException("Response content is empty");
    TokenData tokens;
    try {
        tokens = TokenData::FromJson(answer.body);
    } catch (const std::exception&) {
        throw AuthServerException("Response content makes no sense");
    }
    // An empty token must not get through, because saving it would replace a stored one and read
    // as logged out.
    if (tokens.AccessToken.empty()) throw AuthServerException("Response content has no access token");
    co_return tokens;
}

Task<TokenData> AuthenticateAsync(std::string username) {
    return ExecuteTokenRequestAsync("/token", {{"clientId", CLIENT_ID}, {"deviceId", username}});
}
Task<TokenData> RefreshAccessTokenAsync(std::string refreshToken) {
    if (refreshToken.empty()) throw std::invalid_argument("refreshToken cannot be null or empty");
    return ExecuteTokenRequestAsync("/token/refresh", {{"grant_type", "refresh_token"}, {"client_id", CLIENT_ID}, {"refresh_token", refreshToken}});
}
}

namespace Authentication {
constexpr char TOKEN_FILE[] = "tokenData.dat", USER_FILE[] = "user.dat";
static std::string s_gameId, s_dataDirectory;
static LogActivity s_logActivity;
static SaveActivity s_saveActivity;
static Task<TokenData> s_refresh;
// Set by GetSocialLoginUrl and cleared by a result that is accepted, so a login once begun lets in
// one result at most.
static bool s_isSocialLoginAwaited = false;
Event<bool> OnAuthenticationStateChanged;

void Init(const std::string& gameId, const std::string& dataDirectory, LogActivity logActivity, SaveActivity saveActivity) {
    if (dataDirectory.find_first_not_of(" \t\r\n") == std::string::npos) throw std::invalid_argument("Data directory cannot be null or empty.");
    if (!std::filesystem::is_directory(dataDirectory)) throw std::runtime_error("The specified data directory does not exist: " + dataDirectory);
    s_gameId = gameId;
    s_dataDirectory = dataDirectory;
    s_logActivity = logActivity ? std::move(logActivity) : [](auto&, auto&) {};
    s_saveActivity = saveActivity ? std::move(saveActivity) : [](auto&, auto&, auto&) {};
    s_refresh = {};
    s_isSocialLoginAwaited = false;
}

static std::filesystem::path PathOf(const char* file) {
    if (s_dataDirectory.empty()) throw std::logic_error("Data directory has not been set.");
    if (!std::filesystem::is_directory(s_dataDirectory)) throw std::runtime_error("The specified data directory does not exist: " + s_dataDirectory);
    return std::filesystem::path(s_dataDirectory) / file;
}
static std::string ReadDataFromFile(const char* file) {
    auto path = PathOf(file);
    if (exists(path)) return Files::Read(path);
    Log::Warning("File not found: ", path.string());
    return "";
}
// Failures are logged and not thrown, so that Logout still gets to the second file and to its
// listeners.
static void DeleteFile(const char* file) {
    try {
        std::filesystem::remove(PathOf(file));
    } catch (const std::exception& e) {
        Log::Error("Error deleting file ", file, ": ", e.what());
    }
}

// A missing file gives empty tokens. A damaged one throws, and so do AccessToken, RefreshToken and
// Authenticated then; EnsureValidToken is where that is cleared up by a logout.
static TokenData Tokens() {
    std::string text = ReadDataFromFile(TOKEN_FILE);
    return text.empty() ? TokenData() : TokenData::FromJson(text);
}
std::string AccessToken() { return Tokens().AccessToken; }
std::string RefreshToken() { return Tokens().RefreshToken; }
bool Authenticated() { return !AccessToken().empty(); }
std::map<std::string, std::string> GetApiKeyPrefix() { return {{"X-GAME-ID", s_gameId}}; }

User StoredUser() {
    // Without a readable record the names below are returned, which match no real device id, so
    // EnsureAuthenticated registers anew. Only the parsing is inside the try: a missing folder
    // still throws.
    std::string text = ReadDataFromFile(USER_FILE);
    try {
        if (!text.empty()) return Records::Parse<User>(text);
    } catch (const std::exception& e) {
        Log::Warning("the stored user can't be read: ", e.what());
    }
    return {.Username = "username", .DeviceId = "user-device-id", .VendorAdId = "user-vendor-ad-id"};
}
bool HasUser() { return StoredUser().Id != Guid(); }
void SaveUser(const User& user) { Files::Replace(PathOf(USER_FILE), Records::Dump(Records::Write(user))); }

static void SaveTokenResponse(const TokenData& tokens) {
    // The file is written before the event, so a listener that asks for AccessToken gets the new
    // one.
    Files::Replace(PathOf(TOKEN_FILE), tokens.ToJson());
    OnAuthenticationStateChanged(true);
}

void Logout() {
    DeleteFile(TOKEN_FILE);
    DeleteFile(USER_FILE);
    OnAuthenticationStateChanged(false);
}

// Enough to tell two of them apart.
std::string Shorten(const std::string& secret) { return secret.size() < 12 ? "…" : secret.substr(0, 4) + "…"; }

std::string Discreet(std::string text, const std::string& deviceId) {
    // The id is shortened before the text is cut, or a cut through it would leave a piece that no
    // longer matches. An empty id is passed over because find would meet it at every position. The
    // search goes on behind each replacement, so what was put in is not searched again.
    if (!deviceId.empty())
        for (size_t at = 0; (at = text.find(deviceId, at)) != text.npos; at += Shorten(deviceId).size())
            text.replace(at, deviceId.size(), Shorten(deviceId));
    return text.size() <= 200 ? text : text.substr(0, 200 - strlen("…")) + "…";
}

// Each of these works for the whole game, whatever screen began it.
static Task<TokenData> Refresh() {
    std::string refreshToken = RefreshToken();
    if (refreshToken.empty()) {
        Log::Error("Failed to ensure valid token: No refresh token available");
        Logout();
        throw std::logic_error("No refresh token available");
    }
    TokenData tokens;
    try {
        tokens = co_await AuthServer::RefreshAccessTokenAsync(refreshToken);
    } catch (const AuthServerException& e) {
        Log::Error("Failed to refresh tokens: ", e.what());
        // Only a refusal ends the session. After a lost connection the tokens stay on disk, and a
        // later attempt can use them again.
        if (e.IsRefusal()) Logout();
        throw;
    }
    if (tokens.RefreshToken.empty()) tokens.RefreshToken = refreshToken;  // it goes on being good
    SaveTokenResponse(tokens);
    co_return tokens;
}
Task<TokenData> RefreshTokens() {
    Scene::Busy nobody(nullptr);
    // Callers that come while a refresh is running get the same task, so that the refresh token is
    // not sent twice at once and the file is written once.
    if (!s_refresh.IsRunning()) s_refresh = Refresh();
    return s_refresh;
}

Task<> EnsureValidToken() {
    TokenData tokens;
    try {
        tokens = Tokens();
    } catch (const std::exception& e) {
        Log::Error("Failed to ensure valid token: ", e.what());
        Logout();
        throw;
    }
    if (tokens.AccessToken.empty() || !tokens.IsExpired()) co_return;
    Log::Warning("Access Token expired, refreshing...");
    co_await RefreshTokens();
}

Task<User> RegisterAnonymously(std::string deviceId, std::string vendorAdId) {
    // There is no player's token yet, so only the game's id is added to the defaults.
    Configuration configuration = Dravik::VUserApi::UserRestControllerApi::Defaults();
    configuration.ApiKeyPrefix = GetApiKeyPrefix();
    auto user = co_await Dravik::VUserApi::UserRestControllerApi(configuration).Create.Async(deviceId, vendorAdId);
    if (!user) {
        std::string message = "UserApi.Create() rest call returned HttpStatus.OK, but returned user data is null or it could not be deserialized.";
        s_saveActivity(deviceId, ActivityNames::UserCreateError, message);
        throw UserCreationException(message);
    }
    std::string message = "User creation is successful, now acquiring tokens for user (deviceId: " + Shorten(user->DeviceId) +
                          ", name: " + user->Username + ")";
    Log::Info(message);
    s_saveActivity(deviceId, ActivityNames::SuccessfulUserCreation, message);
    // Nothing is stored until tokens have come, so a failure here leaves both files as they were.
    auto tokens = co_await AuthServer::AuthenticateAsync(user->DeviceId);
    SaveTokenResponse(tokens);
    SaveUser(*user);
    s_saveActivity(deviceId, ActivityNames::SuccessfulKeycloakAuthentication, "AuthServer authentication is successful");
    co_return *user;
}

Task<> EnsureAuthenticated(std::string deviceId, std::string vendorAdId, Callback callback, std::function<void(const std::exception&)> onError) {
    // Errors of the renewal leave this method, and EnsureAuthenticatedWithRetry tries again;
    // errors of the registration further down go to onError instead.
    co_await EnsureValidToken();
    if (Authenticated()) {
        Log::Info("User is already authenticated, checking DeviceId with previously logged in...");
        // The tokens are kept only for the device they were stored with. Another id, or the one
        // StoredUser returns when there is no record, leads to a logout and a new registration.
        auto before = StoredUser().DeviceId;
        if (before == deviceId) {
            Log::Info("AccessToken is valid and user is authenticated successfully, launching...");
            if (callback) callback();
            s_logActivity(ActivityNames::Launch, std::nullopt);
            co_return;
        }
        Log::Warning("Current DeviceId(", Shorten(deviceId), ") mismatch with previously logged in: ", Shorten(before), ", so logging out...");
        Logout();
    }
    Log::Info("Could not found valid AccessToken, logging in as anonymous user with DeviceId: ", Shorten(deviceId));
    try {
        co_await RegisterAnonymously(deviceId, vendorAdId);
        s_logActivity(ActivityNames::LoginAndLaunch, std::nullopt);
        if (callback) callback();
    } catch (const std::exception& e) {
        std::string message = Discreet(e.what(), deviceId);
        Log::Error("Anonymous Login Error: ", message);
        s_saveActivity(deviceId, ActivityNames::AnonymousLoginError, message);
        if (onError) onError(e);
    }
}

Task<> EnsureAuthenticatedWithRetry(std::string deviceId, std::string vendorAdId, int maxRetries, int initialDelayMs, Callback callback,
                                    std::function<void(const std::exception&)> onError) {
    double delay = initialDelayMs;
    // With 3 tries and 1000 ms the waits are 1 and 2 seconds, and the third failure is thrown on.
    // If a refresh was refused, the logout has removed the tokens, so the next try finds none and
    // registers instead.
    for (int retryCount = 1; retryCount <= maxRetries; ++retryCount, delay *= 2) {
        try {
            co_return co_await EnsureAuthenticated(deviceId, vendorAdId, callback, onError);
        } catch (const std::exception& e) {
            std::string message = Discreet(e.what(), deviceId);
            if (retryCount == maxRetries) {
                Log::Error("EnsureAuthenticated failed after ", maxRetries, " attempts. Last error: ", message);
                s_saveActivity(deviceId, ActivityNames::MaxRetriesError, message);
                throw;
            }
            Log::Warning("EnsureAuthenticated attempt ", retryCount, " failed. Retrying in ", delay, "ms. Error: ", message);
        }
        // The wait stands after the handler, since C++ allows no co_await inside a catch.
        co_await RealSeconds(delay / 1000);
    }
}

std::string GetSocialLoginUrl(const std::string& userId, const std::string& schema, Idp idp) {
    // Indexed by the number of the Idp, so the names must stay in the order of that enum.
    static const char* const NAMES[] = {"", "google", "facebook", "apple", "twitter", "instagram"};
    s_isSocialLoginAwaited = true;
    std::string hint = idp == Idp::Any ? "" : std::string("&kc_idp_hint=") + NAMES[int(idp)];
    return Settings::Get().backend.user + "/v3/users/social-login/" + ApiClient::EscapeDataString(userId) +
           "?schema=" + ApiClient::EscapeDataString(schema) + hint;
}

bool SaveSocialLoginResult(const std::string& url) {
    size_t query = url.find('?'), end = url.find('#');
    std::string text = query == url.npos ? "" : url.substr(query + 1, end == url.npos ? end : end - query - 1);
    auto* members = g_uri_parse_params(text.c_str(), -1, "&", G_URI_PARAMS_WWW_FORM, nullptr);
    auto member = [&](const char* name) {
        auto* value = members ? static_cast<const char*>(g_hash_table_lookup(members, name)) : nullptr;
        return std::string(value ? value : "");
    };
    // The texts are copied here because the table frees its own with the unref that follows.
    TokenData tokens{member("access_token"), member("refresh_token")};
    if (members) g_hash_table_unref(members);
    if (!s_isSocialLoginAwaited || tokens.AccessToken.empty() || tokens.RefreshToken.empty()) {
        Log::Warning("a social login that nobody began, or that brought no tokens, was refused");
        return false;
    }
    s_isSocialLoginAwaited = false;
    SaveTokenResponse(tokens);
    s_logActivity(ActivityNames::SocialLogin, std::nullopt);
    return true;
}
}
