// How long the current level has been played, and what was spent in it.
#pragma once

namespace LevelParametersCalculator {
void OnLevelStarted();
void SettleDuration();           // the level ends now
float DurationInSeconds();       // of the level last finished, to the hundredth
int BulbSpent();                 // since the level started
}
