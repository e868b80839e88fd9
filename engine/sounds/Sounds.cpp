/*
 * Keeps the table of named sounds and turns one take of a sound into 16-bit samples. Static
 * initialisers fill the table through the Add functions. Render seeds chance, runs the formula,
 * lays a loop's ends together and only then measures the wave, so its loudness is that of what
 * will be heard.
 */
#include "engine/sounds/Sounds.h"

#include <algorithm>
#include <cmath>

using namespace Synth;

static std::map<std::string, SoundKind>& Table() {
    static auto* table = new std::map<std::string, SoundKind>;  // outlives the threads that render from it
    return *table;
}
const std::map<std::string, SoundKind>& SoundKind::All() { return Table(); }

static bool Add(std::vector<SoundKind>& kinds, int takes, bool loops, bool ringsOver) {
    for (SoundKind& kind : kinds) {
        kind.takes = takes;
        kind.loops = loops;
        kind.ringsOver = ringsOver;
        // The first sound of a name stays; emplace ignores a later one.
        Table().emplace(kind.name, kind);
    }
    return true;
}
bool SoundKind::AddOnce(std::vector<SoundKind> kinds) { return Add(kinds, 3, false, false); }
bool SoundKind::AddMelodies(std::vector<SoundKind> kinds) { return Add(kinds, 1, false, false); }
bool SoundKind::AddLoops(std::vector<SoundKind> kinds) { return Add(kinds, 1, true, false); }
bool SoundKind::AddTunes(std::vector<SoundKind> kinds) { return Add(kinds, 1, true, true); }

// The loudest fifth of a second, as an ear hears it: little of the deep, more of what is bright.
static float Loudness(const Wave& wave) {
    Wave heard = High(wave, 90, 0.6);
    heard = heard + High(heard, 1700) * 0.6;
    constexpr size_t WINDOW = RATE / 5;
    double sum = 0, loudest = 0;
    for (size_t i = 0; i < heard.samples.size(); ++i) {
        sum += heard.samples[i] * heard.samples[i];
        // A sound shorter than the window is still divided by all 8820 samples: a steady tone of
        // 0.1 s counts as 0.71 of its strength.
        if (i >= WINDOW) sum -= heard.samples[i - WINDOW] * heard.samples[i - WINDOW];
        loudest = std::max(loudest, sum);
    }
    return float(std::sqrt(loudest / WINDOW));
}

// Lays what comes after the end of a round over its beginning.
static void CloseRound(Wave& wave, size_t length, bool ringsOver) {
    size_t rest = wave.samples.size() - length;
    // Square roots keep the power of a noise even while it fades over. Sample 0 becomes the one
    // that followed the end, so the seam has no jump.
    for (size_t i = 0; i < rest; ++i) {
        float t = ringsOver ? 1 : float(i) / float(rest);
        wave.samples[i] = wave.samples[i] * std::sqrt(t) + wave.samples[length + i] * (ringsOver ? 1 : std::sqrt(1 - t));
    }
    wave.samples.resize(length);
}

std::vector<int16_t> SoundKind::Render(int take) const {
    constexpr float LOUD = 0.2f, PEAK = 0.85f;
    Seed(unsigned(take + 1));
    auto length = size_t(seconds * RATE);
    Wave wave = Part(loops ? seconds + (ringsOver ? 2 : 0.1) : seconds, [&] {
        // Nothing below what a phone can play, and nothing that hurts.
        return Low(High(make(), 40), 7500, 0.6);
    });
    if (loops) CloseRound(wave, length, ringsOver);
    // Loudness filters at the current length, which has to be that of the finished wave.
    Span span(seconds);
    float strength = LOUD / std::max(Loudness(wave), 1e-6f), peak = 0;
    for (float sample : wave.samples) peak = std::max(peak, std::abs(sample));
    // The stricter limit wins: loudness 0.1 asks for 2, but a peak of 0.6 allows only 1.42.
    strength = std::min(strength, PEAK / std::max(peak, 1e-6f)) * volume;

    std::vector<int16_t> result(length);
    for (size_t i = 0; i < length; ++i) {
        // About 1 ms in and 9 ms out keep the ends from clicking; a loop's ends meet already.
        float edge = loops ? 1 : std::min({1.0f, float(i) / 40, float(length - 1 - i) / 400});
        result[i] = int16_t(std::lround(wave.samples[i] * strength * edge * 32767));
    }
    return result;
}
