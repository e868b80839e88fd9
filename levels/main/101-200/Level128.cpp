// A baby puts everything into its mouth, the nearest thing first.
#include "game/play/Level.h"

class Level128 : public MainLevelBase {
    FIELD(TriggerEmitter*, _box);
    FIELD(SceneObject*, _boxInside);
    FIELD(Follower*, _baby);
    FIELD(SceneObject*, _babyMouth);
    FIELD(std::vector<Dragger*>, _toyblocks);
    FIELD(SoundGroup, eatSFX, putSFX);

    int _cnt = 0;

    void OnStart() override {
        _box->OnEnter("CustomTag1", [this](Collider& block) {
            block.Get<Dragger>()->isActive = false;
            block.Get<Dragger>()->CancelDrag();
            Swallow(block.object, _boxInside);
            putSFX.Play();
            if (++_cnt != 3) {
                Say(_baby, _cnt == 1 ? "Hey! My lunch!" : "And my dessert!");
                return;
            }
            _baby->isActive = false;
            Win(0);
        });
        _baby->onStateChanged += [this](FollowerState state) {
            if (state != FollowerState::Reached || IsOver) return;
            _baby->isActive = _baby->target->isActive = false;
            Swallow(_baby->target->object, _babyMouth);
            eatSFX.Play();
            Say(_baby, "Yum! You were too slow.");
            Fail(0);
        };
    }

    static Task<> Swallow(SceneObject* block, SceneObject* into) {
        MoveTo(block, into->WorldAt(), 1);
        co_await ScaleTo(block, 0, 1);
        Hide(block);
    }

    void OnFrame() override {
        if (IsOver) return;
        auto distance = [this](Dragger* block) {
            return block->isActive ? Distance(block->object->WorldAt(), _baby->object->WorldAt()) : 1e6f;
        };
        _baby->target = *std::min_element(_toyblocks.begin(), _toyblocks.end(), [&](auto* a, auto* b) { return distance(a) < distance(b); });
    }
};
