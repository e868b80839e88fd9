// Things that are touched, moved, opened and broken.
#include "engine/sounds/Sounds.h"

using namespace Synth;

// The upper tones last a half and a quarter as long as the lowest, so a knock begins hard and ends
// round. The puff is the touch itself: for pitch 205 it lies around 1025 Hz and is gone after
// 0.015 s.
static Wave Wood(float pitch, float seconds) {
    return Strike(pitch, {{1, 1, seconds}, {2.57, 0.5, seconds * 0.5}, {4.9, 0.25, seconds * 0.25}}) +
           Puff(pitch * 5, 0.015) * 0.5;
}
// Tones at no whole multiples of each other sound struck, not sung. At pitch 3000 the highest
// would lie at 19800 Hz, where Strike leaves it out, so small splinters have three tones.
static Wave Glass(float pitch, float seconds) {
    return Strike(pitch, {{1, 1, seconds}, {2.32, 0.6, seconds * 0.7}, {4.25, 0.35, seconds * 0.4}, {6.6, 0.15, seconds * 0.2}});
}
// The second tone is louder than the first and the upper ones ring on for long, so no single pitch
// stands out as it does in wood.
static Wave Metal(float pitch, float seconds) {
    return Strike(pitch, {{1, 0.7, seconds},
                          {1.51, 0.8, seconds * 0.8},
                          {2.44, 0.7, seconds * 0.6},
                          {3.17, 0.5, seconds * 0.45},
                          {4.63, 0.4, seconds * 0.3}});
}
// Air that something pushes aside.
static Wave Air(float from, float top, float to, float ring) {
    // All times are shares of the current length, so the same gust fits any row: in the 0.55 s of
    // "whoosh" it is highest after about 0.25 s, swells for 0.22 and fades for 0.275.
    float end = Length();
    return Band(Noise(), Glide({{0, from}, {end * 0.45, top}, {end, to}}), ring) * Swell(end * 0.4, end * 0.5);
}
// Something that rubs: a tone that sticks and slips.
static Wave Rub(const Wave& pitch, const Wave& middle, float ring) {
    // The pitch strays by up to 6 percent and the loudness between 0.2 and 1, each at its own
    // pace; without that it would be a plain buzz.
    return Band(Saw(pitch * (Drift(40) * 0.06 + 1)), middle, ring) * (Drift(18) * 0.4 + 0.6);
}

// Adds the rows when the program starts; the bool is only there to have something to initialise.
// Each row is name, seconds, volume and formula. The formula runs anew for each of the three
// takes, so what Between draws differs from take to take. What rings beyond the seconds is cut
// off.
static bool s_added = SoundKind::AddOnce({
    // The interface
    {"click", 0.12, 0.6, [] { return Puff(2600, 0.02) + Thump(900, 500, 0.03) + At(0.06, Puff(1900, 0.02) * 0.7); }},
    {"gen-click", 0.09, 0.55, [] { return Thump(1150, 680, 0.07) + Puff(2400, 0.012) * 0.4; }},
    {"gen-click-close", 0.14, 0.55, [] { return Thump(760, 380, 0.12) + Puff(1500, 0.015) * 0.4; }},
    {"gen-pickup", 0.12, 0.45, [] { return Sine(Glide({{0, Between(460, 500)}, {0.07, 780}})) * Fall(0.14); }},
    {"gen-slide", 0.32, 0.4, [] { return Air(450, 1300, 600, 1.6); }},
    {"gen-keyboard", 0.1, 0.5, [] { return Puff(Between(1500, 2000), 0.03) + Thump(260, 190, 0.06) * 0.8; }},
    {"gen-level-swipe", 0.2, 0.4, [] { return Air(900, 2600, 1800, 1.2) + At(0.12, Wood(520, 0.05) * 0.5); }},
    {"button", 0.16, 0.7, [] { return Thump(330, 160, 0.07) + Puff(900, 0.02) + At(0.08, Thump(420, 300, 0.05) * 0.5); }},
    {"lever", 0.4, 0.8, [] {
         // Three ticks as the lever moves, then it catches. The first tick is exact, the others
         // come up to 0.007 s early or late, a tenth of the gap.
         return Row(3, 0, 0.07, 0.05, [] { return Puff(1300, 0.03) * 0.5; }) +
                At(0.24, Metal(310, 0.14) + Thump(180, 90, 0.12) * 2);
     }},

    // Cartoon motion
    {"pop", 0.1, 0.8, [] { return Sine(Glide({{0, Between(330, 420)}, {0.05, 1150}})) * Fall(0.09) + Puff(1400, 0.012) * 0.4; }},
    {"plop", 0.2, 0.8, [] {
         // The pitch dives and comes up again, as a bubble does. Ramp may start and end at 0,
         // which Glide may not.
         return Sine(Glide({{0, 520}, {0.04, Between(210, 250)}, {0.16, 640}})) *
                Ramp({{0, 0}, {0.01, 1}, {0.06, 0.6}, {0.2, 0}});
     }},
    {"cork", 0.35, 1, [] {
         // The rubbing is shut off between 0.14 and 0.15 s, just when the cork comes free. The
         // times inside At count from there, not from the start of the sound; move one and the
         // others have to follow.
         return Rub(Glide({{0, 190}, {0.12, 300}}), 1300, 2) * Ramp({{0, 0}, {0.05, 0.35}, {0.14, 0.3}, {0.15, 0}}) +
                At(0.15, Sine(Glide({{0, 420}, {0.04, 900}})) * Fall(0.12) + Puff(1000, 0.04));
     }},
    {"boing", 0.75, 0.85, [] {
         // A sine bends the pitch, at first 16 times a second by 28 percent, at the end 9 times by
         // 5, so the wobble comes to rest. The fall is longer than the sound and leaves under a
         // hundredth at the end.
         return Low(Pulse(Glide({{0, 150}, {0.06, Between(270, 310)}, {0.7, 200}}) *
                              (Sine(Glide({{0, 16}, {0.7, 9}})) * Ramp({{0, 0.28}, {0.7, 0.05}}) + 1),
                          0.35),
                    1700) *
                Fall(0.95);
     }},
    {"bounce", 0.22, 1, [] { return Thump(Between(210, 250), 105, 0.17) + Thump(600, 380, 0.05) * 0.3 + Puff(700, 0.02) * 0.5; }},
    {"jump", 0.28, 0.7, [] { return Low(Triangle(Glide({{0, Between(230, 260)}, {0.24, 620}})), 2600) * Swell(0.015, 0.16); }},
    {"whoosh", 0.55, 0.75, [] { return Air(260, Between(1000, 1300), 320, 1.1); }},
    {"swipe", 0.18, 0.6, [] { return Air(900, Between(2400, 3000), 1100, 1.4); }},
    {"slide", 0.5, 0.6, [] {
         // The scraping flickers between 0.1 and 1.1 of its strength; the noise below 220 Hz gives
         // it weight.
         return Band(Noise() * (Drift(90) * 0.5 + 0.6), Glide({{0, 620}, {0.5, Between(850, 980)}}), 2.2) * Swell(0.06, 0.2) +
                Low(Noise(), 220) * Swell(0.1, 0.2) * 0.6;
     }},
    {"slide-whistle-up", 0.7, 0.5, [] {
         // The breath is added before the swell, so it starts and ends with the tone instead of
         // hissing on alone.
         return (Sine(Glide({{0, 480}, {0.65, 1450}}) * Vibrato(7, 0.012)) + Noise() * 0.03) * Swell(0.04, 0.08);
     }},
    {"slide-whistle-down", 0.8, 0.5, [] {
         return (Sine(Glide({{0, 1400}, {0.75, 380}}) * Vibrato(7, 0.012)) + Noise() * 0.03) * Swell(0.04, 0.12);
     }},
    {"stretch", 0.7, 0.7, [] {
         // The tone and the band it is heard through climb together, which makes it seem tighter,
         // not just higher.
         return Rub(Glide({{0, 120}, {0.65, Between(310, 350)}}), Glide({{0, 700}, {0.65, 1500}}), 3) * Swell(0.1, 0.08);
     }},
    {"suck-pop", 0.3, 0.8, [] {
         // The sucking is cut to 0 at 0.15 s, where the pop begins.
         return Band(Noise(), Glide({{0, 500}, {0.14, 1500}}), 3) * Ramp({{0, 0}, {0.13, 0.4}, {0.15, 0}}) +
                At(0.15, Sine(Glide({{0, Between(280, 330)}, {0.06, 950}})) * Fall(0.1));
     }},
    {"dizzy", 1.3, 0.6, [] {
         // While the tone sinks, its wobble slows down from 7 to 4 swings a second, always 14
         // percent wide.
         return Sine(Glide({{0, 900}, {1.2, 420}}) * (Sine(Glide({{0, 7}, {1.2, 4}})) * 0.14 + 1)) * Swell(0.05, 0.5);
     }},
    {"toy-squeak", 0.3, 0.6, [] { return Recorded("rubberduck"); }},
    {"squeak", 0.32, 0.45, [] {
         // The clear tone and the rub follow nearly the same curve, so they are heard as one
         // squeak. Change their times together.
         return (Sine(Glide({{0, 900}, {0.12, Between(1450, 1650)}, {0.3, 1100}})) +
                 Rub(Glide({{0, 900}, {0.12, 1500}, {0.3, 1100}}), 1900, 2)) *
                Swell(0.03, 0.1);
     }},
    {"spring", 0.5, 0.9, [] {
         // Vibrato works on the loudness here, not on a pitch: the metal trembles between 0.5 and
         // 1.5 of its strength, 24 times a second.
         return Pluck(Between(88, 100), 0.6, 0.2) * 1.5 + Strike(620, {{1, 0.25, 0.4}, {1.7, 0.2, 0.3}}) * Vibrato(24, 0.5);
     }},
    {"hit", 0.25, 1, [] { return Wood(Between(330, 390), 0.16) + Thump(250, 110, 0.12); }},
    {"bonk", 0.3, 0.9, [] { return Wood(Between(420, 470), 0.22) + Thump(300, 170, 0.15) * 0.8; }},
    {"net", 0.45, 0.6,
     [] { return Air(700, Between(1800, 2200), 900, 0.9) * (Drift(60) * 0.5 + 0.6) + At(0.1, Pluck(150, 0.15) * 0.25); }},
    {"trash", 0.6, 0.7, [] {
         // The rustle thins out from a click in about 18 samples to one in 147, and goes on like
         // that under the clang of the bin.
         return Band(Crackle(Ramp({{0, 2500}, {0.2, 300}})), 1500, 0.7) * 2 +
                At(0.16, Metal(Between(330, 380), 0.3) * 0.5 + Thump(170, 90, 0.12));
     }},
    {"punch", 0.22, 1, [] { return Drive(Thump(170, 60, 0.16) * 1.5 + Low(Noise(), 1300) * Fall(0.06), 2); }},
    {"slap", 0.16, 0.8, [] { return High(Noise(), 700) * Fall(0.045) + Puff(Between(1000, 1200), 0.07) * 2; }},
    {"thud", 0.4, 1, [] { return Drive(Thump(120, 48, 0.35) * 1.6 + Low(Noise(), 380) * Fall(0.12), 1.6); }},

    // Let go, they land softly and come to rest.
    {"drop", 0.3, 0.7, [] { return Thump(Between(150, 170), 70, 0.2) + Low(Noise(), 600) * Fall(0.06) * 0.6; }},
    {"drop-wood", 0.4, 0.7, [] {
         // The second knock is the rebound: weaker, shorter and higher than the first.
         return Wood(Between(230, 260), 0.14) + Thump(160, 80, 0.12) + At(0.15, Wood(Between(270, 300), 0.08) * 0.3);
     }},
    {"drop-metal", 0.6, 0.5, [] {
         // Metal rings long, so the whole of it is halved here to keep the dull thump of the
         // landing audible.
         return Metal(Between(520, 580), 0.35) * 0.5 + Thump(190, 90, 0.1) + At(0.17, Metal(Between(600, 650), 0.3) * 0.2);
     }},
    {"drop-glass", 0.45, 0.45, [] {
         return Glass(Between(1050, 1200), 0.25) * 0.6 + Thump(220, 120, 0.07) + At(0.13, Glass(1300, 0.2) * 0.25);
     }},
    {"drop-cloth", 0.35, 0.5, [] {
         // The noise gets duller while it fades, from 900 down to 250 Hz, so nothing hard is heard
         // in the landing.
         return Low(Noise(), Glide({{0, 900}, {0.2, 250}})) * Swell(0.03, 0.28) + Thump(110, 65, 0.15) * 0.5;
     }},
    {"drop-rubber", 0.7, 0.6, [] {
         // The gaps shrink from 0.24 to 0.17 s, the strength halves each time and the pitch rises:
         // a ball that loses height.
         return Thump(Between(190, 220), 110, 0.14) + At(0.24, Thump(230, 125, 0.11) * 0.5) + At(0.41, Thump(250, 140, 0.09) * 0.25);
     }},
    {"swing", 0.3, 0.8, [] {
         // The hum is highest in the middle, at 0.15 s, close to where the air is loudest.
         return Air(200, Between(600, 700), 260, 1.8) + Sine(Glide({{0, 90}, {0.15, 170}, {0.3, 100}})) * Swell(0.12, 0.15) * 0.2;
     }},
    {"footsteps", 0.9, 0.6,
     [] { return Row(3, 0.01, 0.31, 0.12, [] { return Thump(150, 75, 0.08) + Low(Noise(), 900) * Fall(0.05) * 0.7; }); }},

    // Opened and closed
    {"door-open", 0.8, 0.7, [] {
         // The rub is so low, 65 to 115 slips a second, that it is heard as a rattle more than as
         // a tone. The puff at the very start is the latch.
         return Rub(Glide({{0, 65}, {0.3, Between(95, 115)}, {0.75, 75}}), Glide({{0, 700}, {0.7, 1050}}), 4) *
                    Swell(0.15, 0.25) +
                Puff(1500, 0.03);
     }},
    {"creak", 0.9, 0.6, [] {
         // Even slower slips than the door's and a narrower band, so each of them rings like dry
         // wood.
         return Rub(Glide({{0, 38}, {0.5, Between(75, 90)}, {0.85, 50}}), Glide({{0, 900}, {0.8, 1300}}), 6) * Swell(0.1, 0.15);
     }},
    {"drawer", 0.45, 0.8, [] {
         // The rolling stops within 0.02 s just as the drawer knocks against its end.
         return Low(Noise() * (Drift(50) * 0.4 + 0.6), Glide({{0, 500}, {0.3, 900}})) *
                    Ramp({{0, 0}, {0.05, 0.6}, {0.3, 0.6}, {0.32, 0}}) +
                At(0.3, Wood(Between(170, 190), 0.12));
     }},
    {"door-close", 0.35, 1,
     [] { return Thump(140, 62, 0.25) * 1.4 + Low(Noise(), 700) * Fall(0.08) + At(0.07, Metal(900, 0.05) * 0.15); }},
    {"cupboard", 0.4, 0.8, [] {
         // The knock comes while the hinge still fades, so there is no gap between them.
         return Rub(Glide({{0, 150}, {0.2, 190}}), 900, 3) * Ramp({{0, 0}, {0.08, 0.6}, {0.22, 0}}) +
                At(0.2, Wood(Between(190, 220), 0.16));
     }},
    {"knock", 0.65, 1, [] { return Row(3, 0, 0.19, 0.2, [] { return Wood(205, 0.14) + Thump(150, 100, 0.1); }); }},
    {"lock", 0.35, 0.7, [] {
         // Row calls the function anew for each piece, so every pin draws its own pitch.
         return Row(3, 0, 0.055, 0.04, [] { return Metal(Between(1500, 1700), 0.03) * 0.4; }) +
                At(0.2, Metal(680, 0.09) + Thump(300, 170, 0.07) * 1.5);
     }},
    {"zip", 0.45, 0.5, [] {
         // A narrow pulse is a row of short ticks, the teeth: 95 a second at first, up to 260 at
         // the end, as the hand gets faster.
         return Band(Pulse(Glide({{0, 95}, {0.4, Between(230, 260)}}), 0.1) * 0.6 + Noise() * 0.25,
                     Glide({{0, 1500}, {0.4, 3000}}), 1.5) *
                Swell(0.03, 0.05);
     }},
    {"velcro", 0.5, 0.6, [] {
         // At width 0.25 the pulse swings between -0.5 and 1.5, so this factor goes between 0.25
         // and 1.25: the hooks let go in jerks, 38 a second and then 75.
         return Band(Noise() + Crackle(2500) * 2, Glide({{0, 1000}, {0.45, 1900}}), 1.2) *
                (Pulse(Glide({{0, 38}, {0.45, 75}}), 0.25) * 0.5 + 0.5) * Swell(0.02, 0.05);
     }},
    {"umbrella", 0.4, 1,
     [] { return Air(300, 900, 500, 1) * 0.7 + At(0.17, Low(Noise(), 1100) * Fall(0.1) + Thump(190, 110, 0.12)); }},

    // Broken and cut
    {"glass-break", 0.9, 0.7, [] {
         // Half of the pieces fall within the first 0.125 s, since the drawn number is squared:
         // 0.5 gives 0.25 * 0.5 s, and a weight of 0.65. The last can start at 0.5 and takes 0.3
         // s, which has to fit into the 0.9.
         return High(Noise(), 1800) * Fall(0.06) * 0.5 +
                Scatter(26, 0.5, 0.3, [] { return Glass(Between(1100, 3000), Between(0.08, 0.28)) * 0.4; });
     }},
    {"crunch", 0.65, 0.8, [] { return Recorded("apple_red", 0.1); }},
    {"egg-crack", 0.25, 0.7, [] {
         // The band lets only a small part of such short clicks through, hence the factor 4.
         return Row(2, 0, 0.07, 0.1,
                    [] { return Band(Crackle(1800), 2100, 0.8) * Fall(0.1) * 4 + Wood(Between(900, 1100), 0.03) * 0.5; });
     }},
    {"wood-break", 0.6, 1, [] {
         // Multiplied by 5 before Drive, the strongest clicks are flattened and the weak ones
         // lifted: splintering instead of a fine crackle.
         return Wood(160, 0.2) + Drive(Band(Crackle(Ramp({{0, 1800}, {0.5, 60}})), 800, 0.7) * 5, 1.5) +
                At(0.12, Wood(240, 0.15));
     }},
    {"rocks", 0.9, 1, [] {
         // Each stone draws its own pitch and brightness, as the function runs once for each of
         // them.
         return Scatter(14, 0.65, 0.2,
                        [] { return Thump(Between(110, 260), 70, 0.12) + Low(Noise(), Between(500, 1300)) * Fall(0.07); });
     }},
    {"tear", 0.5, 0.6, [] {
         // More and more clicks, from 1500 to 5000 a second, in a band that climbs: the tear gets
         // faster.
         return Band(Noise() * 0.4 + Crackle(Ramp({{0, 1500}, {0.45, 5000}})) * 2,
                     Glide({{0, 1400}, {0.45, Between(2600, 3000)}}), 0.7) *
                Swell(0.03, 0.06);
     }},
    {"paper", 0.45, 0.45,
     [] { return Band(Noise() * 0.3 + Crackle(1400), Between(2000, 2600), 0.6) * (Drift(16) * 0.5 + 0.5) * Swell(0.08, 0.15); }},
    {"scissors", 0.3, 0.8, [] { return Recorded("scissors_small_closed", 0.05); }},
    {"saw", 0.97, 0.6, [] { return Recorded("saw", 0.02); }},

    // Rubbed, shaken and worked with
    {"page", 0.4, 0.5, [] {
         // The sheet swells up to 0.2 s, and the puff at 0.3 is where it comes to lie.
         return Band(Noise(), Glide({{0, 1500}, {0.25, Between(3000, 3500)}}), 0.8) * Swell(0.2, 0.08) +
                At(0.3, Puff(1100, 0.05));
     }},
    {"unwrap", 1.3, 0.9, [] { return Recorded("gift", 0.1) * Swell(0.02, 0.2); }},
    {"leaves", 0.7, 0.45, [] {
         // The slow drift brings the rustle in waves, down to a tenth and up again.
         return Band(Crackle(2600) * 1.5 + Noise() * 0.2, Between(2600, 3100), 0.7) * (Drift(12) * 0.5 + 0.6) *
                Swell(0.08, 0.25);
     }},
    {"sprinkle", 0.7, 0.4, [] { return Band(Crackle(Drift(14) * 900 + 1300), 3600, 1) * Swell(0.08, 0.2); }},
    {"valve", 0.8, 0.5, [] {
         // Inside Row, time starts at 0 for each turn and the length is 0.36 s, so the curve and
         // the swell belong to one turn and not to the whole sound.
         return Row(2, 0.01, 0.4, 0.36, [] {
             return Rub(Glide({{0, 520}, {0.18, Between(700, 780)}, {0.34, 610}}), 1700, 5) * Swell(0.08, 0.1);
         });
     }},
    {"ratchet", 0.45, 0.6,
     [] { return Row(7, 0, 0.055, 0.05, [] { return Metal(Between(820, 900), 0.04) * 0.5 + Puff(1600, 0.015); }); }},
    {"brush", 0.7, 0.4,
     [] { return Row(4, 0.01, 0.16, 0.15, [] { return Band(Noise(), Between(2200, 3000), 0.9) * Swell(0.06, 0.07); }); }},
    {"wipe", 0.5, 0.5, [] {
         // The squeak of a wet pane over a soft noise of the cloth; the second stroke begins about
         // when the first has faded.
         return Row(2, 0, 0.22, 0.22, [] {
             return (Rub(Glide({{0, 420}, {0.2, Between(600, 680)}}), 1500, 3) + Band(Noise(), 1200, 1) * 0.3) *
                    Swell(0.05, 0.08);
         });
     }},
    {"pen", 0.6, 0.4, [] {
         // The third stroke can start at 0.4 s at the latest, a tenth of a gap late, and so still
         // ends within the 0.6.
         return Row(3, 0, 0.19, 0.18, [] {
             return Band(Noise() * (Drift(70) * 0.4 + 0.6), Glide({{0, 1700}, {0.09, Between(2300, 2700)}, {0.18, 1600}}), 3) *
                    Swell(0.04, 0.05);
         });
     }},
    {"snow-steps", 0.95, 0.6, [] {
         // The crackle is thickest after 0.12 s, when the weight is on the foot, and thins out as
         // the snow gives way.
         return Row(2, 0, 0.45, 0.4, [] {
             return Band(Crackle(Ramp({{0, 900}, {0.12, 3500}, {0.3, 400}})) * 2 + Noise() * 0.15, 950, 0.9) * Swell(0.06, 0.2);
         });
     }},
    {"dig", 0.5, 0.8, [] {
         // The blade goes in with a sinking crunch; at 0.3 s the earth falls down dully.
         return Band(Crackle(2500) * 2 + Noise() * 0.4, Glide({{0, 1500}, {0.25, 700}}), 0.7) * Swell(0.05, 0.2) +
                At(0.3, Low(Noise(), 500) * Fall(0.16) * 0.8);
     }},
    {"rattle", 0.5, 0.6, [] { return Row(7, 0, 0.062, 0.09, [] { return Wood(Between(700, 1300), 0.05) * Between(0.5, 1); }); }},
    {"dice", 0.7, 0.7,
     [] { return Scatter(9, 0.55, 0.08, [] { return Wood(Between(1100, 1500), 0.04) + Thump(300, 200, 0.04); }); }},
    {"hammer", 0.18, 0.8, [] { return Recorded("hammer"); }},
    {"screw", 0.6, 0.6,
     [] { return Row(8, 0, 0.065, 0.05, [] { return Metal(Between(1150, 1300), 0.025) * 0.5 + Puff(900, 0.02); }); }},
    {"metal", 0.8, 0.7, [] { return Metal(Between(280, 330), 0.9) + Puff(2000, 0.02); }},
    {"glass-clink", 0.6, 0.5, [] { return Glass(Between(1250, 1400), 0.6) + At(0.025, Glass(1710, 0.4) * 0.6); }},
    {"coin", 0.6, 0.5, [] {
         // The first tone has to reach 0 at 0.075 s, because a pulse would go on through the whole
         // sound. There the second one starts, a fourth higher, and rings out.
         return Pulse(988, 0.5) * Ramp({{0, 0.4}, {0.07, 0.3}, {0.075, 0}}) * 0.5 +
                At(0.075, Strike(1319, {{1, 1, 0.55}, {2, 0.35, 0.4}, {3.01, 0.2, 0.2}}));
     }},
    {"coins", 0.8, 0.5, [] { return Scatter(14, 0.55, 0.25, [] { return Metal(Between(1500, 2300), 0.2) * 0.4; }); }},
    {"camera", 0.3, 0.6, [] {
         // The second half is a part of its own, 0.15 s long, and its times count from its start:
         // the last click, at 0.1 in it, is heard at 0.2.
         return Puff(2300, 0.03) + Thump(500, 300, 0.03) +
                At(0.1, Part(0.15, [] {
                       return Band(Noise(), Glide({{0, 1300}, {0.1, 2200}}), 2) * Swell(0.05, 0.03) * 0.4 +
                              At(0.1, Puff(1700, 0.03));
                   }));
     }},
    {"typewriter", 0.75, 0.6, [] {
         // The metal has the same pitch for every key, as it is one machine; only the touch
         // differs.
         return Row(5, 0, 0.13, 0.09,
                    [] { return Puff(Between(1700, 2300), 0.025) + Metal(640, 0.05) * 0.3 + Thump(240, 150, 0.04); });
     }},
    {"balloon", 0.6, 0.6, [] {
         // Fingers on rubber: a narrow band makes the rub whine, and the quiet low noise is the
         // hollow inside.
         return Row(2, 0.01, 0.29, 0.28, [] {
             return Rub(Glide({{0, 230}, {0.25, Between(330, 400)}}), 1300, 4) * Swell(0.05, 0.08) +
                    Low(Noise(), 800) * Swell(0.1, 0.1) * 0.3;
         });
     }},
    {"balloon-fly", 1.3, 0.7, [] {
         // The pitch sinks to 75 Hz as the air runs out and flutters by up to 15 percent. The thin
         // hiss on top fades over a longer time than the tone.
         return Low(Pulse(Glide({{0, 190}, {0.3, 260}, {0.7, 170}, {1.25, 75}}) * (Drift(9) * 0.15 + 1), 0.2) *
                        (Drift(35) * 0.4 + 0.6),
                    1500) *
                    Swell(0.03, 0.3) +
                High(Noise(), 1500) * Swell(0.03, 0.5) * 0.06;
     }},
    {"spray", 0.4, 0.35, [] { return Band(Noise(), 3200, 0.5) * Ramp({{0, 0}, {0.02, 1}, {0.3, 0.8}, {0.4, 0}}); }},
    {"sticky", 0.4, 0.8, [] {
         // Slow slips get faster until it comes off at 0.3 s. This thump goes up, from 500 to 900,
         // which makes it a smack and not a blow.
         return Low(Pulse(Glide({{0, 60}, {0.3, Between(180, 230)}}), 0.15) + Noise() * 0.2, Glide({{0, 400}, {0.3, 1500}}), 2) *
                    Swell(0.06, 0.03) +
                At(0.3, Thump(500, 900, 0.08));
     }},
    {"sword", 0.6, 0.5, [] {
         // The blade rings for the whole length, while the band of noise climbs for the first 0.2
         // s as it is drawn.
         return Metal(1050, 0.6) * 0.4 + Band(Noise(), Glide({{0, 2000}, {0.2, 3600}}), 3) * Swell(0.03, 0.4) * 0.5;
     }},
    {"arrow", 0.4, 0.8,
     [] { return Pluck(Between(120, 135), 0.15) + Air(700, 1800, 1200, 1.5) * 0.6 + At(0.28, Wood(300, 0.09)); }},
});
