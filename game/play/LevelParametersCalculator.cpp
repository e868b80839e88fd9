/*
 * Measures the time and the bulbs spent between OnLevelStarted and the end of a level.
 */
#include "game/play/LevelParametersCalculator.h"

#include <cmath>

#include "engine/Task.h"
#include "game/shop/EconomyManager.h"

namespace LevelParametersCalculator {
static double s_initialTime = 0;
static float s_duration = 0;
static int s_bulbSpent = 0;

void OnLevelStarted() {
    // Static, so the listener is added once, at the first start. Bulbs gained are not subtracted
    // from those spent.
    static const auto listening = EconomyManager::OnBulbCountChanged += [](int before, int now) {
        if (now < before) s_bulbSpent += before - now;
    };
    s_initialTime = Time::now;
    s_bulbSpent = 0;
}

void SettleDuration() { s_duration = float(std::nearbyint((Time::now - s_initialTime) * 100) / 100); }
float DurationInSeconds() { return s_duration; }
int BulbSpent() { return s_bulbSpent; }
}
