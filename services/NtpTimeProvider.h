// The time by which days are counted: a time server's, which goes on while the machine sleeps and can't be turned back,
// or the machine's clock until the server has answered.
//
//     NtpTimeProvider::Init();                            // once, when the game starts
//     NtpTimeProvider::OnDateSynchronized += [] { … };    // at once, when the time is known already
//     if (!co_await NtpTimeProvider::TrySynchronizeOnceAsync()) co_return;  // no answer: today's level stays closed
#pragma once
#include <chrono>
#include <ctime>
#include <optional>

#include "engine/Clock.h"
#include "engine/Event.h"
#include "engine/Task.h"

namespace NtpTimeProvider {
void Init();                                               // goes on trying until somebody answers
void Stop();

UtcTime UtcNow();
inline UtcTime Today() { return std::chrono::floor<std::chrono::days>(UtcNow()); }
std::tm Now();                                             // what a clock on the wall would show

bool IsDateSynchronized();
extern Moment OnDateSynchronized;
// True at once when the time is known, else after one more question that was answered.
Task<bool> TrySynchronizeOnceAsync();
// Asks once, and changes nothing.
Task<std::optional<UtcTime>> RequestNetworkTimeAsync();
}
