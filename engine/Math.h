// Numbers, places, colours and chance. Angles are degrees, counter-clockwise; y points up.
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <span>
#include <vector>

constexpr float PI = 3.14159265358979f;
constexpr float RADIANS = PI / 180;

struct Vec2 {
    float x = 0, y = 0;

    constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vec2 operator*(float k) const { return {x * k, y * k}; }
    constexpr Vec2 operator/(Vec2 o) const { return {x / o.x, y / o.y}; }
    constexpr Vec2 operator/(float k) const { return {x / k, y / k}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    Vec2& operator*=(float k) { return *this = *this * k; }
    constexpr bool operator==(const Vec2&) const = default;
};
constexpr Vec2 operator*(float k, Vec2 v) { return v * k; }

inline float Length(Vec2 v) { return std::hypot(v.x, v.y); }
inline float Distance(Vec2 a, Vec2 b) { return Length(a - b); }
inline float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
inline float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }
inline Vec2 Normalized(Vec2 v) { float n = Length(v); return n > 0 ? v / n : v; }
// The direction of v in (-180, 180]; 0 points right.
inline float AngleOf(Vec2 v) { return std::atan2(v.y, v.x) / RADIANS; }
inline float Lerp(float a, float b, float t) { return a + (b - a) * t; }
inline Vec2 Lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }
// On a smooth curve through four points, between the inner two.
inline Vec2 OnCurve(Vec2 before, Vec2 a, Vec2 b, Vec2 after, float t) {
    return (a * 2 + (b - before) * t + (before * 2 - a * 5 + b * 4 - after) * (t * t) + (a * 3 - before - b * 3 + after) * (t * t * t)) * 0.5f;
}
// The way from a to b, the shorter way round, in (-180, 180].
inline float DeltaAngle(float a, float b) {
    float d = std::remainder(b - a, 360.0f);
    return d <= -180 ? d + 360 : d;
}
// A step from a towards b, at most `step` long.
inline float MoveTowards(float a, float b, float step) { return std::abs(b - a) <= step ? b : a + std::copysign(step, b - a); }
inline Vec2 MoveTowards(Vec2 a, Vec2 b, float step) {
    float d = Distance(a, b);
    return d <= step || d == 0 ? b : a + (b - a) * (step / d);
}

struct Vec3 {
    float x = 0, y = 0, z = 0;
    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
    constexpr operator Vec2() const { return {x, y}; }
    constexpr Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vec3 operator*(float k) const { return {x * k, y * k, z * k}; }
    constexpr bool operator==(const Vec3&) const = default;
};
inline float Length(Vec3 v) { return std::sqrt(v.x * v.x + v.y * v.y + v.z * v.z); }

// Channels from 0 to 1, not premultiplied.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    constexpr bool operator==(const Color&) const = default;
    constexpr Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    // 0xRRGGBB
    static constexpr Color Hex(uint32_t rgb, float alpha = 1) {
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, alpha};
    }
};
inline Color Lerp(Color a, Color b, float t) { return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)}; }
constexpr Color WHITE{}, BLACK{0, 0, 0, 1}, CLEAR{1, 1, 1, 0};
constexpr Color INK = Color::Hex(0x2B3A55);  // lines and letters everywhere

// An upright rectangle.
struct Rect {
    Vec2 min, max;
    Vec2 Center() const { return (min + max) * 0.5f; }
    Vec2 Size() const { return max - min; }
    float Area() const { return std::max(max.x - min.x, 0.0f) * std::max(max.y - min.y, 0.0f); }
    bool Contains(Vec2 p) const { return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y; }
    bool Overlaps(const Rect& o) const { return min.x <= o.max.x && max.x >= o.min.x && min.y <= o.max.y && max.y >= o.min.y; }
    Vec2 Clamp(Vec2 p) const { return {std::clamp(p.x, min.x, max.x), std::clamp(p.y, min.y, max.y)}; }
    Rect Common(const Rect& o) const {
        return {{std::max(min.x, o.min.x), std::max(min.y, o.min.y)}, {std::min(max.x, o.max.x), std::min(max.y, o.max.y)}};
    }
    void Add(Vec2 p) {
        min = {std::min(min.x, p.x), std::min(min.y, p.y)};
        max = {std::max(max.x, p.x), std::max(max.y, p.y)};
    }
    static Rect Around(Vec2 center, Vec2 size) { return {center - size * 0.5f, center + size * 0.5f}; }
    static Rect Of(std::span<const Vec2> points);
    bool operator==(const Rect&) const = default;
};

// Where the axes and the origin of one space lie in another.
struct Affine {
    Vec2 x{1, 0}, y{0, 1}, origin;

    Vec2 operator*(Vec2 p) const { return x * p.x + y * p.y + origin; }
    Affine operator*(const Affine& o) const { return {Direction(o.x), Direction(o.y), *this * o.origin}; }
    Vec2 Direction(Vec2 v) const { return x * v.x + y * v.y; }
    float Determinant() const { return Cross(x, y); }
    bool IsFlat() const { return std::abs(Determinant()) < 1e-12f; }
    constexpr bool operator==(const Affine&) const = default;
    Affine Inverse() const;  // of a flat one: everything at the origin
    Rect Around(const Rect& r) const {  // the upright box around where r lies
        Vec2 corners[] = {*this * r.min, *this * Vec2{r.max.x, r.min.y}, *this * r.max, *this * Vec2{r.min.x, r.max.y}};
        return Rect::Of(corners);
    }
};

// The one source of chance in the game; a seed makes a run repeat exactly.
namespace Random {
void Seed(uint64_t seed);
uint64_t Bits();
int Range(int min, int max);          // max excluded; min when the range is empty
float Range(float min, float max);    // both ends included
inline float Value() { return Range(0.0f, 1.0f); }
Vec2 InsideUnitCircle();
template <class List> auto& Pick(List& list) { return list[Range(0, int(std::size(list)))]; }
}
