// One line per message, on the error stream. Information can be silenced, warnings and errors never.
#pragma once
#include <functional>
#include <sstream>
#include <string>

enum class LogLevel { Info, Warning, Error };

namespace Log {
void Write(LogLevel level, const std::string& text);  // from any thread
extern bool isInfoOn;
int ErrorCount();                                     // since the start; tests and ./level read it
// Hears every line that is written too; returns to the old listener when given none.
void Listen(std::function<void(LogLevel, const std::string&)> listener);

template <class... Parts> std::string Join(const Parts&... parts) {
    std::ostringstream line;
    (line << ... << parts);
    return line.str();
}
template <class... Parts> void Info(const Parts&... parts) { if (isInfoOn) Write(LogLevel::Info, Join(parts...)); }
template <class... Parts> void Warning(const Parts&... parts) { Write(LogLevel::Warning, Join(parts...)); }
template <class... Parts> void Error(const Parts&... parts) { Write(LogLevel::Error, Join(parts...)); }
}
