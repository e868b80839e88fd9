// Talking to servers, the bad days included.
#include "services/Http.h"

#include "services/Settings.h"
#include "tests/Peer.h"

struct HttpTest : testing::Test {
    Peer peer;
    void SetUp() override {
        Engine::Reset();
        peer.Answer("/hello", "Good day!");
    }
    void TearDown() override {
        Engine::Reset();
        Settings::Get().fault = Fault::None;
    }
    Http::Response Ask(Http::Request request) {
        if (request.url.empty()) request.url = peer.address + "/hello";
        return Finish(Http::Send(std::move(request)));
    }
};

TEST_F(HttpTest, Answers) {
    EXPECT_EQ(Ask({}).body, "Good day!");
    EXPECT_EQ(Ask({.method = "HEAD"}).status, 200);
    EXPECT_EQ(Ask({.url = peer.address + "/nothing"}).status, 404);
    EXPECT_EQ(Ask({.method = "POST", .body = "me too"}).body, "Good day!");
    EXPECT_EQ(Ask({.method = "PUT", .body = "me\0 too"}).status, 200);
    EXPECT_EQ(peer.TakeRequests(), (std::vector<std::string>{"GET /hello", "HEAD /hello", "GET /nothing", "POST /hello me too", "PUT /hello me"}));
}

TEST_F(HttpTest, TroubleIsAnErrorAndTheNextRequestIsFine) {
    auto fails = [&](const char* what, Http::Request request) {
        auto answer = Ask(std::move(request));
        EXPECT_FALSE(answer.IsOk()) << what;
        EXPECT_EQ(answer.status, 0) << what;
        EXPECT_NE(answer.error, "") << what;
        EXPECT_EQ(answer.body, "") << what;
    };
    peer.mood = Mood::Slow;
    fails("slow", {.timeout = 0.1f});
    peer.mood = Mood::CutsOff;
    fails("cut off", {});
    peer.mood = Mood::Fine;
    fails("too long", {.limit = 5});
    fails("not secret", {.url = "http" + peer.address.substr(5) + "/hello"});
    fails("a file", {.url = "file:///etc/hostname"});
    fails("no address", {.url = "https://"});
    peer.Close();
    fails("refused", {});
    peer.Open();
    auto trusted = std::exchange(Settings::Get().certificate, "");
    fails("a stranger", {});
    Settings::Get().certificate = trusted;
    EXPECT_EQ(Ask({}).body, "Good day!");
}

TEST_F(HttpTest, FaultsOfTheSettings) {
    Settings::Get().fault = Fault::NetworkDown;
    EXPECT_EQ(Ask({}).status, 0);
    Settings::Get().fault = Fault::FetchFails;
    EXPECT_EQ(Ask({}).status, 500);
    Settings::Get().fault = Fault::NoAnswer;
    auto task = Http::Send({.url = peer.address, .timeout = 0.1f});
    Engine::Frame(0.06f);
    EXPECT_FALSE(task.IsDone());
    Engine::Frame(0.06f);
    EXPECT_EQ(Finish(task).status, 0);
    EXPECT_TRUE(peer.TakeRequests().empty());
}

TEST_F(HttpTest, ManyAtOnceAndACancelledOneEndsInSilence) {
    peer.mood = Mood::Slow;
    std::vector<Task<Http::Response>> tasks;
    for (int i = 0; i < 6; ++i) tasks.push_back(Http::Get(peer.address + "/hello"));
    EXPECT_TRUE(WaitUntil([&, all = size_t(0)]() mutable { return (all += peer.TakeRequests().size()) == 6; }));
    tasks[0].Cancel();
    peer.mood = Mood::Fine;
    for (size_t i = 1; i < 6; ++i) EXPECT_EQ(Finish(tasks[i]).body, "Good day!");
    EXPECT_FALSE(tasks[0].IsDone());
}

TEST_F(HttpTest, TellsHowFarItIs) {
    peer.Answer("/long", std::string(3'000'000, 'x'));
    size_t last = 0, whole = 0;
    auto answer = Ask({.url = peer.address + "/long", .onProgress = [&](size_t got, size_t all) {
        EXPECT_GE(got, last);
        last = got;
        whole = all;
    }});
    EXPECT_EQ(answer.body.size(), 3'000'000u);
    EXPECT_EQ(last, whole);
}

TEST(SettingsTest, TheExampleExplainsEveryWordAndHasNoMistake) {
    Settings::Load("settings.example.yaml");
    Node example = Node::Load("settings.example.yaml");
    FieldReader reader(nullptr, Node());
    Settings settings;
    FieldLines::Read(settings, reader);
    for (auto& word : reader.known) EXPECT_TRUE(example[word].IsThere()) << word;
}
