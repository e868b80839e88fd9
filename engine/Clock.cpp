/*
 * Reads the wall clock and the boot clock in whole milliseconds, each moved ahead by the same
 * shared shift.
 */
#include "engine/Clock.h"

#include <time.h>

using namespace std::chrono;

UtcTime Clock::Now() { return floor<milliseconds>(system_clock::now()) + shift.load(); }

milliseconds Clock::SinceBoot() {
    timespec time;
    clock_gettime(CLOCK_BOOTTIME, &time);        // counts the machine's sleep too
    return duration_cast<milliseconds>(seconds(time.tv_sec) + nanoseconds(time.tv_nsec)) + shift.load();
}
