#include <gtest/gtest.h>

#include "engine/Engine.h"

int main(int count, char** words) {
    testing::InitGoogleTest(&count, words);
    Log::isInfoOn = false;
    return RUN_ALL_TESTS();
}
