// Things that change places: one is dragged onto another and let go there, or both are tapped quickly, one after the other. What
// it only passes stays where it is.
#pragma once
#include <functional>

#include "game/play/Level.h"
#include "levels/TapPair.h"

class SwapPlaces {
public:
    bool swapsOnTaps = true;

    // A thing's number is its slot at the start. The action is called whenever a thing that had to move has arrived.
    void Start(const std::vector<SceneObject*>& things, std::function<void()> onSwapped = [] {}, const SoundGroup& swapSFX = {}) {
        _things = things;
        _onSwapped = std::move(onSwapped);
        _swapSFX = swapSFX;
        for (size_t i = 0; i < things.size(); ++i) {
            _places.push_back(things[i]->at);
            _slots.push_back(i);
            auto* dragger = things[i]->Get<Dragger>();
            dragger->letGo = WhenLetGo::Stay;
            dragger->onDragEnded += [this, i] { PutDown(i); };
        }
    }

    size_t ThingAt(size_t slot) const { return size_t(std::ranges::find(_slots, slot) - _slots.begin()); }
    size_t SlotOf(size_t thing) const { return _slots[thing]; }

    void Swap(size_t one, size_t other) {            // by themselves
        std::swap(_slots[one], _slots[other]);
        Go(one);
        Go(other).OnComplete(_onSwapped);
    }

    void Stop() {                                    // what is still held goes to its place
        _isOver = true;
        for (SceneObject* thing : _things) {
            thing->Get<Dragger>()->CancelDrag(false);
            thing->Get<Dragger>()->isActive = false;
        }
    }

private:
    void PutDown(size_t carried) {
        Vec2 at = _things[carried]->at;
        auto way = [&](size_t slot) { return Distance(_places[slot], at); };
        size_t nearest = 0, home = _slots[carried];
        for (size_t slot = 1; slot < _places.size(); ++slot)
            if (way(slot) < way(nearest)) nearest = slot;
        if (!_isOver && way(nearest) < 1.1f && nearest != home) {
            size_t other = ThingAt(nearest);
            std::swap(_slots[carried], _slots[other]);
            if (_swapSFX) _swapSFX.Play();
            Go(other).OnComplete(_onSwapped);
        }
        if (way(_slots[carried]) > 0.05f) Go(carried);
        else if (_slots[carried] == home) Tap(carried);
    }

    void Tap(size_t thing) {
        auto first = _taps.Tap(thing);
        if (_isOver || !first || !swapsOnTaps) return;
        if (_swapSFX) _swapSFX.Play();
        Swap(*first, thing);
    }

    Tween Go(size_t thing) {
        _things[thing]->turn = 0;
        auto* area = _things[thing]->Get<Collider>();
        area->SetEnabled(false);                     // a quick finger wants what lies below, and not what flies over it
        return MoveLocalTo(_things[thing], _places[_slots[thing]], 0.15f).OnKill([area] { area->SetEnabled(true); });
    }

    std::vector<SceneObject*> _things;
    std::vector<Vec2> _places;
    std::vector<size_t> _slots;                      // of each thing
    std::function<void()> _onSwapped;
    SoundGroup _swapSFX;
    TapPair<size_t> _taps;
    bool _isOver = false;
};
