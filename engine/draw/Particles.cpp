/*
 * Throws small pictures, called grains, out of a thing: a table row says how an effect looks and
 * moves, and a field names the row. Play either adds a whole burst at once or switches on a steady
 * flow, which OnFrame then feeds. OnFrame also moves, ages and removes the grains, and Draw paints
 * what is left. A grain keeps its own random values and, for picture and colour, indexes into the
 * lists of its effect, so those lists must stay the same while it lives.
 */
#include "engine/Engine.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Pictures.h"

COMPONENT_WORD(Particles, "particles")

namespace {
struct Span { float from, to; float Pick() const { return Random::Range(from, to); } };

// How one effect looks and moves; lengths in units, times in seconds, angles in degrees.
struct Effect {
    std::vector<std::string> pictures;
    std::vector<uint32_t> colors;
    int burst;                                   // grains at once; 0: runs until stopped
    float perSecond;
    Span life, size;
    float grows;                                 // size at the end, of that at the start
    Span speed, direction;
    Vec2 pull;                                   // what changes their speed in a second
    float drag;                                  // how much of it is lost in a second
    float spin;                                  // turns at most so fast; slow ones begin upright; -1: looks where it flies
    // Full width and height around the thing's own middle: {6, 0} lets them begin from -3 to 3
    // along a flat line.
    Vec2 area;                                   // where they begin
    bool isFromBothSides = false;                // at its right end they fly to the left
};

constexpr Vec2 DOWN{0, -9}, UP{0, 0.8f}, STILL{};
// Colours are 0xRRGGBB, as Draw adds the alpha. These lists must stand above EFFECTS: objects in
// one file are initialised in order, and the table copies them.
const std::vector<uint32_t> PARTY{0xFF5A7A, 0xFCD53F, 0x3DCE8C, 0x5BA8FF, 0xB59CFF, 0xFF822D}, WATER{0x5BA8FF, 0x8FD0FF, 0xC4E8FF},
    FIRE{0xFF822D, 0xFCD53F, 0xF8312F}, PLAIN{0xFFFFFF};

// Values go by position, so a new field in Effect must come last or be put into each row. Each row
// has either a burst or a rate; beside a burst the rate would be ignored, since Play then leaves
// the flow off.
const std::map<std::string, Effect> EFFECTS = {
    //           pictures                         colours                        burst  /s   life          size            grows speed       direction   pull          drag  spin  area
    {"confetti", {{"effect-paper", "effect-dot"}, PARTY,                          70,   0,   {1.4f, 2.4f}, {0.12f, 0.22f}, 1,    {4, 9},     {50, 130},  {0, -6},      0.85f, 400, {0.6f, 0}}},
    {"party",    {{"effect-paper", "effect-dot"}, PARTY,                          160,  0,   {2.4f, 4},    {0.12f, 0.26f}, 1,    {6, 28},    {62, 88},   {0, -5},      0.86f, 400, {5.8f, 0}, true}},
    {"splash",   {{"effect-drop"},                WATER,                          24,   0,   {0.5f, 0.9f}, {0.12f, 0.28f}, 0.6f, {2, 5},     {40, 140},  DOWN,         0,    -1,   {0.6f, 0}}},
    {"drops",    {{"effect-drop"},                WATER,                          0,    5,   {0.8f, 0.9f}, {0.14f, 0.2f},  1,    {0, 0.2f},  {-90, -90}, {0, -6},      0,    -1,   {0.1f, 0}}},
    {"rain",     {{"effect-drop"},                WATER,                          0,    40,  {1.2f, 1.4f}, {0.12f, 0.18f}, 1,    {7, 8},     {-92, -88}, STILL,        0,    -1,   {6, 0}}},
    {"snow",     {{"effect-dot", "snowflake"},    PLAIN,                          0,    12,  {5, 6},       {0.08f, 0.2f},  1,    {1, 1.8f},  {-110, -70}, STILL,       0,    60,   {6, 0}}},
    {"smoke",    {{"effect-puff"},                {0xD5DAE3, 0xBFC6D3, 0xE8EBF0}, 0,    7,   {1.2f, 1.8f}, {0.3f, 0.45f},  2.2f, {0.6f, 1},  {75, 105},  UP,           0.3f, 40,   {0.2f, 0}}},
    {"steam",    {{"effect-puff"},                PLAIN,                          0,    6,   {0.9f, 1.3f}, {0.2f, 0.3f},   2,    {0.5f, 0.8f}, {75, 105}, UP,          0.3f, 30,   {0.3f, 0}}},
    {"dust",     {{"effect-puff"},                {0xE3D3B8, 0xD2BD9A},           12,   0,   {0.5f, 0.8f}, {0.2f, 0.4f},   1.6f, {0.8f, 2},  {0, 180},   STILL,        0.9f, 60,   {0.6f, 0}}},
    {"soot",     {{"effect-puff"},                {0x3A3F4B, 0x565C6B, 0x2B3A55}, 20,   0,   {0.5f, 1},    {0.2f, 0.4f},   1.6f, {1, 3.5f},  {0, 360},   UP,           0.93f, 90,  {0.3f, 0.3f}}},
    {"stars",    {{"star"},                       PLAIN,                          14,   0,   {0.7f, 1.1f}, {0.2f, 0.38f},  0.4f, {2, 4},     {0, 360},   STILL,        0.85f, 200, {0.2f, 0.2f}}},
    {"hearts",   {{"red-heart", "pink-heart"},    PLAIN,                          0,    5,   {1.3f, 1.8f}, {0.2f, 0.35f},  1.2f, {0.7f, 1.2f}, {65, 115}, {0, 0.4f},   0,    25,   {0.8f, 0}}},
    {"sparks",   {{"effect-spark"},               {0xFCD53F, 0xFFF3B0, 0xFF822D}, 20,   0,   {0.3f, 0.6f}, {0.12f, 0.3f},  0.2f, {2, 6},     {0, 360},   {0, -3},      0.9f, 300,  {0.1f, 0.1f}}},
    {"glitter",  {{"effect-spark"},               {0xFFF3B0, 0xFFFFFF, 0xFCD53F}, 0,    8,   {0.5f, 0.9f}, {0.12f, 0.3f},  0.1f, {0, 0.2f},  {0, 360},   STILL,        0,    120,  {1.4f, 1.4f}}},
    {"bubbles",  {{"effect-bubble"},              {0xFFFFFF, 0xDDF3FF},           0,    6,   {1.5f, 2.4f}, {0.12f, 0.36f}, 1.2f, {0.6f, 1.2f}, {70, 110}, {0, 0.4f},   0,    0,    {0.8f, 0}}},
    {"flames",   {{"effect-drop"},                FIRE,                           0,    22,  {0.4f, 0.7f}, {0.35f, 0.6f},  0.2f, {0.8f, 1.6f}, {80, 100}, {0, 2},      0,    0,    {0.5f, 0}}},
    {"notes",    {{"musical-note", "musical-notes"}, PLAIN,                       0,    3,   {1.3f, 1.8f}, {0.28f, 0.4f},  1,    {0.7f, 1},  {50, 130},  {0, 0.3f},    0,    30,   {0.4f, 0}}},
    {"leaves",   {{"fallen-leaf", "maple-leaf"},  PLAIN,                          0,    3,   {4, 5},       {0.25f, 0.4f},  1,    {1, 1.6f},  {-110, -60}, STILL,       0,    90,   {5, 0}}},
    {"foliage",  {{"effect-drop"},                {0x5FAE55, 0x6CBD61, 0x9BD36A}, 34,   0,   {1.6f, 2.8f}, {0.14f, 0.28f}, 1,    {0.2f, 1.4f}, {0, 360}, {0, -1.8f},   0.5f, 240,  {4.6f, 1.2f}}},
    {"coins",    {{"coin"},                       PLAIN,                          16,   0,   {0.8f, 1.2f}, {0.25f, 0.35f}, 1,    {3, 6},     {60, 120},  DOWN,         0,    200,  {0.4f, 0}}},
};
}

// Falls back to "stars" for an unknown name. That row must stay in the table, because at() throws
// without it.
static const Effect& EffectOf(const std::string& name) {
    auto effect = EFFECTS.find(name);
    return effect == EFFECTS.end() ? EFFECTS.at("stars") : effect->second;
}

void Particles::ReadFields(FieldReader& read) {
    Drawable::ReadFields(read);
    std::vector<std::string> names;
    for (auto& [name, effect] : EFFECTS) names.push_back(name);
    // The names handed over come from the table itself, so a new row is known here without further
    // change.
    if (!EFFECTS.contains(particles)) read.options["particles"].FailUnknown("effect", particles, names);
}

void Particles::OnShown() {
    // Grains from the last time it was shown would otherwise go on from where they stopped.
    _grains.clear();
    _isRunning = false;
    if (playsWhenShown) Play();
}

void Particles::Play() {
    const Effect& effect = EffectOf(particles);
    // The product is cut to a whole number: 14 stars with an amount of 0.5 make 7. Grains already
    // flying stay, so playing again adds to them.
    for (int i = 0; i < int(float(effect.burst) * amount); ++i) AddGrain();
    _isRunning = effect.burst == 0;
}

// Only ends the supply. Grains in the air live on, and IsPlaying stays true until the last one is
// gone.
void Particles::Stop() { _isRunning = false; }
bool Particles::IsPlaying() const { return _isRunning || !_grains.empty(); }

void Particles::AddGrain() {
    const Effect& effect = EffectOf(particles);
    float direction = effect.direction.Pick() * RADIANS;
    Grain grain;
    grain.at = effect.area * Vec2{Random::Range(-0.5f, 0.5f), Random::Range(-0.5f, 0.5f)};
    grain.speed = Vec2{std::cos(direction), std::sin(direction)} * effect.speed.Pick();
    if (effect.isFromBothSides) {
        // Either end is as likely. With an area 5.8 wide they begin at 2.9 or -2.9; directions of
        // 62 to 88 degrees point right, so the sign is turned for those at the right end.
        float side = Random::Range(0, 2) ? 1 : -1;
        grain.at.x = effect.area.x / 2 * side;
        grain.speed.x *= -side;
    }
    // Whatever may spin at 60 degrees a second or faster begins at any angle. Smoke, with 40,
    // begins upright and only sways away from that.
    grain.turn = effect.spin >= 60 ? Random::Range(0.0f, 360.0f) : 0;
    grain.spin = Random::Range(-1.0f, 1.0f) * effect.spin;
    grain.age = 0;
    grain.life = effect.life.Pick();
    grain.size = effect.size.Pick();
    grain.picture = Random::Range(0, int(effect.pictures.size()));
    grain.color = Random::Range(0, int(effect.colors.size()));
    _grains.push_back(grain);
}

void Particles::OnFrame() {
    const Effect& effect = EffectOf(particles);
    float seconds = IsOnInterface(*object) ? Time::realDelta : Time::delta;  // popups stop the game, not themselves
    // Carries the fraction of a grain over to the next frame. Rain at 40 a second and 60 frames
    // gives 0.67, then 1.33: one grain falls and 0.33 remains. Without a flow it goes back to 0,
    // so nothing is left over for the next start.
    _due = _isRunning ? _due + effect.perSecond * amount * seconds : 0;
    for (; _due >= 1; --_due) AddGrain();
    for (auto& grain : _grains) {
        grain.age += seconds;
        // The power makes the loss independent of the frame rate: a drag of 0.85 leaves 0.15 of
        // the speed after one second, however many frames that took. The new speed is what moves
        // the grain below.
        grain.speed = grain.speed * std::pow(1 - effect.drag, seconds) + effect.pull * seconds;
        grain.at += grain.speed * seconds;
        // The 90 makes a drop that falls straight down, at -90 degrees, stand as it was drawn.
        grain.turn = effect.spin < 0 ? AngleOf(grain.speed) + 90 : grain.turn + grain.spin * seconds;
    }
    // Comes after ageing, so the share of life that Draw works out stays below 1 and neither size
    // nor opacity turns negative.
    std::erase_if(_grains, [](auto& grain) { return grain.age >= grain.life; });
}

void Particles::Draw(Painter& painter) {
    const Effect& effect = EffectOf(particles);
    // The greatest width any grain of this effect can reach: smoke gets 0.45 * 2.2 = 0.99. One
    // stamp of that size serves all grains, which are then scaled down from it rather than up.
    float largest = effect.size.to * std::max(effect.grows, 1.0f);
    for (auto& grain : _grains) {
        const Drawing& drawing = Pictures::Get(effect.pictures[size_t(grain.picture)]);
        const Stamp& stamp = painter.StampOf(drawing, drawing.size * (largest / drawing.size.x));
        // They pop up quickly and fade at the end.
        float age = grain.age / grain.life, size = grain.size * Lerp(1, effect.grows, age) * std::min(age * 12 + 0.3f, 1.0f);
        // Turn and size go into one matrix that maps the unit square drawn below. A grain starts
        // at 0.3 of its size and has all of it after about 6% of its life.
        float c = std::cos(grain.turn * RADIANS) * size, s = std::sin(grain.turn * RADIANS) * size;
        painter.Within({{c, s}, {-s, c}, grain.at});
        // Opaque for the first three quarters of its life; at 0.9 of it the alpha is 0.4.
        painter.Draw(stamp, Rect::Around({}, {1, 1}), WHOLE, Color::Hex(effect.colors[size_t(grain.color)], std::min((1 - age) * 4, 1.0f)));
    }
}

// Covers where grains begin, not where they fly to, and may have no height: confetti gives 0.6 by
// 0.
Rect Particles::Bounds() const { return Rect::Around({}, EffectOf(particles).area); }
