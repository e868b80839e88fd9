// Engines, bells, and everything with a plug.
#include "engine/sounds/Sounds.h"

using namespace Synth;

// Cylinders that fire one after the other.
static Wave Motor(const Wave& pitch, float tone, float roughness) {
    // The pulse and the saw an octave below waver by separate Drifts, so they are not locked to
    // each other. For a pitch of 74 the saw is at 37, and a drift of 1 lifts the pulse to 75.48.
    return Low(Pulse(pitch * (Drift(25) * 0.02 + 1), 0.3) + Saw(pitch * 0.5 * (Drift(20) * 0.02 + 1)) * 0.7 + Noise() * roughness,
               tone, 0.9);
}
// Partials at multiples of the pitch, the lowest an octave below it. The higher ones get a smaller
// share of the time, so the sound grows duller as it rings: 1.1 seconds become 1.1, 0.88, 0.55,
// 0.385 and 0.22. Multiples a little off whole numbers, such as 2.01, give it the shimmer of
// metal.
static Wave Bell(float pitch, float seconds) {
    return Strike(pitch, {{0.5, 0.3, seconds},
                          {1, 1, seconds * 0.8},
                          {2.01, 0.5, seconds * 0.5},
                          {2.98, 0.35, seconds * 0.35},
                          {4.2, 0.15, seconds * 0.2}});
}
static Wave Beep(float pitch) { return (Triangle(pitch) + Sine(pitch)) * Swell(0.008, 0.02); }

static bool s_added = SoundKind::AddOnce({
    {"car-horn", 0.37, 0.65, [] { return Recorded("xing_ped"); }},
    {"car-pass", 1.7, 0.7, [] {
         // The pitch drops most between 0.7 and 1, from 116 to 88, just around the loudest moment
         // at 0.85. That is the Doppler effect of something driving by, so the two curves belong
         // together.
         return (Motor(Glide({{0, Between(118, 126)}, {0.7, 116}, {1, 88}, {1.7, 84}}), 900, 0.4) + Low(Noise(), 700) * 0.8) *
                Ramp({{0, 0}, {0.5, 0.35}, {0.85, 1}, {1.2, 0.35}, {1.7, 0}});
     }},
    {"brakes", 0.61, 0.5, [] { return Recorded("no_uturn") * Swell(0.01, 0.1); }},
    {"crash", 1.1, 0.9, [] {
         // The thump and the noise go through one Drive and crush each other, while the scattered
         // pieces are added after it and stay clear.
         return Drive(Thump(130, 45, 0.3) * 1.5 + Low(Noise(), 2500) * Fall(0.35), 2) * 0.7 + Scatter(12, 0.5, 0.4, [] {
                    return Strike(Between(400, 1500), {{1, 0.5, 0.3}, {1.51, 0.5, 0.25}, {2.67, 0.3, 0.15}});
                });
     }},
    {"ship-horn", 1.9, 0.8, [] { return Low(Saw(87) + Saw(130.5) * 0.8 + Noise() * 0.15, 900, 0.9) * Swell(0.12, 0.5); }},
    {"train-horn", 1.2, 0.7, [] { return Low(Saw(233) + Saw(277) + Saw(349) + Noise() * 0.2, 1500) * Swell(0.06, 0.2); }},
    {"plane", 2.4, 0.7, [] {
         return (Band(Noise(), Glide({{0, 700}, {1.1, 1100}, {2.3, 380}}), 1.2) + Low(Noise(), 400) +
                 Sine(Glide({{0, 1150}, {1, 1100}, {1.5, 760}, {2.4, 700}})) * 0.05) *
                Ramp({{0, 0}, {1.1, 1}, {2.4, 0}});
     }},
    {"rocket", 2, 0.85, [] {
         // The deep rumble has a Swell of its own because the Ramp covers only the first noise.
         // Both are summed before the Drive, which lets them distort as one.
         return Drive(Low(Noise(), Glide({{0, 400}, {0.5, 1500}, {2, 700}})) * Ramp({{0, 0}, {0.3, 1}, {1, 0.8}, {2, 0}}) +
                          Low(Noise(), 120) * Swell(0.2, 1) * 1.5,
                      1.5);
     }},
    {"drill", 1, 0.5, [] {
         return Motor(Glide({{0, 90}, {0.12, Between(235, 250)}, {0.85, 225}, {1, 120}}), 2400, 0.25) * Swell(0.04, 0.12);
     }},
    {"motor", 0.8, 0.5, [] {
         // The triangle runs about an octave above the saw. Its 610 is twice 305, the middle of
         // the range the saw draws from, so the octave is usually slightly off and the two rub
         // against each other.
         return Low(Saw(Glide({{0, 120}, {0.25, Between(290, 320)}, {0.75, 240}})) +
                        Triangle(Glide({{0, 240}, {0.25, 610}, {0.75, 480}})),
                    1500) *
                Swell(0.05, 0.15);
     }},
    {"phone-beep", 0.3, 0.4,
     [] { return At(0, Part(0.09, [] { return Beep(880); })) + At(0.13, Part(0.13, [] { return Beep(1175); })); }},
    {"switch", 0.12, 0.6,
     [] { return Puff(Between(2100, 2400), 0.02) + Thump(420, 260, 0.05) + At(0.035, Puff(1500, 0.015) * 0.5); }},
    {"scan", 1.1, 0.4, [] {
         return (Sine(Glide({{0, 500}, {0.55, 1250}, {1.1, 500}})) +
                 Band(Noise(), Glide({{0, 900}, {0.55, 2400}, {1.1, 900}}), 4) * 0.4) *
                (Pulse(28, 0.5) * 0.25 + 0.75) * Swell(0.08, 0.2);
     }},
    {"sonar", 1.8, 0.5, [] { return Recorded("bathyscape", 0.02) * Swell(0.001, 0.8); }},
    {"beep", 0.16, 0.4, [] { return Beep(Between(985, 990)); }},
    {"doorbell", 1.5, 0.6, [] { return Bell(659, 1.1) + At(0.45, Bell(523, 1.2)); }},
    {"bell", 1.6, 0.6, [] { return Bell(Between(700, 710), 1.6); }},
    {"gong", 2.2, 0.8, [] {
         return Strike(Between(190, 198),
                       {{1, 1, 2.4}, {1.48, 0.6, 2}, {2.09, 0.7, 1.6}, {2.74, 0.45, 1.2}, {3.46, 0.35, 0.8}, {5.1, 0.2, 0.4}}) *
                Swell(0.004, 0.6);
     }},
    {"ding", 0.9, 0.5, [] { return Bell(1319, 0.9); }},
    {"robot", 0.9, 0.65, [] {
         return Row(5, 0, 0.17, 0.14, [] {
             // Rounding puts the voice on steps of 55, from 55 to 275, instead of anywhere
             // between: a draw of 3.4 gives 165.
             return Mouth(Pulse(std::round(Between(1, 5)) * 55, 0.3), Between(0, 1) < 0.5 ? "ao" : "ie", 1.1) * Swell(0.01, 0.03);
         });
     }},
    {"laser", 0.38, 0.5, [] { return Low(Pulse(Glide({{0, Between(1500, 1700)}, {0.3, 190}}), 0.4), 3000) * Fall(0.45); }},
    {"zap", 0.35, 0.6, [] {
         return Band(Saw(Drift(90) * 60 + 130) + Noise() * 0.6, Glide({{0, 2600}, {0.3, 1100}}), 1) * (Drift(60) * 0.6 + 0.6) *
                Fall(0.45);
     }},
    {"glitch", 0.55, 0.45, [] {
         // The draws are inside the lambda, so it chooses between hiss and tone, and the pitch of
         // the tone, whenever it runs.
         return Row(8, 0, 0.066, 0.055,
                    [] { return Between(0, 1) < 0.3 ? Band(Noise(), 1500, 1) : Low(Pulse(Between(120, 900), 0.3), 2500); }) *
                Swell(0.003, 0.01);
     }},
    {"shot", 0.4, 0.85, [] {
         return Drive(Low(Noise(), Glide({{0, 4500}, {0.1, 700}})) * Fall(0.2) + Thump(210, 60, 0.15), 2.5);
     }},
    {"cannon", 0.95, 1, [] {
         return Drive(Low(Noise(), Glide({{0, 1600}, {0.3, 250}})) * Fall(0.6) + Thump(120, 38, 0.6) * 1.8, 2);
     }},
});

// The end of a loop is followed by its start, so regular movements fit into it a whole number of
// times: the 18.5 of the engine goes 37 times into 2, the 12 of the helicopter 18 times into 1.5,
// the 6.5 of the fan 13 times into 2. Keep this when changing a rate or a length.
static bool s_loopsAdded = SoundKind::AddLoops({
    {"engine", 2, 0.55, [] { return Motor(74, 950, 0.1) * (Sine(18.5) * 0.15 + 0.85); }},
    {"broken-engine", 2, 0.6, [] {
         // A slow pulse around 5, turned into a gain and smoothed by the Low at 30, makes the
         // motor stumble. Drift moves that rate too, so the stumbling is uneven.
         return Motor(Drift(3) * 12 + 62, 1700, 0.4) * Low(Pulse(Drift(2) * 1.5 + 5, 0.6) * 0.5 + 0.5, 30) +
                Band(Crackle(9), 500, 0.7) * 12;
     }},
    {"race-car", 2, 0.5, [] { return Motor(Drift(1.5) * 8 + 165, 1300, 0.15); }},
    {"siren", 2.4, 0.4, [] {
         // Both voices follow the same curve and stay in unison; it ends on the 520 it started
         // from, so the wail goes round without a jump.
         return Low(Pulse(Glide({{0, 520}, {1.2, 930}, {2.4, 520}}), 0.4), 1700) * 0.8 +
                Sine(Glide({{0, 520}, {1.2, 930}, {2.4, 520}}));
     }},
    {"train", 1.6, 0.6, [] {
         Wave all;
         // Two pairs of beats, 0.8 apart, which is half of the 1.6. The next round starts its
         // first beat at 1.75, again 0.8 after the third, so the rhythm runs on.
         for (float beat : {0.15, 0.35, 0.95, 1.15})
             all.Add(beat, Part(0.2, [] { return Thump(120, 65, 0.15) + Low(Noise(), 1400) * Fall(0.1) * 0.6; }));
         return all + Low(Noise(), 300) * 0.35;
     }},
    {"helicopter", 1.5, 0.6,
     [] { return Low(Noise(), 900) * Low(Pulse(12, 0.35) * 0.5 + 0.5, 60) + Motor(84, 400, 0.1) * 0.25; }},
    {"vacuum", 2, 0.45, [] { return Band(Noise(), 900, 0.6) * 0.6 + Low(Saw(210) + Saw(317) * 0.4, 1300) * 0.3; }},
    {"washing-machine", 0.85, 0.45, [] { return Recorded("Washing-machine", 0.02); }},
    {"fan", 2, 0.4, [] { return Band(Noise(), 450, 1) * (Sine(6.5) * 0.2 + 0.8) + Sine(220) * 0.15; }},
    {"steam", 2, 0.3, [] { return Band(Noise(), Drift(2) * 200 + 2900, 4) * (Drift(5) * 0.15 + 0.85); }},
    {"kettle", 2.5, 0.35, [] {
         return Sine(Drift(3) * 25 + 1480) * 0.5 + Sine(Drift(3) * 25 + 1850) * 0.3 + Band(Noise(), 1600, 2) * 0.5 +
                Low(Noise(), 350) * (Drift(14) * 0.5 + 0.6) * 0.8;
     }},
    {"clock-tick", 2, 0.4, [] {
         auto tick = [](float pitch) {
             return Part(0.1, [&] { return Strike(pitch, {{1, 1, 0.05}, {2.7, 0.5, 0.03}}) + Puff(pitch * 1.5, 0.01); });
         };
         // One second apart, also across the seam: after 1.5 comes 2.5, the first tick of the next
         // round.
         return At(0.5, tick(1500)) + At(1.5, tick(1150));
     }},
    {"alarm", 1, 0.45, [] {
         Wave all;
         // Beeps at 0.12, 0.23, 0.34 and 0.45. The last ends at 0.52, and the silence up to 1
         // separates the groups.
         for (int i = 0; i < 4; ++i) all.Add(0.12 + 0.11 * float(i), Part(0.07, [] { return Beep(1047); }));
         return all;
     }},
    {"alarm-bell", 1, 0.4, [] {
         Wave all;
         // Twenty strokes 0.05 apart fill the loop of 1. The count is even, so the round ends on
         // 1180 and the next begins on 1330, and the alternation holds. Each stroke rings over the
         // following ones.
         for (int i = 0; i < 20; ++i) all.Add(0.05 * float(i), Part(0.25, [&] { return Bell(i % 2 ? 1180 : 1330, 0.25); }));
         return all;
     }},
    {"phone-ring", 2.4, 0.45, [] {
         Wave all;
         // Sixteen strokes from 0.1 to 1, the last one done at 1.3. What is left up to 2.4 is the
         // pause between two rings.
         for (int i = 0; i < 16; ++i) all.Add(0.1 + 0.06 * float(i), Part(0.3, [&] { return Bell(i % 2 ? 880 : 1109, 0.3); }));
         return all;
     }},
    {"television", 4, 0.45, [] {
         Wave all;
         // A syllable starts before 3.7 and lasts 0.22, so the last is over before 4. Steps can be
         // as short as 0.13, so some syllables overlap.
         for (float at = 0.1; at < 3.7; at += Between(0.13, 0.3)) {
             // Drawn outside the lambda because both ends of the glide need the same value: 150
             // sinks to 127.5.
             float pitch = Between(115, 190);
             all.Add(at, Part(0.22, [&] {
                         return Speak({{0, pitch}, {0.2, pitch * 0.85}}, Between(0, 1) < 0.5 ? "mao" : "eiu", 1.05);
                     }));
         }
         // The Band over all the voices makes them sound like a small loudspeaker. The hiss is
         // added after it and keeps its full range.
         return Band(all, 1100, 0.7) + Noise() * 0.004;
     }},
    {"static", 2, 0.3,
     [] { return Low(Noise(), 3500) * (Drift(12) * 0.4 + 0.6) + Sine(Drift(1.5) * 600 + 1100) * (Drift(3) * 0.15 + 0.05); }},
    {"electricity", 2, 0.45,
     [] { return Low(Saw(100) + Saw(200.5) * 0.5, 900) * 0.4 + Band(Crackle(Drift(5) * 120 + 130), 2300, 0.8) * 5; }},
    {"ufo", 2, 0.4, [] { return (Sine(Sine(5) * 70 + 420) + Triangle(Sine(5) * 35 + 210) * 0.4) * (Sine(2.5) * 0.2 + 0.8); }},
});
