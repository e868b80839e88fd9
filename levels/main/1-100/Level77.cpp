// A robot is to be turned on. Turned round, his "NO" reads "ON". It is drawn, and the same in all languages: switches say ON everywhere.
#include "game/GameManager.h"
#include "game/play/Level.h"

class Level77 : public MainLevelBase {
    FIELD(SnapWhenRotating*, _snapWhenRotating);
    FIELD(Rotator*, robot);
    FIELD(SceneObject*, off, on);
    FIELD(SoundGroup, robotSFX);

    void OnCreate() override {
        _snapWhenRotating->onSnapped += [this] { SwitchOn(); };
        robot->onRelease += [this] { Topple(); };
    }

    // Past the half he falls on his head by himself, and else back on his feet.
    Task<> Topple() {
        float turned = robot->object->turn;
        if (IsOver || turned == 0) co_return;
        bool isOver = std::abs(turned) > 75;
        robot->isActive = false;
        co_await TurnTo(robot, isOver ? std::copysign(180.0f, turned) : 0, 0.5f).SetEase(Ease::OutBounce);
        robot->isActive = !isOver;
        if (isOver) SwitchOn();
        else Answer(robot, "poke");
    }

    void SwitchOn() {
        if (IsOver) return;
        ReplaceWith(off, on);
        robotSFX.Play();
        Win(3.2f);
        WaitAndDo(0.9f, [this] {
            JumpBy(_snapWhenRotating, {0, 0}, 0.3f, 3, 1.2f);
            Say(on, "Hello! Why are you upside down?");
        });
    }

    // Who turns the phone reads the same.
    void OnFrame() override {
        if (Input::orientation == Orientation::UpsideDown && !GameManager::IsGamePaused()) SwitchOn();
    }
};
