// What the game asks of its services, and tells them.
#include <fstream>

#include "engine/Files.h"
#include "game/offers/ATTOfferManager.h"
#include "game/play/LevelFile.h"
#include "tests/Content.h"
#include "tests/Game.h"

class GameServices : public GameTest {
protected:
    ~GameServices() override {
        Log::Listen(nullptr);
        Log::isInfoOn = false;
        Settings::Get() = {};
    }
    // Values from afar, as they are there at the next start.
    void Change(const std::string& values) {
        std::ofstream(player.folder / "values.json") << values;
        Settings::Get().values.file = player.folder / "values.json";
        FirebaseManager::Reset();
        Finish(FirebaseManager::InitAsync());
    }
    int Count(const std::string& file, const std::string& words) const {
        std::ifstream lines(player.folder / file);
        int count = 0;
        for (std::string line; std::getline(lines, line);) count += line.find(words) != std::string::npos;
        return count;
    }
    int CountPartnerEvents() const { return Count("attribution.jsonl", "0007"); }
    int CountEvents() const { return Count("events.jsonl", "\"level_complete\",\"parameters\":{\"level\":\"0007\"}"); }
};

TEST_F(GameServices, OnlyPartnersHearOfEachLevel) {
    Open();
    auto win = [] { MyAdjustEventManager::SendLevelCompleteEvents(7); };
    Change("{}");
    win();                                       // nobody knows yet who brought the player
    Store::Set("com.dravik.adjustNetworkName", "Lamps");
    win();
    Change(R"({"level_complete_event_networks": "Bulbs, Lamps"})");
    win();                                       // " Lamps" is another one
    EXPECT_EQ(CountEvents(), 0);
    Change(R"({"level_complete_event_networks": "Bulbs,Lamps"})");
    win();
    win();
    EXPECT_EQ(CountPartnerEvents(), 1);
    EXPECT_EQ(CountEvents(), 2);
}

TEST_F(GameServices, ListsAreReadAsTheyAreWritten) {
    const std::pair<const char*, std::vector<int>> lists[] = {
        {"", {3, 7, 10}}, {"4,12", {4, 12}}, {" 4 , +12", {4, 12}}, {"4,,-12", {4, 0, -12}}, {"4;12", {0}}, {"99999999999,x,2.5", {0, 0, 0}}};
    for (auto& [text, numbers] : lists) {
        Change(std::string(R"({"notification_permission_levels": ")") + text + "\"}");
        EXPECT_EQ(FRCExtensions::ParseToIntList(FRCController::NotificationPermissionLevels()), numbers) << text;
    }
    EXPECT_EQ(FRCExtensions::ParseToIntList(FRCController::RewardedGamesShowLevels()), std::vector{0});
}

TEST_F(GameServices, TheTrackingOfferComesWithTheTenthLevel) {
    Open();
    WinLevels(8);
    EXPECT_FALSE(ATTOfferManager::IsLevelConditionPassed());
    WinLevels(1);
    EXPECT_TRUE(ATTOfferManager::IsLevelConditionPassed());
    EXPECT_EQ(ATTOfferManager::BulbAmount(), 100);
    Change(R"({"att_offer_bulb": -1})");         // nobody pays for that
    EXPECT_EQ(ATTOfferManager::BulbAmount(), 100);
}

TEST_F(GameServices, TheNextLevelsAreFetchedAhead) {
    ContentPeer peer;
    auto have = [](LevelType type, int from, int to) {
        for (int number = from; number <= to; ++number) Files::fetched[LevelFile::PathOf(LevelFile::IdOf(type, number))] = "/dev/null";
    };
    have(LevelType::Main, 41, 70);
    have(LevelType::Master, 1, 50);
    std::string file = LevelFile::PathOf("41");
    peer.OfferScene(file, "new");

    LoadSceneText("scene: {ahead: {RemoteLevelDownloadManager: {}}}");
    Engine::Frame(0.1f);
    std::string log;
    Log::isInfoOn = true;
    Log::Listen([&](LogLevel, const std::string& line) { log += line + "\n"; });
    auto start = [&](LevelType type, int levelNo) {
        LevelManager::SetLevelType(type);
        log.clear();
        LevelManager::OnLevelStarted(levelNo);
        return log;
    };
    EXPECT_EQ(start(LevelType::Main, 39), "");
    EXPECT_EQ(start(LevelType::Main, 40), "DownloadMainLevels : 41 - 60\n");
    EXPECT_EQ(start(LevelType::Main, 59), "DownloadMainLevels : 51 - 70\nDownloadMasterLevels : 1 - 10\n");
    EXPECT_EQ(start(LevelType::Main, 580), "DownloadMainLevels : 581 - 0\nDownloadMasterLevels : 1 - 10\n");
    EXPECT_EQ(start(LevelType::Master, 4), "DownloadMasterLevels : 1 - 10\n");
    EXPECT_EQ(start(LevelType::Master, 45), "DownloadMasterLevels : 46 - 50\n");
    EXPECT_EQ(start(LevelType::Daily, 50), "");
    EXPECT_TRUE(WaitUntil([&] { return !ContentCatalogDependencyDownloadManager::GetDownloadInfo(file); }));
    ContentCatalogDependencyDownloadManager::Open(file, [] {});
    EXPECT_EQ(Files::Read(Files::Installed(file)), "new");
    LevelManager::SetLevelType(LevelType::Main);
}
