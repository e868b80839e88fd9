/*
 * Counts down by game time while active, tells onUpdate what is left in each running frame and
 * calls onTimeUp once at the end.
 */
#include "puzzle/Timer.h"

COMPONENT(TimerBehaviour)

void TimerBehaviour::StartTimer(float seconds, std::function<void()> onTimeUp, bool resume, std::function<void(float)> onUpdate) {
    if (seconds <= 0) return;
    // With 3 seconds left, resuming with 10 goes on from 3; a countdown that has run out starts at
    // 10.
    if (!resume || _left <= 0) _left = seconds;
    _onTimeUp = std::move(onTimeUp);
    _onUpdate = std::move(onUpdate);
    _isRunning = true;
}

void TimerBehaviour::StopTimer() {
    _isRunning = false;
    _onTimeUp = {};
    _onUpdate = {};
}

void TimerBehaviour::OnFrame() {
    if (!isActive || !_isRunning) return;
    _left -= Time::delta;
    if (auto onUpdate = _onUpdate) onUpdate(_left);   // a copy, since it may stop or restart the timer
    if (!_isRunning || _left > 0) return;
    // Taken out before StopTimer empties it, and called last, so it can start the next countdown.
    auto onTimeUp = std::move(_onTimeUp);
    StopTimer();
    if (onTimeUp) onTimeUp();
}
