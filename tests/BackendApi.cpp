// What the clients of the backend's services write on the wire, and how they read what comes back.
#include <openssl/sha.h>

#include <fstream>

#include "engine/Files.h"
#include "services/Protected.h"
#include "services/backend/ApiUtil.h"
#include "services/backend/RestClient.h"
#include "tests/BackendPeer.h"
#include "tests/Player.h"

using namespace Dravik;

// Answers everything with the same bytes, and keeps the last request as it came.
struct BackendApi : testing::Test {
    NewPlayer player;
    std::mutex lock;
    std::string request, answer;
    TlsPeer peer{[this](TlsPeer::Line& line) {
        std::string all = line.Read();
        auto whole = [&] {
            size_t head = all.find("\r\n\r\n"), length = all.find("Content-Length: ");
            return head != all.npos && all.size() - head - 4 >= (length < head ? std::stoul(all.substr(length + 16)) : 0);
        };
        while (!whole()) all += line.Read();
        std::lock_guard guard(lock);
        request = all;
        if (!answer.empty()) line.Write(answer);
        else line.Read();                            // until the other side has enough
    }};
    void SetUp() override {
        Engine::Reset();
        auto& backend = Settings::Get().backend;
        for (auto service : {&Settings::Backend::user, &Settings::Backend::activity, &Settings::Backend::levelProgress, &Settings::Backend::configuration,
                             &Settings::Backend::crossPromotion, &Settings::Backend::profile, &Settings::Backend::wallet, &Settings::Backend::tournament})
            backend.*service = "https://" + peer.host;
        ApiUtil::Init("the-game", player.folder);
        std::ofstream(player.folder / "tokenData.dat") << R"({"access_token": "abc"})";
    }
    void TearDown() override {
        Settings::Get().backend = {};
        Engine::Reset();
    }
    void Answer(const std::string& body, const std::string& status = "200 OK", const std::string& headers = "") {
        std::lock_guard guard(lock);
        answer = "HTTP/1.1 " + status + "\r\n" + headers + "Connection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
    }
    bool Has(const std::string& text) const { return request.find(text) != request.npos; }
    std::string FirstLine() const { return request.substr(0, request.find(" HTTP/1.1\r\n")); }
    std::string Body() const { return request.substr(request.find("\r\n\r\n") + 4); }
    template <class T> std::string ErrorOf(Task<T> task) {
        WaitUntil([&] { return task.IsDone(); });
        auto run = task.Handle();
        run->isErrorKnown = true;
        try {
            if (run->error) std::rethrow_exception(run->error);
        } catch (const ApiException& e) {
            return std::to_string(e.ErrorCode) + " " + e.what();
        } catch (const std::exception& e) {
            return e.what();
        }
        return "";
    }
    template <class Api> void TryAll(int count) {
        Api api(ApiUtil::WithPlayer(Api::Defaults()));
        EXPECT_EQ(int(api.Operations.size()), count) << api.Name;
        for (auto* operation : api.Operations) {
            SCOPED_TRACE(std::string(api.Name) + "->" + operation->name);
            Answer(operation->EmptyAnswer());
            EXPECT_EQ(ErrorOf(operation->TryAsync()), "");
            bool isGet = operation->line.starts_with("GET "), hasBody = std::count(operation->line.begin(), operation->line.end(), ' ') == 2;
            EXPECT_EQ(FirstLine().find_first_of("{} ", operation->line.find('/')), std::string::npos) << FirstLine();
            EXPECT_TRUE(FirstLine().starts_with(operation->line.substr(0, operation->line.find_first_of("{? ", operation->line.find('/')))));
            EXPECT_TRUE(Has("\r\nAccept: application/json\r\n"));
            EXPECT_EQ(Has("\r\nX-GAME-ID: the-game \r\n"), api.Headers != Shows::Nothing) << request;
            EXPECT_EQ(Has("\r\nAuthorization: Bearer abc\r\n"), api.Headers == Shows::GameAndPlayer);
            EXPECT_EQ(Has("\r\nContent-Type: application/json; charset=utf-8\r\n"), hasBody);
            EXPECT_EQ(Has("\r\nContent-Type:"), hasBody);
            EXPECT_EQ(Has("\r\nContent-Length: 0\r\n"), !isGet && !hasBody);
        }
    }
};

TEST_F(BackendApi, EveryOperationIsSentAndReadsItsAnswer) {
    TryAll<VActivityApi::ActivityRestControllerApi>(4);
    TryAll<VConfigApi::BuildInfoRestControllerApi>(3);
    TryAll<VConfigApi::GameConfigRestControllerApi>(3);
    TryAll<VCrossPromotionApi::CrossPromotionRestControllerV2Api>(8);
    TryAll<VLevelApi::ProgressLogRestControllerV2Api>(1);
    TryAll<VProfileApi::ProfileRestControllerApi>(3);
    TryAll<VTournamentApi::RegionRestControllerApi>(1);
    TryAll<VTournamentApi::TournamentRestControllerApi>(39);
    TryAll<VUserApi::UserRestControllerApi>(2);
    TryAll<VWalletApi::WalletRestControllerApi>(4);
}

TEST_F(BackendApi, EachKindOfValueHasItsPlace) {
    Answer("");
    const Guid one("01234567-89AB-cdef-0123-456789abcdef"), zero;
    auto sends = [&](auto task, const std::string& line, const std::string& body = "") {
        EXPECT_EQ(ErrorOf(std::move(task)), "") << line;
        EXPECT_EQ(FirstLine(), line);
        EXPECT_EQ(Body(), body) << line;
    };
    sends(ApiUtil::ActivityApi().Create.Async("A & B=ü", ""), "POST /v1.0.8/activities?name=A%20%26%20B%3D%C3%BC&data=");
    sends(ApiUtil::CrossPromotionApi().Award.Async(zero), "PUT /v2/cross-promotions/award?game=00000000-0000-0000-0000-000000000000");
    sends(ApiUtil::TournamentApi().SubmitScore2.Async("abc", -5), "POST /v1.0.47/tournaments/submit-score?player=abc&score=-5");
    sends(ApiUtil::TournamentApi().RanksOfMatch1.Async("a b/c"), "GET /v1/tournaments/ranks/a%20b%2Fc");
    sends(ApiUtil::TournamentApi().LastMatch2.Async(""), "GET /v1/tournaments/last-match/");
    sends(ApiUtil::ProfileApi().PublicProfilesOf.Async(std::vector{one, zero}),
          "GET /v1/profiles/public/01234567-89ab-cdef-0123-456789abcdef%2C00000000-0000-0000-0000-000000000000");
    sends(ApiUtil::WalletApi().UpdateData.Async(JsonMap{{"Lamps", 3}, {"none", nullptr}}), "PUT /v1/wallets", R"({"Lamps":3,"none":null})");
    VConfigApi::Model::BuildInfo info{.VersionName = "1.2"}, build{.VersionName = "1.3", .VersionCode = 7, .Published = true};
    sends(ApiUtil::BuildInfoApi().Update.Async(info, build),
          "PUT /v1/buildinfo/class%20BuildInfo%20%7B%0A%20%20VersionName%3A%201.2%0A%20%20VersionCode%3A%200%0A%20%20Platform%3A%20IOS%0A"
          "%20%20Published%3A%20False%0A%20%20Data%3A%20Map%0A%7D%0A",
          R"({"platform":"IOS","versionName":"1.3","versionCode":7,"published":true,"data":{}})");
    using VLevelApi::Model::ProgressLog;
    ProgressLog log{12, ProgressLog::LevelTypeEnum::TYPE1, PlatformEnum::ANDROID, "Lamps", "", "x"};
    sends(ApiUtil::ProgressLogApi().SubmitProgress.Async(log), "POST /v2/progress",
          R"({"levelType":"TYPE_1","platform":"ANDROID","level":12,"network":"Lamps","campaign":"","channel":"x"})");
}

TEST_F(BackendApi, EachKindOfResult) {
    Answer("\"said\"");
    EXPECT_EQ(Finish(ApiUtil::ActivityApi().Create.Async("a", "b")), "\"said\"");
    EXPECT_EQ(ApiUtil::ActivityApi().Create("a", "b"), "\"said\"") << "asked without frames";
    EXPECT_EQ(Finish(ApiUtil::WalletApi().GetValue.Async("a")), Json("said"));
    Answer("null");
    EXPECT_EQ(Finish(ApiUtil::WalletApi().GetValue.Async("a")), Json());
    EXPECT_FALSE(Finish(ApiUtil::WalletApi().GetData.Async()));
    Answer("[]");
    EXPECT_EQ(Finish(ApiUtil::TournamentApi().Tournaments.Async())->size(), 0u);
    Answer(R"({"Shop": {"Price": [1, null]}})");
    EXPECT_EQ(Finish(ApiUtil::GameConfigApi().GetAllConfigs.Async())->at("Shop").at("Price"), Json({1, nullptr}));
    Answer("");
    EXPECT_FALSE(Finish(ApiUtil::UserApi().Get.Async()));
    Finish(ApiUtil::CrossPromotionApi().Launch.Async());

    Answer(R"({"any": 1})", "201 Made", "X-Two: a\r\nX-Two: b\r\nSet-Cookie: seat=7; Path=/v1\r\n");
    auto api = ApiUtil::TournamentApi();
    auto response = Finish(api.LeaveTournament2.WithHttpInfoAsync("a"));
    EXPECT_EQ(response.StatusCode, 201);
    EXPECT_EQ(response.ErrorText, "Made");
    EXPECT_EQ(response.Headers["X-Two"], (std::vector<std::string>{"a,b"}));
    EXPECT_EQ(response.Data->at("any"), 1);
    EXPECT_EQ(response.RawContent, R"({"any": 1})");
    ASSERT_EQ(response.Cookies.size(), 1u);
    Answer("");
    Finish(api.LeaveTournament2.Async("a"));
    EXPECT_TRUE(Has("\r\nCookie: seat=7\r\n"));
    EXPECT_TRUE(Finish(api.LeaveTournament.WithHttpInfoAsync("a")).Cookies.empty()) << "that is another folder";
    EXPECT_FALSE(Has("Cookie:"));
}

TEST_F(BackendApi, EachKindOfFault) {
    Answer("not found", "404 Not Found");
    EXPECT_EQ(ErrorOf(ApiUtil::TournamentApi().Match2.Async("a")), "404 Error calling Match2: not found");
    EXPECT_THROW(ApiUtil::UserApi().Get(), ApiException);
    auto lenient = ApiUtil::TournamentApi();
    lenient.ExceptionFactory = nullptr;
    auto response = Finish(lenient.Match2.WithHttpInfoAsync("a"));
    EXPECT_EQ(std::to_string(response.StatusCode) + response.ErrorText + response.RawContent, "404Not Foundnot found");
    EXPECT_FALSE(response.Data);
    Answer("<html>");
    EXPECT_EQ(ErrorOf(ApiUtil::UserApi().Get.Async()), "500 this is no JSON");
    Answer(R"({"id": "00000000-0000-0000-0000-000000000000", "username": null})");
    EXPECT_EQ(ErrorOf(ApiUtil::UserApi().Get.Async()), "500 username is a required property for User and cannot be null");

    request.clear();
    EXPECT_EQ(ErrorOf(ApiUtil::ActivityApi().Save.Async({}, {}, "")), "400 Missing required parameter 'deviceId' when calling ActivityRestControllerApi->Save");
    EXPECT_EQ(ErrorOf(ApiUtil::BuildInfoApi().Update.Async(VConfigApi::Model::BuildInfo(), {})),
              "400 Missing required parameter 'buildInfo' when calling BuildInfoRestControllerApi->Update");
    EXPECT_EQ(ErrorOf(ApiUtil::WalletApi().GetValue.Async("..")), "'..' can't stand in a path");
    Configuration odd = VUserApi::UserRestControllerApi::Defaults();
    odd.DefaultHeaders["X-Odd"] = "a\r\nX-Other: b";
    EXPECT_EQ(ErrorOf(VUserApi::UserRestControllerApi(odd).Get.Async()), "a header has only one line");
    Settings::Get().backend.wallet.clear();
    EXPECT_THROW(ApiUtil::WalletApi(), std::invalid_argument);
    EXPECT_EQ(request, "") << "nothing was sent";

    answer.clear();
    Configuration hurried = VUserApi::UserRestControllerApi::Defaults();
    hurried.Timeout = 0.2f;
    EXPECT_EQ(ErrorOf(VUserApi::UserRestControllerApi(hurried).Create.Async("secret", "")), "[POST] https://" + peer.host + "/v3/users was timeout.");
    hurried.Proxy = "http://127.0.0.1:1";
    EXPECT_NE(ErrorOf(VUserApi::UserRestControllerApi(hurried).Get.Async()), "");
}

TEST_F(BackendApi, FormsAndFiles) {
    Answer("bytes", "200 OK", "Content-Disposition: attachment; filename=\"../x/report.bin\"\r\n");
    ApiClient client(VUserApi::UserRestControllerApi::Defaults());
    RequestOptions options;
    options.HeaderParameters.Add("Content-Type", "application/x-www-form-urlencoded");
    options.FormParameters = {{"a", "1"}, {"b", "x y+"}};
    auto stream = Finish(ApiClient::SendAsync<Stream>(client.NewRequest("PATCH", "/file", options))).Data;
    EXPECT_EQ(FirstLine() + " " + Body(), "PATCH /file a=1&b=x+y%2B");
    std::string word;
    **stream >> word;
    EXPECT_EQ(word, "bytes");
    EXPECT_EQ(Files::Read(player.folder / "downloads/report.bin"), "bytes");
    EXPECT_EQ(Finish(ApiClient::SendAsync<FileParameter>(client.NewRequest("GET", "/file", {}))).Data->Name, "report.bin");

    options = {};
    options.HeaderParameters.Add("Content-Type", "multipart/form-data");
    options.FormParameters = {{"a", "1"}};
    options.FileParameters.Add("f", {.Name = "x\"\r\n.txt", .Content = "text"});
    Finish(ApiClient::SendAsync<std::string>(client.NewRequest("POST", "/file", options)));
    EXPECT_TRUE(Has("name=\"f\"; filename=\"x%22%0D%0A.txt\"\r\nContent-Type: application/octet-stream\r\n\r\ntext\r\n-----------"));
}

TEST_F(BackendApi, AnyOtherJsonService) {
    using Profile = Shared::Profile;
    RestClient client("https://" + peer.host + "/a/", "token", "game");
    Answer(R"({"displayName": "Mo", "avatarIconUrl": ""})");
    EXPECT_EQ(Finish(client.PostFormDataAsync<Profile>("b?c", {{"a", "1"}, {"b", "x y"}}))->DisplayName, "Mo");
    EXPECT_EQ(FirstLine() + " " + Body(), "POST /a/b?c a=1&b=x+y");
    EXPECT_TRUE(Has("X-GAME-ID: game\r\n") && Has("Authorization: Bearer token\r\n"));
    Finish(client.PutJsonDataAsync<Profile>("/b", Profile{"Mo", ""}));
    EXPECT_EQ(FirstLine() + " " + Body(), R"(PUT /b {"displayName":"Mo","avatarIconUrl":""})");
    Answer("null");
    EXPECT_EQ(ErrorOf(client.GetAsync<Profile>("b")), "Failed to deserialize response of type Profile");
    Answer("");
    EXPECT_FALSE(Finish(client.GetAsync<Profile>("b")));
    Answer("denied", "401 Unauthorized");
    EXPECT_EQ(ErrorOf(client.GetAsync<Profile>("b")), "denied");
    EXPECT_EQ(Finish(RestClient("https://" + peer.host, "", "").GetAsync("b")).status, 401);
    EXPECT_FALSE(Has("X-GAME-ID") || Has("Authorization"));
}

// The other side of the protocol, for short texts.
static bool OpenLine(TlsPeer::Line& line, const std::string& first) {
    std::string question = line.Read(), key = question.substr(question.find("Sec-WebSocket-Key: ") + 19, 24);
    if (!question.starts_with("GET /v1.0.11/ws?token=abc&gameId=the-game HTTP/1.1\r\n")) return false;
    std::string sum = key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11", answer = "HTTP/1.1 101 Yes\r\nSec-WebSocket-Accept: ";
    unsigned char digest[20];
    SHA1(reinterpret_cast<const unsigned char*>(sum.data()), sum.size(), digest);
    line.Write(answer + Base64::Encode({reinterpret_cast<char*>(digest), 20}) + "\r\n\r\n" + first);
    return true;
}

// Neither do messages without end, nor pings whose answers nobody reads.
TEST_F(BackendApi, AFloodOfNewsDoesNotStopTheGame) {
    for (std::string frame : {std::string("\x81\0", 2), std::string("\x89\x04ping")}) {
        TlsPeer news([&](TlsPeer::Line& line) {
            std::string flood;
            while (flood.size() < 60'000) flood += frame;
            if (OpenLine(line, "")) for (;;) line.Write(flood);
        });
        ::WebSocketClient client("wss://" + news.host + "/v1.0.11/ws?token=abc&gameId=the-game");
        bool isOpen = false;
        size_t heard = 0, most = 0;
        client.OnOpen += [&] { isOpen = true; };
        client.OnMessage += [&](const std::string&) { ++heard; };
        client.Connect();
        EXPECT_TRUE(WaitUntil([&] { return isOpen; }));
        for (int i = 0; i < 100; ++i) {
            size_t before = heard;
            Engine::Frame(0.01f);
            most = std::max(most, heard - before);
        }
        EXPECT_EQ(heard > 0, frame[0] == '\x81');
        EXPECT_LT(most, 5'000u);
    }
}

TEST_F(BackendApi, TheLineForNewsStaysOpen) {
    TlsPeer news([](TlsPeer::Line& line) {
        if (!OpenLine(line, "\x81\x05hello")) return;
        while (true) {
            std::string frame = line.Read();
            while (frame.size() < 6 || frame.size() < 6u + (frame[1] & 127)) frame += line.Read();
            std::string text = frame.substr(6);
            for (size_t i = 0; i < text.size(); ++i) text[i] = char(text[i] ^ frame[2 + i % 4]);
            line.Write(frame.substr(0, 1) + char(text.size()) + text);  // the same back; a farewell, too
        }
    });
    Settings::Get().backend.tournamentNews = news.host;
    auto client = ApiUtil::WebSocketClient();
    std::string heard;
    client.OnOpen += [&] { heard += "open "; };
    client.OnMessage += [&](const std::string& text) {
        heard += text + " ";
        if (text == "hello") client.Send("you");
        else client.Close();
    };
    client.OnError += [&](const std::string& error) { heard += error; };
    int opened = 1;
    client.OnClose += [&] {
        heard += "closed";
        if (++opened == 2) heard += " ", client.Connect();
    };
    EXPECT_THROW(client.Send("early"), std::logic_error);
    client.Connect();
    EXPECT_TRUE(WaitUntil([&] { return heard.ends_with("closed"); }));
    EXPECT_EQ(heard, "open hello you closed open hello you closed");

    auto fails = [&](const std::string& address) {
        ::WebSocketClient other(address);
        bool isOver = false;
        std::string error;
        other.OnError += [&](const std::string& text) { error = text; };
        other.OnClose += [&] { isOver = true; };
        other.Connect();
        return WaitUntil([&] { return isOver; }) && !error.empty() && error.find("token") == error.npos;
    };
    EXPECT_TRUE(fails("ws://" + news.host + "/v1.0.11/ws?token=abc"));
    EXPECT_TRUE(fails("wss://" + peer.host + "/?token=abc"));
    EXPECT_TRUE(fails("wss://127.0.0.1:1/?token=abc"));
    ::WebSocketClient dropped("wss://" + news.host + "/v1.0.11/ws?token=abc&gameId=the-game");
    dropped.Connect();
    Engine::Frame(0.01f);                            // goes in the middle of it
}

TEST_F(BackendApi, ConfigurationsAreLaidOverEachOther) {
    auto& global = Configuration::Global(VUserApi::SERVICE);
    global.DefaultHeaders = {{"X-One", "a"}, {"X-Two", "b"}};
    global.AccessToken = "global";
    Configuration own(VUserApi::SERVICE);
    own.DefaultHeaders = {{"X-Two", "c"}};
    own.ApiKey = {{"X-GAME-ID", "key"}};
    Answer("");
    Finish(VUserApi::UserRestControllerApi(own).Get.Async());
    EXPECT_TRUE(Has("X-One: a\r\n") && Has("X-Two: c\r\n") && Has("X-GAME-ID: key\r\n") && Has("Authorization: Bearer global\r\n"));
    own.AccessToken = "";
    Finish(VUserApi::UserRestControllerApi(own).Get.Async());
    EXPECT_FALSE(Has("Authorization")) << "an empty one is one, too";
    global = Configuration(VUserApi::SERVICE);
    global.BasePath.clear();

    EXPECT_EQ(own.GetServerUrl(0), own.BasePath);
    EXPECT_THROW(own.GetServerUrl(1), std::invalid_argument);
    own.OperationServers["Get"] = {{.Url = "https://{land}.example.org", .Variables = {{"land", {"de", {"de", "tr"}}}}}};
    EXPECT_EQ(own.GetOperationServerUrl("Get", 0), "https://de.example.org");
    EXPECT_EQ(own.GetOperationServerUrl("Get", 0, {{"land", "tr"}}), "https://tr.example.org");
    EXPECT_THROW(own.GetOperationServerUrl("Get", 0, {{"land", "evil.com/"}}), std::invalid_argument);
    EXPECT_FALSE(own.GetOperationServerUrl("Create", 0));
}

TEST(BackendRecords, ReadAndWrite) {
    using namespace VTournamentApi::Model;
    using Event = VTournamentApi::Model::Event;
    using Records::Parse;
    EXPECT_EQ(VCrossPromotionApi::Model::SseEmitter().ToJson(), "{}");
    EXPECT_EQ(Parse<VCrossPromotionApi::Model::SseEmitter>("{}").Timeout, 0);
    EXPECT_EQ(VCrossPromotionApi::Model::SseEmitter{{15}}.ToJson(), "{\n  \"timeout\": 15\n}");
    EXPECT_EQ(Records::Write(Rank{.VarRank = 3})["rank"], 3);
    EXPECT_EQ(Records::Write(User{.Region = RegionEnum::WORLDWIDE})["region"], "WORLD_WIDE");
    EXPECT_FALSE(Records::Write(User()).contains("platform"));
    EXPECT_EQ(Records::Write(User())["shard"], 0);
    Tournament tournament{.EventDays = {Tournament::EventDaysEnum::MONDAY, Tournament::EventDaysEnum(5)}};
    EXPECT_EQ(Records::Write(tournament)["eventDays"], Json({"MONDAY", "FRIDAY"}));
    EXPECT_EQ(Event().ToString(), "class Event {\n  DayOfWeek: MONDAY\n  DateRange: class DateRange {\n  StartDate: 1970-01-01T00:00:00Z\n"
                                  "  EndDate: 1970-01-01T00:00:00Z\n}\n\n}\n");

    auto date = DateTimeOffset("2026-12-24T18:30:00.25+02:00");
    EXPECT_EQ(date.Time.time_since_epoch(), std::chrono::microseconds(1'798'129'800'250'000));
    EXPECT_EQ(date.Text(), "2026-12-24T18:30:00.250000+02:00");
    EXPECT_EQ(DateTimeOffset("1969-12-31T23:00:00-03:30").Text(), "1969-12-31T23:00:00-03:30");

    auto error = [](auto read) -> std::string {
        try {
            read();
        } catch (const std::exception& e) {
            return e.what();
        }
        return "";
    };
    std::string match = R"({"id": "00000000-0000-0000-0000-000000000000", "status": "STARTED", "extra": 1, )";
    EXPECT_EQ(error([&] { Parse<Match>(match + R"("name": null, "dateRange": null})"); }), "name is a required property for Match and cannot be null");
    EXPECT_EQ(error([&] { Parse<Match>(match + R"("name": "", "dateRange": {"startDate": "soon"}})"); }), "dateRange: startDate: this is no date with its time");
    EXPECT_EQ(error([] { Parse<Event>(R"({"dayOfWeek": "CATURDAY"})"); }), "dayOfWeek: there is no \"CATURDAY\"");
    EXPECT_EQ(error([] { Parse<Event>(R"({"dayOfWeek": 0})"); }), "dayOfWeek: there is no 0");
    EXPECT_EQ(error([] { Parse<Rank>(R"({"rank": 3000000000})"); }), "rank: this number is too large");
    EXPECT_EQ(error([] { Parse<Rank>(R"({"rank": 1.5})"); }), "rank: this is no whole number");

    auto message = Parse<WebSocketMessage>(R"({"type": "joined", "Content": {"MATCHID": "m", "matchStatus": "STARTED", "UserId": "u"}})");
    EXPECT_EQ(message.To<UserJoinedInfo>().MatchId, "m");
    EXPECT_EQ(message.To<UserJoinedInfo>().MatchStatus, MatchStatus::STARTED);
    EXPECT_EQ(Parse<MatchFinishedInfo>(R"({"status": 2})").Status, MatchStatus::FINISHED);
    EXPECT_EQ(Records::Write(MatchFinishedInfo{"m", MatchStatus::FINISHED}), Json({{"matchId", "m"}, {"status", 2}}));
}

TEST(MultimapTest, KeepsOrderAndValuesTogether) {
    Texts map, other;
    map.Add("b", "1");
    map.Add("a", std::vector<std::string>{"2", "3"});
    map.Add("b", "1");
    map.Add("c", std::vector<std::string>());
    EXPECT_EQ(map.Count(), 2u);
    EXPECT_EQ(map["b"].size(), 2u);
    EXPECT_EQ(map.begin()->first, "b");
    EXPECT_FALSE(map.ContainsKey("B"));
    other.Add("d", "4");
    other.Add("a", "5");
    EXPECT_THROW(map.Add(other), std::logic_error);
    EXPECT_TRUE(map.ContainsKey("d"));
    EXPECT_EQ(map["a"].size(), 2u);
    EXPECT_TRUE(map.Remove("b"));
    EXPECT_FALSE(map.Remove("b"));
    EXPECT_THROW(map["b"], std::out_of_range);
}
