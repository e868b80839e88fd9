// Newer levels and drawings from a server: whole, checked, or not at all.
#include "engine/Files.h"
#include "engine/draw/Pictures.h"
#include "tests/Content.h"
#include "tests/Player.h"

using namespace ContentCatalogDependencyDownloadManager;
using nlohmann::json;
using namespace std::chrono_literals;

// Fetches levels and their drawings from a ContentPeer and checks what the game then opens. A test
// offers files, calls Init where a new run of the game is meant, lets Fetch load the level, and
// looks with LampIn at what is in use. The lamp's width tells one version of the drawing from
// another, and the peer's list of requests shows what was asked for and in which order. The later
// tests cut, damage or kill a download and expect the old level, the new one or none, but never a
// mixture.
static const std::string SCENE = "levels/main/LevelTest.yaml", PICTURE = "art/things/test-lamp.svg";

struct ContentTest : testing::Test {
    // C++ builds members in this order and destroys them in reverse, so the player is there both
    // when the peer sets up the download manager and when it resets it.
    NewPlayer player;
    ContentPeer peer;

    void SetUp() override {
        Engine::Reset();
        peer.Offer(PICTURE, Lamp(32));
        peer.OfferScene(SCENE, "scene: {lamp: {picture: test-lamp}}", {PICTURE});
    }
    // Only the width varies. Pictures gives a width of 32 as size 1 and 64 as size 2, so the size
    // names the version.
    static std::string Lamp(int size) {
        return "<svg xmlns='http://www.w3.org/2000/svg' viewBox=\"0 0 " + std::to_string(size) + " 32\"/>";
    }
    // Without an info after the request there was nothing to do. The info is held here because the
    // manager lets go of it after a success, while the result must still be read.
    OperationResult Fetch(const std::string& scene = SCENE) {
        DownloadLevel(scene);
        auto info = GetDownloadInfo(scene);
        if (!info) return OperationResult::NothingToDownload;
        WaitUntil([&] { return info->operationResult != OperationResult::InProgress; });
        return info->operationResult;
    }
    // How large the lamp is when the scene is opened; 0: there is no such scene or lamp.
    static float LampIn(const std::string& scene = SCENE) {
        float size = 0;
        try {
            // The size has to be read inside the callback, while this level is the open one. A
            // SceneError leaves it at 0.
            Open(scene, [&] { size = LoadScene(scene)->Find("lamp") ? Pictures::Get("test-lamp").size.x : 0; });
        } catch (const SceneError&) {
        }
        return size;
    }
};

TEST_F(ContentTest, FetchesWhatIsNewAndKeepsIt) {
    DownloadLevel(SCENE);
    auto info = GetDownloadInfo(SCENE);
    EXPECT_EQ(Fetch(), OperationResult::Succeeded);  // joins the first
    EXPECT_EQ(info->progress, 1);
    EXPECT_EQ(GetDownloadInfo(SCENE), nullptr);
    // The list was asked for once although the level was requested twice. The scene comes last,
    // after the drawing it needs.
    EXPECT_EQ(peer.TakeRequests(), (std::vector<std::string>{"GET /content.json", "GET /" + PICTURE, "GET /" + SCENE}));
    EXPECT_EQ(LampIn(), 1);

    peer.Offer(PICTURE, Lamp(64));
    Init();                                      // the next run
    EXPECT_EQ(LampIn(), 1);
    EXPECT_EQ(Fetch(), OperationResult::Succeeded);
    // The scene's checksum in the list is the same as before, so just the drawing is fetched.
    EXPECT_EQ(peer.TakeRequests(), (std::vector<std::string>{"GET /content.json", "GET /" + PICTURE}));
    EXPECT_EQ(Pictures::Get("test-lamp").size.x, 1) << "who plays goes on with what there was";
    EXPECT_EQ(LampIn(), 2);
    EXPECT_EQ(Fetch(), OperationResult::NothingToDownload);
}

TEST_F(ContentTest, NothingHalfOrFalseIsPutInPlaceAndTheNextTryIsFine) {
    // After a failure the info stays, other than after a success, and neither the scene nor the
    // lamp may be there.
    auto fails = [&](const char* what) {
        EXPECT_EQ(Fetch(), OperationResult::Failed) << what;
        EXPECT_TRUE(GetDownloadInfo(SCENE)) << what;
        EXPECT_FALSE(IsHere(SCENE) || LampIn()) << what;
    };
    peer.mood = Mood::Nonsense;
    fails("nonsense");
    peer.mood = Mood::CutsOff;
    fails("cut off");
    peer.mood = Mood::Fine;
    // Answer changes the text without changing the list. "test-lump" is as long as "test-lamp", so
    // the size fits and only the checksum gives it away.
    peer.Answer("/" + SCENE, "scene: {lamp: {picture: test-lump}}");
    fails("another scene than listed");
    peer.Close();
    fails("refused");
    peer.Open();
    peer.Offer(SCENE, "scene: {}");
    Init();
    EXPECT_EQ(Fetch(), OperationResult::Succeeded);
}

TEST_F(ContentTest, WhatTwoScenesNeedIsFetchedOnce) {
    const std::string other = "levels/main/LevelOther.yaml";
    peer.OfferScene(other, "scene: {}", {PICTURE});
    // Started and not waited for, so that both downloads want the drawing at the same time.
    DownloadLevel(other);
    EXPECT_EQ(Fetch(), OperationResult::Succeeded);
    EXPECT_TRUE(WaitUntil([&] { return IsHere(other); }));
    auto asked = peer.TakeRequests();
    EXPECT_EQ(std::count(asked.begin(), asked.end(), "GET /" + PICTURE), 1);
}

TEST_F(ContentTest, AListCannotReachOtherFiles) {
    // Paths that climb out, start at the root, lie outside the content's folders or hold a strange
    // character. Each is offered with a correct size and checksum, so the refusal has to come from
    // the name.
    for (std::string file : {"../outside.yaml", "levels/../../outside.yaml", "/tmp/outside.yaml", "settings.yaml", "levels/a?b"}) {
        peer.Offer(file, "gotcha: 1");
        // Replaces the whole table of scenes after Offer has already published, hence the second
        // Publish.
        peer.list["scenes"] = {{SCENE, {file}}};
        peer.Publish();
        Init();
        EXPECT_EQ(Fetch(), OperationResult::Failed) << file;
    }
    EXPECT_EQ(Files::Installed("settings.yaml").parent_path(), Files::Installed("engine").parent_path());
}

TEST_F(ContentTest, AnUpdateChangesNoOtherLevelAndNeverHalfOfOne) {
    const std::string other = "levels/main/LevelOther.yaml";
    peer.OfferScene(other, "scene: {lamp: {picture: test-lamp}}", {PICTURE});
    EXPECT_EQ(Fetch(), OperationResult::Succeeded);
    Fetch(other);                                // may be done at once: the same files are here already
    EXPECT_EQ(LampIn(other), 1);

    // The drawing has come when the game is killed, the scene has not.
    peer.Offer(PICTURE, Lamp(64));
    peer.Offer(SCENE, "scene: {lamp: {picture: test-lamp, size: 2}}");
    // The list promises a new scene but the peer answers with an error, so of the update only the
    // drawing can arrive.
    peer.Answer("/" + SCENE, "", 500);
    Init();
    // Not Failed: the level that is here is whole and can be played, so an update that did not
    // work out counts as nothing to download.
    EXPECT_EQ(Fetch(), OperationResult::NothingToDownload);
    Init();
    // The new drawing is on the disk, but the old scene keeps the one it came with.
    EXPECT_EQ(LampIn(), 1);

    peer.Offer(SCENE, "scene: {lamp: {picture: test-lamp, size: 2}}");
    EXPECT_EQ(Fetch(), OperationResult::Succeeded);
    EXPECT_EQ(LampIn(), 2);
    // The other level still has its old drawing. Opening the levels in turn switches between the
    // two versions, which is why the first is looked at once more.
    EXPECT_EQ(LampIn(other), 1);
    EXPECT_EQ(LampIn(), 2);
}

TEST_F(ContentTest, WhatIsDamagedOnTheDiskIsNotUsedAndComesAgain) {
    EXPECT_EQ(Fetch(), OperationResult::Succeeded);
    for (auto& file : {PICTURE, SCENE}) {
        EXPECT_EQ(LampIn(), 1);
        std::string text = Files::Read(Files::fetched.at(file));
        // Flips one bit in the middle. The length stays the same, so only the checksum can show
        // the damage.
        text[text.size() / 2] ^= 1;
        Files::Replace(Files::fetched.at(file), text);
        EXPECT_EQ(LampIn(), 0) << file;
        EXPECT_EQ(Fetch(), OperationResult::Succeeded) << file;
    }
    EXPECT_EQ(LampIn(), 1);
    Open("", [] {});
    EXPECT_FALSE(Pictures::Exists("test-lamp")) << "it was for that level only";
}

TEST_F(ContentTest, AMistakeInAFetchedPieceClosesNoOtherLevel) {
    peer.Offer("art/pieces/meadow.yaml", "parts: {flower: {pictur: tulip}}");
    peer.OfferScene(SCENE, "scene: {meadow: {use: meadow}}", {"art/pieces/meadow.yaml"});
    // The download succeeds because it compares size and checksum; the misspelt key shows only
    // when the piece is read.
    EXPECT_EQ(Fetch(), OperationResult::Succeeded);
    bool isOpen = false;
    auto load = [&] { isOpen = LoadSceneText("scene: {meadow: {use: meadow}}"); };
    Open(SCENE, load);
    EXPECT_TRUE(isOpen) << "the installed piece steps in";
    Open("", load);
}

TEST_F(ContentTest, AKillAtAnyMomentLeavesTheOldLevelOrTheNew) {
    auto files = Files::Saved("content/files");
    int last = 0;
    for (int version = 1; version <= 12; ++version) {
        // Taken before the fork, so that no change made by the child can be missed. The folder
        // must exist already, as last_write_time throws otherwise.
        auto before = last_write_time(files);
        peer.Offer(PICTURE, Lamp(32 * version));
        // Version n has a lamp of size n at position n. If the two differ after a kill, drawing
        // and scene come from different versions.
        peer.Offer(SCENE, Log::Join("scene: {lamp: {picture: test-lamp, at: [", version, ", 0]}}"));
        pid_t game = fork();
        if (game == 0) {
            Init();
            DownloadLevel(SCENE);
            // The child keeps the download running and must not return into the test; it ends by
            // the signal alone.
            for (;;) WaitUntil([] { return false; });
        }
        for (int i = 0; i < 50'000 && last_write_time(files) == before; ++i) std::this_thread::sleep_for(100us);
        // The kill comes 0.3 ms after the first change of the folder in the first round and 3.6 ms
        // after it in the last, so it hits different moments of the update.
        std::this_thread::sleep_for(version * 300us);
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);

        Init();
        int found = 0;
        try {
            Open(SCENE, [&] { found = int(LoadScene(SCENE)->Find("lamp")->at.x); });
            EXPECT_EQ(Pictures::Get("test-lamp").size.x, found);
        } catch (const SceneError&) {            // none has come yet
        }
        // Before anything has arrived both found and last are 0, which counts as the old state.
        EXPECT_TRUE(found == version || found == last) << found << " after " << last;
        last = found;
    }
    Fetch();
    EXPECT_EQ(LampIn(), 12);
}

TEST_F(ContentTest, AListThatAsksForTooMuchIsRefused) {
    // Far too large, negative, 20 MiB, and a number written as text. The list is refused as a
    // whole: no file is asked for afterwards.
    for (auto& size : {json(1'000'000'000'000), json(-1), json(20 << 20), json("4")}) {
        peer.list["files"][PICTURE]["size"] = size;
        peer.Publish();
        Init();
        EXPECT_EQ(Fetch(), OperationResult::Failed) << size;
        EXPECT_EQ(peer.TakeRequests(), std::vector<std::string>{"GET /content.json"}) << size;
    }
}

TEST_F(ContentTest, WithoutANetworkTheGamePlaysWhatItHas) {
    EXPECT_EQ(Fetch(), OperationResult::Succeeded);
    peer.Offer(SCENE, "scene: {newer: {}}");
    peer.Close();
    Init();
    // The list cannot be had, but the level is here. For a level that was never fetched the same
    // situation is a failure, as the next check but one shows.
    EXPECT_EQ(Fetch(), OperationResult::NothingToDownload);
    EXPECT_EQ(LampIn(), 1);
    EXPECT_EQ(Fetch("levels/main/LevelElsewhere.yaml"), OperationResult::Failed);
    Settings::Get().content.address = "";
    EXPECT_EQ(Fetch(), OperationResult::NothingToDownload);
}

TEST_F(ContentTest, WhatWasFetchedForAnotherAddressIsForgotten) {
    EXPECT_EQ(Fetch(), OperationResult::Succeeded);
    Settings::Get().content.address = peer.address + "/newer";
    Init();
    EXPECT_FALSE(IsHere(SCENE));
}
