#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "tests/Player.h"

int main(int count, char** words) {
    testing::InitGoogleTest(&count, words);
    Log::isInfoOn = false;
    NewPlayer player;  // nobody's own game is touched
    setenv("BULBS_SETTINGS", "", 1);
    return RUN_ALL_TESTS();
}
