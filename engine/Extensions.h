// Small helpers for everybody: numbers and angles, facing, chance. engine/extras has more of the kind.
#pragma once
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

inline Vec2 RadianToVector2(float radian) { return {std::cos(radian), std::sin(radian)}; }
inline Vec2 DegreeToVector2(float degree) { return RadianToVector2(degree * RADIANS); }
float ClampAngle0360(float angle);           // 0 and 360 both stay
float GetAngle(Vec2 v);                      // in [0, 360)
int RoundToInt(double value);                // halves to the even neighbour

// So many values of an enumeration further on, round and round.
template <class E> E Neighbour(E src, int step) {
    std::vector<int> values;
    for (auto& [word, value] : WordsOf(src).words) values.push_back(value);
    std::sort(values.begin(), values.end());
    auto place = std::find(values.begin(), values.end(), int(src)) - values.begin();
    return E(values[(size_t(place) + values.size() + size_t(step)) % values.size()]);
}
template <class E> E Next(E src) { return Neighbour(src, 1); }

void SetX(Thing thing, float x);             // in the world
// Turns it along a direction in its parent and mirrors it when that leads left, so that it never stands on its head.
void Face(Thing thing, Vec2 direction);
// The same towards a place. Says which way it looks, and returns the tilt about the y axis and the turn that do it.
Vec2 LookAt2D(Thing thing, Vec2 targetPosition, bool& isLookingRight, bool setRotation = false);

template <class T> T NoItem(const char* caller) {
    Log::Error(caller, " --> There is no item in the list!");
    return T{};
}
template <class T> T TakeAt(std::vector<T>& itemList, size_t index, bool shouldItemBeRemoved) {
    T item = itemList[index];
    if (shouldItemBeRemoved) itemList.erase(itemList.begin() + std::ptrdiff_t(index));
    return item;
}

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

template <class T> std::vector<T> Shuffle(std::vector<T> source) {
    for (int i = 0, count = int(source.size()); i < count; ++i) std::swap(source[size_t(i)], source[size_t(Random::Range(i, count))]);
    return source;
}
void PlayOneShotRandom(const std::vector<SoundGroup>& sounds, float volumeScale = 1);
