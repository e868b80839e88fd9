#include "engine/Log.h"

#include <algorithm>
#include <atomic>
#include <cctype>
#include <cstdio>
#include <mutex>
#include <string_view>

namespace Log {
bool isInfoOn = true;
static std::atomic<int> s_errors = 0;
static std::mutex s_lock;
static std::function<void(LogLevel, const std::string&)> s_listener;

// A word of letters and digits mixed by chance, like a token or the id of a device; "c_complete_level_0007" is none.
static bool IsSecret(std::string_view word) {
    auto kind = [](char c) { return std::isdigit(c) ? 0 : std::isupper(c) ? 1 : 2; };
    size_t changes = 0;
    for (size_t i = 1; i < word.size(); ++i) changes += kind(word[i]) != kind(word[i - 1]);
    return word.size() >= 20 && changes * 4 >= word.size() && std::count_if(word.begin(), word.end(), isdigit) > 1;
}

// Servers and errors say what they like. A long line is cut, a line break begins no new message, and of a secret only the
// first letters are told.
static std::string Discreet(const std::string& text) {
    constexpr size_t LONGEST = 400;
    constexpr char IN_WORDS[] = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_.";
    size_t end = std::min(text.size(), LONGEST);
    while (end < text.size() && (text[end] & 0xC0) == 0x80) --end;  // no letter is cut in two
    std::string told;
    for (size_t at = 0; at < end;) {
        size_t length = std::min(text.find_first_not_of(IN_WORDS, at), end) - at;
        std::string_view word(text.data() + at, std::max<size_t>(length, 1));
        if (IsSecret(word)) told.append(word.substr(0, 4)).append("…");
        else if (word == "\n") told += "\n    ";
        else if (static_cast<unsigned char>(word[0]) < ' ' || word[0] == 127) told += ' ';
        else told += word;
        at += word.size();
    }
    return end < text.size() ? told + "…" : told;
}

void Write(LogLevel level, const std::string& whole) {
    std::string text = Discreet(whole);
    if (level == LogLevel::Error) ++s_errors;
    std::lock_guard guard(s_lock);
    static const char* const WORDS[] = {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%s\n", WORDS[int(level)], text.c_str());
    if (s_listener) s_listener(level, text);
}

int ErrorCount() { return s_errors; }

void Listen(std::function<void(LogLevel, const std::string&)> listener) {
    std::lock_guard guard(s_lock);
    s_listener = std::move(listener);
}
}
