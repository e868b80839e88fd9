// Two things that are tapped quickly, one after the other, belong together.
#pragma once
#include <optional>

#include "game/play/Level.h"

constexpr double QUICK_TAPS = 1.7;                   // seconds between the two. Who reads what they say taps more slowly

template <class Thing>
class TapPair {
public:
    // The one that was tapped just before, if it is another one. The next tap then begins a pair of its own.
    std::optional<Thing> Tap(Thing thing) {
        bool isSecond = _first && *_first != thing && Time::now < _tappedAt + QUICK_TAPS;
        auto first = std::exchange(_first, isSecond ? std::nullopt : std::optional(thing));
        _tappedAt = Time::now;
        return isSecond ? first : std::nullopt;
    }

private:
    std::optional<Thing> _first;
    double _tappedAt = 0;
};
