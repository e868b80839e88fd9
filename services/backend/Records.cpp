#include "services/backend/Records.h"

#include <glib.h>

#include <algorithm>
#include <random>

Guid::Guid(std::string text) : _text(std::move(text)) {
    bool isRight = _text.size() == 36;
    for (size_t i = 0; isRight && i < 36; ++i) isRight = i == 8 || i == 13 || i == 18 || i == 23 ? _text[i] == '-' : g_ascii_isxdigit(_text[i]);
    if (!isRight) throw std::invalid_argument("this is no identifier");
    for (char& c : _text) c = g_ascii_tolower(c);
}

Guid Guid::Random() {
    std::random_device chance;
    std::string text = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";
    for (char& c : text)
        if (c == 'x') c = "0123456789abcdef"[chance() % 16];
    return Guid(text);
}

DateTimeOffset::DateTimeOffset(const std::string& text) {
    GTimeZone* utc = g_time_zone_new_utc();           // when the text names none
    GDateTime* time = g_date_time_new_from_iso8601(text.c_str(), utc);
    g_time_zone_unref(utc);
    if (!time) throw std::invalid_argument("this is no date with its time");
    Time += std::chrono::seconds(g_date_time_to_unix(time)) + std::chrono::microseconds(g_date_time_get_microsecond(time));
    Offset = std::chrono::minutes(g_date_time_get_utc_offset(time) / G_TIME_SPAN_MINUTE);
    g_date_time_unref(time);
}

std::string DateTimeOffset::Text() const {
    auto local = Time + Offset;
    auto whole = std::chrono::floor<std::chrono::seconds>(local);
    std::time_t seconds = whole.time_since_epoch().count();
    std::tm parts{};
    gmtime_r(&seconds, &parts);
    char text[64], rest[32] = "", zone[16] = "Z";
    std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%S", &parts);
    if (local != whole) std::snprintf(rest, sizeof rest, ".%06d", int((local - whole).count()));
    int minutes = std::abs(int(Offset.count()));
    if (minutes) std::snprintf(zone, sizeof zone, "%c%02d:%02d", Offset.count() < 0 ? '-' : '+', minutes / 60 % 100, minutes % 60);
    return std::string(text) + rest + zone;
}

namespace Records {
void Fail(const std::string& message) { throw std::runtime_error(message); }

std::string Dump(const Json& json, int indent) { return json.dump(indent, ' ', false, Json::error_handler_t::replace); }

std::string NextName(const char*& names) {
    names += std::strspn(names, " ,\n");
    const char* begin = names;
    names += std::strcspn(names, " ,\n");
    return {begin, names};
}

// A field can't have the name of its record: Rank's own rank is VarRank.
std::string JsonName(const std::string& name, const std::string& record) {
    std::string key = name == "Var" + record ? record : name;
    key[0] = g_ascii_tolower(key[0]);
    return key;
}

const Json* Find(const Json& object, const std::string& name) {
    auto found = object.find(name);
    for (auto it = object.begin(); found == object.end() && it != object.end(); ++it)
        if (g_ascii_strcasecmp(it.key().c_str(), name.c_str()) == 0) found = it;
    return found == object.end() || found->is_null() ? nullptr : &*found;
}

int64_t ReadNumber(const Json& json, int64_t least, int64_t most) {
    if (!json.is_number_integer()) Fail("this is no whole number");
    bool isHuge = json.is_number_unsigned() && json.get<uint64_t>() > uint64_t(INT64_MAX);
    if (isHuge || json.get<int64_t>() < least || json.get<int64_t>() > most) Fail("this number is too large");
    return json.get<int64_t>();
}

std::string Spell(const std::string& word, const char* spelled) {
    while (*spelled) {
        std::string with = NextName(spelled), without = with;
        std::erase(without, '_');
        if (without == word) return with;
    }
    return word;
}
}
