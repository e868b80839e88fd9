// Counts the seconds that somebody has played since the game was first opened. Pauses in a popup count; time in which the
// game is put away does not.
#pragma once

namespace DravikTimer {
void Init();                                     // once, when the game starts; counts nothing yet
void StartTimer();
void StopTimer();
int SecondsPast();
bool IsPaused();
void SetPaused(bool isPaused);
}
