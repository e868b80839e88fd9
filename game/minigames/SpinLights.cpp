/*
 * Switches the lamps of a ring by countdown. SetMode builds a lamp for each part and gives it its
 * first wait; OnFrame counts that down, flips the lamp and asks NextSpell for the next wait.
 */
#include "game/minigames/SpinLights.h"

COMPONENT(SpinLights)

void SpinLights::OnShown() {
    _lamps.clear();
    SetMode(defaultMode);
}

void SpinLights::SetMode(LightMode newMode) {
    _mode = newMode;
    std::vector<Lamp> before = std::exchange(_lamps, {});
    for (auto* part : object->Parts()) {
        size_t number = _lamps.size();
        bool wasOn = number < before.size() && before[number].isOn;
        // Each lamp starts a little after the one before: with 8 lamps and a round of 1 second,
        // number 3 waits 0.375 seconds.
        float wait = newMode == LightMode::Spin ? spinTotalDuration / float(object->Parts().size()) * float(number) : 0;
        _lamps.push_back({part->Get<Drawable>(), newMode == LightMode::On || (newMode == LightMode::Random && wasOn), wait});
    }
    OnFrame();
}

// How long it stays as it is now.
float SpinLights::NextSpell(const Lamp& lamp) const {
    switch (_mode) {
    case LightMode::Random: return lamp.isOn ? ::Random::Range(minOnDuration, maxOnDuration) : ::Random::Range(minOffDuration, maxOffDuration);
    case LightMode::Spin: return lamp.isOn ? spinOnDuration : spinTotalDuration - spinOnDuration;
    default: return lamp.isOn ? flashOnDuration : flashOffDuration;
    }
}

void SpinLights::OnFrame() {
    for (auto& lamp : _lamps) {
        // Off and On stand before the others in the enum and never flip. The loop catches up when
        // a slow frame outlasts several spells.
        if (_mode > LightMode::On)
            for (lamp.left -= Time::delta; lamp.left <= 0; lamp.left += NextSpell(lamp)) lamp.isOn = !lamp.isOn;
        lamp.lamp->color = lamp.isOn ? onColor : offColor;
    }
}
