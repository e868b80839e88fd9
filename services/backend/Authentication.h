// The player's account at the backend. Nobody has to type anything for it: the device registers by itself, at its first start.
// What it gets, a record of the user and two tokens, lies in two files of the player's, which are read each time.
//
//     Authentication::Init(gameId, folder);
//     co_await Authentication::EnsureAuthenticatedWithRetry(deviceId, advertisingId, 5, 1000);
//     if (Authentication::Authenticated()) …
//
// The access token says when it ends, and is then renewed with the refresh token. Only when the backend refuses that does the
// account end, and the next start registers anew; without a network it stays. No token and no device id is ever logged whole.
#pragma once
#include "engine/Clock.h"
#include "engine/Event.h"
#include "services/backend/api/UserApi.h"

struct TokenData {
    std::string AccessToken, RefreshToken;
    static TokenData FromJson(const std::string& json);  // throws when this is no JSON
    std::string ToJson() const;
    bool IsExpired(std::time_t now = Clock::Seconds()) const;  // also when nobody can tell
};

// The backend created no user.
struct UserCreationException : std::runtime_error { using std::runtime_error::runtime_error; };
// There is no new token.
struct AuthServerException : std::runtime_error {
    explicit AuthServerException(const std::string& message, int status = 0) : std::runtime_error(message), StatusCode(status) {}
    int StatusCode;                                   // 0: there was no answer, or none that makes sense
    bool IsRefusal() const { return StatusCode == 400 || StatusCode == 401 || StatusCode == 403; }
};

namespace AuthServer {
Task<TokenData> AuthenticateAsync(std::string username);
Task<TokenData> RefreshAccessTokenAsync(std::string refreshToken);
}

namespace ActivityNames {
constexpr char Launch[] = "DIRECT_LAUNCH", LoginAndLaunch[] = "LOGIN_AND_LAUNCH", SocialLogin[] = "SOCIAL_LOGIN",
               UserCreateError[] = "USER_CREATE_ERROR", SuccessfulUserCreation[] = "SUCCESSFUL_USER_CREATION",
               SuccessfulKeycloakAuthentication[] = "SUCCESSFUL_KEYCLOAK_AUTHENTICATION", MaxRetriesError[] = "MAX_RETRIES_ERROR",
               AnonymousLoginError[] = "ANONYMOUS_LOGIN_ERROR";
}

namespace Authentication {
using Dravik::VUserApi::Model::User;
using LogActivity = std::function<void(const std::string& name, const std::optional<std::string>& data)>;
using SaveActivity = std::function<void(const std::string& deviceId, const std::string& name, const std::string& data)>;

// Comes before anything else. The folder must be there.
void Init(const std::string& gameId, const std::string& dataDirectory, LogActivity logActivity = nullptr, SaveActivity saveActivity = nullptr);
extern Event<bool> OnAuthenticationStateChanged;      // true: there are new tokens; false: there is no account any more

std::string AccessToken();                            // empty when there is none
std::string RefreshToken();
bool Authenticated();
User StoredUser();                                    // somebody made up when there is none
bool HasUser();
std::map<std::string, std::string> GetApiKeyPrefix(); // names the game in the headers

// Uses the account that is there, or registers. Waits twice as long after each failure, and throws the last one. That the
// backend won't register the device is no failure: onError hears it, and there is no account.
Task<> EnsureAuthenticatedWithRetry(std::string deviceId, std::string vendorAdId, int maxRetries, int initialDelayMs,
                                    Callback callback = {}, std::function<void(const std::exception&)> onError = nullptr);
Task<> EnsureAuthenticated(std::string deviceId, std::string vendorAdId, Callback callback, std::function<void(const std::exception&)> onError);
Task<User> RegisterAnonymously(std::string deviceId, std::string vendorAdId);
Task<> EnsureValidToken();                            // renews it when it has ended
Task<TokenData> RefreshTokens();                      // who comes while one is on its way waits for the same
void Logout();
void SaveUser(const User& user);

// Players can also come by an account that they have elsewhere: open the page, and hand over the address to which it returns.
// Only one that was asked for is taken, once.
enum class Idp { Any, Google, Facebook, Apple, Twitter, Instagram };
std::string GetSocialLoginUrl(const std::string& userId, const std::string& schema = "dravik", Idp idp = Idp::Any);
bool SaveSocialLoginResult(const std::string& url);

// What may stand in a log: the beginning of a secret, and 200 characters of an error without the device's id.
std::string Shorten(const std::string& secret);
std::string Discreet(std::string text, const std::string& deviceId = "");
}
