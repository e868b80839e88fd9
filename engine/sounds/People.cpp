// What people say without words.
#include "engine/sounds/Sounds.h"

using namespace Synth;

// A greater number stands for a smaller speaker. Recipes also use values between and beyond these,
// and Poked turns them into the playback speed of a recording.
constexpr float MAN = 1, WOMAN = 1.17, CHILD = 1.35, BABY = 1.55;

// "Ha": first the breath, then the voice.
static Wave Ha(float from, float to, std::string_view vowels, float size) {
    // All times are shares of the length, so one shape serves any Ha. In 0.345 seconds the breath
    // peaks at 0.035, the voice sets in at 0.069, is full at 0.121 and gone at 0.293.
    float end = Length();
    Wave throat = Throat(Glide({{0, from}, {end, to}})) * Ramp({{0, 0}, {end * 0.2, 0}, {end * 0.35, 1}, {end * 0.85, 0}});
    // Breath and voice go through the same mouth, so the breath already has the colour of the
    // vowel.
    return Mouth(throat + Noise() * Ramp({{0, 0}, {end * 0.1, 0.16}, {end * 0.5, 0}}), vowels, size);
}
// A row of them that sinks and fades, as laughs do.
static Wave Laugh(int count, float every, float pitch, float sinks, std::string_view vowels, float size) {
    Wave all;
    for (int i = 0; i < count; ++i) {
        // Sinking is by ratio: with 0.94 a laugh from 140 goes on at about 132 and 124. The 3
        // percent of chance either way keep it from sounding mechanical.
        float now = pitch * std::pow(sinks, float(i)) * Between(0.97, 1.03);
        // Each Ha is given 1.15 steps, but its voice ends at 0.85 of that, or 0.98 of a step, just
        // before the next begins. The loudness 1 - 0.09 * i would turn negative from the
        // thirteenth Ha on, so count must stay at 12 or less.
        all.Add(every * float(i),
                Part(every * 1.15, [&] { return Ha(now * 1.12, now * 0.88, vowels, size); }) * (1 - 0.09 * float(i)));
    }
    return all;
}
// Who is poked doesn't mind: "hm?", "ooh" or a little laugh.
static Wave Poked(float pitch, float size) {
    // One draw picks one of three equal ranges. The pitch matters only to the first; the
    // recordings follow the size alone.
    float mood = Between(0, 3);
    // The pitch dips a little and then climbs to 1.45 times its start, which makes the hum a
    // question.
    if (mood < 1)
        return Part(0.34, [&] { return Speak({{0, pitch}, {0.12, pitch * 0.94}, {0.32, pitch * 1.45}}, "m", size); });
    // The factor 0.75 brings the sizes near normal speed: a man plays at 0.75, a child at 1.01, a
    // baby at 1.16.
    if (mood < 2) return Recorded("excited", 0.02, size * 0.75);
    return Recorded("xing_school", 0.05, size * 0.75) * Swell(0.01, 0.15);
}
// Breath through a mouth.
static Wave Breathe(std::string_view vowels, float size) { return Mouth(Noise(), vowels, size); }

// Several entries share one recording and differ in its speed: the laugh plays it at 0.82, the
// baby's laugh at 1.2, and Poked uses it too. Replacing the file changes them all.
static bool s_added = SoundKind::AddOnce({
    {"laugh", 1.5, 0.9, [] { return Recorded("xing_school", 0, 0.82); }},
    {"giggle", 1.3, 0.7, [] { return Recorded("xing_school"); }},
    {"poked-man", 0.6, 0.8, [] { return Poked(135, MAN); }},
    {"poked-woman", 0.6, 0.75, [] { return Poked(225, WOMAN); }},
    {"poked-child", 0.6, 0.7, [] { return Poked(300, CHILD); }},
    {"poked-baby", 0.6, 0.65, [] { return Poked(370, BABY); }},
    {"ho-ho-ho", 1.4, 1, [] { return Laugh(3, 0.4, Between(135, 142), 0.94, "o", MAN * 0.92); }},
    {"yay", 0.48, 0.8, [] { return Recorded("happy"); }},
    {"ooh", 0.6, 0.7, [] { return Recorded("excited"); }},
    {"aww", 0.48, 0.9, [] { return Recorded("sad"); }},
    {"evil-laugh", 1.9, 1, [] { return Room(Laugh(5, 0.3, Between(105, 118), 0.93, "oa", MAN * 0.88), 0.7, 0.35); }},
    {"cry", 1.5, 0.85, [] {
         // Sobs are a Laugh on a dark vowel. The fourth starts at 0.72 and its voice dies at about
         // 0.955, so the long wail at 0.95 takes over without a gap and fills the rest up to 1.5.
         return Part(1.5, [] { return Laugh(4, 0.24, Between(330, 350), 0.94, "u", WOMAN); }) +
                At(0.95, Part(0.55, [] {
                       return Speak({{0, 420}, {0.15, 380}, {0.5, 230}}, "eu", WOMAN, 0.1);
                   }));
     }},
    {"gasp", 0.45, 0.6, [] { return Breathe("ua", WOMAN) * Ramp({{0, 0}, {0.28, 1}, {0.34, 0.2}, {0.45, 0}}); }},
    {"scream", 0.95, 0.75, [] {
         // Here Vibrato multiplies the finished voice, so it moves the loudness. In the whistle it
         // multiplies the pitch.
         return Speak({{0, 480}, {0.12, Between(690, 760)}, {0.6, 700}, {0.9, 520}}, "aaa", WOMAN, 0.08) * Vibrato(7, 0.12);
     }},
    {"hmm", 0.75, 0.9, [] { return Speak({{0, 150}, {0.3, 138}, {0.7, Between(185, 205)}}, "m", MAN); }},
    {"aha", 0.65, 1, [] {
         // A short, low Ha is over at 0.17, and the long one starts at 0.2 from a much higher
         // pitch. That little gap and the jump separate the syllables.
         return Part(0.65, [] { return At(0, Part(0.17, [] { return Ha(210, 200, "a", WOMAN); })); }) +
                At(0.2, Part(0.42, [] { return Ha(Between(330, 360), 240, "aa", WOMAN); }));
     }},
    {"hey", 0.45, 1, [] { return Speak({{0, 190}, {0.15, Between(290, 310)}, {0.42, 200}}, "eei", MAN, 0.07); }},
    {"huh", 0.4, 1, [] { return Ha(160, Between(260, 290), "a", MAN); }},
    {"uh-oh", 0.75, 0.9, [] {
         // The silence from 0.2 to 0.3 is the catch in the throat between the syllables, and the
         // second one has to be lower than the first.
         return At(0, Part(0.2,
                           [] {
                               return Speak({{0, 300}, {0.2, 285}}, "a", CHILD);
                           })) +
                At(0.3, Part(0.42, [] {
                       return Speak({{0, 225}, {0.4, 205}}, "ou", CHILD);
                   }));
     }},
    {"no", 0.55, 1, [] { return Speak({{0, 210}, {0.15, Between(235, 250)}, {0.5, 130}}, "mou", MAN); }},
    {"sigh", 0.95, 0.6, [] {
         return Breathe("au", WOMAN) * Swell(0.12, 0.7) + Speak({{0, 280}, {0.9, 170}}, "au", WOMAN) * Fall(1) * 0.5;
     }},
    {"wow", 0.8, 1, [] { return Speak({{0, 170}, {0.3, Between(320, 345)}, {0.75, 165}}, "uaau", MAN); }},
    {"ouch", 0.5, 1, [] { return Speak({{0, 330}, {0.08, Between(430, 470)}, {0.45, 250}}, "aau", WOMAN, 0.07); }},
    {"yawn", 1.5, 0.8, [] { return Speak({{0, 180}, {0.5, 250}, {1.4, 115}}, "uaaau", MAN, 0.25); }},
    {"sneeze", 0.85, 0.8, [] {
         // The breath drawn in rises and is cut off at 0.45. A moment of silence follows before
         // everything bursts out at 0.48.
         return Speak({{0, 220}, {0.4, 330}}, "aa", WOMAN, 0.2) * Ramp({{0, 0}, {0.35, 0.7}, {0.45, 0}}) +
                At(0.48,
                   (High(Noise(), 1800) * 0.35 + Mouth(Throat(Glide({{0, 420}, {0.2, 240}}), 0.5), "iu", WOMAN)) * Fall(0.28));
     }},
    {"cough", 0.65, 0.8, [] {
         return Row(2, 0, 0.28, 0.28, [] { return Mouth(Throat(Glide({{0, 190}, {0.2, 120}}), 0.9), "ao", MAN) * Fall(0.22); });
     }},
    {"grumble", 0.6, 1, [] { return Recorded("mad", 0.04); }},
    {"yuck", 0.75, 1, [] { return Speak({{0, 330}, {0.2, Between(370, 395)}, {0.7, 215}}, "iiuu", CHILD, 0.08) * Rasp(45); }},
    {"effort", 0.75, 1, [] { return Speak({{0, 135}, {0.5, Between(180, 195)}, {0.7, 130}}, "mme", MAN, 0.2) * Rasp(50); }},
    {"mumble", 1.1, 0.9, [] {
         // Pitch and size are drawn inside the lambda, so they belong to one syllable and not to
         // the whole mumble.
         return Row(6, 0, 0.17, 0.17, [] {
             return Speak({{0, Between(190, 270)}, {0.16, Between(170, 250)}}, "mao", Between(1.05, 1.3));
         });
     }},
    {"kiss", 0.3, 0.6, [] {
         // The noise of the closing lips ends at 0.16, exactly where the pop starts. The thump
         // rises from 750 to 1250, since lips open here and nothing falls.
         return Band(Noise(), Glide({{0, 2300}, {0.16, 3300}}), 4) * Ramp({{0, 0}, {0.14, 0.5}, {0.16, 0}}) +
                At(0.16, Thump(750, 1250, 0.08) + Puff(1800, 0.03));
     }},
    {"burp", 0.7, 1, [] {
         // The fast drift shakes the pitch itself, by up to a quarter if Drift stays within -1 and
         // 1: 72 then flutters between 54 and 90.
         return Mouth(Throat(Glide({{0, 72}, {0.2, Between(92, 102)}, {0.65, 62}}) * (Drift(45) * 0.25 + 1), 0.15), "oau", 0.85) *
                Swell(0.03, 0.2);
     }},
    {"eat", 0.85, 0.8, [] {
         // Every bite is a crunch that thins out within 0.09 seconds, followed at 0.12 by the
         // softer chewing with a closing mouth.
         return Row(3, 0, 0.27, 0.25, [] {
             return Band(Crackle(Ramp({{0, 2600}, {0.09, 200}})), Between(900, 1300), 0.7) * 4 * Fall(0.16) +
                    At(0.12, Mouth(Noise(), "om", MAN) * Fall(0.12) * 0.25);
         });
     }},
    {"drink", 0.95, 0.8, [] {
         // The gulp is in the pitch: a short dip to 150, then a leap to about 400 by 0.13 seconds.
         return Row(3, 0, 0.3, 0.25, [] {
             return Sine(Glide({{0, 190}, {0.05, 150}, {0.13, Between(380, 430)}})) * Swell(0.03, 0.12) + Puff(500, 0.05) * 0.5;
         });
     }},
    {"slurp", 0.7, 0.6, [] {
         return Band(Noise() * (Drift(60) * 0.6 + 0.5), Glide({{0, 700}, {0.6, Between(2000, 2400)}}), 3) * Swell(0.08, 0.05) +
                Sine(Glide({{0, 300}, {0.6, 900}}) * (Drift(50) * 0.2 + 1)) * Swell(0.1, 0.05) * 0.12;
     }},
    {"lick", 0.35, 0.6, [] {
         return Mouth(Noise(), "uea", CHILD) * Ramp({{0, 0}, {0.1, 0.5}, {0.2, 0.6}, {0.24, 0}}) * (Drift(70) * 0.5 + 0.6) +
                At(0.2, Thump(500, 900, 0.06) * 0.7);
     }},
    {"spit", 0.3, 0.7, [] { return High(Noise(), 1500) * Fall(0.08) * 0.6 + Thump(380, 200, 0.08) + At(0.18, Puff(900, 0.07)); }},
    {"whistle", 0.75, 0.45, [] {
         // Two notes in one breath. The pitch slides from 1700 down to 1150 between 0.32 and 0.42,
         // and the ramp drops to 0.25 in the midst of it, so the slide is hardly heard. Move both
         // together.
         return (Sine(Glide({{0, 1150}, {0.2, 1750}, {0.32, 1700}, {0.42, 1150}, {0.7, Between(1500, 1600)}}) *
                      Vibrato(6, 0.006)) +
                 Noise() * 0.04) *
                Ramp({{0, 0}, {0.04, 1}, {0.3, 0.9}, {0.36, 0.25}, {0.42, 1}, {0.62, 0.8}, {0.75, 0}});
     }},
    {"cheer", 1.9, 0.9, [] {
         Wave all;
         // The latest voice starts at 0.25 and lasts at most 1.6 seconds, which ends at 1.85,
         // inside the entry's 1.9.
         for (int i = 0; i < 14; ++i) {
             // Drawn outside the lambda, as all three points of the melody must use the same
             // pitch.
             float pitch = Between(180, 430), size = Between(1, 1.45);
             all.Add(Between(0, 0.25), Part(Between(1.1, 1.6), [&] {
                         return Speak({{0, pitch * 0.8}, {0.3, pitch}, {1.3, pitch * 0.85}}, "iea", size, 0.1);
                     }));
         }
         // The factor 0.2 makes room for the sum: fourteen voices of loudness 1 could reach 14,
         // and so reach 2.8 at most.
         return Room(all * 0.2, 0.5, 0.2) * Swell(0.1, 0.6);
     }},
    {"applause", 2.4, 0.85, [] {
         Wave all;
         // About 150 claps a second. The last can start at 2.2 and ends by 2.25, before the ramp
         // closes at 2.3.
         for (int i = 0; i < 330; ++i)
             all.Add(Between(0, 2.2), Part(0.05, [] { return Puff(Between(900, 2000), 0.04) * Between(0.3, 1); }));
         return all * Ramp({{0, 0}, {0.25, 1}, {1.3, 0.9}, {2.3, 0}});
     }},
    {"zombie", 1.3, 0.9, [] {
         return Speak({{0, 92}, {0.4, Between(112, 122)}, {0.9, 96}, {1.25, 78}}, "uaau", MAN * 0.92, 0.3) * Rasp(24);
     }},
    {"alien", 0.9, 0.7, [] {
         return Row(5, 0, 0.16, 0.15, [] {
             // Kept in a variable because the second point is a multiple of it: from 400 the
             // syllable may fall to 280 or rise to 600.
             float pitch = Between(300, 560);
             return Speak({{0, pitch}, {0.14, pitch * Between(0.7, 1.5)}}, Between(0, 1) < 0.5 ? "iu" : "oi", 1.7) *
                    Vibrato(33, 0.4);
         });
     }},
    {"boo", 1.7, 0.9, [] {
         Wave all;
         // Built like the cheer, but with lower voices that only sink. The latest can end at 0.2 +
         // 1.45 = 1.65 of 1.7 seconds.
         for (int i = 0; i < 12; ++i) {
             float pitch = Between(100, 240), size = Between(0.95, 1.25);
             all.Add(Between(0, 0.2), Part(Between(1.1, 1.45), [&] {
                         return Speak({{0, pitch * 1.05}, {1.3, pitch * 0.85}}, "muuu", size);
                     }));
         }
         return Room(all * 0.2, 0.5, 0.2) * Swell(0.08, 0.4);
     }},
    {"baby-laugh", 1.1, 0.8, [] { return Recorded("xing_school", 0, 1.2); }},
});

// Each round has to join the next. Breaths leave silence at both ends, and rows of steps or notes
// fill the length with a whole number of beats.
static bool s_loopsAdded = SoundKind::AddLoops({
    {"snore", 3, 0.75, [] {
         // Breathing in: a rough, low pulse with some noise, both shaped by the mouth.
         Wave in = Mouth(Low(Pulse(Glide({{0, 34}, {1, 46}}) * (Drift(20) * 0.1 + 1), 0.25), 900) + Noise() * 0.15, "oe", 0.9);
         // Ramp times count from the start of the loop: in from 0.1 to 1.25, out from 1.6 to 2.8,
         // and the pauses between are part of the rhythm.
         return in * Ramp({{0.1, 0}, {0.5, 0.6}, {1.1, 1}, {1.25, 0}}) +
                Part(3, [] {
                    return Breathe("uu", MAN) + Sine(Glide({{1.6, 620}, {2.7, 430}})) * 0.12;
                }) * Ramp({{1.6, 0}, {1.9, 0.5}, {2.3, 0.4}, {2.8, 0}});
     }},
    {"baby-sleep", 3, 0.35, [] {
         // In on "i" until 1.1, out on "u" from 1.4 to 2.7. The faint voice goes with the breath
         // out only.
         return Breathe("i", BABY) * Ramp({{0.1, 0}, {0.6, 0.8}, {1.1, 0}}) +
                Breathe("u", BABY) * Ramp({{1.4, 0}, {1.8, 1}, {2.7, 0}}) +
                Mouth(Throat(Glide({{1.4, 330}, {2.7, 260}}), 0), "m", BABY) * Ramp({{1.4, 0}, {1.9, 0.35}, {2.6, 0}});
     }},
    {"baby-cry", 2.4, 0.75, [] {
         // Two cries with a catch of breath from 1.1 to 1.25. The second is shorter and higher, so
         // that the round doesn't sound like one cry repeated.
         return At(0.1, Part(1,
                             [] {
                                 return Speak({{0, 360}, {0.2, 480}, {0.7, 470}, {1, 340}}, "uaaa", BABY, 0.06);
                             })) +
                At(1.25, Part(0.95, [] {
                       return Speak({{0, 380}, {0.2, 510}, {0.6, 490}, {0.95, 330}}, "uaae", BABY, 0.06);
                   }));
     }},
    {"pant", 1.2, 0.5, [] {
         // In and out alternate, with both patterns repeating after 0.6 seconds: "a" peaks at 0.18
         // and 0.78, "e" at 0.45 and 1.05. So the beat carries on over the seam at 1.2.
         return Breathe("a", MAN) * Ramp({{0.05, 0}, {0.18, 1}, {0.28, 0}, {0.65, 0}, {0.78, 1}, {0.88, 0}}) +
                Breathe("e", MAN) * Ramp({{0.33, 0}, {0.45, 0.7}, {0.58, 0}, {0.93, 0}, {1.05, 0.7}, {1.17, 0}});
     }},
    {"panic", 1.6, 0.7, [] {
         Wave all;
         // The count must be even, because the pitches take turns: the loop ends on 330 and starts
         // again on 400. Eight steps of 0.2 fill its 1.6 seconds.
         for (int i = 0; i < 8; ++i) {
             float pitch = i % 2 ? 330 : 400;
             all.Add(0.2 * float(i), Part(0.19, [&] {
                         return Speak({{0, pitch}, {0.08, pitch * 1.15}, {0.18, pitch * 0.9}}, "a", WOMAN, 0.15);
                     }));
         }
         return all;
     }},
    {"run", 1.2, 0.55,
     [] { return Row(6, 0.01, 0.2, 0.12, [] { return Thump(165, 80, 0.07) + Low(Noise(), 1100) * Fall(0.04) * 0.7; }); }},
    {"tiptoe", 1.6, 0.4, [] {
         Wave all;
         // Steps fall at 0.05, 0.45, 0.85 and 1.25. The next would be at 1.65, which is 0.05 of
         // the next round.
         for (int i = 0; i < 4; ++i)
             all.Add(0.05 + 0.4 * float(i), Part(0.2, [&] {
                         return Strike(i % 2 ? 294 : 262, {{1, 1, 0.14}, {3.9, 0.15, 0.05}});
                     }));
         return all;
     }},
    {"shiver", 1.2, 0.5, [] {
         // The ramp starts and ends at 0.6, not at zero, so the shivering seems to go on without a
         // pause.
         return (Breathe("ei", WOMAN) * 0.7 + Mouth(Throat(Drift(4) * 12 + 260), "ei", WOMAN) * 0.5) *
                Ramp({{0, 0.6}, {0.6, 1}, {1.2, 0.6}}) * Rasp(11);
     }},
    {"sing", 3.2, 0.6, [] {
         Wave all;
         float start = 0;
         // Eight notes of 0.4 seconds make the 3.2 of the entry. Whoever adds a note has to
         // lengthen it.
         for (float pitch : {262.0, 330.0, 392.0, 330.0, 349.0, 294.0, 262.0, 262.0}) {
             // Each note slides up from 4 percent below within 0.08 seconds, and ends 0.01 before
             // the next.
             all.Add(start, Part(0.39, [&] { return Speak({{0, pitch * 0.96}, {0.08, pitch}}, "ea", WOMAN); }));
             start += 0.4;
         }
         return Room(all, 0.4, 0.2);
     }},
});
