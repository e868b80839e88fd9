// The button of the stove works only when nothing lies on it. A cat does, and it likes to come back.
#include "game/play/Level.h"

class Level4 : public MainLevelBase {
    FIELD(TriggerEmitter*, buttonTriggerEmitter);
    FIELD(Toucher*, buttonToucher);
    FIELD(SceneObject*, danger, sleepingHead, awakeHead);
    FIELD(Dragger*, cat);
    FIELD(SceneObject*, kettle);
    FIELD(SoundGroup, kettleSFX, clickSFX);

    Sound _kettle;
    RoutineHandle _homesick;

    void OnCreate() override {
        _kettle = kettleSFX.Start();
        buttonTriggerEmitter->OnEnter("CustomTag1", [this] { buttonToucher->isActive = false; });
        buttonTriggerEmitter->OnExit("CustomTag1", [this] { buttonToucher->isActive = true; });
        cat->onDragStarted += [this] {
            if (auto homesick = std::exchange(_homesick, nullptr)) homesick->Cancel();
            Tweens::Kill(cat->object);
        };
        cat->onDragEnded += [this] {
            if (IsOver || cat->WayFromHome() < 0.3f) return;
            ReplaceWith(sleepingHead, awakeHead);
            Answer(cat, "button");
            ClearButton();
            _homesick = WaitAndDo(3, [this] { StrollBack(); });
        };
        kettle->Get<Dragger>()->onDragEnded += [this] {
            if (!IsOver && kettle->WorldAt().y < -1.6f) Say(kettle, "Now the plate boils without me!");
        };
        buttonToucher->onClick += [this] {
            buttonToucher->isActive = false;
            Hide(danger);
            _kettle.Stop();
            clickSFX.Play();
            ReplaceWith(sleepingHead, awakeHead);
            Answer(cat, "danger");
            FindWarmth();
            Win(3.2f);
        };
    }

    // Lifted or pushed only half away, it moves over. On the stove it may stay.
    void ClearButton() {
        Vec2 way = cat->object->WorldAt() - cat->InitialPosition;
        if (way.y > 3 || std::abs(way.x) > 1.6f) return;
        MoveTo(cat, cat->InitialPosition + Vec2{std::copysign(1.6f, way.x), 0}, 0.3f);
    }

    Task<> FindWarmth() {
        co_await Seconds(1.1f);
        Tweens::Kill(cat->object);
        co_await JumpTo(cat, kettle->WorldAt() + Vec2{-1.15f, -0.3f}, 0.8f, 1, 0.6f);
        ReplaceWith(awakeHead, sleepingHead);
        Say(cat, "You're still warm. Come here!");
    }

    void StrollBack() {
        if (IsOver) return;
        MoveTo(cat, cat->InitialPosition, 1.5f).SetEase(Ease::InOutSine).OnComplete([this] {
            if (!IsOver) ReplaceWith(awakeHead, sleepingHead);
        });
    }
};
