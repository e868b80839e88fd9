// Records as the backend's services send and take them, in JSON. A record is a struct that lists its fields once:
//
//     struct Player {
//         CLASS_ENUM(StatusEnum, ACTIVE, LEFT)
//         Guid Id;
//         int64_t Score = 0;
//         StatusEnum Status{};
//         std::optional<std::string> Team;
//         RECORD(Player, Id, Score, Status, Team)
//     };
//     Player player{.Score = 7};
//     player.ToJson();                        // "status" comes first, like all enumerations; "team" is left out
//
// "score" stands for Score, and so on. A field is a text, whole number, bool, Guid, DateTimeOffset, enumeration, another record,
// any JSON value, or a list or map of these. All must be there when a record is read, but for an optional one, which is left
// out when it has nothing to say. What a record doesn't know is skipped.
//
// Enumerations travel as words. Where these have underscores, say so:  friend const char* Spelled(TypeEnum) { return "TYPE_1 TYPE_2"; }
#pragma once
#include <chrono>

#include "engine/Fields.h"
#include "services/ReadJson.h"

using Json = nlohmann::ordered_json;
using JsonMap = std::map<std::string, Json>;

// A 128-bit identifier, known by its 36 characters.
class Guid {
public:
    Guid() = default;                                 // zeros only
    explicit Guid(std::string text);                  // throws std::invalid_argument
    static Guid Random();
    const std::string& Text() const { return _text; }
    bool operator==(const Guid&) const = default;
private:
    std::string _text = "00000000-0000-0000-0000-000000000000";
};

struct DateTimeOffset {
    std::chrono::sys_time<std::chrono::microseconds> Time;
    std::chrono::minutes Offset{0};                   // of the clock that it was read from, ahead of UTC
    explicit DateTimeOffset(const std::string& text); // ISO 8601; throws std::invalid_argument
    DateTimeOffset() = default;
    std::string Text() const;
};

// A number that isn't mentioned while it is 0.
struct Unless0 {
    int64_t number = 0;
    operator int64_t() const { return number; }
};

#define RECORD(Class, ...) RECORD_OF(Class, true, __VA_ARGS__)
// One whose fields need not be there.
#define LOOSE_RECORD(Class, ...) RECORD_OF(Class, false, __VA_ARGS__)
#define RECORD_OF(Class, isStrict, ...)                                                              \
    static constexpr const char* NAME = #Class;                                                      \
    static constexpr bool IS_STRICT = isStrict;                                                      \
    void Each(auto&& visit) { Records::Each(visit, #__VA_ARGS__, __VA_ARGS__); }                     \
    void Each(auto&& visit) const { Records::Each(visit, #__VA_ARGS__, __VA_ARGS__); }               \
    std::string ToString() const { return Records::TextOf(*this); }                                  \
    std::string ToJson() const { return Records::Dump(Records::Write(*this), 2); }

template <class E> requires std::is_enum_v<E> const char* Spelled(E) { return ""; }
template <class E> requires std::is_enum_v<E> bool TravelsAsNumber(E) { return false; }

namespace Records {
template <class T> concept Record = requires { T::IS_STRICT; };
template <class T> concept Enumeration = std::is_enum_v<T>;
template <class T> constexpr bool isOptional = std::is_same_v<T, Unless0>;
template <class T> constexpr bool isOptional<std::optional<T>> = true;
template <class T> constexpr bool isEnumeration = std::is_enum_v<T>;
template <class T> constexpr bool isEnumeration<std::optional<T>> = std::is_enum_v<T>;

std::string Dump(const Json& json, int indent = -1);
std::string NextName(const char*& names);
std::string JsonName(const std::string& name, const std::string& record);
const Json* Find(const Json& object, const std::string& name);  // in any letter case; none when it is null too
int64_t ReadNumber(const Json& json, int64_t least, int64_t most);
std::string Spell(const std::string& word, const char* spelled);
[[noreturn]] void Fail(const std::string& message);

void Each(auto& visit, const char* names, auto&... fields) { (visit(NextName(names), fields), ...); }

// What there is for each kind of value: how it is written to JSON and read again, and how it looks in a text. Those that hold
// others are named first.
template <Record R> Json Write(const R& record);
template <class T> Json Write(const std::optional<T>& value);
template <class T> Json Write(const std::vector<T>& list);
template <class T> Json Write(const std::map<std::string, T>& map);
template <Record R> void Read(const Json& json, R& record);
template <class T> void Read(const Json& json, std::optional<T>& value);
template <class T> void Read(const Json& json, std::vector<T>& list);
template <class T> void Read(const Json& json, std::map<std::string, T>& map);
template <Record R> std::string TextOf(const R& record);
template <class T> std::string TextOf(const std::optional<T>& value);

inline Json Write(const std::string& text) { return text; }
inline Json Write(const Json& json) { return json; }
inline Json Write(const Guid& id) { return id.Text(); }
inline Json Write(const DateTimeOffset& time) { return time.Text(); }
inline Json Write(const Unless0& number) { return number.number ? Json(number.number) : Json(); }
template <std::integral T> Json Write(T number) { return number; }
template <Enumeration E> Json Write(E value) { return TravelsAsNumber(value) ? Json(int(value)) : Json(Spell(WordFor(value), Spelled(value))); }
template <class T> Json Write(const std::optional<T>& value) { return value ? Write(*value) : Json(); }
template <class T> Json Write(const std::vector<T>& list) {
    Json json = Json::array();
    for (auto& item : list) json.push_back(Write(item));
    return json;
}
template <class T> Json Write(const std::map<std::string, T>& map) {
    Json json = Json::object();
    for (auto& [key, value] : map) json[key] = Write(value);
    return json;
}

inline void Read(const Json& json, std::string& text) { text = json.get<std::string>(); }
inline void Read(const Json& json, bool& is) { is = json.get<bool>(); }
inline void Read(const Json& json, Json& value) { value = json; }
inline void Read(const Json& json, Guid& id) { id = Guid(json.get<std::string>()); }
inline void Read(const Json& json, DateTimeOffset& time) { time = DateTimeOffset(json.get<std::string>()); }
inline void Read(const Json& json, Unless0& number) { number.number = ReadNumber(json, INT64_MIN, INT64_MAX); }
template <std::integral T> void Read(const Json& json, T& number) {
    number = T(ReadNumber(json, std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
}
template <Enumeration E> void Read(const Json& json, E& value) {
    for (auto& [word, number] : WordsOf(value).words)
        if (json == Spell(word, Spelled(value)) || (TravelsAsNumber(value) && json == number)) return void(value = E(number));
    Fail("there is no " + Dump(json));
}
template <class T> void Read(const Json& json, std::optional<T>& value) {
    value.reset();
    if (!json.is_null()) Read(json, value.emplace());
}
template <class T> void Read(const Json& json, std::vector<T>& list) {
    if (!json.is_array()) Fail("this is no list");
    list.clear();
    for (auto& item : json) Read(item, list.emplace_back());
}
template <class T> void Read(const Json& json, std::map<std::string, T>& map) {
    if (!json.is_object()) Fail("this is no map");
    map.clear();
    for (auto& [key, value] : json.items()) Read(value, map[key]);
}

inline std::string TextOf(const std::string& text) { return text; }
inline std::string TextOf(bool is) { return is ? "True" : "False"; }
inline std::string TextOf(const Json& json) { return Dump(json); }
inline std::string TextOf(const Guid& id) { return id.Text(); }
inline std::string TextOf(const DateTimeOffset& time) { return time.Text(); }
inline std::string TextOf(const Unless0& number) { return std::to_string(number.number); }
template <std::integral T> std::string TextOf(T number) { return std::to_string(number); }
template <Enumeration E> std::string TextOf(E value) { return WordFor(value); }
template <class T> std::string TextOf(const std::vector<T>&) { return "List"; }
template <class T> std::string TextOf(const std::map<std::string, T>&) { return "Map"; }
template <Record R> std::string TextOf(const R& record) {
    std::string text = std::string("class ") + R::NAME + " {\n";
    record.Each([&]<class T>(const std::string& name, const T& field) { text += "  " + name + ": " + TextOf(field) + "\n"; });
    return text + "}\n";
}
template <class T> std::string TextOf(const std::optional<T>& value) { return value ? TextOf(*value) : ""; }

template <Record R> Json Write(const R& record) {
    Json json = Json::object();
    for (bool areWords : {true, false})
        record.Each([&]<class T>(const std::string& name, const T& field) {
            if ((R::IS_STRICT && isEnumeration<T>) != areWords) return;
            Json value = Write(field);
            if (!isOptional<T> || !value.is_null()) json[JsonName(name, R::NAME)] = value;
        });
    return json;
}
template <Record R> void Read(const Json& json, R& record) {
    if (!json.is_object()) Fail(std::string("this is no ") + R::NAME);
    record.Each([&]<class T>(const std::string& name, T& field) {
        std::string key = JsonName(name, R::NAME);
        if (auto* value = Find(json, key)) {
            try {
                Read(*value, field);
            } catch (const std::exception& e) {
                Fail(key + ": " + e.what());
            }
        } else if (R::IS_STRICT && !isOptional<T>) {
            Fail(key + " is a required property for " + R::NAME + " and cannot be null");
        }
    });
}
template <class T> T Parse(const std::string& text) {
    Json json = ReadJson<Json>(text);
    if (json.is_discarded()) Fail("this is no JSON");  // what it is instead may be a secret
    T value{};
    Read(json, value);
    return value;
}

// A value as it stands in an address.
template <class T> std::string ParameterToString(const T& value) {
    if constexpr (std::is_same_v<T, bool>) return value ? "true" : "false";
    else if constexpr (Enumeration<T>) return Spell(TextOf(value), Spelled(value));
    else return TextOf(value);
}
template <class T> std::string ParameterToString(const std::vector<T>& list) {
    std::string text;
    for (auto& item : list) text += (text.empty() ? "" : ",") + ParameterToString(item);
    return text;
}
}
