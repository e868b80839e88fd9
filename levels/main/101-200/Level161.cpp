// Three stages of a hen that change places until they stand in order.
#include "game/play/Level.h"

class Level161 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, items);
    FIELD(SoundGroup, swishSFX);

    std::map<SceneObject*, size_t> poses;        // which place each of them holds
    std::vector<Vec2> positions;

    void OnStart() override {
        for (TriggerEmitter* item : items) {
            poses[item->object] = positions.size();
            positions.push_back(item->object->WorldAt());
            item->onTriggerEnter2D += [this, item](Collider& other) {
                if (item->Get<Dragger>()->IsDragging && poses.contains(other.object)) Exchange(item->object, other.object);
            };
            item->Get<Dragger>()->onDragEnded += [this, item] {
                Vec2 place = positions[poses[item->object]];
                if (Distance(item->object->WorldAt(), place) > 0.05f) MoveTo(item, place, 0.5f);
            };
        }
    }

    Task<> Exchange(SceneObject* dragged, SceneObject* other) {
        std::swap(poses[dragged], poses[other]);
        swishSFX.Play();
        co_await MoveTo(other, positions[poses[other]], 0.5f);
        CheckWin();
    }

    void CheckWin() {
        if (poses[items[0]->object] == 1 && poses[items[1]->object] == 2 && poses[items[2]->object] == 0) Win(0.5f);
        else if (poses[items[1]->object] == 0 && poses[items[2]->object] == 1) Say(items[1], "And where did I come from?");
    }
};
