// A baby puts everything into its mouth, the nearest thing first.
#include "game/play/Level.h"

class Level128 : public MainLevelBase {
    FIELD(TriggerEmitter*, _box);
    FIELD(SceneObject*, _boxInside);
    FIELD(Follower*, _baby);
    FIELD(SceneObject*, _babyMouth);
    FIELD(std::vector<Dragger*>, _toyblocks);
    FIELD(SoundGroup, eatSFX, putSFX, duckSFX);

    static constexpr float FLOOR = -1.2f;        // where the wall begins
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
            EatBox();
            Win(3.6f);
        });
        _baby->isActive = false;                 // until everybody has read what it is about
        WaitAndDo(2.5f, [this] { _baby->isActive = !IsOver; });
        for (Dragger* block : _toyblocks) block->onDragEnded += [this, block] {
            if (block->isActive && !IsOver && block->object->WorldAt().y > FLOOR) Say(_baby, "Look! It's raining toys!");
        };
        _baby->Get<Swiper>()->onSwiped += [this] { Say(_baby, "I'm no toy! I'm hungry!"); };
        _baby->onStateChanged += [this](FollowerState state) {
            if (state != FollowerState::Reached || IsOver) return;
            _baby->isActive = _baby->target->isActive = false;
            Swallow(_baby->target->object, _babyMouth);
            eatSFX.Play();
            Say(_baby, "Yum! You were too slow.");
            Fail(0);
        };
    }

    // Nothing else is left. It comes down from its shelf.
    Task<> EatBox() {
        co_await Seconds(1);
        Vec2 baby = _baby->object->WorldAt();
        co_await MoveTo(_box, {std::max(baby.x - 1.25f, -2.0f), baby.y + 0.1f}, 0.4f).SetEase(Ease::InQuad);
        Juice::Bounce(_box);
        eatSFX.Play();
        Say(_baby, "Nom nom! Crunchy!");
        co_await Seconds(1.3f);
        duckSFX.Play();
        Say(_baby, "Burp! … Quack?");
    }

    static Task<> Swallow(SceneObject* block, SceneObject* into) {
        MoveTo(block, into->WorldAt(), 1);
        co_await ScaleTo(block, 0, 1);
        Hide(block);
    }

    // He can't climb the wall, whatever hangs there.
    void OnAfterFrame() override {
        Vec2 at = _baby->object->WorldAt();
        if (at.y > FLOOR) _baby->object->SetWorldAt({at.x, FLOOR});
    }

    void OnFrame() override {
        if (IsOver) return;
        auto distance = [this](Dragger* block) {
            return block->isActive ? Distance(block->object->WorldAt(), _baby->object->WorldAt()) : 1e6f;
        };
        _baby->target = *std::min_element(_toyblocks.begin(), _toyblocks.end(), [&](auto* a, auto* b) { return distance(a) < distance(b); });
    }
};
