// Each test runs in a process of its own, on all cores. Only what failed has something to say, and the last line names it.
#include <gtest/gtest.h>

#include <iostream>

#include "engine/Engine.h"
#include "engine/Jobs.h"
#include "game/settings/LocalizationHelper.h"
#include "tests/Player.h"

// What the filter leaves, as Suite.Name.
static std::vector<std::string> Names() {
    std::istringstream list(Job::DoAll(1, [](size_t) {
        GTEST_FLAG_SET(list_tests, true);
        return RUN_ALL_TESTS() == 0;
    })[0].said);
    std::vector<std::string> names;
    std::string suite;
    for (std::string line; std::getline(list, line);) {
        line = line.substr(0, line.find("  #"));
        if (line.starts_with("  ")) names.push_back(suite + line.substr(2));
        else suite = line;
    }
    return names;
}

int main(int count, char** words) {
    GTEST_FLAG_SET(brief, true);
    testing::InitGoogleTest(&count, words);
    Log::isInfoOn = false;
    setenv("BULBS_SETTINGS", "", 1);
    const char* language = std::getenv("BULBS_LANGUAGE");  // for tools/pictures
    setenv("LC_ALL", language ? language : "C", 1);  // whatever this machine speaks
    NewPlayer player;                            // nobody's own game is touched
    setenv("TMPDIR", player.folder.c_str(), 1);  // what a crash leaves goes too

    auto names = Names();
    auto tests = Job::DoAll(names.size(), [&](size_t i) {
        GTEST_FLAG_SET(filter, names[i]);
        NewPlayer player;
        if (language) LocalizationHelper::Show(language);
        return RUN_ALL_TESTS() == 0;
    });
    std::string failed;
    for (size_t i = 0; i < names.size(); ++i) {
        if (tests[i].isRight) continue;
        std::cout << names[i] << ":\n" << tests[i].said;
        failed += " " + names[i];
    }
    if (failed.empty()) std::cout << names.size() << " tests passed\n";
    else std::cout << "tests that failed:" << failed << "\n";
    return failed.empty() && !names.empty() ? 0 : 1;
}
