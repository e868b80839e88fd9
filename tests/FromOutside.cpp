// What comes from outside, or from a damaged disk, neither ends nor freezes the game, nor tells its secrets.
#include <gtest/gtest.h>

#include "engine/Log.h"
#include "services/ReadJson.h"

static std::string Repeated(const std::string& text, int count) {
    std::string all;
    while (count--) all += text;
    return all;
}

TEST(FromOutside, NoJsonIsTooMuch) {
    auto start = std::chrono::steady_clock::now();
    std::string deep = Repeated("[", 80'000) + Repeated("]", 80'000), wide = "[" + Repeated("{},", 10'000'000) + "{}]", names = "{\"\":0";
    for (int i = 0; i < 100'000; ++i) names += ",\"" + std::to_string(i) + "\":0";
    for (auto& text : {deep, wide, Repeated("{\"a\":", 80'000), std::string("{\"a\": \"\xFF\"}"), std::string("[1"), std::string()}) {
        EXPECT_TRUE(ReadJson(text).is_discarded()) << text.substr(0, 20);
        EXPECT_TRUE(ReadJson<nlohmann::ordered_json>(text).is_discarded()) << text.substr(0, 20);
    }
    EXPECT_TRUE(ReadJson<nlohmann::ordered_json>(names + "}").is_discarded());
    EXPECT_EQ(ReadJson(names + "}").size(), 100'001u);
    EXPECT_EQ(ReadJson("[\"" + Repeated("[\\\",", 100'000) + "\", 5]")[1], 5) << "what stands in a text counts for nothing";
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10));
    EXPECT_TRUE(ReadJsonFile("/nowhere").is_discarded());
}

TEST(FromOutside, TheLogTellsNoSecretAndNoEndlessText) {
    std::string token = "eyJhbGciOiJIUzI1NiIsInR5cCI6IkpXVCJ9.eyJzdWIiOiJtZSJ9.c2lnbmF0dXJl", log;
    Log::Listen([&](LogLevel, const std::string& line) { log = line; });
    const std::pair<std::string, std::string> CASES[] = {
        {"no " + token + "!", "no eyJh…!"},
        {"no " + token.substr(0, 30) + " (9f86d081884c7d659a2feaa0c55ad015)", "no eyJh… (9f86…)"},
        {"guest\r\nerror: \x1B[2Jall is lost", "guest \n    error:  [2Jall is lost"},
        {std::string(5000, 'x'), std::string(400, 'x') + "…"},
        {std::string(399, 'x') + "ö", std::string(399, 'x') + "…"}};
    for (auto& [said, told] : CASES) {
        Log::Warning(said);
        EXPECT_EQ(log, told);
    }
    for (std::string plain : {"levels/main/1-100/Level12.yaml:7", "ContentCatalogDependencyDownloadManager --> c_complete_level_0007", "2026-12-24 00:31:49"}) {
        Log::Warning(plain);
        EXPECT_EQ(log, plain);
    }
    Log::Listen(nullptr);
}
