// The backend's user, auth, activity and level-progress service in one, for tests and for playing (tests/backend). It
// registers devices, gives them tokens, and takes only what its real one would.
#pragma once
#include "tests/Peer.h"

struct BackendPeer {
    explicit BackendPeer(int port = 0);
    static constexpr char GAME_ID[] = "0b1e5c3a-7f42-4d19-9c86-52aa31d07e64";
    Peer peer;
    std::atomic<int> lifetime = 3600;                // seconds until a new access token ends
    std::function<void(const std::string&)> onTold;  // what has been done, in a line; on another thread

    std::string Settings() const;                    // the part of a settings file that names it
    void NameInSettings() const;
    // A token as the service gives it, for so many seconds.
    static std::string AccessToken(int seconds, const std::string& deviceId = "somebody");
    void ForgetTokens();                             // no old one is good any more
    std::vector<std::string> TakeTold();             // the lines since the last call: "user ab12", "activity LOGIN_AND_LAUNCH"

private:
    std::pair<int, std::string> Respond(const Peer::Request& request);
    std::pair<int, std::string> GiveTokens(const std::string& deviceId);
    void Tell(const std::string& what);
    std::mutex _lock;
    std::map<std::string, std::string> _users;       // their advertising ids by device id
    std::map<std::string, std::string> _tokens;      // device ids by access and refresh token
    std::vector<std::string> _told;
};
