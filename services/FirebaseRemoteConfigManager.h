// Settings of the game that can be changed from afar, while it is in players' hands.
//
//     static const FirebaseRemoteConfigManager::ParameterInfo<int> SkipLevelPrice{
//         {"skip_price_android", 50}, {"skip_price_ios", 50}, [](int price) { return price >= 0; }};
//     if (EconomyManager::BulbCount() < SkipLevelPrice) …
//
// A parameter has its default until the values have come, and for every key that they don't name. Ask for it when you
// need it, and don't keep the answer.
#pragma once
#include <charconv>
#include <optional>
#include <string>
#include <utility>

#include "engine/Event.h"
#include "engine/Fields.h"
#include "engine/Task.h"

namespace FirebaseRemoteConfigManager {
// Gets the values, once: from the address in the settings, at most every hour, or from a file. Ends in any case; call it
// again after a failure. Calls at the same time share one question.
Task<> InitAsync();
bool IsInitialized();
extern Moment OnInitialized;
void Reset();                                         // for tests: as before the first InitAsync

// What stands behind the parameters.
void Register(const std::string& key);                // throws when it is taken
std::string Find(const std::string& key);             // empty: there is none
void Refuse(const std::string& key, const std::string& value);  // says so once

// Texts as the service writes them; nothing for what is no such value.
template <class T> std::optional<T> ReadText(const std::string& text) {
    if constexpr (std::is_same_v<T, std::string>) {
        return text;
    } else if constexpr (std::is_same_v<T, bool>) {
        for (auto word : {"true", "1", "yes", "on"}) if (text == word) return true;
        for (auto word : {"false", "0", "no", "off"}) if (text == word) return false;
        return {};
    } else if constexpr (std::is_enum_v<T>) {
        auto number = ReadText<std::underlying_type_t<T>>(text);
        return number ? std::optional(T(*number)) : std::nullopt;
    } else {
        T value{};
        auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
        return error == std::errc() && end == text.data() + text.size() ? std::optional(value) : std::nullopt;
    }
}

// Numbers, texts, yes or no, and enumerations by their numbers.
template <class T> requires std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_same_v<T, std::string>
class ParameterInfo {
public:
    using InfoTuple = std::pair<std::string, T>;      // key and default
    using Check = bool (*)(T);                        // a value for which it says no counts as none

    ParameterInfo(InfoTuple androidInfoTuple, InfoTuple iosInfoTuple, Check makesSense = nullptr)
        : AndroidInfoTuple(std::move(androidInfoTuple)), IosInfoTuple(std::move(iosInfoTuple)), _makesSense(makesSense) {
        Register(Key());
    }
    ParameterInfo(const char* key, T defaultValue, Check makesSense = nullptr)
        : ParameterInfo(InfoTuple(key, defaultValue), InfoTuple(key, defaultValue), makesSense) {}
    ParameterInfo(const ParameterInfo&) = delete;

    const InfoTuple AndroidInfoTuple, IosInfoTuple;
    const std::string& Key() const { return AndroidInfoTuple.first; }
    const T& DefaultValue() const { return AndroidInfoTuple.second; }

    T Value() const {
        std::string text = IsInitialized() ? Find(Key()) : "";
        if (text.empty()) return DefaultValue();
        auto value = ReadText<T>(text);
        if (value && (!_makesSense || _makesSense(*value))) return *value;
        Refuse(Key(), text);
        return DefaultValue();
    }
    operator T() const { return Value(); }
    std::string ToString() const {
        if constexpr (std::is_same_v<T, std::string>) return Value();
        else if constexpr (std::is_same_v<T, bool>) return Value() ? "True" : "False";
        else if constexpr (std::is_enum_v<T>) return WordFor(Value());
        else return Log::Join(+Value());
    }

private:
    Check _makesSense;
};
}
