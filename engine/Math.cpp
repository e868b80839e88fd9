/*
 * Holds the longer parts of the rectangles, the affine maps and the one shared random sequence,
 * which each draw moves on.
 */
#include "engine/Math.h"

Rect Rect::Of(std::span<const Vec2> points) {
    if (points.empty()) return {};
    // Starting from an empty Rect would always include the origin.
    Rect r{points[0], points[0]};
    for (Vec2 p : points) r.Add(p);
    return r;
}

Affine Affine::Inverse() const {
    float d = Determinant();
    if (std::abs(d) < 1e-12f) return {{0, 0}, {0, 0}, {0, 0}};
    Affine inverse{{y.y / d, -x.y / d}, {-y.x / d, x.x / d}, {}};
    // Undoes the shift last: scale 2 with origin (4, 6) gives scale 0.5 with origin (-2, -3).
    inverse.origin = -inverse.Direction(origin);
    return inverse;
}

namespace Random {
// splitmix64: tiny, fast, and the same on every machine.
static uint64_t s_state = 1;

void Seed(uint64_t seed) { s_state = seed; }

uint64_t Bits() {
    uint64_t z = s_state += 0x9E3779B97F4A7C15;
    z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9;
    z = (z ^ z >> 27) * 0x94D049BB133111EB;
    return z ^ z >> 31;
}

int Range(int min, int max) { return max <= min ? min : min + int(Bits() % uint64_t(int64_t(max) - min)); }
float Range(float min, float max) { return min + (max - min) * (float(Bits() >> 40) / float((1 << 24) - 1)); }

Vec2 InsideUnitCircle() {
    // The root spreads points evenly over the area; without it they would crowd at the centre.
    float angle = Range(0.0f, 2 * PI), radius = std::sqrt(Value());
    return {radius * std::cos(angle), radius * std::sin(angle)};
}
}
