/*
 * Turns things and bodies towards a place, moves a point softly to its goal, counts and numbers
 * shown parts, rolls a chance, and makes texts from names, long strings, big numbers and measured
 * times. Nothing here keeps state between calls: MoveSmooth leaves its speed with the caller, who
 * hands the same variable back in the next frame. The stepped turns of things and bodies share
 * SteppedTurn, and MoveSmooth runs Damped once for x and once for y.
 */
#include "engine/extras/MoreExtensions.h"

#include <charconv>

float ClampAngle_180(float angle) {
    // A tie goes to the even number of turns, so 540 leaves -180 here; the next line takes the
    // sign from the angle itself and makes it 180.
    float rest = std::remainder(angle, 360.0f);
    return std::abs(rest) == 180 ? std::copysign(180.0f, angle) : rest;
}

void SetY(Thing thing, float y) { thing->SetWorldAt({thing->WorldAt().x, y}); }

void LookAt2D(Thing thing, Vec2 targetPosition, float angleOffset) {
    thing->SetWorldTurn(AngleOf(targetPosition - thing->WorldAt()) + angleOffset);
}
static float SteppedTurn(Thing thing, Vec2 targetPosition, float step) {
    // The turn and the way are in degrees and the step is in radians, hence the division below.
    // The step must not be negative, or the lower bound of the clamp would lie above the upper
    // one.
    float turn = thing->WorldTurn(), way = DeltaAngle(turn, AngleOf(targetPosition - thing->WorldAt()));
    return turn + std::clamp(way, -step / RADIANS, step / RADIANS);
}
void LookAt2DWithStepping(Thing thing, Vec2 targetPosition, float step) {
    thing->SetWorldTurn(SteppedTurn(thing, targetPosition, step));
}
void LookAt2D(Body* body, Vec2 targetPosition) { body->MoveTurn(AngleOf(targetPosition - body->object->WorldAt())); }
void LookAt2D(Body* body, Vec2 targetPosition, float step) { body->MoveTurn(SteppedTurn(body, targetPosition, step)); }

// A spring that comes to rest without swinging over, by the usual short series for its decay.
static float Damped(float current, float target, float& speed, float smoothTime, float deltaTime) {
    // The lower limit keeps omega finite when the smooth time is 0.
    float omega = 2 / std::max(smoothTime, 1e-4f), x = omega * deltaTime;
    float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    // Needs the old speed, so it has to come before the speed is written anew.
    float change = current - target, pull = (speed + omega * change) * deltaTime;
    speed = (speed - omega * pull) * decay;
    return target + (change + pull) * decay;
}
Vec2 MoveSmooth(Vec2 current, Vec2 target, float distanceThresholdForMoveTypeTransition, Vec2& currentVelocity, float smoothTime,
                float maxSpeed, float deltaTime) {
    if (Distance(current, target) <= distanceThresholdForMoveTypeTransition) return MoveTowards(current, target, maxSpeed * deltaTime);
    // Pulling the goal nearer is what limits the speed: at 10 units a second and a smooth time of
    // 0.3, the spring sees a goal at most 3 units away.
    Vec2 goal = MoveTowards(current, target, maxSpeed * smoothTime);
    return {Damped(current.x, goal.x, currentVelocity.x, smoothTime, deltaTime),
            Damped(current.y, goal.y, currentVelocity.y, smoothTime, deltaTime)};
}

int GetActiveSelfChildCount(Thing thing) {
    return int(std::count_if(thing->Parts().begin(), thing->Parts().end(), [](auto* part) { return part->IsShownItself(); }));
}
int GetActiveInHierarchyChildCount(Thing thing) { return thing->IsShown() ? GetActiveSelfChildCount(thing) : 0; }
int GetActiveSiblingIndex(Thing thing) {
    // Counting from -1 gives the first shown sibling 0. A hidden thing gets the index of the last
    // shown one before it, or -1.
    int index = -1;
    for (auto* sibling : thing->Parent()->Parts()) {
        index += sibling->IsShownItself();
        if (sibling == thing) break;
    }
    return index;
}

// 99 and not 100, so that a chance of 1 always comes true.
bool CheckChance(float chance) { return Random::Range(0.0f, 99.0f) < chance * 100; }

// A piece is a capital with the small letters after it, or else a single character. Spaces go
// before and after pieces of the first kind, so "myHTMLPage2" becomes "myHTML Page 2".
std::string SplitOnCapitalLetters(const std::string& text) {
    auto isUpper = [&](size_t i) { return i < text.size() && text[i] >= 'A' && text[i] <= 'Z'; };
    auto isLower = [&](size_t i) { return i < text.size() && text[i] >= 'a' && text[i] <= 'z'; };
    std::string result;
    bool isPieceOver = false;
    for (size_t i = 0; i < text.size();) {
        size_t end = i + 1;
        bool isWord = isUpper(i) && isLower(end);
        while (isWord && isLower(end)) ++end;
        if (!result.empty() && (isWord || isPieceOver)) result += ' ';
        result.append(text, i, end - i);
        isPieceOver = isWord;
        i = end;
    }
    return result;
}

std::string Clip(const std::string& text, int desiredTextLength) {
    // Counts characters, not bytes. The dots come on top of the length, and a negative length
    // counts as 0.
    int count = 0;
    for (size_t i = 0; i < text.size(); ++i)  // a character may have several bytes; all but the first begin with 10
        if ((text[i] & 0xC0) != 0x80 && count++ == std::max(desiredTextLength, 0)) return text.substr(0, i) + "..";
    return text;
}

std::string ToKMB(int num) {
    struct Unit { int64_t size, parts; const char* name; };
    // Widened first, because the lowest int has no positive twin, and the product below would not
    // fit into an int either.
    int64_t size = std::abs(int64_t(num));
    for (Unit unit : {Unit{1'000'000'000, 1000, "B"}, {1'000'000, 100, "M"}, {1000, 10, "K"}}) {
        if (size < unit.size) continue;
        // Half a unit is added to round: 1250 gives (12500 + 500) / 1000 = 13 tenths, so 1 before
        // the point and 3 after it.
        int64_t rounded = (size * unit.parts + unit.size / 2) / unit.size;
        std::string decimals = std::to_string(unit.parts + rounded % unit.parts);  // the leading 1 keeps the zeros
        decimals[0] = '.';
        // Takes the point away too when nothing but zeros follows: 2000 has ".0" here and ends as
        // "2K".
        decimals.resize(decimals.find_last_not_of(".0") + 1);
        return (num < 0 ? "-" : "") + std::to_string(rounded / unit.parts) + decimals + unit.name;
    }
    return std::to_string(num);
}

std::string Stop(const Stopwatch& stopwatch, const std::string& caller, const std::string& message, std::optional<Color> color) {
    char number[32];
    // Read before any text is made, so that this work is not measured. The stopwatch itself is
    // left running and can be read again.
    double milliseconds = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - stopwatch.start).count();
    // to_chars writes no closing zero, so the end has to be passed on with the text.
    auto end = std::to_chars(number, std::end(number), milliseconds).ptr;
    std::string line = Log::Join(caller, " --> ", message, " --> ", std::string_view(number, end), "ms");
    if (color) {
        char hex[8];
        auto byte = [](float channel) { return int(std::lround(std::clamp(channel, 0.0f, 1.0f) * 255)); };
        std::snprintf(hex, sizeof hex, "%02X%02X%02X", byte(color->r), byte(color->g), byte(color->b));
        line = Log::Join("<color=#", hex, ">", line, "</color>");
    }
    Log::Info(line);
    return line;
}
