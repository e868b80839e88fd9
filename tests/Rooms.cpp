// The rooms of the house, in their order: who lives above knows nothing of those below.
#include <gtest/gtest.h>

#include <filesystem>
#include <regex>

#include "engine/Files.h"

// Takes the order of rooms from three fixed names and the table in game/README.md, then compares
// places in that list: a source file may include from its own room or from an earlier one.
TEST(Rooms, EachIncludesOnlyThoseAboveIt) {
    std::vector<std::string> rooms = {"engine", "services", "puzzle"};
    std::string house = Files::Read(Files::Installed("game/README.md"));
    // The longer form is tried first, so "game/ui/Buttons.h" counts as game/ui and not as game.
    static const std::regex row(R"(\n\| `(\w+)/` \|)"), include(R"rx(#include "(game/\w+|\w+)/)rx");
    for (std::sregex_iterator found(house.begin(), house.end(), row), end; found != end; ++found) rooms.push_back("game/" + found->str(1));
    // A name that is not listed gets the place rooms.size(), so a forgotten folder fails the first
    // check and an include from it the second.
    auto placeOf = [&](const std::string& room) { return std::find(rooms.begin(), rooms.end(), room) - rooms.begin(); };

    for (auto& entry : std::filesystem::directory_iterator(Files::Installed("game")))
        if (entry.is_directory()) EXPECT_LT(placeOf("game/" + entry.path().filename().string()), long(rooms.size())) << entry.path() << " is missing in game/README.md";
    for (auto& room : rooms)
        for (auto& file : std::filesystem::recursive_directory_iterator(Files::Installed(room))) {
            if (file.path().extension() != ".h" && file.path().extension() != ".cpp") continue;
            std::string code = Files::Read(file.path());
            for (std::sregex_iterator found(code.begin(), code.end(), include), end; found != end; ++found)
                EXPECT_LE(placeOf(found->str(1)), placeOf(room)) << file.path() << " includes " << found->str(1);
        }
}
