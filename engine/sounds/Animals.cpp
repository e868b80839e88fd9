// Animals, mostly throats and mouths of other sizes than ours.
#include "engine/sounds/Sounds.h"

using namespace Synth;

static Wave Chirp(float from, float to) {
    return Sine(Glide({{0, from}, {Length(), to}})) * Swell(Length() * 0.3, Length() * 0.5);
}
// More than the throat can take.
static Wave Bark(const Wave& in) { return Low(Drive(in, 2), 3600, 0.6); }
// Wings that beat near the ear and further away.
static Wave Wings(const Wave& pitch, float tone) {
    return Low(Saw(pitch * (Drift(6) * 0.05 + 1)) + Saw(pitch * 1.007 * (Drift(5) * 0.05 + 1)), tone, 1) *
           (Drift(1.6) * 0.35 + 0.65);
}

static bool s_added = SoundKind::AddOnce({
    {"cat-meow", 0.8, 0.85, [] { return Speak({{0, 480}, {0.25, Between(690, 760)}, {0.75, 430}}, "miaau", 1.65, 0.03); }},
    {"cat-sad", 1.1, 0.8, [] {
         return Speak({{0, 520}, {0.2, Between(600, 640)}, {1.05, 300}}, "mieeou", 1.5, 0.05) * Vibrato(8, 0.12);
     }},
    {"cat-angry", 0.95, 0.75, [] {
         return (High(Noise(), 2200) * 0.3 +
                 Mouth(Throat(Glide({{0, 420}, {0.3, 640}, {0.9, 380}}) * (Drift(50) * 0.12 + 1), 0.3), "eaae", 1.5) * Rasp(48)) *
                Swell(0.05, 0.4);
     }},
    {"dog-bark", 0.55, 1, [] {
         return Row(2, 0, 0.27, 0.2, [] {
             return Bark(Mouth(Throat(Glide({{0, 260}, {0.05, Between(420, 460)}, {0.18, 220}}), 0.35), "uao", 1.1) *
                         Swell(0.02, 0.1));
         });
     }},
    {"dog-whine", 0.9, 0.6, [] {
         return Row(2, 0, 0.45, 0.42, [] { return Speak({{0, 560}, {0.18, Between(760, 820)}, {0.4, 520}}, "mi", 1.3, 0.05); });
     }},
    {"cow-moo", 1.5, 1, [] { return Speak({{0, 115}, {0.4, Between(160, 172)}, {1.1, 158}, {1.45, 105}}, "muuoo", 0.72, 0.03); }},
    {"sheep", 0.95, 0.85, [] {
         return Speak({{0, 330}, {0.3, Between(350, 370)}, {0.9, 290}}, "meee", 1.25, 0.06) * (Sine(8.5) * 0.4 + 0.6);
     }},
    {"horse", 1.5, 0.8, [] {
         Wave neigh = Throat(
             Glide({{0, 520}, {0.25, Between(960, 1050)}, {1, 480}}) * (Sine(12) * Ramp({{0, 0.01}, {0.9, 0.1}}) + 1), 0.12);
         return Mouth(neigh, "iiea", 1) * Ramp({{0, 0}, {0.08, 1}, {0.7, 0.8}, {1, 0}}) +
                At(1.02, Mouth(Noise(), "u", 0.8) * Rasp(26) * Fall(0.45) * 0.7);
     }},
    {"pig", 0.75, 1, [] {
         return Row(3, 0, 0.24, 0.2, [] {
             return Mouth(Throat(Glide({{0, Between(110, 150)}, {0.18, 95}}), 0.7), "oe", 0.95) * Rasp(38) * Swell(0.04, 0.08);
         });
     }},
    {"chicken", 0.95, 0.75, [] {
         return Row(3, 0, 0.16, 0.12,
                    [] {
                        return Speak({{0, Between(420, 470)}, {0.1, 360}}, "o", 1.6, 0.08);
                    }) +
                At(0.5, Part(0.4, [] {
                       return Speak({{0, 450}, {0.14, Between(760, 830)}, {0.38, 540}}, "oae", 1.6, 0.1);
                   }));
     }},
    {"rooster", 1.7, 0.7, [] {
         return At(0, Part(0.2,
                           [] {
                               return Speak({{0, 520}, {0.18, 560}}, "o", 1.45, 0.1);
                           })) +
                At(0.22, Part(0.17,
                              [] {
                                  return Speak({{0, 700}, {0.15, 720}}, "a", 1.45, 0.1);
                              })) +
                At(0.42, Part(0.3,
                              [] {
                                  return Speak({{0, 800}, {0.25, 900}}, "uu", 1.45, 0.1);
                              })) +
                At(0.72, Part(0.95, [] {
                       return Speak({{0, 900}, {0.4, 820}, {0.9, 480}}, "euu", 1.45, 0.1) * Rasp(44);
                   }));
     }},
    {"chick", 0.5, 0.35,
     [] { return Row(3, 0, 0.16, 0.08, [] { return Chirp(Between(2900, 3200), 2300) + Chirp(1500, 1200) * 0.3; }); }},
    {"duck", 0.7, 0.8, [] {
         return Row(2, 0, 0.34, 0.26, [] {
             return Bark(Mouth(Pulse(Glide({{0, Between(230, 255)}, {0.25, 190}}), 0.2), "ea", 1.25) * Swell(0.02, 0.1));
         });
     }},
    {"bird", 0.9, 0.35, [] {
         return At(0, Part(0.14, [] { return Chirp(2000, 2700); })) + At(0.18, Part(0.14, [] { return Chirp(2000, 2700); })) +
                At(0.38, Part(0.45, [] { return Sine(Sine(17) * 260 + Between(2250, 2400)) * Swell(0.05, 0.25); }));
     }},
    {"crow", 0.85, 0.75, [] {
         return Row(2, 0, 0.42, 0.36, [] {
             return Bark(Mouth(Throat(Glide({{0, 330}, {0.1, Between(390, 420)}, {0.34, 290}}), 0.5), "ea", 1.3) * Rasp(75) *
                         Swell(0.04, 0.14));
         });
     }},
    {"owl", 1.1, 0.7, [] {
         return (At(0, Part(0.25,
                            [] {
                                return Sine(Glide({{0, 340}, {0.1, 375}, {0.25, 350}})) * Swell(0.08, 0.12);
                            })) +
                 At(0.38, Part(0.65,
                               [] {
                                   return Sine(Glide({{0, 350}, {0.2, 385}, {0.6, 335}}) * Vibrato(6, 0.015)) * Swell(0.12, 0.35);
                               }))) +
                Band(Noise(), 400, 3) * Swell(0.1, 0.5) * 0.06;
     }},
    {"frog", 0.6, 1, [] {
         return Row(2, 0, 0.27, 0.24, [] {
             return Band(Pulse(Glide({{0, 48}, {0.22, Between(78, 88)}}), 0.12), Glide({{0, 560}, {0.22, 1000}}), 5) *
                    Swell(0.05, 0.06);
         });
     }},
    {"mouse", 0.4, 0.35,
     [] { return Row(2, 0, 0.17, 0.12, [] { return Chirp(Between(2100, 2300), 2800) + Chirp(1100, 1400) * 0.2; }); }},
    {"wolf", 2.1, 0.8, [] {
         return Room(Speak({{0, 290}, {0.5, Between(520, 560)}, {1.3, 530}, {1.9, 320}}, "uoouu", 0.95, 0.03), 0.8, 0.3);
     }},
    {"growl", 1.1, 1, [] {
         return Bark(Mouth(Throat(Glide({{0, 78}, {0.5, Between(92, 100)}, {1, 70}}) * (Drift(40) * 0.2 + 1), 0.3), "oao", 0.75) *
                     Rasp(27) * Swell(0.15, 0.35));
     }},
    {"roar", 1.5, 1, [] {
         return Bark(
             (Mouth(Throat(Glide({{0, 110}, {0.3, Between(165, 180)}, {1.4, 75}}) * (Drift(60) * 0.25 + 1), 0.7), "oaao", 0.7) *
                  Rasp(33) +
              Low(Noise(), 260) * 0.4) *
             Swell(0.12, 0.8));
     }},
    {"elephant", 1.2, 0.75, [] {
         return Mouth(Saw(Glide({{0, 330}, {0.25, Between(560, 610)}, {0.8, 590}, {1.1, 420}}) * (Drift(50) * 0.06 + 1)) +
                          Noise() * 0.1,
                      "ueau", 0.9) *
                Swell(0.06, 0.3);
     }},
    {"snake", 0.9, 0.3, [] { return Band(Noise(), Glide({{0, 3000}, {0.8, 4200}}), 0.9) * Swell(0.15, 0.4); }},
    {"monster", 0.95, 1, [] {
         return Bark(Mouth(Throat(Glide({{0, 95}, {0.3, Between(135, 150)}, {0.6, 100}, {0.9, 125}}), 0.2), "uaoe", 0.62) *
                     Rasp(21) * Swell(0.06, 0.25));
     }},
    {"dolphin", 0.6, 0.4, [] {
         return Row(5, 0, 0.1, 0.09, [] { return Chirp(Between(1300, 1700), Between(2000, 2600)); }) *
                (Pulse(70, 0.5) * 0.3 + 0.7);
     }},
});

static bool s_loopsAdded = SoundKind::AddLoops({
    {"cat-purr", 2, 0.6, [] {
         Wave breath = Glide({{0, 27}, {0.95, 27}, {1.05, 23}, {1.95, 23}, {2, 27}});
         return Band(Noise() + Pulse(breath, 0.3), 380, 0.8) * Low(Pulse(breath, 0.35) * 0.5 + 0.5, 120) *
                Ramp({{0, 0.55}, {0.4, 1}, {0.9, 0.8}, {1.03, 0.3}, {1.5, 0.7}, {2, 0.5}});
     }},
    {"bee", 2.5, 0.45, [] { return Wings(Drift(1.5) * 25 + 205, 1300); }},
    {"fly-buzz", 2.5, 0.45, [] { return Wings(Drift(2.5) * 18 + 150, 1800) * (Drift(3) * 0.4 + 0.6); }},
    {"mosquito", 2.5, 0.3, [] { return Wings(Drift(2) * 45 + 500, 1900) * 0.7 + Sine(Drift(2) * 30 + 515) * 0.3; }},
    {"crickets", 2, 0.25, [] {
         Wave all;
         for (float start : {0.15, 0.95})
             for (int i = 0; i < 4; ++i) all.Add(start + 0.075 * float(i), Part(0.05, [] { return Chirp(3350, 3300); }));
         return all + Band(Noise(), 2900, 6) * 0.03;
     }},
    {"birds", 5, 0.25, [] {
         Wave all;
         for (float start = 0.2; start < 4.6; start += Between(0.25, 0.7)) {
             float from = Between(1700, 2900), to = from * Between(0.8, 1.3);
             all.Add(start, Part(Between(0.08, 0.2), [&] { return Chirp(from, to); }) * Between(0.2, 1));
         }
         return Room(all, 0.6, 0.3);
     }},
});
