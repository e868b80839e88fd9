// Times as they are stored: texts that are the same on every machine and in every language.
#pragma once
#include <optional>
#include <string>

#include "engine/Clock.h"

namespace TimeText {
using Span = std::chrono::milliseconds;
std::string Of(UtcTime time);                              // "12/31/2025 23:05:09", in whole seconds
std::string Of(Span span);                                 // "02:00:00", "1.02:00:00", "-00:00:00.5000000"
std::optional<UtcTime> ReadTime(const std::string& text);  // nothing for what the others would not have written
std::optional<Span> ReadSpan(const std::string& text);
}
