// A car lacks a wheel. The only one far and wide is somebody's swing.
#include "game/play/Level.h"

class Level67 : public MainLevelBase {
    FIELD(TriggerEmitter*, _triggerEmitter);
    FIELD(SceneObject*, _brokenItems, _fixedItems);
    FIELD(Dragger*, tyre, pizza);
    FIELD(SceneObject*, swinging, standing, doughnut);
    FIELD(SoundGroup, brokenCarSFX);

    Sound _broken;

    void OnCreate() override {
        _broken = brokenCarSFX.Start();
        tyre->onDragStarted += [this] {
            ReplaceWith(swinging, standing);
            Say(standing, "Hey, my swing!");
        };
        tyre->onPositionReset += [this] { ReplaceWith(standing, swinging); };
        for (Dragger* food : {pizza, doughnut->Get<Dragger>()}) food->onDragEnded += [this, food] {
            if (!IsOver && Distance(food->object->WorldAt(), _triggerEmitter->object->WorldAt()) < 0.9f) Flop(food);
        };
        _triggerEmitter->OnEnter("CustomTag1", [this](Collider& wheel) {
            Hide(wheel.object);
            _triggerEmitter->isActive = false;
            ReplaceWith(_brokenItems, _fixedItems);
            _broken.Stop();
            SwingOn();
            Win(1.5f);
        });
    }

    // As round as a wheel, but not for long.
    Task<> Flop(Dragger* food) {
        food->isActive = false;
        food->object->SetWorldAt(_triggerEmitter->object->WorldAt());
        co_await Seconds(0.3f);
        Answer(_brokenItems, food->object->name);
        MoveBy(_brokenItems, {0, -0.12f}, 0.15f).SetLoops(2, Loop::Yoyo);
        MoveBy(food, {0, -0.35f}, 0.3f);
        ScaleTo(food, {1.4f, 0.25f}, 0.3f).SetEase(Ease::OutBack);
        co_await Seconds(1.3f);
        if (IsOver) co_return;
        ScaleTo(food, 1, 0.5f);
        co_await JumpTo(food, food->InitialPosition, 0.8f, 1, 0.5f);
        food->isActive = true;
    }

    void SwingOn() {                             // there is another ring
        doughnut->Get<Dragger>()->isActive = false;
        ScaleTo(doughnut, 1, 0.3f);
        JumpTo(doughnut, tyre->InitialPosition, 0.6f, 1, 0.5f);
        ReplaceWith(standing, swinging);
        Say(swinging, "Even softer!");
    }
};
