// A moving walkway, a robot, and a yellow line that nobody takes seriously.
#include "game/play/Level.h"

class Level612 : public MainLevelBase {
    struct Point {
        FIELD(Vec2, at);
        FIELD(float, turn) = 0;
    };
    FIELD(Dragger*, robotDragger);
    FIELD(TriggerEmitter*, robotSafeZoneTE);
    FIELD(Toucher*, goButton);
    FIELD(SceneObject*, stayingPalet, movingPalet, robotEye, robotTransform, speaker, joyfulEye);
    FIELD(std::vector<Point>, correctRobotPath, failRobotPath);
    FIELD(SoundGroup, startSFX, fallSFX, chargeSFX);

    bool robotCanSuccess = false, _wasWarned = false;

    void OnStart() override {
        robotSafeZoneTE->OnEnter("CustomTag1", [this] {
            robotCanSuccess = true;
            Say(speaker, "Thank you. GO!");
        });
        robotSafeZoneTE->OnExit("CustomTag1", [this] { robotCanSuccess = false; });
        Vec2 start = robotTransform->WorldAt();
        robotDragger->onDragEnded += [this, start] {
            if (robotCanSuccess) return;
            if (robotTransform->WorldAt().x > 1) Say(speaker, "No jumping the queue, please!");
            MoveTo(robotTransform, start, 0.4f);
        };
        goButton->onClick += [this] {
            if (!robotCanSuccess && !std::exchange(_wasWarned, true)) {
                Say(speaker, "BEHIND the yellow line, please! Last call!");
                return;
            }
            goButton->isActive = false;
            robotSafeZoneTE->isActive = false;
            robotDragger->CancelDrag(false);
            robotDragger->isActive = false;          // else a tap on the way sends him home
            ReplaceWith(stayingPalet, movingPalet);
            startSFX.Play();
            if (robotCanSuccess) MakeRobotCorrectPath();
            else MakeRobotFailPath();
        };
    }

    Tween MoveTowards(const Point& point) {
        return MoveTo(robotTransform, point.at, Distance(robotTransform->WorldAt(), point.at)).SetEase(Ease::Linear);
    }

    Task<> MakeRobotCorrectPath() {
        for (const Point& point : correctRobotPath) {
            TurnTo(robotTransform, point.turn, 0.4f);
            co_await MoveTowards(point);
        }
        chargeSFX.Play();
        ReplaceWith(robotEye, joyfulEye);
        Say(robotTransform, "100 %! THANK. YOU.");
        Win(0.8f);
    }

    Task<> MakeRobotFailPath() {
        for (const Point& point : failRobotPath) {
            co_await MoveTowards(point);
            TurnTo(robotTransform, point.turn, 0.4f);
        }
        Tweens::Kill(robotTransform);
        TurnBy(robotTransform, 80, 0.3f).SetEase(Ease::Linear);
        MoveBy(robotTransform, {0, -0.5f}, 0.3f);
        fallSFX.Play();
        Hide(robotEye);
        ReplaceWith(movingPalet, stayingPalet);
        Fail(1);
    }
};
