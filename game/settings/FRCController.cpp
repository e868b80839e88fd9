/*
 * Splits remote texts at their commas into strings or whole numbers; the numbers are read from the
 * split strings.
 */
#include "game/settings/FRCController.h"

#include <charconv>

std::vector<std::string> FRCExtensions::ParseToStringList(const FRCController::Parameter<std::string>& parameter) {
    std::string value = parameter.Value();
    // One empty item to begin with, so back() is valid from the first letter on.
    std::vector<std::string> items(1);
    for (char c : value) {
        if (c == ',') items.emplace_back();
        else items.back() += c;
    }
    return items;
}

std::vector<int> FRCExtensions::ParseToIntList(const FRCController::Parameter<std::string>& parameter) {
    std::vector<int> numbers;
    for (auto& item : ParseToStringList(parameter)) {
        size_t begin = item.find_first_not_of(" \t\r\n"), end = item.find_last_not_of(" \t\r\n") + 1;
        int number = 0;
        if (begin != std::string::npos) {
            // std::from_chars takes a minus but no plus, so a plus is stepped over.
            if (item[begin] == '+') ++begin;
            auto [stop, error] = std::from_chars(item.data() + begin, item.data() + end, number);
            // The whole item must be a number that fits an int: "12x" gives 0, not 12.
            if (error != std::errc() || stop != item.data() + end) number = 0;
        }
        numbers.push_back(number);
    }
    return numbers;
}
