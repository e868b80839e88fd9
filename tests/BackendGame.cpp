// The game and its backend, from the first start on.
#include "engine/Files.h"
#include "game/backend/DravikApiClientController.h"
#include "game/won/LevelSucceedLayout.h"
#include "services/backend/Authentication.h"
#include "tests/BackendPeer.h"
#include "tests/Game.h"

using Controller = DravikApiClientController;

// Plays the game against a backend that runs inside the test and checks what reaches it and what
// the game logs. Start signs the device in and waits for a verdict in the log; Report finishes a
// level and returns the body the backend received, or the log when none came. Settings, Store and
// the controller's askFor hooks are shared by the tests, so whatever one of them replaces has to
// be put back. Later steps within a test build on earlier ones, because tokens, the remembered
// network and stored names carry over.
struct BackendGame : GameTest {
    BackendPeer backend;
    std::string log;
    int welcomed = 0;
    // The event is static and the handler holds this, so TearDown must take it off before the
    // fixture goes.
    Event<>::Id listening = Controller::OnDravikApiAuthenticated += [this] { ++welcomed; };
    void SetUp() override {
        Engine::Reset();
        backend.NameInSettings();
        Log::isInfoOn = true;
        Log::Listen([this](LogLevel, const std::string& line) { log += line + "\n"; });
    }
    void TearDown() override {
        Controller::OnDravikApiAuthenticated -= listening;
        Log::Listen(nullptr);
        Log::isInfoOn = false;
        Settings::Get().backend = {};
        Settings::Get().attribution = {};
    }
    void Start(float speed = 1) {
        // A verdict left from an earlier Start would end the wait at once.
        log.clear();
        Controller::Start();
        // This matches True and False alike, so a test that cares which one it was checks the log
        // itself.
        EXPECT_TRUE(WaitUntil([&] { return log.find("Authenticated : ") != log.npos || log.find("failed after 5") != log.npos; }, speed)) << log;
    }
    // The last report that the backend got, or what was told of its failure.
    std::string Report(int levelNo) {
        log.clear();
        // Drops reports told before, so that the loop below can find only the new one.
        backend.TakeTold();
        Finish(Controller::SendLevelCompleteEventAsync(levelNo), 20);
        for (auto& line : backend.TakeTold())
            if (line.starts_with("progress ")) return line.substr(9);
        return log;
    }
};

TEST_F(BackendGame, RegistersOnceAndReportsLevels) {
    Start();
    EXPECT_NE(log.find("Authenticated : True"), log.npos);
    EXPECT_EQ(Store::GetText("AdjustAdId"), AttributionService::Adid());
    // No network has been named yet, so the three Unknown words are sent. The text is compared
    // whole, so the order of the fields counts too.
    EXPECT_EQ(Report(1), R"({"levelType":"TYPE_1","platform":"ANDROID","level":1,"network":"DravikUnknownNetwork","campaign":"DravikUnknownCampaign","channel":"DravikUnknownTrackerName"})");
    Controller::Query<Controller::Record> failing = [](auto) { throw std::runtime_error("broken"); };
    // The swap leaves the real hook in failing, and the second swap puts it back.
    std::swap(Controller::askForAttribution, failing);
    EXPECT_NE(Report(2).find(R"("network":"DravikErrorNetwork")"), std::string::npos);
    std::swap(Controller::askForAttribution, failing);
    Settings::Get().attribution.network = "Social Ads Installs";
    std::string known = R"("network":"SocialAds","campaign":"","channel":"")";
    // The error word was not remembered, or it would show up here instead of SocialAds.
    EXPECT_NE(Report(3).find(known), std::string::npos);
    Settings::Get().attribution.network = "Another";
    EXPECT_NE(Report(4).find(known), std::string::npos) << "what was known first counts";

}

TEST_F(BackendGame, AReportFindsItsWay) {
    Start();
    backend.ForgetTokens();                      // nor can it be renewed: the device registers anew
    EXPECT_NE(Report(5).find(R"("level":5)"), std::string::npos);
    // One welcome came from Start, the other from registering again after both tokens were
    // refused.
    EXPECT_EQ(welcomed, 2);

    // A server may repeat what it was told.
    std::string token = Authentication::AccessToken();
    // This fixed answer takes the place of Respond for the path, so nothing is told and Report
    // returns the log.
    backend.peer.Answer("/v2/progress", "bad token " + token, 400);
    EXPECT_NE(Report(6).find("DravikLevelApi exception : Error calling SubmitProgress: bad token eyJ"), std::string::npos);
    // The log may show how a token begins, as the eyJ above, but neither its middle nor its end.
    EXPECT_EQ(log.find(token.substr(5, 20)), log.npos);
    EXPECT_EQ(log.find(token.substr(token.size() - 20)), log.npos);
    // The fixed answer stays in place, now as a success, which is why the reports below are read
    // from the raw requests and not from TakeTold.
    backend.peer.Answer("/v2/progress", "", 200);
    backend.peer.TakeRequests();

    backend.peer.Close();
    // Neither can be delivered while the peer is closed; they wait in progress.jsonl and go out
    // unasked once it opens.
    for (int level : {7, 8}) Report(level);
    backend.peer.Open();
    std::string told;
    EXPECT_TRUE(WaitUntil([&] {
        for (auto& line : backend.peer.TakeRequests()) told += line;
        return told.find(R"("level":8)") != told.npos;
    }, 50)) << told;
    // Should level 7 be missing, find gives npos, the largest value, and this fails as well.
    EXPECT_LT(told.find(R"("level":7)"), told.find(R"("level":8)"));
    EXPECT_TRUE(WaitUntil([&] { return Files::Read(Files::Saved("progress.jsonl")).empty(); }, 50));
}

TEST_F(BackendGame, ATokenThatHasEndedIsRenewedBeforeAReport) {
    // Puts exp one second before the moment the token is made. The change to 100 below touches
    // only tokens given out after it.
    backend.lifetime = -1;
    Start();
    backend.lifetime = 100;
    EXPECT_NE(Report(7).find(R"("level":7)"), std::string::npos);
}

TEST_F(BackendGame, AnAnswerMayComeLateOrNever) {
    int asked = 0;
    auto adid = Controller::askForAdid;
    // An empty answer counts as none: two are turned down and the third is taken, so asked ends at
    // 3.
    Controller::askForAdid = [&](auto answer) { answer(++asked < 3 ? "" : "device-of-the-third-try"); };
    // This one never answers at all, and signing in must get done without it.
    auto advertisingId = std::exchange(Controller::askForAdvertisingId, [](auto) {});
    Start(20);
    EXPECT_EQ(asked, 3);
    EXPECT_EQ(Store::GetText("AdjustAdId"), "device-of-the-third-try");
    EXPECT_NE(log.find("Authenticated : True"), log.npos);
    // With the stored name gone, the next start has to ask again.
    Store::Remove("AdjustAdId");
    Controller::askForAdid = [&](auto answer) { ++asked, answer(""); };
    Start(50);
    // 3 from the first start and 12 from this one, after which it gives up.
    EXPECT_EQ(asked, 15);
    EXPECT_FALSE(Store::Has("AdjustAdId"));
    EXPECT_NE(log.find("Authenticated : False"), log.npos) << "nobody can be registered without a name";
    // The hooks outlive the test while the lambda refers to its local asked, so the old ones must
    // return.
    Controller::askForAdid = adid;
    Controller::askForAdvertisingId = advertisingId;
}

TEST_F(BackendGame, WhoIsNotNamedIsNotSpokenTo) {
    auto named = Settings::Get().backend;
    // Keeps the game's id and empties every address.
    Settings::Get().backend = {.gameId = named.gameId};
    Controller::Start();
    Controller::SendLevelCompleteEventAsync(1);
    // An address for reports alone is not enough either, as there is nowhere to sign in.
    Settings::Get().backend.levelProgress = named.levelProgress;
    Controller::Start();
    // Turns true at the 101st asking; it only gives a stray request time to show itself.
    WaitUntil([frames = 0]() mutable { return ++frames > 100; });
    EXPECT_EQ(backend.peer.TakeRequests(), std::vector<std::string>());
}

// From the win to the report, and on to the next level whatever the backend does.
TEST_F(BackendGame, TheGamePlaysOn) {
    // One round from the start of level 1 to the home screen; each step must be reached, whatever
    // the backend is doing.
    auto win = [] {
        LevelManager::SetLevelType(LevelType::Main);
        LevelManager::StartLevel(1);
        EXPECT_TRUE(WaitUntil([] { return LevelManager::IsLevelRunning(); }, 20));
        LevelManager::FinishLevel(LevelFinishStatus::Success);
        EXPECT_TRUE(WaitUntil([] { return UIManager::ActiveLayout() == Get<LevelSucceedLayout>(); }, 20));
        Wait(1);
        Finish(LevelManager::ReturnHomepage(), 20);
        EXPECT_TRUE(WaitUntil([] { return UIManager::ActiveLayout() == Get<HomeLayout>(); }, 20));
    };
    Settings::Get().attribution.network = "Lamps";
    Open();
    Store::Set("com.dravik.adjustNetworkName", "Lamps");
    Start();
    win();
    WaitUntil([frames = 0]() mutable { return ++frames > 100; });
    for (auto& line : backend.TakeTold()) EXPECT_FALSE(line.starts_with("progress")) << "nobody is on the list";

    backend.peer.Answer("/values.json", R"({"level_complete_event_networks_s2s": "Lamps"})");
    // The address is set only for this one load and emptied right after.
    Settings::Get().values.address = backend.peer.address + "/values.json";
    Finish(FirebaseManager::InitAsync());
    Settings::Get().values.address.clear();
    backend.TakeTold();
    win();
    std::string told;
    EXPECT_TRUE(WaitUntil([&] {
        for (auto& line : backend.TakeTold()) told += line;
        return told.find(R"("level":1,"network":"Lamps")") != told.npos;
    }, 20)) << log;
    // Start is not waited for here, since a verdict may be long in coming; what counts is that win
    // still gets home.
    for (Mood mood : {Mood::Slow, Mood::Refuses, Mood::Fails, Mood::Nonsense}) {
        backend.peer.mood = mood;
        Controller::Start();
        win();
    }
    backend.peer.mood = Mood::Fine;
    backend.peer.Close();
    Controller::Start();
    win();
}
