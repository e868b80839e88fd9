// A car lacks a wheel. The only one far and wide is somebody's swing, and he sits in it until he gets a softer one.
#include "game/play/Level.h"

class Level67 : public MainLevelBase {
    FIELD(TriggerEmitter*, _triggerEmitter);
    FIELD(SceneObject*, _brokenItems, _fixedItems);
    FIELD(Dragger*, tyre, pizza, doughnut);
    FIELD(SceneObject*, swinging, standing, ring, onRing, crumbs, driver);
    FIELD(SoundGroup, brokenCarSFX, eatSFX);

    Sound _broken;
    bool _isFree = false;                        // the tyre

    void OnCreate() override {
        _broken = brokenCarSFX.Start();
        tyre->onDragStarted += [this] {
            if (!_isFree) Say(swinging, "Hey, my swing!");
        };
        ring->Get<Toucher>()->onClick += [this] { Answer(onRing, "poke"); };
        doughnut->onDragEnded += [this] {
            if (!_isFree && Distance(doughnut->object->WorldAt(), tyre->InitialPosition + Vec2{0, 0.5f}) < 1.65f) Swap();
        };
        tyre->onDragEnded += [this] {            // he may come to the doughnut, too
            if (!_isFree && Distance(tyre->object->WorldAt(), doughnut->object->WorldAt()) < 1) Swap();
            else if (_isFree && tyre->WayFromHome() < 0.15f) Answer(driver, "poke");  // tapped
        };
        for (Dragger* food : {pizza, doughnut}) food->onDragEnded += [this, food] {
            if (!IsOver && Distance(food->object->WorldAt(), _triggerEmitter->object->WorldAt()) < 0.9f) Flop(food);
        };
        _triggerEmitter->OnEnter("CustomTag1", [this](Collider& wheel) {
            if (!_isFree) return Say(swinging, "I'm not a wheel! Find me a softer swing!");
            Hide(wheel.object);
            _triggerEmitter->isActive = false;
            ReplaceWith(_brokenItems, _fixedItems);
            _broken.Stop();
            Feast();
            Win(3);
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

    void Swap() {
        _isFree = true;
        Hide(doughnut);
        Hide(swinging);
        Show(ring);
        Say(onRing, "Even softer!");
        tyre->CancelDrag();
        Vec2 ground{-0.2f, -2.75f};
        tyre->UpdateAutoResetPosition(ground);
        JumpTo(tyre, ground, 0.7f, 1, 0.6f);
        TurnBy(tyre, -360, 0.6f);
    }

    // Not every swing lasts.
    Task<> Feast() {
        co_await Seconds(0.9f);
        eatSFX.Play();
        Say(onRing, "Yummy!");
        co_await Seconds(0.6f);
        ReplaceWith(ring, standing);
        Show(crumbs);
        co_await MoveToY(standing, -2.6f, 0.35f).SetEase(Ease::InQuad);
        Say(standing, "Oops. I ate my swing.");
    }
};
