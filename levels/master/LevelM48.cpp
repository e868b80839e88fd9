// A clock without numbers. Each thing on it stands for one, from the unicorn's horn to the months of a calendar.
#include "game/play/Level.h"

class LevelM48 : public LevelBase {
    FIELD(std::vector<Dragger*>, items);         // item i stands at hour i first, the calendar's place is 0
    FIELD(std::vector<int>, hours);              // and belongs there
    FIELD(SceneObject*, hands, party);
    FIELD(SoundGroup, swapSFX, winSFX);

    std::map<SceneObject*, int> _poses;
    std::vector<Vec2> _positions;

    void OnStart() override {
        for (size_t i = 0; i < items.size(); ++i) {
            Dragger* item = items[i];
            _positions.push_back(item->object->at);
            _poses[item->object] = int(i);
            item->onDrag += [item] { item->object->turn = 0; };
            item->onDragEnded += [this, item] { GoToSlot(item->object); };
            item->Get<TriggerEmitter>()->OnEnter("CustomTag1", [this, item](Collider& other) {
                if (item->IsDragging && _poses.contains(other.object)) Swap(item->object, other.object);
            });
        }
    }

    Tween GoToSlot(SceneObject* item) { return MoveLocalTo(item, _positions[size_t(_poses[item])], 0.5f); }

    void Swap(SceneObject* carried, SceneObject* other) {
        if (IsOver) return;
        std::swap(_poses[carried], _poses[other]);
        other->turn = 0;
        swapSFX.Play();
        GoToSlot(other).OnComplete([this] { CheckWin(); });
    }

    void CheckWin() {
        for (size_t i = 0; i < items.size(); ++i)
            if (_poses[items[i]->object] != hours[i]) return;
        if (IsOver) return;
        for (Dragger* item : items) {
            item->CancelDrag();
            item->isActive = false;
            GoToSlot(item->object);
        }
        TurnBy(hands, -720, 2);
        Show(party);
        winSFX.Play();
        Win(0.5f);
    }
};
