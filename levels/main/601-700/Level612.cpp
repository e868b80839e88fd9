// Behind the yellow line there's no room left for the robot. But nobody has said that it is he who must move.
#include "game/play/Level.h"

// The robot gets to his charger if he counts as being behind the line when Go runs, and moving the
// line is enough for that. The zone's trigger keeps robotCanSuccess up to date, and both the
// button and a drag of the robot lead to Go. Go warns twice, then switches all input off and picks
// one of the two paths; the correct one wins, the other ends in a fall.
class Level612 : public MainLevelBase {
    struct Point {
        FIELD(Vec2, at);
        FIELD(float, turn) = 0;
    };
    FIELD(Dragger*, robotDragger, yellowLine);
    FIELD(TriggerEmitter*, robotSafeZoneTE);
    FIELD(Toucher*, goButton);
    FIELD(SceneObject*, stayingPalet, movingPalet, robotEye, robotTransform, speaker, joyfulEye, granny);
    FIELD(std::vector<CharacterAnimController*>, queue);
    FIELD(std::vector<Point>, correctRobotPath, failRobotPath);
    FIELD(SoundGroup, startSFX, fallSFX, chargeSFX, tapeSFX);

    bool robotCanSuccess = false;
    bool _mayGo = false;                         // he was behind the line when a finger took him
    int _warnings = 0;

    void OnStart() override {
        robotSafeZoneTE->OnEnter("CustomTag1", [this] { robotCanSuccess = true; });
        robotSafeZoneTE->OnExit("CustomTag1", [this] { robotCanSuccess = false; });
        yellowLine->onDragStarted += [this] { tapeSFX.Play(); };
        yellowLine->onDragEnded += [this] {
            if (robotCanSuccess) {
                Say(speaker, "Er … yes. Now he's behind it. Thank you.");
                PunchScale(goButton, {0.2f, 0.2f}, 1.2f, 6);  // it's waiting
            } else if (yellowLine->object->WorldAt().x < -1.7f) Say(granny, "Hey! Now WE are in front of it!");
            else Say(yellowLine, "Wheee! Further!");
        };
        // Captured by value before anybody can drag him, so it remains the place he is sent back
        // to.
        Vec2 start = robotTransform->WorldAt();
        robotDragger->onDragStarted += [this] { _mayGo = robotCanSuccess; };
        robotDragger->onDragEnded += [this, start] {
            float x = robotTransform->WorldAt().x;
            if (_mayGo) {                        // sent on his way, or tapped
                // Dragging him out of the zone has cleared this, but what counts is where he stood
                // when he was taken.
                robotCanSuccess = true;
                return Go();
            }
            if (x > start.x + 1) Say(speaker, "No jumping the queue, please!");
            else if (x < start.x - 0.4f) Say(granny, "No pushing in! We're FULL back here!");
            if (Distance(robotTransform->WorldAt(), start) > 0.05f) MoveTo(robotTransform, start, 0.4f);  // else it was a tap
        };
        goButton->onClick += [this] { Go(); };
    }

    void Go() {
        // With _warnings at 0 he is told to stand behind the line, at 1 he gets the last warning,
        // and the third try, at 2, goes through and takes the failing path.
        if (!robotCanSuccess && _warnings < 2) {
            Say(speaker, _warnings++ ? "Last warning! In front of the line one falls over!" : "BEHIND the yellow line, please!");
            return;
        }
        goButton->isActive = false;
        robotSafeZoneTE->isActive = false;
        for (Dragger* thing : {robotDragger, yellowLine}) {
            thing->CancelDrag(false);
            thing->isActive = false;                 // else a tap on the way sends him home
        }
        ReplaceWith(stayingPalet, movingPalet);
        startSFX.Play();
        if (robotCanSuccess) MakeRobotCorrectPath();
        else MakeRobotFailPath();
    }

    Tween MoveTowards(const Point& point) {
        // The distance serves as the duration, so he drives one unit a second on every leg: 3
        // units take 3 seconds.
        return MoveTo(robotTransform, point.at, Distance(robotTransform->WorldAt(), point.at)).SetEase(Ease::Linear);
    }

    Task<> MakeRobotCorrectPath() {
        for (const Point& point : correctRobotPath) {
            // He may have been dragged ahead already. From x = 1 a point at 0 is left out and one
            // at 2 is driven to, so he never turns back, except that the last point is always
            // visited because the charging happens there.
            if (&point != &correctRobotPath.back() && point.at.x < robotTransform->WorldAt().x) continue;
            TurnTo(robotTransform, point.turn, 0.4f);
            co_await MoveTowards(point);
        }
        chargeSFX.Play();
        ReplaceWith(robotEye, joyfulEye);
        for (auto* waiting : queue) waiting->PlayAnim("cheering");
        Say(robotTransform, "100%! THANK. YOU. LINE.");
        Win(3);
        co_await Seconds(1.4f);
        float way = 0.5f;                        // at last there is room behind the line
        // exchange returns the old way and raises it for the next one: 0.5, 0.85, 1.2 and so on,
        // which spreads the queue out.
        for (auto* waiting : queue) JumpBy(waiting, {std::exchange(way, way + 0.35f), 0}, 0.15f, 3, 0.9f);
        Say(granny, "Room! I can move my arms!");
    }

    Task<> MakeRobotFailPath() {
        for (const Point& point : failRobotPath) {
            co_await MoveTowards(point);
            // Here he turns after arriving, whereas on the correct path he turns while driving.
            TurnTo(robotTransform, point.turn, 0.4f);
        }
        // The turn begun at the last point is not awaited and would still pull against the fall.
        Tweens::Kill(robotTransform);
        TurnBy(robotTransform, 80, 0.3f).SetEase(Ease::Linear);
        MoveBy(robotTransform, {0, -0.5f}, 0.3f);
        fallSFX.Play();
        Hide(robotEye);
        ReplaceWith(movingPalet, stayingPalet);
        Fail(1);
    }
};
