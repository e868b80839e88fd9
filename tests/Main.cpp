#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/Engine.h"
#include "engine/Files.h"
#include "tests/Player.h"

// Tests provoke many errors. What a test has said is shown only when it fails.
class FailuresOnly : public testing::EmptyTestEventListener {
    std::filesystem::path _said = std::filesystem::temp_directory_path() / ("bulbs-tests-" + std::to_string(getpid()));
    int _stderr = dup(STDERR_FILENO);

    void OnTestStart(const testing::TestInfo&) override {
        int file = open(_said.c_str(), O_CREAT | O_TRUNC | O_WRONLY | O_APPEND, 0600);
        dup2(file, STDERR_FILENO);
        close(file);
    }
    void OnTestEnd(const testing::TestInfo& test) override {
        dup2(_stderr, STDERR_FILENO);
        if (test.result()->Failed()) std::cerr << Files::Read(_said);
        std::filesystem::remove(_said);
    }
};

int main(int count, char** words) {
    testing::InitGoogleTest(&count, words);
    testing::UnitTest::GetInstance()->listeners().Append(new FailuresOnly);
    Log::isInfoOn = false;
    NewPlayer player;  // nobody's own game is touched
    setenv("BULBS_SETTINGS", "", 1);
    return RUN_ALL_TESTS();
}
