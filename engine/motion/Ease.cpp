// The shapes of motion: how far a tween has come when some part of its time has passed.
#include "engine/motion/Tween.h"

static float Bounce(float p) {
    constexpr float HEIGHT = 7.5625f, WIDTH = 2.75f;
    for (auto [end, middle, floor] : {std::tuple(1.0f, 0.0f, 0.0f), {2.0f, 1.5f, 0.75f}, {2.5f, 2.25f, 0.9375f}})
        if (p < end / WIDTH) return HEIGHT * (p - middle / WIDTH) * (p - middle / WIDTH) + floor;
    return HEIGHT * (p - 2.625f / WIDTH) * (p - 2.625f / WIDTH) + 0.984375f;
}

// The slow start of each family; its other two forms are this one turned round, and both halves together.
static float In(Ease in, float p, float overshoot) {
    switch (in) {
        case Ease::InSine: return 1 - std::cos(p * PI / 2);
        case Ease::InQuad: return p * p;
        case Ease::InCubic: return p * p * p;
        case Ease::InCirc: return 1 - std::sqrt(1 - p * p);
        case Ease::InExpo: return std::exp2(10 * (p - 1));
        case Ease::InBack: return p * p * ((overshoot + 1) * p - overshoot);
        case Ease::InBounce: return 1 - Bounce(1 - p);
        case Ease::InElastic: return -std::exp2(10 * (p - 1)) * std::sin((p - 1.075f) * 2 * PI / 0.3f);
        default: return p;
    }
}

float Eased(Ease ease, float p, float overshoot) {
    if (p <= 0 || p >= 1) return p <= 0 ? 0.0f : 1.0f;
    if (ease == Ease::Linear) return p;
    int form = (int(ease) - 1) % 3;  // In, Out and InOut stand together in the list
    Ease in = Ease(int(ease) - form);
    if (form == 0) return In(in, p, overshoot);
    if (form == 1) return 1 - In(in, 1 - p, overshoot);
    if (in == Ease::InBack) overshoot *= 1.525f;
    return p < 0.5f ? In(in, 2 * p, overshoot) / 2 : 1 - In(in, 2 - 2 * p, overshoot) / 2;
}

// Smooth, through every point, and never beyond the points around it.
float Curve::At(float time) const {
    if (points.empty()) return time;
    if (time <= points.front().x) return points.front().y;
    if (time >= points.back().x) return points.back().y;
    size_t i = 1;
    while (points[i].x <= time) ++i;
    auto rise = [this](size_t end) { return (points[end].y - points[end - 1].y) / (points[end].x - points[end - 1].x); };
    auto slope = [&](size_t at) {
        if (at == 0) return rise(1);
        if (at == points.size() - 1) return rise(at);
        float before = rise(at), after = rise(at + 1);
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);
    };
    Vec2 a = points[i - 1], b = points[i];
    float width = b.x - a.x, t = (time - a.x) / width, u = 1 - t;
    return u * u * (1 + 2 * t) * a.y + t * t * (1 + 2 * u) * b.y + t * u * width * (u * slope(i - 1) - t * slope(i));
}

void Reader<Curve>::Read(FieldReader& reader, const Node& node, Curve& value) {
    Reader<std::vector<Vec2>>::Read(reader, node, value.points);
    for (size_t i = 1; i < value.points.size(); ++i)
        if (value.points[i].x <= value.points[i - 1].x) node.Fail("the times of a curve must grow from point to point");
}
