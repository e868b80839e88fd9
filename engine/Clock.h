// The machine's clock. Nobody else reads it, so that the whole game can live at another time.
#pragma once
#include <atomic>
#include <chrono>

using UtcTime = std::chrono::sys_time<std::chrono::milliseconds>;

namespace Clock {
UtcTime Now();                                   // whoever owns the machine can turn it back
inline std::time_t Seconds() { return std::chrono::system_clock::to_time_t(Now()); }  // since 1970
std::chrono::milliseconds SinceBoot();           // nobody can turn it back, and it goes on while the machine sleeps
// How far both are ahead of the machine's: `clockShift` of settings.yaml, or what a test wants to live through.
inline std::atomic<std::chrono::milliseconds> shift{};
}
