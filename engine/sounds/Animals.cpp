// Animals, mostly throats and mouths of other sizes than ours.
#include "engine/sounds/Sounds.h"

using namespace Synth;

// The glide spans the whole of Length() and the swell takes shares of it, so the same shape fits
// short and long chirps: a length of 0.05 gives the swell 0.015 and 0.025.
static Wave Chirp(float from, float to) {
    return Sine(Glide({{0, from}, {Length(), to}})) * Swell(Length() * 0.3, Length() * 0.5);
}
// More than the throat can take.
static Wave Bark(const Wave& in) { return Low(Drive(in, 2), 3600, 0.6); }
// The only cat that was recorded is furious. How she begins and how she ends makes a friendly meow.
static Wave Meow(float speed) {
    // The two pieces overlap for 0.05, one fading out while the other fades in, so there is no gap
    // where they meet. Dividing by the speed keeps the seam at the same spot of the recording: it
    // ends at 0.36 for speed 1 and at about 0.46 for 0.78.
    float half = 0.36 / speed;
    return Recorded("blackcat", 0.2, speed) * Ramp({{half - 0.05, 1}, {half, 0}}) +
           At(half - 0.05, Recorded("blackcat", 1.13, speed) * Ramp({{0, 0}, {0.05, 1}}));
}

// The bool is there for its initializer, which adds the whole table as the program starts, without
// a call from elsewhere.
static bool s_added = SoundKind::AddOnce({
    {"cat-meow", 0.65, 0.85, [] { return Meow(1); }},
    {"cat-sad", 0.85, 0.8, [] { return Meow(0.78); }},
    {"cat-angry", 1, 0.75, [] { return Recorded("blackcat", 0.45) * Swell(0.05, 0.15); }},
    {"dog-bark", 0.93, 1, [] { return Recorded("dog"); }},
    {"dog-whine", 0.9, 0.6, [] {
         return Row(2, 0, 0.45, 0.42, [] { return Speak({{0, 560}, {0.18, Between(760, 820)}, {0.4, 520}}, "mi", 1.3, 0.05); });
     }},
    {"cow-moo", 1.15, 1, [] { return Recorded("cow"); }},
    {"sheep", 1.1, 0.85, [] { return Recorded("sheep"); }},
    {"lamb", 0.54, 0.8, [] { return Recorded("sheep_lamb"); }},
    {"goat", 0.7, 0.8, [] { return Recorded("goat"); }},
    {"horse", 1.45, 0.8, [] { return Recorded("horse", 0.48); }},
    {"donkey", 1.7, 0.85, [] { return Recorded("donkey", 0.05); }},
    {"zebra", 1.1, 0.8, [] { return Recorded("zebra", 0.05) * Swell(0.02, 0.1); }},
    {"pig", 0.55, 1, [] { return Recorded("pig"); }},
    {"chicken", 1.4, 0.75, [] { return Recorded("hen") * Swell(0.05, 0.1); }},
    {"turkey", 1.6, 0.8, [] { return Recorded("turkey"); }},
    {"rooster", 1.8, 0.7, [] { return Recorded("rooster"); }},
    {"chick", 0.5, 0.35,
     [] { return Row(3, 0, 0.16, 0.08, [] { return Chirp(Between(2900, 3200), 2300) + Chirp(1500, 1200) * 0.3; }); }},
    {"duck", 0.98, 0.8, [] { return Recorded("duck", 0.14); }},
    {"goose", 1.05, 0.8, [] { return Recorded("gander"); }},
    {"bird", 1.8, 0.4, [] { return Recorded("lark", 0.04); }},
    {"parrot", 1, 0.7, [] { return Recorded("tucan", 0.1) * Swell(0.03, 0.15); }},
    {"seagull", 1.3, 0.6, [] { return Recorded("seagull") * Swell(0.03, 0.2); }},
    {"penguin", 1.2, 0.7, [] { return Recorded("penguin", 0.3) * Swell(0.05, 0.2); }},
    {"cuckoo", 1.45, 0.6, [] { return Recorded("cuckoo"); }},
    {"crow", 0.88, 0.75, [] { return Recorded("crow"); }},
    {"eagle", 1.2, 0.7, [] { return Recorded("vulture", 0.3) * Swell(0.05, 0.2); }},
    {"owl", 1.2, 0.7, [] { return Recorded("owl"); }},
    {"frog", 1.5, 0.9, [] { return Recorded("frog"); }},
    {"mouse", 0.9, 0.4, [] { return Recorded("mouse", 0.04); }},
    {"wolf", 2.1, 0.8, [] {
         return Room(Speak({{0, 290}, {0.5, Between(520, 560)}, {1.3, 530}, {1.9, 320}}, "uoouu", 0.95, 0.03), 0.8, 0.3);
     }},
    {"growl", 1.7, 1, [] { return Recorded("bear", 0.05) * Swell(0.02, 0.3); }},
    {"roar", 1.8, 1, [] { return Recorded("lion"); }},
    {"tiger", 1, 1, [] { return Recorded("tiger", 1) * Swell(0.05, 0.15); }},
    {"fox", 1.15, 0.75, [] { return Recorded("fox"); }},
    {"deer", 1, 0.8, [] { return Recorded("deer") * Swell(0.02, 0.2); }},
    {"camel", 1.5, 0.8, [] { return Recorded("camel") * Swell(0.03, 0.3); }},
    {"hippo", 1, 1, [] { return Recorded("hippopotamus") * Swell(0.02, 0.2); }},
    {"monkey", 1.4, 0.7, [] { return Recorded("chimp") * Swell(0.02, 0.15); }},
    {"gorilla", 1.7, 0.9, [] { return Recorded("gorilla") * Swell(0.02, 0.2); }},
    {"elephant", 1.7, 0.75, [] { return Recorded("elephant", 0.1); }},
    {"snake", 0.9, 0.3, [] { return Band(Noise(), Glide({{0, 3000}, {0.8, 4200}}), 0.9) * Swell(0.15, 0.4); }},
    {"monster", 0.95, 1, [] {
         // The rasp and the swell are applied before the Drive in Bark, so the quiet edges are
         // driven less than the middle. Applied outside, they would only shape a sound that is
         // already distorted.
         return Bark(Mouth(Throat(Glide({{0, 95}, {0.3, Between(135, 150)}, {0.6, 100}, {0.9, 125}}), 0.2), "uaoe", 0.62) *
                     Rasp(21) * Swell(0.06, 0.25));
     }},
    {"dolphin", 1.25, 0.5, [] { return Recorded("dolphin", 0.04) * Swell(0.02, 0.2); }},
    {"seal", 0.95, 0.8, [] { return Recorded("sea_lion"); }},
    {"whale", 2.4, 0.8, [] { return Recorded("whale", 0.25) * Swell(0.1, 0.5); }},
});

static bool s_loopsAdded = SoundKind::AddLoops({
    {"cat-purr", 2, 0.6, [] {
         // The rate holds 27 for the first half and 23 for the second, with short slides between.
         // It is back at 27 when the loop starts again, so it does not jump there.
         Wave breath = Glide({{0, 27}, {0.95, 27}, {1.05, 23}, {1.95, 23}, {2, 27}});
         // One breath drives both the tone and its gain, so they flutter together. Times 0.5 plus
         // 0.5 turns a swing from -1 to 1 into a gain from 0 to 1, and the Low at 120 rounds its
         // edges.
         return Band(Noise() + Pulse(breath, 0.3), 380, 0.8) * Low(Pulse(breath, 0.35) * 0.5 + 0.5, 120) *
                Ramp({{0, 0.55}, {0.4, 1}, {0.9, 0.8}, {1.03, 0.3}, {1.5, 0.7}, {2, 0.5}});
     }},
    {"bee", 3, 0.45, [] { return Recorded("bee", 2); }},
    {"fly-buzz", 2, 0.45, [] { return Recorded("hornet"); }},
    {"mosquito", 2.4, 0.3, [] { return Recorded("mosquito", 0.75); }},
    {"crickets", 2, 0.25, [] {
         Wave all;
         // Two groups of four, the first at 0.15, 0.225, 0.3 and 0.375, the second 0.8 later. The
         // last chirp ends at 1.225, and after it only the soft hiss goes on.
         for (float start : {0.15, 0.95})
             for (int i = 0; i < 4; ++i) all.Add(start + 0.075 * float(i), Part(0.05, [] { return Chirp(3350, 3300); }));
         return all + Band(Noise(), 2900, 6) * 0.03;
     }},
    {"birds", 5, 0.25, [] {
         Wave all;
         // The last chirp starts before 4.6 and lasts 0.2 at most, so it is over before the loop
         // ends at 5. Steps of 0.25 to 0.7 make it 7 to 18 chirps.
         for (float start = 0.2; start < 4.6; start += Between(0.25, 0.7)) {
             float from = Between(1700, 2900), to = from * Between(0.8, 1.3);
             // The lambda refers to variables that live for one turn of the loop, so Part has to
             // run it within that turn.
             all.Add(start, Part(Between(0.08, 0.2), [&] { return Chirp(from, to); }) * Between(0.2, 1));
         }
         return Room(all, 0.6, 0.3);
     }},
});
