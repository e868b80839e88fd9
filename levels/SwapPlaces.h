// Things that change places when one is dragged over another. The dragged one goes to its new place when it is let go. Who was
// only passed on the way gets his place back.
#pragma once
#include <functional>

#include "game/play/Level.h"

class SwapPlaces {
public:
    // A thing's number is its slot at the start. The action is called whenever a thing that had to move has arrived.
    void Start(const std::vector<SceneObject*>& things, std::function<void()> onSwapped) {
        _things = things;
        _onSwapped = std::move(onSwapped);
        for (size_t i = 0; i < things.size(); ++i) {
            _places.push_back(things[i]->at);
            _slots.push_back(i);
            auto* dragger = things[i]->Get<Dragger>();
            dragger->letGo = WhenLetGo::Stay;
            dragger->onDragStarted += [this, thing = things[i]] {
                thing->turn = 0;
                _passed = nullptr;
            };
            dragger->onDragEnded += [this, i] { Go(i); };
            things[i]->Get<TriggerEmitter>()->onTriggerEnter2D += [this, i](Collider& other) { Meet(i, other.object); };
        }
    }

    size_t ThingAt(size_t slot) const { return size_t(std::ranges::find(_slots, slot) - _slots.begin()); }
    void SetActive(bool isActive) {
        for (SceneObject* thing : _things) thing->Get<Dragger>()->isActive = isActive;
    }

private:
    void Meet(size_t dragged, SceneObject* other) {
        auto touched = size_t(std::ranges::find(_things, other) - _things.begin());
        if (touched == _things.size() || !_things[dragged]->Get<Dragger>()->IsDragging) return;
        SceneObject* passed = std::exchange(_passed, other);
        if (passed) {
            auto before = size_t(std::ranges::find(_things, passed) - _things.begin());
            std::swap(_slots[dragged], _slots[before]);
            Go(before).OnComplete(_onSwapped);
            if (passed == other) {                   // back where they began
                _passed = nullptr;
                return;
            }
        }
        std::swap(_slots[dragged], _slots[touched]);
        other->turn = 0;
        Go(touched).OnComplete(_onSwapped);
    }
    Tween Go(size_t thing) { return MoveLocalTo(_things[thing], _places[_slots[thing]], 0.5f); }

    std::vector<SceneObject*> _things;
    SceneObject* _passed = nullptr;              // with whom the dragged one has changed places
    std::vector<Vec2> _places;
    std::vector<size_t> _slots;                  // of each thing
    std::function<void()> _onSwapped;
};
