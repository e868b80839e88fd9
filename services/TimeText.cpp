/*
 * Turns times and spans into fixed texts and back. The readers parse loosely with sscanf, then
 * write the value again with Of and accept it only if the same text comes out, so a change to Of
 * also changes which stored texts can be read.
 */
#include "services/TimeText.h"

#include <cstdio>

using namespace std::chrono;

template <class... Numbers> static std::string Print(const char* format, Numbers... numbers) {
    char text[64];
    std::snprintf(text, sizeof text, format, numbers...);
    return text;
}

std::string TimeText::Of(UtcTime time) {
    auto day = floor<days>(time);
    year_month_day date(day);
    hh_mm_ss clock(floor<seconds>(time - day));
    return Print("%02u/%02u/%04d %02d:%02d:%02d", unsigned(date.month()), unsigned(date.day()), int(date.year()), int(clock.hours().count()),
                 int(clock.minutes().count()), int(clock.seconds().count()));
}

std::string TimeText::Of(Span span) {
    auto whole = floor<days>(abs(span));
    hh_mm_ss clock(abs(span) - whole);
    std::string text = span < Span(0) ? "-" : "";
    if (whole.count()) text += std::to_string(whole.count()) + ".";
    text += Print("%02d:%02d:%02d", int(clock.hours().count()), int(clock.minutes().count()), int(clock.seconds().count()));
    if (clock.subseconds().count()) text += Print(".%03d0000", int(clock.subseconds().count()));
    return text;
}

std::optional<UtcTime> TimeText::ReadTime(const std::string& text) {
    unsigned month, day;
    int year, hour, minute, second;
    if (std::sscanf(text.c_str(), "%2u/%2u/%4d %2d:%2d:%2d", &month, &day, &year, &hour, &minute, &second) != 6) return {};
    UtcTime time = sys_days(std::chrono::year(year) / int(month) / int(day)) + hours(hour) + minutes(minute) + seconds(second);
    // Dates that overflow are caught here: 02/30/2025 becomes March 2 and is written as
    // 03/02/2025, which is not the text that came in.
    return Of(time) == text ? std::optional(time) : std::nullopt;
}

std::optional<TimeText::Span> TimeText::ReadSpan(const std::string& text) {
    int whole = 0, hour, minute, second, thousandths = 0;
    const char* rest = text.c_str() + text.starts_with('-');
    // A dot before the first colon ends the days; in 00:00:00.5000000 it comes later and begins
    // the fraction.
    if (text.find('.') < text.find(':')) {
        int length = 0;
        std::sscanf(rest, "%8d.%n", &whole, &length);
        rest += length;
    }
    // %3d takes three of the seven digits of the fraction; the comparison at the end refuses a
    // text whose other four are not zeros.
    if (std::sscanf(rest, "%2d:%2d:%2d.%3d", &hour, &minute, &second, &thousandths) < 3) return {};
    Span span = days(whole) + hours(hour) + minutes(minute) + seconds(second) + Span(thousandths);
    if (text.starts_with('-')) span = -span;
    return Of(span) == text ? std::optional(span) : std::nullopt;
}
