// Small helpers for everybody: numbers and angles, facing, lists and chance, short texts.
#pragma once
#include <chrono>

#include "engine/Log.h"
#include "engine/Object.h"
#include "engine/sounds/Sound.h"
#include "engine/touch/Area.h"

// From one range into another.
constexpr float Map(float value, float baseMin, float baseMax, float targetMin, float targetMax) {
    return targetMin + (value - baseMin) / (baseMax - baseMin) * (targetMax - targetMin);
}
constexpr float MapInverse(float value, float baseMin, float baseMax, float targetMin, float targetMax) {
    return targetMin + (1 - (value - baseMin) / (baseMax - baseMin)) * (targetMax - targetMin);
}
constexpr float MapClamped(float value, float baseMin, float baseMax, float targetMin, float targetMax) {
    return std::clamp(Map(value, baseMin, baseMax, targetMin, targetMax), targetMin, targetMax);
}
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

inline Vec2 RadianToVector2(float radian) { return {std::cos(radian), std::sin(radian)}; }
inline Vec2 DegreeToVector2(float degree) { return RadianToVector2(degree * RADIANS); }
inline Vec2 Rotate(Vec2 v, float degrees) {
    Vec2 x = DegreeToVector2(degrees);
    return {v.x * x.x - v.y * x.y, v.x * x.y + v.y * x.x};
}
float ClampAngle0360(float angle);           // 0 and 360 both stay
float ClampAngle_180(float angle);           // -180 and 180 both stay
float GetAngle(Vec2 v);                      // in [0, 360)
inline float GetAngleXY(Vec3 v) { return GetAngle({v.x, v.y}); }
inline float GetAngleYZ(Vec3 v) { return GetAngle({v.z, v.y}); }
int RoundToInt(double value);                // halves to the even neighbour

// The value of an enumeration after or before this one, round and round.
template <class E> E Neighbour(E src, int step) {
    std::vector<int> values;
    for (auto& [word, value] : WordsOf(src).words) values.push_back(value);
    std::sort(values.begin(), values.end());
    auto place = std::find(values.begin(), values.end(), int(src)) - values.begin();
    return E(values[(size_t(place) + values.size() + size_t(step)) % values.size()]);
}
template <class E> E Next(E src) { return Neighbour(src, 1); }
template <class E> E Previous(E src) { return Neighbour(src, -1); }

// World places.
void SetX(Thing thing, float x);
void SetY(Thing thing, float y);
inline void SetZ(Thing thing, float z) { thing->SetWorldZ(z); }

// Turns the x axis towards a place.
void LookAt2D(Thing thing, Vec2 targetPosition, float angleOffset = 0);
void LookAt2DWithStepping(Thing thing, Vec2 targetPosition, float step);  // by no more than `step` radians
void LookAt2D(Body* body, Vec2 targetPosition);
void LookAt2D(Body* body, Vec2 targetPosition, float step);
// Turns it along a direction in its parent and mirrors it when that leads left, so that it never stands on its head.
void Face(Thing thing, Vec2 direction);
// The same towards a place. Says which way it looks, and returns the tilt about the y axis and the turn that do it.
Vec2 LookAt2D(Thing thing, Vec2 targetPosition, bool& isLookingRight, bool setRotation = false);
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
template <class T> T NoItem(const char* caller) {
    Log::Error(caller, " --> There is no item in the list!");
    return T{};
}
template <class T, class Getter> T Max(const std::vector<T>& itemList, Getter getter) {
    if (itemList.empty()) return NoItem<T>("Max");
    return *std::max_element(itemList.begin(), itemList.end(), [&](auto& a, auto& b) { return getter(a) < getter(b); });
}
template <class T, class Getter> T Min(const std::vector<T>& itemList, Getter getter) {
    if (itemList.empty()) return NoItem<T>("Min");
    return *std::min_element(itemList.begin(), itemList.end(), [&](auto& a, auto& b) { return getter(a) < getter(b); });
}
template <class T> T TakeAt(std::vector<T>& itemList, size_t index, bool shouldItemBeRemoved) {
    T item = itemList[index];
    if (shouldItemBeRemoved) itemList.erase(itemList.begin() + std::ptrdiff_t(index));
    return item;
}
template <class T> T PickLast(std::vector<T>& itemList, bool shouldItemBeRemoved = false) {
    return itemList.empty() ? NoItem<T>("PickLast()") : TakeAt(itemList, itemList.size() - 1, shouldItemBeRemoved);
}

// Chance.

bool CheckChance(float chance);              // from 0, never, to 1, always
int PickRandomIndexWithProbability(const std::vector<float>& weights);
template <class T> using WeightOf = std::type_identity_t<std::function<float(const T&)>>;
template <class T> int PickRandomIndexWithProbability(const std::vector<T>& itemList, WeightOf<T> weightOf) {
    std::vector<float> weights;
    for (auto& item : itemList) weights.push_back(weightOf(item));
    return PickRandomIndexWithProbability(weights);
}
template <class T> T PickRandom(std::vector<T>& itemList, int& pickedIndex, bool shouldItemBeRemoved = false, WeightOf<T> weightOf = {}) {
    pickedIndex = -1;
    if (itemList.empty()) return NoItem<T>("PickRandom()");
    pickedIndex = weightOf ? PickRandomIndexWithProbability(itemList, weightOf) : Random::Range(0, int(itemList.size()));
    return TakeAt(itemList, size_t(pickedIndex), shouldItemBeRemoved);
}
// The flag must be a real one: a lambda would count as true.
template <class T, std::same_as<bool> Flag = bool> T PickRandom(std::vector<T>& itemList, Flag shouldItemBeRemoved = false, WeightOf<T> weightOf = {}) {
    int index;
    return PickRandom(itemList, index, shouldItemBeRemoved, std::move(weightOf));
}
template <class T> T PickRandom(const std::vector<T>& itemList, WeightOf<T> weightOf = {}) {
    return PickRandom(const_cast<std::vector<T>&>(itemList), false, std::move(weightOf));
}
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

template <class T> std::vector<T> Shuffle(std::vector<T> source) {
    for (int i = 0, count = int(source.size()); i < count; ++i) std::swap(source[size_t(i)], source[size_t(Random::Range(i, count))]);
    return source;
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
void PlayOneShotRandom(const std::vector<SoundGroup>& sounds, float volumeScale = 1);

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
