// More small helpers for numbers, places, lists, chance, texts and time. Nothing in the game needs them today: who does
// includes this file, and moves what everybody needs to engine/Extensions.h.
#pragma once
#include <chrono>

#include "engine/Extensions.h"
#include "engine/Log.h"

constexpr float MapClampedInverse(float value, float baseMin, float baseMax, float targetMin, float targetMax) {
    return std::clamp(MapInverse(value, baseMin, baseMax, targetMin, targetMax), targetMin, targetMax);
}

// A copy with some of its numbers replaced: Set(place, {}, 3) keeps x.
using MaybeFloat = std::optional<float>;
inline Vec2 Set(Vec2 v, MaybeFloat x, MaybeFloat y = {}) { return {x.value_or(v.x), y.value_or(v.y)}; }
inline Vec3 Set(Vec3 v, MaybeFloat x, MaybeFloat y = {}, MaybeFloat z = {}) {
    return {x.value_or(v.x), y.value_or(v.y), z.value_or(v.z)};
}
inline Vec3 SetNoDepth(Vec3 v, MaybeFloat x = {}, MaybeFloat y = {}) { return {x.value_or(v.x), y.value_or(v.y), 0}; }
inline Color Set(Color c, MaybeFloat r, MaybeFloat g = {}, MaybeFloat b = {}, MaybeFloat a = {}) {
    return {r.value_or(c.r), g.value_or(c.g), b.value_or(c.b), a.value_or(c.a)};
}

inline Vec2 Rotate(Vec2 v, float degrees) {
    Vec2 x = DegreeToVector2(degrees);
    return {v.x * x.x - v.y * x.y, v.x * x.y + v.y * x.x};
}
float ClampAngle_180(float angle);           // -180 and 180 both stay
inline float GetAngleXY(Vec3 v) { return GetAngle({v.x, v.y}); }
inline float GetAngleYZ(Vec3 v) { return GetAngle({v.z, v.y}); }
template <class E> E Previous(E src) { return Neighbour(src, -1); }

// World places.
void SetY(Thing thing, float y);
inline void SetZ(Thing thing, float z) { thing->SetWorldZ(z); }

// Turns the x axis towards a place.
void LookAt2D(Thing thing, Vec2 targetPosition, float angleOffset = 0);
void LookAt2DWithStepping(Thing thing, Vec2 targetPosition, float step);  // by no more than `step` radians
void LookAt2D(Body* body, Vec2 targetPosition);
void LookAt2D(Body* body, Vec2 targetPosition, float step);
// The next place on a way that slows down smoothly from afar and ends in even steps.
Vec2 MoveSmooth(Vec2 current, Vec2 target, float distanceThresholdForMoveTypeTransition, Vec2& currentVelocity, float smoothTime,
                float maxSpeed, float deltaTime);

inline bool IsNull(Thing thing) { return !thing || !thing->IsAlive(); }
inline SceneObject* PickRandomChild(Thing parent) { return Random::Pick(parent->Parts()); }
int GetActiveSelfChildCount(Thing thing);
int GetActiveInHierarchyChildCount(Thing thing);
int GetActiveSiblingIndex(Thing thing);      // among those that are shown themselves

// Lists.

// The action takes the item, or the item and its index.
template <class T, class Action> void DoForAll(const std::vector<T>& list, Action action) {
    for (size_t i = 0, count = list.size(); i < count; ++i) {
        if constexpr (std::is_invocable_v<Action, const T&, int>) action(list[i], int(i));
        else action(list[i]);
    }
}
template <class T, class Filter>
void FindAllNonAlloc(const std::vector<T>& itemList, std::vector<T>& resultList, Filter filter, bool clearResultList = false) {
    if (clearResultList) resultList.clear();
    for (size_t i = 0; i < itemList.size(); ++i)
        if (filter(itemList[i])) resultList.push_back(itemList[i]);
}
// {-1, T()} when nothing matches.
template <class T, class Filter>
std::pair<int, T> FindWithIndex(const std::vector<T>& itemList, Filter filter, bool searchForward = true) {
    for (size_t i = 0; i < itemList.size(); ++i) {
        size_t index = searchForward ? i : itemList.size() - 1 - i;
        if (filter(itemList[index])) return {int(index), itemList[index]};
    }
    return {-1, T{}};
}
template <class T, class Getter> T Max(const std::vector<T>& itemList, Getter getter) {
    if (itemList.empty()) return NoItem<T>("Max");
    return *std::max_element(itemList.begin(), itemList.end(), [&](auto& a, auto& b) { return getter(a) < getter(b); });
}
template <class T, class Getter> T Min(const std::vector<T>& itemList, Getter getter) {
    if (itemList.empty()) return NoItem<T>("Min");
    return *std::min_element(itemList.begin(), itemList.end(), [&](auto& a, auto& b) { return getter(a) < getter(b); });
}
template <class T> T PickLast(std::vector<T>& itemList, bool shouldItemBeRemoved = false) {
    return itemList.empty() ? NoItem<T>("PickLast()") : TakeAt(itemList, itemList.size() - 1, shouldItemBeRemoved);
}

// Chance.

bool CheckChance(float chance);              // from 0, never, to 1, always
template <class T> bool TryGetRandomElement(const std::vector<T>& list, T& randomElement) {
    randomElement = list.empty() ? T{} : Random::Pick(list);
    return !list.empty();
}

template <class T>
void RefillNoneRepeatingListIfItIsEmpty(const std::vector<T>& originalList, std::vector<T>& tempList, const std::vector<T>& excludedItemsForRefill = {}) {
    if (!tempList.empty()) return;
    tempList = originalList;
    for (auto& item : excludedItemsForRefill)
        if (auto found = std::find(tempList.begin(), tempList.end(), item); found != tempList.end()) tempList.erase(found);
}
// Every item once before any comes again; tempList keeps what is still to come.
template <class T>
T PickRandomNoRepeat(const std::vector<T>& originalList, std::vector<T>& tempList, const std::vector<T>& excludedItemsForRefill = {}) {
    RefillNoneRepeatingListIfItIsEmpty(originalList, tempList, excludedItemsForRefill);
    return PickRandom(tempList, true);
}

// No element keeps its place.
template <class T> std::vector<T> ShuffleUniquely(std::vector<T> source) {
    for (int n = int(source.size()) - 1; n > 0; --n) std::swap(source[size_t(n)], source[size_t(Random::Range(0, n))]);
    return source;
}
template <class T> void ShuffleNonAlloc(std::vector<T>& itemList, std::vector<T>& tempList) {
    tempList.clear();
    while (!itemList.empty()) tempList.push_back(PickRandom(itemList, true));
    itemList.swap(tempList);
}
// Probabilities that add up to 1: equal at a luck of 0.5, rising along the list above it, falling below.
template <class T, class Setter> void AdjustProbilityPairAccordingToLuck(std::vector<T>& itemList, Setter probabilitySetAction, float luck) {
    float n = float(itemList.size()), tilt = (luck - 0.5f) * 2;
    for (size_t i = 0; i < itemList.size(); ++i)
        probabilitySetAction(itemList[i], double(1 / n + tilt * (1 / n) * ((2 * float(i) + 1) / n - 1)));
}

// Texts and time.

std::string SplitOnCapitalLetters(const std::string& text);        // "HelloWorld": "Hello World"
std::string Clip(const std::string& text, int desiredTextLength);  // "Hel.." when it is longer
std::string ToKMB(int num);                                        // 1250: "1.3K"
using DateTime = std::chrono::local_seconds;
inline DateTime ToDateTime(int64_t seconds) { return DateTime(std::chrono::seconds(seconds)); }
template <class Clock, class Unit> int64_t ToTotalSeconds(std::chrono::time_point<Clock, Unit> time) {
    return std::chrono::duration_cast<std::chrono::seconds>(time.time_since_epoch()).count();
}
struct Stopwatch {
    std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();
};
// Logs how long it ran, and returns that line.
std::string Stop(const Stopwatch& stopwatch, const std::string& caller, const std::string& message, std::optional<Color> color = {});
