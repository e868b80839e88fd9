/*
 * Computes whole waves, sample by sample, from sources, curves and filters that formulas put
 * together. The length of a new wave is not passed along but taken from a setting of the thread,
 * which Span changes and puts back; the chance that Between draws from belongs to the thread, too.
 * So Seed comes before a formula, and a Span has to be alive while its waves are made. Nearly all
 * functions go through Fill, which asks for the samples in order.
 */
#include "engine/sounds/Synth.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <random>

#include "engine/Math.h"

namespace Synth {
static thread_local size_t s_length = RATE;
static thread_local std::minstd_rand s_chance;
static thread_local float s_takeSpeed = 1;
constexpr size_t STEP = 16;                           // filters follow their moving pitches in steps of this many samples

Wave::Wave(float value) : samples(s_length, value) {}

Wave& Wave::Add(float start, const Wave& part) {
    // A start below 0 counts as 0, and this wave keeps its length: a part at 0.1 s begins at
    // sample 4410.
    auto first = size_t(std::max(start, 0.0f) * RATE);
    for (size_t i = 0; i < part.samples.size() && first + i < samples.size(); ++i) samples[first + i] += part.samples[i];
    return *this;
}

Wave operator+(Wave a, const Wave& b) { return std::move(a.Add(0, b)); }
Wave operator-(Wave a, const Wave& b) { return std::move(a) + b * -1; }
Wave operator*(Wave a, const Wave& b) {
    // Past its end the second wave counts as silence, so the product is silent there, while a sum
    // would leave the first as it is.
    for (size_t i = 0; i < a.samples.size(); ++i) a.samples[i] *= i < b.samples.size() ? b.samples[i] : 0;
    return a;
}

// Spans nest: each remembers the length around it, so they have to end in reverse order, as scopes
// do.
Span::Span(float seconds) : _before(s_length) { s_length = size_t(seconds * RATE); }
Span::~Span() { s_length = _before; }
float Length() { return float(s_length) / RATE; }

// Far apart, or else all takes would begin with the lowest of their chances.
void Seed(unsigned seed) {
    s_chance.seed(seed * 862774144u);
    // Seeds 1, 2 and 3 give the speeds 1, 1.03 and 0.97, so the first take plays as recorded.
    s_takeSpeed = 0.97f + 0.03f * float(seed % 3);
}
float TakeSpeed() { return s_takeSpeed; }
// Each call moves the thread's chance on, so one more draw in a formula changes all that are drawn
// after it in that take.
float Between(float low, float high) { return std::uniform_real_distribution(low, high)(s_chance); }

// Fills a wave from a function of the sample's number.
template <class Make> static Wave Fill(Make make) {
    Wave wave;
    // Strictly from first to last: the functions given here carry phases, echoes and filter states
    // from one sample to the next.
    for (size_t i = 0; i < wave.samples.size(); ++i) wave.samples[i] = make(i);
    return wave;
}

template <class Blend> static Wave Through(const std::vector<Point>& points, Blend blend) {
    // Only moves forward, so the points have to be in order of time, and there has to be at least
    // one. Before the first and after the last their values hold. Of two points at the same time
    // the later one counts at once, which makes a jump without a division by zero.
    size_t next = 0;
    return Fill([&](size_t i) {
        double time = double(i) / RATE;
        while (next < points.size() && points[next].time <= time) ++next;
        if (next == 0) return float(points.front().value);
        if (next == points.size()) return float(points.back().value);
        auto &a = points[next - 1], &b = points[next];
        return float(blend(a.value, b.value, (time - a.time) / (b.time - a.time)));
    });
}

Wave Glide(const std::vector<Point>& points) {
    // Equal times give equal ratios: halfway from 400 to 1600 is 800, not 1000. No value may be 0,
    // as the next one is divided by it.
    return Through(points, [](double a, double b, double t) { return a * std::pow(b / a, t * t * (3 - 2 * t)); });
}
Wave Ramp(const std::vector<Point>& points) {
    return Through(points, [](double a, double b, double t) { return a + (b - a) * t; });
}

Wave Fall(float seconds) {
    // exp(-6.9) is about a thousandth, which is what is left after the given seconds. The rest
    // goes on shrinking and never jumps to 0.
    float value = 1, less = std::exp(-6.9f / (seconds * RATE));
    return Fill([&](size_t) { return value *= less; });
}

Wave Swell(float rise, float fall) {
    float end = Length();
    return Fill([=](size_t i) {
        float time = float(i) / RATE;
        // When rise and fall together are longer than the sound, it never gets full: 0.3 and 0.3
        // in 0.3 s reach only 0.5. The rise has to be above 0, since the first sample divides 0 by
        // it.
        float value = std::clamp(std::min(time / rise, (end - time) / fall), 0.0f, 1.0f);
        return value * value * (3 - 2 * value);
    });
}

Wave Vibrato(float perSecond, float depth) { return Sine(perSecond) * depth + 1; }

Wave Drift(float perSecond) {
    float from = Between(-1, 1), to = Between(-1, 1), at = 0;
    return Fill([&](size_t) {
        // The remainder is kept, so the pace stays exact; each new stretch begins where the last
        // one ended.
        if ((at += perSecond / RATE) >= 1) at -= 1, from = to, to = Between(-1, 1);
        return Lerp(from, to, at * at * (3 - 2 * at));
    });
}

// Sources. A phase runs from 0 to 1 in each swing.
template <class Make> static Wave Swing(const Wave& pitch, Make make) {
    float phase = 0;
    return Fill([&](size_t i) {
        float step = pitch.samples[i] / RATE, now = phase;
        // Adding up steps, rather than multiplying time by pitch, lets the pitch change without a
        // jump in the wave. At 441 Hz a step is 0.01, so a swing takes 100 samples.
        phase += step;
        phase -= std::floor(phase);
        return make(now, step);
    });
}

// Rounds off the jump of an edge at phase 0, which would sound like glass otherwise.
static float Edge(float phase, float step) {
    // Only one step on either side of the edge is bent. A saw at phase 0 would be -1; this gives
    // -1 as well, and their difference is 0, the middle of the jump. At pitch 0 neither case
    // applies and nothing is divided.
    if (phase < step) return -(phase / step - 1) * (phase / step - 1);
    if (phase > 1 - step) return ((phase - 1) / step + 1) * ((phase - 1) / step + 1);
    return 0;
}

Wave Sine(const Wave& pitch) {
    return Swing(pitch, [](float phase, float) { return std::sin(2 * PI * phase); });
}
Wave Triangle(const Wave& pitch) {
    return Swing(pitch, [](float phase, float) { return 1 - 4 * std::abs(phase - 0.5f); });
}
Wave Saw(const Wave& pitch) {
    return Swing(pitch, [](float phase, float step) { return 2 * phase - 1 - Edge(phase, step); });
}
Wave Pulse(const Wave& pitch, float width) {
    return Swing(pitch, [=](float phase, float step) {
        // The phase counted from the second edge, brought back into 0 to 1. That edge goes down,
        // so its rounding is subtracted. The last term centres the wave: at width 0.25 it swings
        // between 1.5 and -0.5, which is 0 on average.
        float other = phase - width + (phase < width ? 1.0f : 0.0f);
        return (phase < width ? 1.0f : -1.0f) + Edge(phase, step) - Edge(other, step) + 1 - 2 * width;
    });
}

Wave Noise() {
    return Fill([](size_t) { return Between(-1, 1); });
}

Wave Crackle(const Wave& perSecond) {
    return Fill([&](size_t i) {
        // The chance for each sample: 2205 a second means one sample in 20.
        if (Between(0, 1) > perSecond.samples[i] / RATE) return 0.0f;
        float strength = Between(-1, 1);
        return strength * strength * strength;
    });
}

Wave Strike(float pitch, const std::vector<Partial>& partials) {
    Wave all;
    // Tones from 17640 Hz up are left out; close to half the rate they could fold back as false
    // ones.
    for (auto& partial : partials)
        if (pitch * partial.ratio < RATE * 0.4)
            all = all + Sine(float(pitch * partial.ratio)) * Fall(float(partial.seconds)) * float(partial.loudness);
    return all;
}

Wave Pluck(float pitch, float seconds, float softness) {
    // The half sample is what the averaging below adds to the delay. At pitch 100 the round is
    // 440.5 samples: 440 whole ones and a rest of 0.5, read between two neighbours. Over 0.6 s
    // that makes 60 rounds, each keeping 0.89, down to a thousandth.
    float period = RATE / pitch - 0.5f;
    auto size = size_t(period);
    float rest = period - float(size), keep = std::pow(0.001f, 1 / (pitch * seconds));
    std::vector<float> string(size + 1);
    float soft = 0;
    for (float& sample : string) sample = soft = Lerp(Between(-1, 1), soft, softness);
    size_t at = 0;
    float before = 0;
    return Fill([&](size_t) {
        // The oldest sample is read before its place is overwritten. Averaging with the one before
        // dulls the string a little more in each round, as a real one loses its bright tones
        // first.
        float now = Lerp(string[(at + 1) % string.size()], string[at], rest);
        string[at] = keep * 0.5f * (now + before);
        at = (at + 1) % string.size();
        before = now;
        return now;
    });
}

Wave Throat(const Wave& pitch, float breath) {
    return Low(Saw(pitch * (Drift(30) * 0.008f + 1)), 5000, 0.5f) + Noise() * breath;
}

// Changes of a sound. One filter gives all three: what lies below, around and above its pitch.
template <class Choose> static Wave Filter(const Wave& in, const Wave& pitch, float ring, Choose choose) {
    float g = 0, k = 1 / ring, a = 0, low = 0, band = 0;
    return Fill([&](size_t i) {
        // The tangent is costly, so it is renewed every 16 samples only. The clamp keeps it
        // finite, between about 22 and 19845 Hz.
        if (i % STEP == 0) {
            g = std::tan(PI * std::clamp(pitch.samples[i] / RATE, 0.0005f, 0.45f));
            a = 1 / (1 + g * (g + k));
        }
        float x = i < in.samples.size() ? in.samples[i] : 0;
        float middle = a * (band + g * (x - low)), under = low + g * middle;
        band = 2 * middle - band;
        low = 2 * under - low;
        // The three parts add up to the input. The middle is scaled by k so that a tone right at
        // the pitch passes at its own strength, however narrow the ring makes the band.
        return choose(under, k * middle, x - k * middle - under);
    });
}
Wave Low(const Wave& in, const Wave& cutoff, float ring) {
    return Filter(in, cutoff, ring, [](float low, float, float) { return low; });
}
Wave High(const Wave& in, const Wave& cutoff, float ring) {
    return Filter(in, cutoff, ring, [](float, float, float high) { return high; });
}
Wave Band(const Wave& in, const Wave& middle, float ring) {
    return Filter(in, middle, ring, [](float, float band, float) { return band; });
}

// The resonances of a man's mouth.
static std::array<float, 5> Formants(char vowel) {
    switch (vowel) {
        case 'a': return {730, 1090, 2440, 3400, 4500};
        case 'e': return {530, 1840, 2480, 3500, 4500};
        case 'i': return {280, 2250, 3000, 3600, 4500};
        case 'o': return {500, 850, 2410, 3300, 4500};
        case 'u': return {310, 870, 2240, 3200, 4500};
        case 'm': return {250, 1100, 2100, 3000, 4000};
        // Any other letter gives a neutral mouth.
        default: return {500, 1450, 2450, 3400, 4500};
    }
}

Wave Mouth(const Wave& in, std::string_view vowels, float size) {
    constexpr std::array<float, 5> WIDTHS = {70, 90, 140, 250, 300};
    Wave out = in;
    for (size_t formant = 0; formant < WIDTHS.size(); ++formant) {
        std::vector<Point> way;
        // Each vowel stands in the middle of its share: "iau" in 0.6 s has its points at 0.1, 0.3
        // and 0.5. At least one vowel is needed.
        float part = Length() / float(vowels.size());
        for (size_t i = 0; i < vowels.size(); ++i)
            way.push_back({part * (float(i) + 0.5f), Formants(vowels[i])[formant] * size});
        Wave pitch = Glide(way);
        // Turns a width in hertz into how much of the ringing is left after each sample; it has to
        // stay below 1, or the filter would grow without end.
        float spread = std::exp(-PI * WIDTHS[formant] * size / RATE);
        float a = 0, b = 0, c = -spread * spread, last = 0, before = 0;
        for (size_t i = 0; i < out.samples.size(); ++i) {
            if (i % STEP == 0) {
                b = 2 * spread * std::cos(2 * PI * std::min(pitch.samples[i], RATE * 0.45f) / RATE);
                // Makes the gain 1 for the lowest tones, so five filters in a row do not blow up
                // the base of the voice.
                a = 1 - b - c;
            }
            float now = a * out.samples[i] + b * last + c * before;
            before = last;
            last = now;
            out.samples[i] = now;
        }
    }
    return out + High(out, 2200);                     // nearer, as if the mouth were turned to us
}

Wave Drive(const Wave& in, float strength) {
    // Bends all into -1 to 1: at strength 2, 0.5 becomes 0.76 and 2 almost 1.
    return Fill([&](size_t i) { return std::tanh(in.samples[i] * strength); });
}

// Four echoes that feed each other, each a little duller than the last.
Wave Room(const Wave& in, float seconds, float amount) {
    // Primes, so the echoes, 30 to 58 ms long, seldom fall together and do not hum at one pitch.
    constexpr std::array<size_t, 4> DELAYS = {1327, 1733, 2131, 2539};
    std::array<std::vector<float>, 4> lines;
    std::array<float, 4> dull{}, keep{};
    for (size_t line = 0; line < 4; ++line) {
        lines[line].resize(DELAYS[line]);
        // What one pass keeps, so that every line falls to a thousandth in the same time although
        // a short one goes round more often.
        keep[line] = std::pow(0.001f, float(DELAYS[line]) / RATE / seconds);
    }
    return Fill([&](size_t i) {
        float sum = 0, out = 0;
        std::array<float, 4> heard;
        for (size_t line = 0; line < 4; ++line) {
            heard[line] = dull[line] = Lerp(lines[line][i % DELAYS[line]], dull[line], 0.35f);
            sum += heard[line];
            out += line % 2 ? -heard[line] : heard[line];
        }
        // Taking off half the sum mixes the lines without adding power: 1, 0, 0, 0 becomes 0.5,
        // -0.5, -0.5, -0.5, whose squares still add up to 1. So only keep and the dulling let the
        // echoes die.
        for (size_t line = 0; line < 4; ++line)
            lines[line][i % DELAYS[line]] = in.samples[i] + (heard[line] - sum / 2) * keep[line];
        return in.samples[i] + out * amount * 0.4f;
    });
}
}
