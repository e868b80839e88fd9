/*
 * Runs thirty jobs, one aborting and one returning false, to see that the rest succeed.
 */
#include "engine/Jobs.h"

#include <gtest/gtest.h>

#include <iostream>

TEST(Jobs, OneThatCrashesOrLeavesAMessSpoilsNoOther) {
    int mess = 0;
    auto jobs = Job::DoAll(30, [&](size_t number) {
        std::cout << "job " << number << ", mess " << mess++ << std::endl;
        if (number == 3) std::abort();
        return number != 5;
    });
    ASSERT_EQ(jobs.size(), 30u);
    for (size_t i = 0; i < jobs.size(); ++i) {
        EXPECT_EQ(jobs[i].isRight, i != 3 && i != 5) << i;
        // mess stays 0 in every job because none may see another's increment.
        EXPECT_EQ(jobs[i].said, "job " + std::to_string(i) + ", mess 0\n" + (i == 3 ? "crashed: Aborted\n" : ""));
    }
}
