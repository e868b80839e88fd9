// Nine animals between sea, meadow and sky. Four of them live where their names say, and that's wrong.
#include "game/play/Level.h"

class Level648 : public MainLevelBase {
    struct SignItems {
        FIELD(TriggerEmitter*, signTE) = nullptr;
        FIELD(Dragger*, signDragger) = nullptr;
    };
    FIELD(std::vector<Dragger*>, items);
    FIELD(std::vector<SignItems>, signItems);
    FIELD(SoundGroup, swapSFX, cheerSFX);

    std::vector<Vec2> _positions;
    std::map<SceneObject*, int> _poses;

    void OnStart() override {
        for (Dragger* item : items) {
            _poses[item->object] = int(_positions.size());
            _positions.push_back(item->object->at);
        }
        for (SignItems& sign : signItems) {
            Dragger* item = sign.signDragger;
            item->onDragStarted += [item] { item->object->SetWorldTurn(0); };
            item->onDragEnded += [this, item] {
                if (Distance(item->object->at, _positions[size_t(_poses[item->object])]) < 0.1f) Answer(item, "poke");
                GoToPlace(item->object);
            };
            sign.signTE->OnEnter("CustomTag1", [this, item](Collider& other) {
                if (item->IsDragging) Swap(item->object, other.object);
            });
        }
        CheckWin();
    }

    Tween GoToPlace(SceneObject* sign) { return MoveLocalTo(sign, _positions[size_t(_poses[sign])], 0.5f); }

    void Swap(SceneObject* dragged, SceneObject* other) {
        std::swap(_poses[dragged], _poses[other]);
        other->SetWorldTurn(0);
        swapSFX.Play();
        GoToPlace(other).OnComplete([this] { CheckWin(); });
    }

    void CheckWin() {
        if (IsOver) return;
        static constexpr int group[] = {0, 0, 1, 0, 2, 1, 2, 2, 1};                       // of each place
        static constexpr int home[] = {0, 2, 0, 1, 0, 1, 2, 2, 1};                        // of each sign
        for (size_t i = 0; i < items.size(); ++i)
            if (group[_poses[items[i]->object]] != home[i]) return;
        for (Dragger* item : items) {
            if (item->IsDragging) GoToPlace(item->object);
            item->CancelDrag(false);
            item->isActive = false;
        }
        cheerSFX.Play();
        Say(items[1], "Dry feet! At last!");
        Win(1);
    }
};
