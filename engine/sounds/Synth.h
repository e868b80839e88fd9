// Sounds made of arithmetic. Every step gives samples for the whole length of the sound, so a sound reads like a formula:
//
//     Sine(Glide({{0, 400}, {0.07, 1100}})) * Fall(0.1)
//
// A number stands wherever a wave can. Times are seconds, pitches are hertz.
#pragma once
#include <cmath>
#include <string_view>
#include <vector>

namespace Synth {
constexpr int RATE = 44100;

class Wave {
public:
    std::vector<float> samples;
    Wave() : Wave(0) {}
    Wave(float value);                                // the same all the time
    Wave& Add(float start, const Wave& part);         // mixed in from there on; what reaches beyond the end is lost
};
Wave operator+(Wave a, const Wave& b);
Wave operator-(Wave a, const Wave& b);
Wave operator*(Wave a, const Wave& b);

inline Wave At(float start, const Wave& part) { return Wave().Add(start, part); }

// What `make` gives is only this long, to be added somewhere.
class Span {
public:
    explicit Span(float seconds);
    ~Span();
private:
    size_t _before;
};
template <class Make> Wave Part(float seconds, Make make) {
    Span span(seconds);
    return make();
}
float Length();                                       // of the sound, or part, that is being made

// Chance, the same in every run; each take of a sound gets its own.
void Seed(unsigned seed);
float Between(float low, float high);
float TakeSpeed();                                    // recordings are a bit higher or lower in each take

// Values that change.
struct Point { double time, value; };
Wave Glide(const std::vector<Point>& points);         // pitches: even to the ear, without corners
Wave Ramp(const std::vector<Point>& points);         // anything else: straight lines
Wave Fall(float seconds);                             // from 1 to silence after this time, as things ring out
Wave Swell(float rise, float fall);                   // in and out, softly; full in between
Wave Vibrato(float perSecond, float depth);           // around 1
Wave Drift(float perSecond);                          // wanders between -1 and 1

// Sources.
Wave Sine(const Wave& pitch);
Wave Triangle(const Wave& pitch);
Wave Saw(const Wave& pitch);
Wave Pulse(const Wave& pitch, float width = 0.5f);
Wave Noise();
Wave Crackle(const Wave& perSecond);                  // single clicks by chance, weak ones more often
struct Partial { double ratio, loudness, seconds; };
Wave Strike(float pitch, const std::vector<Partial>& partials);   // wood, glass, metal: tones that ring out one by one
Wave Pluck(float pitch, float seconds, float softness = 0.5f);    // a string
Wave Throat(const Wave& pitch, float breath = 0.04f);  // what a throat gives; Mouth makes it speak
// What somebody has recorded, from there on; speed 2 is twice as fast and high. tools/recordings finds the names in these files.
Wave Recorded(const char* name, float from = 0, float speed = 1);

// Changes of a sound.
Wave Low(const Wave& in, const Wave& cutoff, float ring = 0.7f);
Wave High(const Wave& in, const Wave& cutoff, float ring = 0.7f);
Wave Band(const Wave& in, const Wave& middle, float ring = 2);
// Says the vowels one after the other, "iau" is a meow, "m" a closed mouth. Size 1 is a man, 1.2 a woman, 1.5 a child.
Wave Mouth(const Wave& in, std::string_view vowels, float size = 1);
Wave Drive(const Wave& in, float strength);           // rougher and fuller
Wave Room(const Wave& in, float seconds, float amount);  // echoes of a room, which need time at the sound's end
}
