// A baby puts everything into its mouth, the nearest thing first. When all is tidy, it wants the box.
#include "game/play/Level.h"

class Level128 : public MainLevelBase {
    FIELD(TriggerEmitter*, _box, bottle);
    FIELD(SceneObject*, _boxInside);
    FIELD(Follower*, _baby);
    FIELD(SceneObject*, _babyMouth);
    FIELD(std::vector<Dragger*>, _toyblocks);
    FIELD(SoundGroup, eatSFX, putSFX, duckSFX);

    static constexpr float FLOOR = -1.2f;        // where the wall begins
    int _cnt = 0;
    bool _isDrinking = false;

    void OnStart() override {
        _box->OnEnter("CustomTag1", [this](Collider& block) {
            if (!std::exchange(block.Get<Dragger>()->isActive, false)) return;  // dropped beside it, it comes in later once more
            block.Get<Dragger>()->CancelDrag();
            Swallow(block.object, _boxInside);
            putSFX.Play();
            if (++_cnt != 3) {
                Say(_baby, _cnt == 1 ? "Hey! My lunch!" : "And my dessert!");
                return;
            }
            _baby->isActive = false;
            if (bottle->isActive) Beg();
            else if (!_isDrinking) EatBox();
        });
        _box->OnEnter("CustomTag2", [this] {     // he asked for it
            if (WantsBox()) EatBox();
        });
        bottle->OnEnter("CustomTag2", [this] {
            if (!IsOver) Drink();
        });
        bottle->Get<Dragger>()->onDragEnded += [this] {  // on the floor it's found at once
            if (!IsOver && bottle->isActive && bottle->object->WorldAt().y < FLOOR) Drink();
        };
        _baby->isActive = false;                 // until everybody has read what it is about
        WaitAndDo(4, [this] { _baby->isActive = !IsOver && !_isDrinking && _cnt < 3; });
        for (Dragger* block : _toyblocks) block->onDragEnded += [this, block] {
            if (!block->isActive || IsOver || block->object->WorldAt().y <= FLOOR) return;
            bool isOnOtherShelf = Distance(block->object->WorldAt(), bottle->Get<Dragger>()->InitialPosition) < 0.8f;
            if (!isOnOtherShelf) return Say(_baby, "Look! It's raining toys!");
            block->ResetPosition();              // it would fall into his lap
            Say(_box, "Room for three.");
        };
        _baby->Get<Swiper>()->onSwiped += [this] {
            Say(_baby, "I'm no toy! I'm hungry!");
            Carry();
        };
        _baby->onStateChanged += [this](FollowerState state) {
            if (state != FollowerState::Reached || IsOver) return;
            _baby->isActive = _baby->target->isActive = false;
            Swallow(_baby->target->object, _babyMouth);
            eatSFX.Play();
            Say(_baby, "Yum! You were too slow.");
            Fail(0);
        };
    }

    bool WantsBox() const { return _cnt == 3 && !_isDrinking && !IsOver; }

    // It stays where it is, but whoever shows it the bottle means well.
    Task<> Carry() {
        Vec2 to;
        for (; !Input::Touches().empty(); co_await NextFrame()) to = Input::At();
        if (!IsOver && bottle->isActive && Distance(to, bottle->object->WorldAt()) < 0.8f) Drink();
        else if (WantsBox() && Distance(to, _box->object->WorldAt()) < 1) EatBox();
    }

    // It's tidy, but not safe. Who does nothing has won all the same.
    Task<> Beg() {
        Say(_baby, "All gone? Then I'll eat the BOX!");
        for (int i = 0; i < 3; ++i) {
            JumpBy(_baby, {}, 0.3f, 2, 0.8f);
            co_await Seconds(2.2f);
            if (IsOver || _isDrinking) co_return;
            ShakeTurn(_box, 0.6f, 6);
            if (i == 0) Say(_box, "Help! Give him something REAL to eat!");
        }
        EatBox();
    }

    // Milk keeps it busy for a while, and the bottle is crunchy.
    Task<> Drink() {
        bottle->isActive = bottle->Get<Dragger>()->isActive = _baby->isActive = false;
        _isDrinking = true;
        bottle->Get<Dragger>()->CancelDrag();
        MoveTo(bottle, _babyMouth->WorldAt() + Vec2{-0.2f, 0.1f}, 0.2f);
        Say(_baby, "Glug, glug, glug …");
        if (_cnt == 3) Win(4);
        co_await Seconds(_cnt == 3 ? 1.5f : 4);
        Swallow(bottle->object, _babyMouth);
        eatSFX.Play();
        Say(_baby, "Crunch! Burp!");
        co_await Seconds(1.2f);
        _isDrinking = false;
        if (IsOver) Say(_box, "Phew!");
        else if (_cnt == 3) EatBox();
        else _baby->isActive = true;
    }

    // Nothing else is left. It comes down from its shelf.
    Task<> EatBox() {
        Win(4);
        _box->Get<Dragger>()->CancelDrag(true);
        _box->Get<Dragger>()->isActive = false;
        if (!bottle->isActive) Say(_baby, "All gone? Then I'll eat the BOX!");  // the milk came too early
        co_await Seconds(1.4f);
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
