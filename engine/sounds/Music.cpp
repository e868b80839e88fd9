// Instruments, short melodies, and the two tunes that play all the time.
#include "engine/sounds/Sounds.h"

using namespace Synth;

using Instrument = Wave (*)(float pitch);

// "c4", "f#5", "bb3"
static float Pitch(const std::string& note) {
    static const int STEPS[] = {9, 11, 0, 2, 4, 5, 7};  // a to g, from c
    // Semitones from c4. For "f#5" that is 5 + 1 + 12 = 18, about 740; for "bb3" 11 - 1 - 12 = -2,
    // about 233. The letter must be a small one from a to g, since it is the index into the table,
    // and the octave a single digit.
    int key = STEPS[note[0] - 'a'] + (note[1] == '#') - (note.size() == 3 && note[1] == 'b') + 12 * (note.back() - '4');
    return 261.63 * std::pow(2.0, float(key) / 12);
}

// Notes one step after the other: "c4 e4+g4 . c5", where + joins a chord and a dot leaves a step out. What stands off the
// beat comes a little late when it swings.
static Wave Play(Instrument instrument, std::string_view notes, float step, float swing = 0) {
    std::map<std::string, Wave> known;
    Wave all;
    std::string note;
    int at = 0;
    // Goes one past the end and pretends a space there, so the last note is played like the
    // others.
    for (size_t i = 0; i <= notes.size(); ++i) {
        char next = i < notes.size() ? notes[i] : ' ';
        if (next != ' ' && next != '+') {
            note += next;
            continue;
        }
        // Spaces in a row, or one at the very end, are not a step. So bars that end with a space
        // can be joined into longer strings.
        if (note.empty()) continue;
        if (note != ".") {
            // Each different note is rendered once, when it first appears, and the same wave is
            // added again wherever it returns. It gets 2 seconds, whatever the step, so notes ring
            // into the ones after them.
            auto [found, isNew] = known.try_emplace(note, Part(0, [] { return Wave(); }));
            if (isNew) found->second = Part(2, [&] { return instrument(Pitch(note)); });
            // With a step of 0.3 and a swing of 0.18, step 1 falls at 0.354 instead of 0.3, while
            // step 2 stays at 0.6.
            all.Add(step * (float(at) + (at % 2 ? swing : 0)), found->second);
        }
        note.clear();
        // A plus does not count on, so the next note lands on the same step and makes a chord.
        if (next == ' ') ++at;
    }
    return all;
}

static Wave Marimba(float pitch) { return Strike(pitch, {{1, 1, 0.6}, {3.93, 0.22, 0.16}, {9.5, 0.06, 0.05}}); }
static Wave Celesta(float pitch) { return Strike(pitch, {{1, 1, 1.3}, {2, 0.12, 0.6}, {4.02, 0.12, 0.25}}); }
static Wave Piano(float pitch) {
    // The partials lie slightly above whole multiples, more so the higher they are, as they do on
    // stiff strings. The puff adds the knock of the hammer.
    return Strike(
               pitch,
               {{1, 1, 1.6}, {2.002, 0.55, 1.2}, {3.005, 0.28, 0.9}, {4.01, 0.14, 0.6}, {5.02, 0.08, 0.4}, {6.03, 0.04, 0.3}}) +
           Puff(pitch * 3, 0.02) * 0.1;
}
static Wave Ukulele(float pitch) { return Low(Pluck(pitch, 0.8, 0.55), 3500); }
static Wave Harp(float pitch) { return Low(Pluck(pitch, 1.6, 0.75), 2600); }
static Wave Bass(float pitch) { return (Sine(pitch) + Triangle(pitch) * 0.35) * Fall(0.9) * Ramp({{0, 0}, {0.008, 1}}); }
// The pitch is ignored, so the notes written for it only mark when it sounds.
static Wave Shaker(float) { return High(Noise(), 4500) * Ramp({{0, 0}, {0.02, 1}, {0.06, 0}}); }
static Wave Block(float pitch) { return Strike(pitch, {{1, 1, 0.08}, {2.6, 0.3, 0.04}}); }
static Wave Trumpet(float pitch) {
    // Starts 3 percent flat and slides up within 0.04, while the filter opens from the pitch to
    // six times as much and settles at four. This late brightness is what makes it brassy: for 440
    // the filter goes from 440 to 2640 and then 1760.
    return Low(Saw(Glide({{0, pitch * 0.97}, {0.04, pitch}}) * Vibrato(5.5, 0.006)),
               Ramp({{0, pitch}, {0.05, pitch * 6}, {0.3, pitch * 4}}), 1) *
           Ramp({{0, 0}, {0.03, 1}, {0.22, 0.75}, {0.34, 0}});
}
static Wave Reed(float pitch) {
    return Low(Pulse(Glide({{0, pitch * 0.96}, {0.06, pitch}}) * Vibrato(5, 0.01)) + Noise() * 0.04, pitch * 5, 1) *
           Ramp({{0, 0}, {0.05, 1}, {0.35, 0.8}, {0.5, 0}});
}
static Wave Sax(float pitch) {
    return Mouth(Saw(Glide({{0, pitch * 0.94}, {0.07, pitch}}) * Vibrato(5, 0.012)) + Noise() * 0.08, "ea", 0.9) *
           Ramp({{0, 0}, {0.05, 1}, {0.35, 0.8}, {0.5, 0}});
}
// With a hand that opens and closes the horn: wah.
static Wave Trombone(float pitch) {
    // Hand, slide and fade are all measured by Length(), so a long note opens more slowly than a
    // short one. Only notes over 0.5 get vibrato: in "fail" the last one, of 0.7, and not the
    // three of 0.26 before it.
    float end = Length();
    Wave hand = Ramp({{0, 450}, {end * 0.45, 1350}, {end, 450}});
    Wave tone = Saw(Glide({{0, pitch}, {end, pitch * 0.97}}) * Vibrato(6, end > 0.5 ? 0.025 : 0));
    return Low(tone, hand, 1.6) * Swell(0.03, end * 0.4);
}
static Wave Buzzer(float pitch) { return Low(Pulse(pitch, 0.4), 900) * Ramp({{0, 0}, {0.01, 1}, {0.13, 0.8}, {0.17, 0}}); }
static Wave Kick(float) { return Thump(120, 48, 0.25); }

static constexpr float SEMITONE = 1.0594631;
// The key is a template argument, so each Key<n> is a plain function without parameters, as the
// table takes them. Key<9> lies nine semitones above 261.63, at about 440.
template <int KEY> static Wave Key() { return Piano(261.63 * std::pow(SEMITONE, float(KEY))) * Swell(0.001, 0.4); }

static bool s_added = SoundKind::AddMelodies({
    // How things went
    {"win", 1.6, 0.9,
     [] {
         // The celesta enters after three steps of 0.095, which is 0.285. So its g5 meets the g5
         // of the marimba, and its c6+e6, two steps on, the final chord.
         return Room(Play(Marimba, "g4 c5 e5 g5 . c5+e5+g5+c6", 0.095) + At(0.285, Play(Celesta, "g5 . c6+e6", 0.095) * 0.5), 0.5,
                     0.15) *
                Swell(0.001, 0.4);
     }},
    {"fail", 1.5, 0.75,
     [] {
         Wave all;
         float start = 0;
         // Three notes of 0.26 one after the other put the long last one at 0.78; it ends at 1.48,
         // just within the 1.5.
         for (float pitch : {277.0, 262.0, 247.0}) {
             all.Add(start, Part(0.26, [&] { return Trombone(pitch); }));
             start += 0.26;
         }
         return all.Add(start, Part(0.7, [] { return Trombone(233); }));
     }},
    {"mystery", 1.7, 0.6, [] { return Room(Play(Celesta, "a4 c5 eb5 . d#5+f#5", 0.2), 0.7, 0.3) * Swell(0.001, 0.6); }},
    {"hint", 0.9, 0.6, [] { return Play(Celesta, "e5 b5 . e6", 0.09) * Swell(0.001, 0.4); }},
    {"correct", 0.7, 0.7, [] { return Play(Marimba, "g5 c6", 0.1) + Play(Celesta, "g5 c6", 0.1) * 0.3; }},
    {"wrong", 0.5, 0.6,
     [] {
         return Play(Buzzer, "e3 c3", 0.19);
     }},
    {"bulbs", 0.9, 0.5, [] { return Play(Celesta, "c6 d6 e6 g6 a6 c7", 0.055) * Swell(0.001, 0.4); }},
    {"tada", 1.3, 0.6,
     [] {
         // The short chords fall on steps 0 and 2. The held one comes at 0.34, four steps of
         // 0.085, and so keeps the beat.
         return Play(Trumpet, "c4+e4+g4 . c4+e4+g4", 0.085) +
                At(0.34, (Saw(262) + Saw(330) + Saw(392) + Saw(523) * 0.7) * 0.25 * Swell(0.02, 1.2)) *
                    Part(1.3, [] { return Swell(0.001, 0.5); });
     }},
    {"jackpot", 1.9, 0.6,
     [] { return Play(Celesta, "c5 e5 g5 c6 e5 g5 c6 e6 g5 c6 e6 g6 c6 e6 g6 c7", 0.075) * Swell(0.001, 0.5); }},
    {"reel", 0.08, 0.45, [] { return Block(880) + Puff(1500, 0.01) * 0.5; }},

    // Instruments in a scene
    {"note-c", 1.2, 0.8, Key<0>},
    {"note-d", 1.2, 0.8, Key<2>},
    {"note-e", 1.2, 0.8, Key<4>},
    {"note-f", 1.2, 0.8, Key<5>},
    {"note-g", 1.2, 0.8, Key<7>},
    {"note-a", 1.2, 0.8, Key<9>},
    {"note-b", 1.2, 0.8, Key<11>},
    {"note-high-c", 1.2, 0.8, Key<12>},
    {"guitar", 1.5, 0.8, [] { return Play(Harp, "e3 b3 e4 g#4 b4 e5", 0.028) * Swell(0.001, 0.5); }},
    {"harp", 1.3, 0.7, [] { return Play(Harp, "c4 d4 e4 g4 a4 c5 d5 e5 g5 a5 c6", 0.05) * Swell(0.001, 0.5); }},
    {"trumpet", 1, 0.6, [] { return Play(Trumpet, "g4 g4 g4 c5+c5", 0.16); }},
    {"saxophone", 1.6, 0.7, [] { return Play(Sax, "g3 bb3 c4 eb4 . c4", 0.2) * Swell(0.01, 0.2); }},
    {"clarinet", 1.3, 0.6, [] { return Play(Reed, "c4 e4 g4 e4 c5", 0.17) * Swell(0.01, 0.2); }},
    {"drum", 0.33, 0.9, [] { return Recorded("drum_tomtom_floor", 0.05) * Swell(0.001, 0.1); }},
    {"drums", 1.65, 0.7, [] { return Recorded("drumkit", 0.2) * Swell(0.001, 0.2); }},
    {"violin", 1.4, 0.6, [] { return Recorded("violin", 0.05) * Swell(0.02, 0.3); }},
    {"cello", 2, 0.7, [] { return Recorded("cello", 0.05) * Swell(0.02, 0.4); }},
    {"sleigh-bells", 1, 0.5, [] { return Recorded("santahat", 0.04); }},
});

static Wave Party() {
    // All four parts have 16 steps and must stay equally long. The kick takes the even steps,
    // shaker and ukulele the odd ones, and the bass changes its root every four steps together
    // with the chords.
    return Play(Kick, "c4 . c4 . c4 . c4 . c4 . c4 . c4 . c4 .", 0.25) * 1.5 +
           Play(Shaker, ". c4 . c4 . c4 . c4 . c4 . c4 . c4 . c4", 0.25) * 0.6 +
           Play(Bass, "a2 . a2 a3 f2 . f2 f3 c3 . c3 c4 g2 . g2 g3", 0.25) +
           Play(Ukulele, ". a4+c5+e5 . a4+c5+e5 . a4+c5+f5 . a4+c5+f5 . g4+c5+e5 . g4+c5+e5 . g4+b4+d5 . g4+b4+d5", 0.25) * 0.5;
}
static Wave MusicBox() {
    return Play(Celesta, "g5 . e5 . c5 . e5 g5 a5 . f5 . c5 . f5 a5 g5 . e5 . c5 . e5 g5 f5 . d5 . b4 . c5 .", 0.22);
}

// A cheerful walk: marimba, ukulele and a soft bass. 16 bars.
static Wave Menu() {
    constexpr float STEP = 0.3, SWING = 0.18;
    // Each of these strings is one bar of 8 steps and ends with a space, so that they can be
    // joined in any order. D holds two chords, d minor and then g, half a bar each.
    const std::string C = ". . g4+c4+e4 . . . g4+c4+e4 e4 ", A = ". . a4+c4+e4 . . . a4+c4+e4 e4 ";
    const std::string F = ". . a4+c4+f4 . . . a4+c4+f4 f4 ", G = ". . g4+b3+d4 . . . g4+b3+d4 d4 ";
    const std::string D = ". . a4+d4+f4 . . . g4+b3+d4 d4 ";
    Wave chords = Play(Ukulele, C + A + F + G + C + A + D + C + F + C + F + G + A + F + D + C, STEP, SWING);
    // Its step is four of the others, half a bar, so 32 notes last as long as the 128 steps of the
    // melody. It gets no swing, as all of its notes are on the beat.
    Wave bass = Play(Bass, "c3 g2 a2 e3 f2 c3 g2 b2 c3 g2 a2 e3 d3 g2 c3 e3 "
                            "f2 c3 c3 g2 f2 c3 g2 b2 a2 e3 f2 c3 d3 g2 c3 g2", STEP * 4);
    Wave melody = Play(Marimba, "e5 . g5 . . a5 g5 . e5 . c5 . . d5 e5 . f5 . a5 . . g5 f5 . d5 . . . b4 c5 d5 . "
                                "e5 . g5 . . a5 g5 . c6 . a5 . . g5 e5 . f5 . d5 . e5 . d5 . c5 . . . . . g4 . "
                                "a5 . . a5 . g5 f5 . g5 . . g5 . e5 c5 . a5 . . a5 . g5 a5 . b5 . . . g5 . . . "
                                "c6 . . b5 . a5 e5 . a5 . . g5 . f5 c5 . d5 . f5 . e5 . d5 . c5 . . . . . . .", STEP, SWING);
    std::string beat;
    // 64 times two steps are the same 16 bars. The shaker is on the odd steps, the ones that swing
    // makes late.
    for (int i = 0; i < 64; ++i) beat += ". c4 ";
    // The bass is added outside the Room and stays dry, which keeps the low notes from blurring.
    return Room(melody * 0.8 + chords * 0.55 + Play(Shaker, beat, STEP, SWING) * 0.05, 0.7, 0.12) + bass * 0.5;
}

// Something to think by: a harp that goes round, a few high notes, and much air. 16 bars.
static Wave Gameplay() {
    constexpr float STEP = 0.34;
    const std::string F = "f3 c4 a4 c4 f4 c4 a4 c4 ", D = "d3 a3 f4 a3 d4 a3 f4 a3 ", B = "bb2 f3 d4 f3 bb3 f3 d4 f3 ";
    const std::string C = "c3 g3 e4 g3 c4 g3 e4 g3 ", G = "g2 d3 bb3 d3 g3 d3 bb3 d3 ", A = "a2 e3 c4 e3 a3 e3 c4 e3 ";
    // Sixteen bars of 8 steps, to match the 128 steps of the high notes. The last two bars are
    // both F, so the harp rests on the chord it begins with when it goes round.
    Wave harp = Play(Harp, F + D + B + C + F + D + G + C + B + C + A + D + G + C + F + F, STEP);
    Wave high = Play(Celesta, "c5 . . a5 . . g5 . f5 . . . . . . . d5 . . f5 . . a5 . g5 . . . . . . . "
                              "c5 . . a5 . . c6 . a5 . . . f5 . . . g5 . . . bb5 . . . g5 . . . . . . . "
                              "d5 . f5 . bb5 . . . g5 . . . e5 . . . c5 . e5 . a5 . . . f5 . . . . . . . "
                              "bb5 . . a5 . . g5 . e5 . . . c5 . . . f5 . . . . . . . . . . . . . . .", STEP);
    std::string ticks;
    // A pattern of two bars, 16 steps, repeated 8 times for the same 128 steps.
    for (int i = 0; i < 8; ++i) ticks += ". . . . . . c6 . . . . . g5 . c6 . ";
    return Room(harp * 0.8 + high * 0.55 + Play(Block, ticks, STEP) * 0.07, 1.1, 0.16);
}

// The first number has to equal the steps times their length, or the beat would stumble when the
// tune goes round: 16 * 0.25 = 4, 32 * 0.22 = 7.04, 128 * 0.3 = 38.4 and 128 * 0.34 = 43.52.
// Whoever changes a step or adds a bar must change it here too.
static bool s_loopsAdded = SoundKind::AddTunes({
    {"party-music", 4, 0.6, Party},
    {"music-box", 7.04, 0.45, MusicBox},
    {"menu", 38.4, 0.28, Menu},
    {"gameplay", 43.52, 0.24, Gameplay},
});
