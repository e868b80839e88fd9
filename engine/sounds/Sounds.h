// The sounds of the game. Each has a name, a length and a formula; Between(…) in a formula makes every take a bit different.
// A recording is a part of a formula like any other: Recorded("lion") * Swell(0.1, 0.3).
// A new one is a new row in Animals, Machines, Music, Nature, People or Things.cpp. To hear them all:
//
//     SOUNDS=folder build/bulbs-tests --gtest_filter=Sounds.AreSound
#pragma once
#include <map>
#include <cmath>
#include <string>
#include <vector>

#include "engine/sounds/Synth.h"

struct SoundKind {
    std::string name;
    float seconds;                           // of one take, or of one round of a loop
    float volume;                            // beside the others; all are made equally loud before
    Synth::Wave (*make)();
    int takes = 3;
    bool loops = false;
    bool ringsOver = false;                  // what still rings at a round's end is heard in the next one

    std::vector<int16_t> Render(int take) const;

    static const std::map<std::string, SoundKind>& All();
    static bool AddOnce(std::vector<SoundKind> kinds);
    static bool AddMelodies(std::vector<SoundKind> kinds);  // once, and the same each time
    static bool AddLoops(std::vector<SoundKind> kinds);     // noises that go on until they are stopped
    static bool AddTunes(std::vector<SoundKind> kinds);     // and music that does
};

// What several rooms of the house sound like.
namespace Synth {
inline Wave Thump(float from, float to, float seconds) { return Sine(Glide({{0, from}, {seconds / 2, to}})) * Fall(seconds); }
inline Wave Puff(const Wave& pitch, float seconds) { return Band(Noise(), pitch, 1.2) * Fall(seconds); }

// A throat and a mouth together: a tune, sung in vowels.
inline Wave Speak(const std::vector<Point>& tune, std::string_view vowels, float size, float breath = 0.04) {
    float end = Length();
    return Mouth(Throat(Glide(tune) * Vibrato(5.5, 0.012), breath), vowels, size) * Swell(end * 0.12, end * 0.3);
}

// A voice that rattles so many times a second.
inline Wave Rasp(float perSecond) { return Low(Pulse(perSecond * (Drift(30) * 0.1 + 1)), 600) * 0.35 + 0.65; }

// The same a few times, each a bit earlier or later than the beat.
template <class Make> Wave Row(int count, float start, float every, float seconds, Make make) {
    Wave all;
    for (int i = 0; i < count; ++i) all.Add(start + every * (float(i) + (i ? Between(-0.1, 0.1) : 0)), Part(seconds, make));
    return all;
}

// Many small pieces that become fewer and weaker.
template <class Make> Wave Scatter(int count, float over, float seconds, Make make) {
    Wave all;
    for (int i = 0; i < count; ++i) {
        float when = Between(0, 1);
        all.Add(when * when * over, Part(seconds, make) * Between(0.3, 1) * (1 - when * 0.7));
    }
    return all;
}
}
