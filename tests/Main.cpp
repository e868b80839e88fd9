#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/Engine.h"
#include "engine/Files.h"
#include "tests/Player.h"

static std::filesystem::path SaidBy(pid_t tests) { return std::filesystem::temp_directory_path() / ("bulbs-tests-" + std::to_string(tests)); }

// Tests provoke many errors. What a test has said is shown only when it fails.
class FailuresOnly : public testing::EmptyTestEventListener {
    std::filesystem::path _said = SaidBy(getpid());
    int _stderr = dup(STDERR_FILENO);

    void OnTestStart(const testing::TestInfo& test) override {
        int file = open(_said.c_str(), O_CREAT | O_TRUNC | O_WRONLY | O_APPEND, 0600);
        dup2(file, STDERR_FILENO);
        close(file);
        std::cerr << test.test_suite_name() << "." << test.name() << ":\n";
    }
    void OnTestEnd(const testing::TestInfo& test) override {
        dup2(_stderr, STDERR_FILENO);
        if (test.result()->Failed()) std::cerr << Files::Read(_said);
        std::filesystem::remove(_said);
    }
};

// Waits for the tests to end. The last words of a crash are still in their file.
static int Watch(pid_t tests) {
    int status = 0;
    waitpid(tests, &status, 0);
    if (exists(SaidBy(tests))) std::cerr << "crashed\n" << Files::Read(SaidBy(tests));
    std::filesystem::remove(SaidBy(tests));
    return WIFEXITED(status) ? WEXITSTATUS(status) : 128 + WTERMSIG(status);
}

int main(int count, char** words) {
    if (pid_t tests = fork()) return Watch(tests);
    testing::InitGoogleTest(&count, words);
    testing::UnitTest::GetInstance()->listeners().Append(new FailuresOnly);
    Log::isInfoOn = false;
    NewPlayer player;  // nobody's own game is touched
    setenv("BULBS_SETTINGS", "", 1);
    return RUN_ALL_TESTS();
}
