#include "engine/Log.h"

#include <atomic>
#include <cstdio>
#include <mutex>

namespace Log {
bool isInfoOn = true;
static std::atomic<int> s_errors = 0;
static std::mutex s_lock;
static std::function<void(LogLevel, const std::string&)> s_listener;

void Write(LogLevel level, const std::string& text) {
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
