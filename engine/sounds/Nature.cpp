// Water, weather, fire and magic.
#include "engine/sounds/Sounds.h"

using namespace Synth;

// Water is made of bubbles: short tones that rise as the bubble closes.
static Wave Bubble(float pitch) { return Sine(Glide({{0, pitch}, {Length(), pitch * 1.35}})) * Fall(Length()); }
// Gaps are drawn anew, so bubbles never fall into a beat: at 45 per second they lie between 0.3 /
// 45 = 0.007 and 1.7 / 45 = 0.038 seconds apart. perSecond must not be negative, or the time would
// walk backwards and the loop never end.
static Wave Bubbles(float perSecond, float low, float high) {
    Wave all;
    for (float at = 0; at < Length(); at += Between(0.3, 1.7) / perSecond) {
        // The power spreads pitches by ratio, not by difference: between 350 and 1500 a draw of
        // 0.5 gives about 725, not 925. So low must be above zero.
        float pitch = low * std::pow(high / low, Between(0, 1));
        // A higher bubble is shorter: twenty periods, so 0.02 seconds at 1000. Below about 222 the
        // cap of 0.09 takes over.
        all.Add(at, Part(std::min(20 / pitch, 0.09f), [&] { return Bubble(pitch); }) * Between(0.15, 1));
    }
    return all;
}
static Wave Sparkles(int count, float over, float low) {
    // Ratios of a major pentatonic scale, a little over an octave, so random picks go together.
    static const float STEPS[] = {1, 1.122, 1.26, 1.498, 1.682, 2, 2.245, 2.52};
    Wave all;
    for (int i = 0; i < count; ++i) {
        // The cast cuts off the fraction, so 7.99 gives 7, the last index. An upper bound above 8
        // could read past the table.
        float pitch = low * STEPS[size_t(Between(0, 7.99))];
        all.Add(over * float(i) / float(count), Part(0.5, [&] {
                                                    return Strike(pitch, {{1, 1, 0.4}, {2.76, 0.25, 0.15}});
                                                }) * Between(0.4, 1));
    }
    return all;
}

// Filling this static registers the kinds, with no call from elsewhere. Times inside a recipe must
// fit the first number of its entry: the ramp of the splash ends at 0.8 of its 0.85 seconds.
// Change the two together.
static bool s_added = SoundKind::AddOnce({
    {"splash", 0.85, 0.85, [] {
         // The impact comes first, the bubbles 0.08 seconds later, when the noise is already near
         // its brightest.
         return Band(Noise(), Glide({{0, 900}, {0.1, 1700}, {0.8, 900}}), 0.7) * Ramp({{0, 0}, {0.02, 1}, {0.2, 0.4}, {0.8, 0}}) *
                    0.6 +
                Thump(170, 80, 0.15) + At(0.08, Bubbles(45, 350, 1500) * Fall(0.8));
     }},
    {"spill", 0.9, 0.7, [] {
         // Unlike the splash it has no thump and takes 0.08 seconds instead of 0.02 to reach its
         // peak, so nothing seems to hit.
         return Band(Noise(), Glide({{0, 700}, {0.2, 1500}, {0.8, 600}}), 0.7) *
                    Ramp({{0, 0}, {0.08, 0.8}, {0.3, 0.5}, {0.85, 0}}) * 0.5 +
                Bubbles(70, 260, 1100) * Swell(0.1, 0.4);
     }},
    {"splat", 0.4, 0.8, [] {
         return Low(Noise(), Glide({{0, 2600}, {0.1, 500}})) * Fall(0.16) + Thump(210, 75, 0.12) +
                At(0.07, Bubbles(60, 300, 800) * Fall(0.25)) * 0.6;
     }},
    {"flush", 2.2, 0.6, [] { return Recorded("toilet") * Swell(0.02, 0.6); }},
    {"drip", 0.25, 0.6, [] {
         return Sine(Glide({{0, Between(680, 800)}, {0.03, 620}, {0.1, 1250}})) * Fall(0.2) + Puff(2500, 0.01) * 0.15;
     }},
    {"squirt", 0.45, 0.6, [] {
         return (Band(Noise(), Glide({{0, 900}, {0.1, Between(2000, 2400)}, {0.4, 1300}}), 1.5) + Bubbles(60, 700, 1800) * 0.5) *
                Swell(0.03, 0.2);
     }},
    {"bubble", 0.3, 0.8, [] {
         // The second, higher bubble starts at 0.12, just where the first one ends.
         return At(0, Part(0.12, [] { return Bubble(Between(330, 400)); })) +
                At(0.12, Part(0.1, [] { return Bubble(Between(480, 600)); }));
     }},
    {"fizz", 1.1, 0.5, [] {
         return High(Noise(), 2500) * Ramp({{0, 0}, {0.03, 1}, {0.2, 0.3}, {1, 0}}) * 0.5 + Thump(700, 350, 0.05) +
                Band(Crackle(Ramp({{0, 5000}, {1, 500}})), 3500, 0.8) * 2 * Swell(0.05, 0.6);
     }},
    {"thunder", 2.4, 1, [] { return Recorded("lightningbolt") * Swell(0.01, 1); }},
    {"fireworks", 1.4, 0.8, [] { return High(Recorded("fireworks", 0.05), 300) * Swell(0.002, 0.3); }},
    {"fizzle-out", 0.6, 0.5, [] {
         return Band(Noise(), Glide({{0, 3200}, {0.5, 1400}}), 0.8) * Ramp({{0, 0}, {0.01, 1}, {0.12, 0.35}, {0.6, 0}}) +
                Thump(300, 120, 0.06) * 0.5;
     }},
    {"ignite", 0.75, 0.7, [] {
         // The bright scratch is down to a tenth at 0.14 seconds, while the flame sets in at 0.12,
         // so no hole opens between them. The flame ends at 0.12 + 0.6 = 0.72, within the 0.75 of
         // the entry.
         return Band(Noise(), Glide({{0, 3000}, {0.15, 1800}}), 1) * Ramp({{0, 0}, {0.04, 0.7}, {0.14, 0.1}, {0.3, 0}}) +
                At(0.12, Low(Noise(), Glide({{0, 350}, {0.1, 1300}, {0.6, 400}})) * Part(0.6, [] { return Swell(0.08, 0.45); }));
     }},
    {"sizzle", 1.2, 0.5, [] {
         return (Band(Noise(), 3000, 0.8) * 0.4 + Band(Crackle(900), 1700, 0.7) * 3) *
                Ramp({{0, 0}, {0.04, 1}, {0.4, 0.5}, {1.2, 0}});
     }},
    {"explosion", 1.5, 1, [] {
         // The ramp sits inside Drive, so what goes into Drive shrinks as the blast dies away.
         // Outside, the tail would be driven as hard as the start.
         return Drive((Low(Noise(), Glide({{0, 2200}, {0.3, 500}, {1.4, 110}})) * 1.4 + Thump(110, 34, 0.8) * 1.2) *
                          Ramp({{0, 0}, {0.006, 1}, {0.25, 0.7}, {1.5, 0}}),
                      2);
     }},
    {"puff", 0.5, 0.8, [] {
         return Low(Noise(), Glide({{0, 2400}, {0.12, 900}, {0.45, 350}})) * Ramp({{0, 0}, {0.015, 1}, {0.12, 0.5}, {0.5, 0}}) +
                Thump(260, 130, 0.12) * 0.5;
     }},
    {"blow", 0.8, 0.6, [] {
         return Band(Noise(), Glide({{0, 500}, {0.3, Between(850, 950)}, {0.8, 550}}), 1.2) * Swell(0.15, 0.4);
     }},
    {"magic", 1.3, 0.5, [] { return Room(Sparkles(11, 0.6, 1050), 0.6, 0.25) * Swell(0.01, 0.5); }},
    {"sparkle", 0.7, 0.4, [] { return Sparkles(4, 0.22, 1400); }},
    {"love", 1.1, 0.5, [] {
         Wave all;
         // Each strike is 1.26 times the one before: 523, 659, 830, 1046, 1318. Three such steps
         // make an octave.
         for (int i = 0; i < 5; ++i)
             all.Add(0.09 * float(i), Strike(523 * std::pow(1.26, float(i)), {{1, 1, 0.5}, {2, 0.2, 0.2}}));
         return Room(all, 0.6, 0.3) * Swell(0.005, 0.5);
     }},
    {"portal", 1.2, 0.6, [] {
         // The slow sine multiplies the pitch, not the loudness: around 420 it sways between 386
         // and 454.
         return (Sine(Glide({{0, 140}, {0.5, 420}, {1.1, 180}}) * (Sine(13) * 0.08 + 1)) +
                 Band(Noise(), Glide({{0, 400}, {0.5, 1600}, {1.1, 500}}), 2)) *
                Swell(0.2, 0.4);
     }},
    {"freeze", 1.1, 0.45, [] {
         return Sparkles(16, 0.8, 1500) * 0.5 + Band(Crackle(700), 2600, 1) * 2 * Swell(0.1, 0.4) +
                Sine(Glide({{0, 500}, {1, 1300}})) * Swell(0.3, 0.5) * 0.15;
     }},
    {"melt", 1.1, 0.7, [] {
         return Low(Triangle(Glide({{0, 420}, {1, 130}}) * (Sine(5) * 0.07 + 1)), 1100) * Swell(0.08, 0.4) +
                Bubbles(12, 250, 600) * Swell(0.2, 0.3) * 0.6;
     }},
    {"appear", 0.6, 0.5, [] {
         Wave all;
         // Steps of 1.335, a musical fourth, climb from 440 over 587 and 784 to 1047.
         for (int i = 0; i < 4; ++i)
             all.Add(0.07 * float(i), Strike(440 * std::pow(1.335, float(i)), {{1, 1, 0.3}, {2, 0.3, 0.15}}));
         return all * Swell(0.005, 0.2);
     }},
    {"ghost", 1.05, 0.6, [] { return Recorded("ghost", 0.2); }},
    {"bonfire", 1, 0.7, [] { return Low(Noise(), 500) * Swell(0.2, 0.5) + Band(Crackle(60), 1500, 0.7) * 8; }},
});

// These recipes have no fade at their ends, or come back to the level they began with, so that the
// end can meet the start unheard.
static bool s_loopsAdded = SoundKind::AddLoops({
    {"pour", 2, 0.6, [] { return Bubbles(90, 320, 1300) + Band(Noise(), 1300, 0.8) * 0.12; }},
    {"water-run", 2.5, 0.45, [] { return Band(Noise(), Drift(3) * 150 + 1500, 0.5) * 0.5 + Bubbles(70, 600, 2200) * 0.5; }},
    {"bubbles", 2.5, 0.65, [] { return Bubbles(16, 200, 700) + Low(Noise(), 250) * 0.15; }},
    {"waves", 6, 0.5, [] {
         // Loudness and brightness crest together at 2.2 seconds, and the hiss of the foam follows
         // at 2.5. Both ramps of the deep part end on their first values, 500 and 0.25, for the
         // seam.
         return Low(Noise(), Ramp({{0, 500}, {2.2, 1800}, {3.5, 900}, {6, 500}})) *
                    Ramp({{0, 0.25}, {2.2, 1}, {3.4, 0.55}, {6, 0.25}}) +
                High(Noise(), 2500) * Ramp({{1.5, 0}, {2.5, 0.16}, {4.5, 0}});
     }},
    {"rain", 3, 0.4, [] { return Low(Noise(), 2500) * 0.12 + Band(Crackle(450), 1500, 1.5) * 5; }},
    {"wind", 5, 0.55, [] {
         // Two bands drift at speeds of their own, so the gusts don't repeat in step. If Drift
         // stays within -1 and 1, the gain 0.4 + 0.4 * Drift never turns negative.
         return Band(Noise(), Drift(0.8) * 160 + 430, 3) +
                Band(Noise(), Drift(0.9) * 250 + 800, 5) * (Drift(0.7) * 0.4 + 0.4) * 0.6;
     }},
    {"fire", 3, 0.5, [] {
         // With Drift between -1 and 1 the crackling wanders between 6 and 34. An offset smaller
         // than the factor 14 could take it below zero.
         return Low(Noise(), 380) * (Drift(7) * 0.3 + 0.6) + Band(Crackle(Drift(2) * 14 + 20), 1700, 0.8) * 9 +
                High(Noise(), 2000) * 0.015;
     }},
});
