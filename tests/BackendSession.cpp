// The player's account at the backend, on good days and bad ones.
#include <sys/stat.h>

#include <fstream>

#include "engine/Files.h"
#include "services/Protected.h"
#include "services/backend/ApiUtil.h"
#include "tests/BackendPeer.h"
#include "tests/Player.h"

// Logs a device in against a local BackendPeer and compares five traces of it: the tokens held,
// the two files in the player's folder, the state events, the log and the lines the backend tells.
// Good and bad servers are played by changing the peer's mood, its token lifetime or its answer to
// one path. Authentication, Log and Settings are shared by the whole process, so SetUp points them
// at this test's peer and folder, and TearDown undoes that. The listeners append to members of the
// fixture.
struct BackendSession : testing::Test {
    NewPlayer player;
    BackendPeer backend;
    std::string log;
    std::vector<bool> states;
    int welcomed = 0;
    Event<bool>::Id listening;
    void SetUp() override {
        Engine::Reset();
        backend.NameInSettings();
        Log::isInfoOn = true;
        Log::Listen([this](LogLevel, const std::string& line) { log += line + "\n"; });
        ApiUtil::Init(BackendPeer::GAME_ID, player.folder);
        listening = Authentication::OnAuthenticationStateChanged += [this](bool is) { states.push_back(is); };
    }
    // Both listeners capture this, so they must be gone before the fixture is destroyed. The log
    // is judged last, which makes the search for secrets part of every test here.
    void TearDown() override {
        Authentication::OnAuthenticationStateChanged -= listening;
        Log::Listen(nullptr);
        Log::isInfoOn = false;
        Settings::Get().backend = {};
        Engine::Reset();
        // A device's id and its tokens are secrets.
        for (auto* secret : {"device-1234567890", "device-0987654321", "eyJ", "refresh-"}) EXPECT_EQ(log.find(secret), log.npos) << log;
    }
    // Whether it ended well; waits pass quickly.
    bool LogIn(const std::string& deviceId = "device-1234567890", int tries = 5) {
        auto task = Authentication::EnsureAuthenticatedWithRetry(deviceId, "", tries, 1000, Callback([this] { ++welcomed; }));
        EXPECT_TRUE(WaitUntil([&] { return task.IsDone(); }, 100));
        // The error is reported through the return value, so it is marked as known; many tests
        // want it.
        task.Handle()->isErrorKnown = true;
        return !task.Handle()->error;
    }
    // Overwrites the stored tokens behind the back of the running game. The next LogIn has to read
    // the file again to notice.
    void Store(const std::string& token, const std::string& refreshToken) const {
        std::ofstream(player.folder / "tokenData.dat") << TokenData{token, refreshToken}.ToJson();
    }
    bool Has(const char* file) const { return exists(player.folder / file); }
    // What the backend did, without what follows the first word; activities come when they like.
    std::string Told() {
        // "tokens for device-1234567890" becomes "tokens for, ", as the cut is made at " device";
        // a line without that word stays whole. Reading empties the peer's list, so some tests
        // call this only to drop what came before.
        std::string text;
        for (auto& line : backend.TakeTold())
            if (!line.starts_with("activity")) text += line.substr(0, line.find(" device")) + ", ";
        return text;
    }
};

TEST_F(BackendSession, AFirstStartRegistersAndASecondSendsNothing) {
    EXPECT_TRUE(LogIn());
    EXPECT_TRUE(Authentication::Authenticated() && Authentication::HasUser());
    EXPECT_EQ(states, std::vector{true});
    std::vector<std::string> told;
    // Activities are sent beside the login and may arrive after it has ended. Each TakeTold
    // empties the list, so the lines are gathered over several calls until all four are there.
    EXPECT_TRUE(WaitUntil([&] {
        for (auto& line : backend.TakeTold()) told.push_back(line);
        return told.size() == 4;
    }));
    // The order in which the four arrive isn't fixed, so they are compared sorted.
    std::sort(told.begin(), told.end());
    EXPECT_EQ(told, (std::vector<std::string>{
                        "activity SUCCESSFUL_KEYCLOAK_AUTHENTICATION: AuthServer authentication is successful",
                        "activity SUCCESSFUL_USER_CREATION: User creation is successful, now acquiring tokens for user (deviceId: devi…, name: guest 1)",
                        "tokens for device-1234567890", "user device-1234567890"}));
    for (auto* file : {"tokenData.dat", "user.dat"}) {
        // Both files hold secrets, so only their owner may read and write them: 0600, with no bits
        // for group or others.
        struct stat info{};
        stat((player.folder / file).c_str(), &info);
        EXPECT_EQ(info.st_mode & 0777, 0600u) << file;
    }
    EXPECT_TRUE(Files::Read(player.folder / "user.dat").starts_with(R"({"region":"WORLD_WIDE","id":")"));
    EXPECT_TRUE(Files::Read(player.folder / "tokenData.dat").starts_with("{\n  \"access_token\": \"ey"));

    // Drops the requests of the first login, so that the check below sees only those of the
    // second.
    backend.peer.TakeRequests();
    EXPECT_TRUE(LogIn());
    // 50 frames of 0.02 s give a late request one second to show itself.
    for (int i = 0; i < 50; ++i) Engine::Frame(0.02f);
    EXPECT_EQ(backend.peer.TakeRequests(), std::vector<std::string>());
    // The callback runs for the login that needed no request too.
    EXPECT_EQ(welcomed, 2);

    EXPECT_TRUE(LogIn("device-0987654321"));
    EXPECT_EQ(Told(), "user, tokens for, ") << "another device has an account of its own";
    // The first account is ended before the second begins, hence the false between the two.
    EXPECT_EQ(states, (std::vector{true, false, true}));
}

TEST_F(BackendSession, AnOldTokenIsRenewed) {
    // With a negative lifetime a token has already ended when it is handed out, so the next use
    // must renew it.
    backend.lifetime = -1;
    LogIn();
    Told();
    backend.lifetime = 3600;
    auto before = Authentication::RefreshToken();
    // Both are started before either is finished, so the second must share the renewal under way
    // instead of sending its own.
    auto one = Authentication::EnsureValidToken(), two = Authentication::EnsureValidToken();
    Finish(one);
    Finish(two);
    EXPECT_EQ(Told(), "new tokens for, ") << "once for both";
    EXPECT_NE(Authentication::RefreshToken(), before);
    EXPECT_EQ(welcomed, 1);
}

TEST_F(BackendSession, OnlyARefusalEndsTheAccount) {
    backend.lifetime = -1;
    LogIn();
    auto before = Authentication::AccessToken();
    // The stored token has ended, so each login must ask for a new one and meets the mood. A
    // failure of the server says nothing about the account, so the old token has to survive.
    for (Mood mood : {Mood::Fails, Mood::Nonsense, Mood::CutsOff}) {
        backend.peer.mood = mood;
        EXPECT_FALSE(LogIn()) << WordFor(mood);
        EXPECT_EQ(Authentication::AccessToken(), before) << WordFor(mood);
    }
    // The wait starts at the 1000 ms given by LogIn and doubles: 1000, 2000, 4000, then 8000 after
    // attempt 4. The fifth attempt is the last, so no wait follows it.
    EXPECT_NE(log.find("attempt 4 failed. Retrying in 8000ms. Error: "), log.npos);
    EXPECT_NE(log.find("EnsureAuthenticated failed after 5 attempts. Last error: "), log.npos);
    backend.peer.mood = Mood::Fine;
    // These answers arrive with success but lack an access token; taking one would overwrite a
    // usable refresh token.
    for (auto* answer : {"", "{}", R"({"refresh_token": "new"})"}) {
        backend.peer.Answer("/token/refresh", answer);
        EXPECT_FALSE(LogIn("device-1234567890", 1)) << answer;
        EXPECT_EQ(Authentication::AccessToken(), before) << answer;
    }
    backend.peer.Close();
    EXPECT_FALSE(LogIn());
    // None of the failures so far has raised an event, so the player still counts as logged in.
    EXPECT_EQ(states, std::vector{true});
    backend.peer.Open();

    auto kept = Authentication::RefreshToken();
    backend.peer.Answer("/token/refresh", Json{{"access_token", BackendPeer::AccessToken(100)}, {"refresh_token", nullptr}}.dump());
    EXPECT_TRUE(LogIn());
    EXPECT_EQ(Authentication::RefreshToken(), kept) << "without a new one the old one stays";

    // The renewal above left a token good for 100 seconds. Putting the ended one back forces
    // another renewal, which now meets the 401.
    Store(before, kept);
    backend.peer.Answer("/token/refresh", "", 401);
    Told();
    EXPECT_TRUE(LogIn());
    EXPECT_NE(log.find("Request failed. Status code: Unauthorized"), log.npos);
    EXPECT_EQ(Told(), "user, tokens for, ") << "the second attempt registers";
    // In order: the registration, the renewal that kept its refresh token, the refusal, and the
    // new registration.
    EXPECT_EQ(states, (std::vector{true, true, false, true}));
}

TEST_F(BackendSession, WhatCantBeReadIsMissing) {
    LogIn();
    const std::pair<const char*, const char*> damages[] = {{"user.dat", "{\"id\""}, {"user.dat", "null"}, {"tokenData.dat", "<"}, {"tokenData.dat", R"({"access_token": "abc"})"}};
    // Each successful login writes good files again, so every damage is met alone. Whichever file
    // is hurt, both are given up and the device registers anew.
    for (auto& [file, text] : damages) {
        std::ofstream(player.folder / file) << text;
        Told();
        EXPECT_TRUE(LogIn()) << file << text;
        EXPECT_EQ(Told(), "user, tokens for, ") << file << text;
    }
    // Without the folder there is nowhere to keep an account, so the login fails.
    std::filesystem::remove_all(player.folder);
    EXPECT_FALSE(LogIn());
    EXPECT_THROW(ApiUtil::Init("game", player.folder / "none"), std::runtime_error);
    EXPECT_THROW(ApiUtil::Init("", player.folder), std::invalid_argument);
    // A blank folder name counts as none and gives the same exception as an empty game id, not the
    // one for a missing folder.
    EXPECT_THROW(ApiUtil::Init("game", " "), std::invalid_argument);
}

TEST_F(BackendSession, ARefusedRegistrationIsNotTriedAgain) {
    backend.peer.Answer("/v3/users", "no, device-1234567890! " + std::string(300, 'x'), 400);
    std::string error;
    Finish(Authentication::EnsureAuthenticatedWithRetry("device-1234567890", "", 5, 1000, {}, [&](auto& e) { error = e.what(); }), 100);
    // The caller's handler gets the server's text whole, while the log has the device id in it cut
    // to "devi…".
    EXPECT_TRUE(error.starts_with("Error calling Create: no, device-1234567890!"));
    EXPECT_NE(log.find("Anonymous Login Error: Error calling Create: no, devi…! xxx"), log.npos);
    // An empty answer with a good status is no user either, and nothing of it may reach the files.
    backend.peer.Answer("/v3/users", "");
    LogIn();
    EXPECT_NE(log.find("returned user data is null"), log.npos);
    EXPECT_FALSE(Has("tokenData.dat") || Has("user.dat"));
    EXPECT_EQ(welcomed, 0);
    // The peer still gives its empty answer, so any attempt would fail; with no tries allowed
    // there is none, and no error.
    EXPECT_TRUE(LogIn("device-1234567890", 0));
}

TEST_F(BackendSession, TokensSayWhenTheyEnd) {
    auto now = Clock::Seconds();
    // Wraps a payload as the middle one of three parts. The padding is cut off at the first '=',
    // as such tokens carry none; without any, substr keeps the whole text.
    auto token = [](const std::string& payload) {
        std::string text = Base64::Encode(payload);
        return TokenData{"e30." + text.substr(0, text.find('=')) + ".x", ""};
    };
    EXPECT_FALSE(TokenData{BackendPeer::AccessToken(100)}.IsExpired());
    EXPECT_TRUE(TokenData{BackendPeer::AccessToken(-100)}.IsExpired());
    // A token that ends this very second has ended.
    EXPECT_TRUE(token(R"({"exp": 1000})").IsExpired(1000));
    // The end is rounded to whole seconds: 1000.6 becomes 1001, which is still to come, and 1000.5
    // below becomes 1000.
    EXPECT_FALSE(token(R"({"exp": 1000.6})").IsExpired(1000));
    EXPECT_TRUE(token(R"({"exp": 1000.5})").IsExpired(1000)) << "a half goes to the even neighbour";
    // Without a number for its end a token counts as ended, so a number written as a string
    // doesn't help.
    for (auto* odd : {"{}", R"({"exp": null})", R"({"exp": "9999999999"})", "[]", "x"}) EXPECT_TRUE(token(odd).IsExpired(now)) << odd;
    for (auto* odd : {"", "abc", "a.b", "..", "a.%%%%.c"}) EXPECT_TRUE((TokenData{odd, ""}.IsExpired(now))) << odd;
}

TEST_F(BackendSession, OnlyASocialLoginThatWasBegunCounts) {
    // The access token holds an escaped plus sign, and the part after # must not end up in the
    // refresh token.
    std::string result = "https://game.example.org/back?user_id=u&access_token=a%2Bb&refresh_token=c#top";
    EXPECT_FALSE(Authentication::SaveSocialLoginResult(result));
    EXPECT_EQ(Authentication::GetSocialLoginUrl("u1"), backend.peer.address + "/v3/users/social-login/u1?schema=dravik");
    EXPECT_EQ(Authentication::GetSocialLoginUrl("a/b", "x&y", Authentication::Idp::Apple),
              backend.peer.address + "/v3/users/social-login/a%2Fb?schema=x%26y&kc_idp_hint=apple");
    // An incomplete result is refused but doesn't use up the login that was begun: the full one is
    // still taken below.
    EXPECT_FALSE(Authentication::SaveSocialLoginResult("https://game.example.org/back?access_token=a"));
    EXPECT_FALSE(Authentication::Authenticated());
    EXPECT_TRUE(Authentication::SaveSocialLoginResult(result));
    EXPECT_EQ(Authentication::AccessToken() + Authentication::RefreshToken(), "a+bc");
    EXPECT_FALSE(Authentication::SaveSocialLoginResult(result)) << "once";
}
