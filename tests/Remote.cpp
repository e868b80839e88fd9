// Parameters from afar, and the events that go the other way.
#include <fstream>

#include "engine/Files.h"
#include "services/AdjustManager.h"
#include "services/DravikTimer.h"
#include "services/FacebookController.h"
#include "services/FirebaseManager.h"
#include "services/FirebaseRemoteConfigManager.h"
#include "services/NtpTimeProvider.h"
#include "services/Protected.h"
#include "services/Settings.h"
#include "tests/Peer.h"
#include "tests/Player.h"

using nlohmann::json;
using FirebaseRemoteConfigManager::ParameterInfo;

// Checks the traffic with servers in both directions, with a Peer that answers on this machine.
// Parameters are declared once for the whole program and show their defaults until a fetch has
// succeeded; after that they show what came, if it fits the type and the rule. Events take the
// other way: they are written to files in the player's folder and, where an address is set, sent
// from there. Forget drops what the managers hold in memory but leaves the files, so a test can
// play the next start of the game. SetUp and TearDown keep the shared settings, clock and log from
// leaking between tests.
ENUM(Mascot, Cat, Dog, Owl)

static const ParameterInfo<int> s_price{{"price_android", 50}, {"price_ios", 60}, [](int price) { return price >= 0; }};
// Holds -128 to 127, so a remote 300 can't be taken over.
static const ParameterInfo<int8_t> s_tiny("tiny", 3);
static const ParameterInfo<double> s_speed("speed", 1.5);
static const ParameterInfo<bool> s_offer("offer", false);
// The first pair is for Android, the second for iOS, each a name with its default, as for the
// price above.
static const ParameterInfo<std::string> s_levels({"levels", "4,12"}, {"levels", "4,12"});
static const ParameterInfo<Mascot> s_mascot("mascot", Mascot::Cat);

struct RemoteTest : testing::Test {
    NewPlayer player;
    Peer peer;
    std::string log;
    void SetUp() override {
        Engine::Reset();
        Log::isInfoOn = true;
        Log::Listen([this](LogLevel, const std::string& line) { log += line + "\n"; });
        Settings::Get().values = {.address = peer.address + "/values", .file = (player.folder / "values.json").string()};
        // Comes after the settings, so that the managers start afresh with the addresses of this
        // test.
        Forget();
    }
    void TearDown() override {
        // The listener writes into this fixture and must be gone before the fixture is.
        Log::Listen(nullptr);
        Log::isInfoOn = false;
        Forget();
        // The certificate isn't set by this fixture, so it is carried over when everything else
        // goes back to its default.
        auto certificate = Settings::Get().certificate;
        Settings::Get() = {};
        Settings::Get().certificate = certificate;
        NtpTimeProvider::Stop();
        Clock::shift = std::chrono::milliseconds(0);
        Engine::Reset();
    }
    static void Forget() {                           // as at the next start
        FirebaseManager::Reset();
        AdjustEventManager::Reset();
    }
    static bool Fetch() {
        // Runs the game until the task is done; the result tells whether the values count now.
        Finish(FirebaseRemoteConfigManager::InitAsync());
        return FirebaseRemoteConfigManager::IsInitialized();
    }
    // The whole reports that still lie in the player's folder.
    static std::vector<json> Kept(const std::string& file) {
        std::vector<json> reports;
        // A file that doesn't exist gives no lines, and so an empty list. Lines that are not whole
        // JSON, such as one cut off by a kill, are left out.
        std::ifstream lines(Files::Saved(file));
        for (std::string line; std::getline(lines, line);)
            if (json::accept(line)) reports.push_back(json::parse(line));
        return reports;
    }
    static std::vector<std::string> KeptNames() {
        std::vector<std::string> names;
        for (auto& event : Kept("events.jsonl")) names.push_back(event["name"]);
        return names;
    }
};

TEST_F(RemoteTest, ValuesCountFromTheFetchOn) {
    // A number may come as text, a whole number may fill a double, and a mascot may come by its
    // position, where 2 is the Owl. The empty text for levels gives way to the default, and an
    // unknown name does no harm.
    peer.Answer("/values", R"({"price_android": "40", "price_ios": 1, "tiny": 7, "speed": 2, "offer": true, "levels": "",
                               "mascot": 2, "new": {}})");
    EXPECT_EQ(s_price, 50);
    int heard = 0;
    FirebaseRemoteConfigManager::OnInitialized += [&] { ++heard; };
    // The second call comes while the first is still under way and must join it; the count of
    // requests below proves it.
    auto first = FirebaseRemoteConfigManager::InitAsync(), second = FirebaseRemoteConfigManager::InitAsync();
    EXPECT_FALSE(s_offer);
    Finish(first);
    Finish(second);
    // The answer also has a price_ios of 1, which must not count here.
    EXPECT_EQ(s_price, 40);
    EXPECT_EQ(s_tiny, 7);
    EXPECT_EQ(s_speed, 2);
    EXPECT_TRUE(s_offer);
    EXPECT_EQ(s_levels.Value(), "4,12");
    EXPECT_EQ(s_mascot, Mascot::Owl);
    EXPECT_EQ(s_mascot.ToString() + s_tiny.ToString() + s_offer.ToString(), "Owl7True");
    Fetch();
    // Whoever listens too late is called at once, which makes the second of the two calls.
    FirebaseRemoteConfigManager::OnInitialized += [&] { ++heard; };
    EXPECT_EQ(heard, 2);
    EXPECT_EQ(peer.TakeRequests().size(), 1u) << "one question for all";

    Forget();                                        // within the hour the next start knows them without asking
    // Takes the values from the saved file, as a new process would.
    Store::Load();
    peer.Close();
    // Values kept from the last time don't count before InitAsync either.
    EXPECT_EQ(s_price, 50);
    EXPECT_TRUE(Fetch());
    EXPECT_EQ(s_price, 40);
    // Kept values belong to the address they came from. With another address and a closed server
    // there is nothing to use.
    Settings::Get().values.address += "/others";
    Forget();
    EXPECT_FALSE(Fetch()) << "that was another server";
}

TEST_F(RemoteTest, EverybodyLivesAtOneTime) {
    using namespace std::chrono_literals;
    peer.Answer("/values", R"({"price_android": 40})");
    EXPECT_TRUE(Fetch());
    peer.Answer("/values", R"({"price_android": 41})");
    // After 30 minutes the kept 40 still counts; after 90 the server is asked and gives 41.
    for (auto [shift, price] : {std::pair(30min, 40), {90min, 41}}) {
        Forget();
        Clock::shift = shift;
        EXPECT_TRUE(Fetch());
        EXPECT_EQ(s_price.Value(), price);               // asked anew after an hour
    }
    Finish(FirebaseManager::InitAsync());
    std::vector<int64_t> days;                           // since 1970
    for (int day = 0; day < 7; ++day) {
        Clock::shift = day * 24h;
        if (day == 3) NtpTimeProvider::Init();           // with the network's time, and before
        FirebaseEventManager::SendEvent("day");
        days.push_back(NtpTimeProvider::Today().time_since_epoch() / 24h);
        // Seconds divided by 86,400 give the day, so the event must carry the same day that Today
        // tells.
        EXPECT_EQ(Kept("events.jsonl").back()["time"].get<int64_t>() / 86'400, days.back());
    }
    // Each step is exactly one day. A shift counted twice or lost when the network's time comes in
    // on day 3 would break the row.
    for (size_t day = 1; day < days.size(); ++day) EXPECT_EQ(days[day], days[0] + int64_t(day));
}

TEST_F(RemoteTest, NonsenseGivesTheDefault) {
    // One value for each way to fail: -5 breaks the rule of the price, 300 is too big for its
    // type, 1.5 is no position in an enum, and the others are of the wrong kind.
    peer.Answer("/values", R"({"price_android": -5, "tiny": 300, "speed": "fast", "offer": "maybe", "mascot": 1.5,
                               "levels": null})");
    // The fetch itself succeeds, as a bad value spoils only its own parameter.
    EXPECT_TRUE(Fetch());
    EXPECT_EQ(s_price, 50);
    // Read again on purpose: the complaint must not be repeated, which the search from both ends
    // of the log checks below.
    EXPECT_EQ(s_price, 50);
    EXPECT_EQ(s_tiny, 3);
    EXPECT_EQ(s_speed, 1.5);
    EXPECT_FALSE(s_offer);
    EXPECT_EQ(s_mascot, Mascot::Cat);
    EXPECT_EQ(s_levels.Value(), "4,12");
    std::string line = "the remote value '-5' of price_android makes no sense";
    EXPECT_NE(log.find(line), std::string::npos);
    EXPECT_EQ(log.find(line), log.rfind(line)) << "said once";
    // The name is taken by s_tiny, and a second parameter of that name is refused.
    EXPECT_THROW(ParameterInfo<int>("tiny", 1), std::invalid_argument);
}

TEST_F(RemoteTest, AFailedFetchIsTriedAgain) {
    // JSON that is no object, a text that is no JSON, and good values under a status that means
    // failure.
    const std::pair<std::string, int> answers[] = {{"[1, 2]", 200}, {"<html>", 200}, {R"({"price_android": 1})", 500}};
    for (auto& [body, status] : answers) {
        peer.Answer("/values", body, status);
        EXPECT_FALSE(Fetch()) << body;
    }
    // The dots alone make up a mebibyte, so the whole answer is above that.
    peer.Answer("/values", R"({"price_android": 1, "much": ")" + std::string(1 << 20, '.') + "\"}");
    EXPECT_FALSE(Fetch()) << "all of it would be written with every save";
    peer.Answer("/values", "{}");
    peer.mood = Mood::CutsOff;
    EXPECT_FALSE(Fetch());
    peer.mood = Mood::Fine;
    // An empty object is a good answer: nothing is set, and the defaults stay.
    EXPECT_TRUE(Fetch());
    EXPECT_EQ(s_price, 50);
}

TEST_F(RemoteTest, WithoutAnAddressAFileCounts) {
    Settings::Get().values.address.clear();
    // The failure can be set for a fetch without a server too, and must not count as a missing
    // file.
    Settings::Get().fault = Fault::FetchFails;
    EXPECT_FALSE(Fetch());
    Settings::Get().fault = Fault::None;
    EXPECT_TRUE(Fetch()) << "there is no such file";
    EXPECT_EQ(s_price, 50);
    Forget();
    // Puts the folder in the place of the file and keeps the real path for later. Something that
    // is there but can't be read is a failure, unlike a file that is missing.
    auto file = std::exchange(Settings::Get().values.file, player.folder);
    EXPECT_FALSE(Fetch()) << "a folder";
    EXPECT_NE(log.find("FirebaseRemoteConfigManager --> InitAsync() --> "), std::string::npos);
    Settings::Get().values.file = file;
    std::ofstream(Settings::Get().values.file) << R"({"price_android": 7})";
    // No Forget is needed in between, since a failed fetch leaves the next call free to try again.
    EXPECT_TRUE(Fetch());
    EXPECT_EQ(s_price, 7);
}

TEST_F(RemoteTest, EventsWaitForTheStartAndStayHereWithoutAnAddress) {
    FirebaseEventManager::SendEvent("c_first", {{"level", "0007"}, {"bulbs", 25}, {"speed", 0.5}});
    // An event without a name is dropped, as the list of names below shows.
    FirebaseEventManager::SendEvent("");
    FirebaseEventManager::SendEvent("c_second");
    // Before the start, events wait in memory and nothing is written yet.
    EXPECT_TRUE(KeptNames().empty());
    int heard = 0;
    FirebaseManager::OnFirebaseInitialized += [&] { ++heard; };
    Finish(FirebaseManager::InitAsync());            // the values never come, and the start ends all the same
    // A second start must neither call the listener again nor write the waiting events twice.
    Finish(FirebaseManager::InitAsync());
    EXPECT_TRUE(FirebaseManager::IsFirebaseInitialized());
    EXPECT_FALSE(FirebaseRemoteConfigManager::IsInitialized());
    EXPECT_EQ(heard, 1);
    FirebaseEventManager::SendEvent("c_third");
    EXPECT_EQ(KeptNames(), (std::vector<std::string>{"c_first", "c_second", "c_third"}));
    auto events = Kept("events.jsonl");
    // The level stays a text with its zeros, while numbers stay numbers.
    EXPECT_EQ(events[0]["parameters"], json::parse(R"({"level": "0007", "bulbs": 25, "speed": 0.5})"));
    EXPECT_FALSE(events[1].contains("parameters"));
    auto rights = std::filesystem::status(Files::Saved("events.jsonl")).permissions();
    // Only the owner may read or write the file.
    EXPECT_EQ(rights, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
}

TEST_F(RemoteTest, EventsAreSentUntilTheServerHasThem) {
    Settings::Get().analytics.address = "http://somewhere";
    Finish(FirebaseManager::InitAsync());
    // A start that fails isn't final: with another address the same call works below.
    EXPECT_FALSE(FirebaseManager::IsFirebaseInitialized());
    EXPECT_NE(log.find("Could not resolve all Firebase dependencies: "), std::string::npos);

    Settings::Get().analytics.address = peer.address + "/events";
    // A refusal by the server must leave the events in the file.
    peer.Answer("/events", "", 503);
    FirebaseEventManager::SendEvent("c_first");
    Finish(FirebaseManager::InitAsync());
    FirebaseEventManager::SendEvent("c_second");
    // Drops the requests made so far, so that the wait below sees a new attempt, made after both
    // events.
    peer.TakeRequests();
    std::vector<std::string> asked;
    auto isAsked = [&] {
        for (auto& request : peer.TakeRequests()) asked.push_back(request);
        return !asked.empty();
    };
    EXPECT_TRUE(WaitUntil(isAsked, 10));
    EXPECT_EQ(KeptNames().size(), 2u);
    // A letter that the server refused, kept to compare its IDs with those of the last one.
    std::string first = asked.back();
    // Half a line without an end, as a killed game leaves it. It must not hold up the sending, nor
    // spoil the event that is written after it.
    std::ofstream(Files::Saved("events.jsonl"), std::ios::app) << R"({"name": "c_killed)";
    peer.Answer("/events", "");
    FirebaseEventManager::SendEvent("c_third");
    // An empty list means that the server has taken the events, as they leave the file only then.
    EXPECT_TRUE(WaitUntil([] { return KeptNames().empty(); }, 100));
    isAsked();
    ASSERT_TRUE(asked.back().starts_with("POST /events ["));
    std::set<std::string> ids, names;
    for (auto& letter : {first, asked.back()})       // what comes a second time can be told by its id
        for (auto& event : json::parse(letter.substr(13))) {
            ids.insert(event["id"]);
            names.insert(event["name"]);
        }
    EXPECT_EQ(names, (std::set<std::string>{"c_first", "c_second", "c_third"}));
    // The same events appear in both letters, yet there are three IDs: an event keeps its ID when
    // it is sent again, so a server can tell the copy.
    EXPECT_EQ(ids.size(), 3u);
}

TEST_F(RemoteTest, ACrashIsReported) {
    auto crash = [] {
        Finish(FirebaseManager::InitAsync());
        try {
            throw std::runtime_error("out of bulbs");
        } catch (const std::exception&) {
            // Called inside the handler, where the exception is still the current one and its text
            // can be read.
            std::terminate();
        }
    };
    // Without an address the start needs no server.
    Settings::Get().values.address.clear();
    // The crash happens in a child process, so the file is the only thing that tells this one
    // about it.
    EXPECT_DEATH(crash(), "");
    auto events = Kept("events.jsonl");
    ASSERT_EQ(events.size(), 1u);
    EXPECT_EQ(events[0]["parameters"]["error"], "out of bulbs");
}

TEST_F(RemoteTest, TheNetworkIsLearntOnce) {
    Settings::Get().attribution.address = peer.address;
    std::vector<std::string> names;
    std::vector<FirebaseEventManager::Parameter> told;
    // Stands for one start of the game and notes what the callback is told.
    auto start = [&] {
        AdjustManager::Init([&](const std::string& name, auto& parameters) {
            names.push_back(name);
            told = parameters;
        });
    };
    // Lets the game run for 0.3 real seconds, long enough for an answer or for a request that
    // shouldn't be there.
    auto passes = [] { double end = Time::realNow + 0.3; WaitUntil([=] { return Time::realNow > end; }); };
    peer.Answer("/attribution", R"({"network": ""})");
    start();
    passes();
    EXPECT_EQ(peer.TakeRequests().size(), 1u);
    // An answer without a network name settles nothing, so the next start has to ask again.
    EXPECT_FALSE(AdjustManager::IsAttributionLogged());

    peer.Answer("/attribution", "", 503);
    start();
    passes();
    // The server recovers without another start, so the request must be repeated by itself.
    peer.Answer("/attribution", R"({"network": "Face Book Installs", "campaign": "Spring", "costAmount": 0.25})");
    EXPECT_TRUE(WaitUntil(AdjustManager::IsAttributionLogged, 100));
    // The name is shortened for use as an event, while the parameters keep it in full.
    EXPECT_EQ(AdjustManager::NetworkName(), "FaceBook");
    ASSERT_EQ(told.size(), 12u);
    EXPECT_EQ(std::get<std::string>(told[2].value), "Face Book Installs");
    EXPECT_EQ(std::get<std::string>(told[9].value), "0.25");
    std::string adid = std::get<std::string>(told[7].value);
    EXPECT_EQ(adid.size(), 32u);
    // The ID is told to the callback but must appear neither in the log nor readable in the save.
    EXPECT_EQ(log.find(adid), std::string::npos);
    EXPECT_EQ(Files::Read(Files::Saved("store.json")).find(adid), std::string::npos);

    peer.TakeRequests();
    // The network is known by now, so this start neither asks nor calls back.
    start();
    passes();
    EXPECT_EQ(names, std::vector<std::string>{"FaceBook"});
    EXPECT_TRUE(peer.TakeRequests().empty());
}

TEST_F(RemoteTest, EventsOfWonLevelsAreSentOnce) {
    using namespace AdjustEventManager;
    auto sent = [] { return Kept("attribution.jsonl").size(); };
    DravikTimer::Init();                             // nothing was played yet
    // Before Init the event is refused with a message, not kept for later.
    SendUniqueLevelCompleteEvent(10);
    EXPECT_NE(log.find("AdjustEventManager --> must be initialized!"), std::string::npos);
    bool checksTime = true;
    // Each level has a token and, except for the last, its place in the order. The first function
    // decides whether the playing time is checked.
    Init({{10, {"aaaaaa", 1}}, {20, {"bbbbbb", 2}}, {35, {"cccccc"}}}, [&] { return checksTime; }, [] { return true; });
    SendUniqueLevelCompleteEvent(10);
    EXPECT_NE(log.find("Time check could not pass!"), std::string::npos);
    checksTime = false;
    // Level 20 is second in the order and is refused as long as the event of level 10 hasn't been
    // sent.
    SendUniqueLevelCompleteEvent(20);
    EXPECT_NE(log.find("Prior event check could not pass!"), std::string::npos);
    // Level 11 isn't in the table, so nothing is sent for it.
    SendUniqueLevelCompleteEvent(11);
    EXPECT_EQ(sent(), 0u);
    // The second 20 is a repetition, which leaves two events.
    for (int level : {10, 20, 20}) SendUniqueLevelCompleteEvent(level);
    EXPECT_EQ(sent(), 2u);

    SendEvent("dddddd", true, "0007", {{"level_complete", "0007"}});
    // With true, an event is sent once for each pair of token and text: 0007 is a repetition, 0008
    // is new, and the empty token is dropped. Two and two make four.
    SendEvent("dddddd", true, "0007");
    SendEvent("dddddd", true, "0008");
    SendEvent("");
    EXPECT_EQ(sent(), 4u);
    EXPECT_EQ(Kept("attribution.jsonl")[2]["partner_params"]["level_complete"], "0007");
    EXPECT_TRUE(IsEventSentBefore("dddddd", "0008"));

    std::filesystem::remove(Files::Saved("attribution.jsonl"));
    // A folder in the place of the file makes the writing fail, even for a user who may write
    // everywhere.
    std::filesystem::create_directory(Files::Saved("attribution.jsonl"));  // nothing can be written
    SendEvent("eeeeee", true);
    // What could not be written must not count as sent, or it would be lost for good.
    EXPECT_FALSE(IsEventSentBefore("eeeeee"));
}

TEST_F(RemoteTest, PurchasesAreReportedAndVerified) {
    // The token lies two texts deep: Payload is a text that holds JSON, and its json is again such
    // a text. Where a layer is missing the token is empty, and the purchase is reported all the
    // same.
    const std::pair<std::string, std::string> receipts[] = {
        {R"({"Payload": "{\"json\": \"{\\\"purchaseToken\\\": \\\"tok\\\"}\"}"})", "tok"},
        {R"({"Payload": "{}"})", ""},
        {"[]", ""},
        {"", ""}};
    for (auto& [receipt, token] : receipts) {
        AdjustEventManager::SendPurchaseDataToAdjust({"pack1", "EUR", "T-1", receipt, 1.99}, "ffffff");
        auto event = Kept("attribution.jsonl").back();
        EXPECT_EQ(event["purchase_token"], token);
        EXPECT_EQ(event["revenue"], 1.99);
        EXPECT_EQ(event["callback_params"]["transactionId"], "T-1");
    }
    // Only now is there a server to verify with; the reports above needed none.
    Settings::Get().attribution.address = peer.address;
    peer.Answer("/verify", R"({"status": "success", "code": 200, "message": "fine"})");
    AdjustEventManager::SendPurchaseDataToAdjust({"pack1", "EUR", "T-1", "", 1.99}, "ffffff");
    std::string lines = "Verification status: success\nCode: 200\nMessage: fine";
    // The answer comes while the game runs on, so the log is watched until it holds all three
    // lines.
    EXPECT_TRUE(WaitUntil([&] { return log.find(lines) != std::string::npos; }));
}

TEST_F(RemoteTest, TheSocialNetworkHearsThatTheGameIsOpen) {
    int heard = 0;
    auto listener = FacebookController::OnFacebookInitialized += [&] { ++heard; };
    // Nothing calls the controller here: its being in a scene has to be enough to start it.
    LoadSceneText("scene: {social: {FacebookController: {}}}");
    // Several frames show that it reports once, and not with each frame.
    for (int i = 0; i < 3; ++i) Engine::Frame(0.1f);
    EXPECT_EQ(heard, 1);
    EXPECT_EQ(Kept("social.jsonl").size(), 1u);
    // The event outlives this test, and the listener refers to a local variable.
    FacebookController::OnFacebookInitialized -= listener;
}
