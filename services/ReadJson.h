// All JSON that comes from outside or from a file is read here:
//
//     auto list = ReadJson(answer.body);
//     if (!list.is_array()) …              // also when it was no JSON at all
//     auto saved = ReadJsonFile(file);     // the same when there is no such file
//
// Nothing is thrown. What is nested so deep, or holds so much, that it would end or freeze the game counts as no JSON.
#pragma once
#include <nlohmann/json.hpp>

#include "engine/Files.h"

bool IsBearableJson(const std::string& text, size_t most);

template <class Json = nlohmann::json> Json ReadJson(const std::string& text) {
    // Where the order is kept, each name is compared with all before it.
    constexpr size_t MOST = std::is_same_v<Json, nlohmann::json> ? 200'000 : 20'000;
    return Json::parse(IsBearableJson(text, MOST) ? text : "", nullptr, false);
}
template <class Json = nlohmann::json> Json ReadJsonFile(const std::filesystem::path& file) try {
    return ReadJson<Json>(Files::Read(file));
} catch (const std::runtime_error&) {
    return Json::value_t::discarded;
}
