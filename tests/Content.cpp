// Newer levels and drawings from a server: whole, checked, or not at all.
#include <openssl/evp.h>

#include <nlohmann/json.hpp>

#include "engine/Files.h"
#include "engine/draw/Pictures.h"
#include "services/ContentCatalogDependencyDownloadManager.h"
#include "services/Settings.h"
#include "tests/Peer.h"
#include "tests/Player.h"

using namespace ContentCatalogDependencyDownloadManager;

static const std::string SCENE = "levels/main/LevelTest.yaml", PICTURE = "art/things/test-lamp.svg";

struct ContentTest : testing::Test {
    NewPlayer player;
    Peer peer;
    nlohmann::json list;

    void SetUp() override {
        Engine::Reset();
        Settings::Get().content.address = peer.address;
        Offer(SCENE, "scene: {lamp: {picture: test-lamp}}");
        Offer(PICTURE, Lamp(32));
        list["scenes"] = {{SCENE, {PICTURE}}};
        peer.Answer("/content.json", list.dump());
        Init();
    }
    void TearDown() override {
        Engine::Reset();
        Settings::Get() = {};
        Init();
        Pictures::Renew(PICTURE);                // gone
    }
    static std::string Lamp(int size) {
        return "<svg xmlns='http://www.w3.org/2000/svg' viewBox=\"0 0 " + std::to_string(size) + " 32\"/>";
    }
    void Offer(const std::string& file, const std::string& text) {
        peer.Answer("/" + file, text);
        unsigned char hash[32];
        EVP_Digest(text.data(), text.size(), hash, nullptr, EVP_sha256(), nullptr);
        std::string hex;
        for (int byte : hash) hex += {"0123456789abcdef"[byte / 16], "0123456789abcdef"[byte % 16]};
        list["files"][file] = {{"size", text.size()}, {"sha256", hex}};
        peer.Answer("/content.json", list.dump());
    }
    OperationResult Fetch(const std::string& scene = SCENE) {
        DownloadLevel(scene);
        auto info = GetDownloadInfo(scene);
        if (!info) return OperationResult::NothingToDownload;
        WaitUntil([&] { return info->operationResult != OperationResult::InProgress; });
        return info->operationResult;
    }
    static bool IsHere(const std::string& file) { return exists(Files::Installed(file)); }
};

TEST_F(ContentTest, FetchesWhatIsNewAndKeepsIt) {
    DownloadLevel(SCENE);
    auto info = GetDownloadInfo(SCENE);
    EXPECT_EQ(Fetch(), OperationResult::Succeeded);  // joins the first
    EXPECT_EQ(info->progress, 1);
    EXPECT_EQ(GetDownloadInfo(SCENE), nullptr);
    EXPECT_EQ(peer.TakeRequests(), (std::vector<std::string>{"GET /content.json", "GET /" + PICTURE, "GET /" + SCENE}));
    EXPECT_TRUE(LoadScene(SCENE)->Find("lamp"));
    EXPECT_EQ(Pictures::Get("test-lamp").size.x, 1);

    Offer(PICTURE, Lamp(64));
    Init();                                      // the next run
    EXPECT_TRUE(IsHere(SCENE));
    EXPECT_EQ(Fetch(), OperationResult::Succeeded);
    EXPECT_EQ(peer.TakeRequests(), (std::vector<std::string>{"GET /content.json", "GET /" + PICTURE}));
    EXPECT_EQ(Pictures::Get("test-lamp").size.x, 2);
    EXPECT_EQ(Fetch(), OperationResult::NothingToDownload);
}

TEST_F(ContentTest, NothingHalfOrFalseIsPutInPlaceAndTheNextTryIsFine) {
    auto fails = [&](const char* what) {
        EXPECT_EQ(Fetch(), OperationResult::Failed) << what;
        EXPECT_TRUE(GetDownloadInfo(SCENE)) << what;
        EXPECT_FALSE(IsHere(SCENE) || IsHere(PICTURE)) << what;
    };
    peer.mood = Mood::Nonsense;
    fails("nonsense");
    peer.mood = Mood::CutsOff;
    fails("cut off");
    peer.mood = Mood::Fine;
    peer.Answer("/" + SCENE, "scene: {lamp: {picture: test-lump}}");
    fails("another scene than listed");
    peer.Close();
    fails("refused");
    peer.Open();
    Offer(SCENE, "scene: {}");
    Init();
    EXPECT_EQ(Fetch(), OperationResult::Succeeded);
}

TEST_F(ContentTest, WhatTwoScenesNeedIsFetchedOnce) {
    const std::string other = "levels/main/LevelOther.yaml";
    Offer(other, "scene: {}");
    list["scenes"][other] = {PICTURE};
    peer.Answer("/content.json", list.dump());
    DownloadLevel(other);
    EXPECT_EQ(Fetch(), OperationResult::Succeeded);
    EXPECT_TRUE(WaitUntil([&] { return IsHere(other); }));
    auto asked = peer.TakeRequests();
    EXPECT_EQ(std::count(asked.begin(), asked.end(), "GET /" + PICTURE), 1);
}

TEST_F(ContentTest, AListCannotReachOtherFiles) {
    for (std::string file : {"../outside.yaml", "levels/../../outside.yaml", "/tmp/outside.yaml", "settings.yaml", "levels/a?b"}) {
        Offer(file, "gotcha: 1");
        list["scenes"] = {{SCENE, {file}}};
        peer.Answer("/content.json", list.dump());
        Init();
        EXPECT_EQ(Fetch(), OperationResult::Failed) << file;
    }
    EXPECT_EQ(Files::Installed("settings.yaml").parent_path(), Files::Installed("engine").parent_path());
}

TEST_F(ContentTest, WithoutANetworkTheGamePlaysWhatItHas) {
    EXPECT_EQ(Fetch(), OperationResult::Succeeded);
    Offer(SCENE, "scene: {newer: {}}");
    peer.Close();
    Init();
    EXPECT_EQ(Fetch(), OperationResult::NothingToDownload);
    EXPECT_TRUE(LoadScene(SCENE)->Find("lamp"));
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
