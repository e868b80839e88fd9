// A robot with a cream cake takes aim at a boy with chewing gum. Gum glues arms.
#include "game/play/Level.h"

// A race between the arm and the gum. Swing turns the arm for a set time and then fails the level,
// unless Stick has come first, which stops the arm and wins. The gum gets to Stick straight from
// the mouth, when that is released near the robot, or by way of SpitOut, the floor and a drag from
// there. Several handlers can call Stick, so its test of IsOver lets just the first one count.
class Level604 : public MainLevelBase {
    FIELD(Toucher*, chewingMouthToucher);
    FIELD(SceneObject*, boyNormalMouth, boyScaredMouth, boyHappyMouth, gumTransform, gumTransformFloorPoint);
    FIELD(Dragger*, gumDragger);
    FIELD(TriggerEmitter*, robotArmTE);
    FIELD(SceneObject*, robotArmGum, robotHittingArm, robotBody, robotAngryBrows, robotSadBrows);
    FIELD(SoundGroup, motorSFX, spitSFX, stickSFX, splatSFX);
    FIELD(float, swing) = 10;                        // seconds until the cake lands
    FIELD(SceneObject*, cake, cakeOnHead, robot, inLove);
    FIELD(Dragger*, brolly);
    FIELD(Text*, countdown);

    Sound _motor;

    void OnStart() override {
        _motor = motorSFX.Start();
        Swing();
        CountDown();
        brolly->onDragEnded += [this] { if (brolly->object->WorldAt().x > -0.3f) Say(robot, "CAKE. FLIES. SIDEWAYS."); };
        TurnTo(robotBody, -5, swing);
        chewingMouthToucher->onRelease += [this] {       // tapped, or pulled out and away
            auto isFarFrom = [](Thing goal) { return !Input::IsAt(goal, 1.1f); };
            if (isFarFrom(robotArmTE) && isFarFrom(cake) && !IsOnRobot()) {
                SpitOut();
                return;
            }
            // Here gumTransform has not come out at all; Stick hides it anyway and shows the gum
            // on the arm instead.
            ReplaceWith(chewingMouthToucher, boyNormalMouth);
            Stick(gumTransform);
        };
        robotArmTE->OnEnter("CustomTag1", [this](Collider& gum) { Stick(gum.object); });
        gumDragger->onDragStarted += [this] { Tweens::Kill(gumTransform); };  // caught in the air
        gumDragger->onDragEnded += [this] {
            // The trigger on the arm may have hidden the gum during the drag, and then this
            // release has nothing left to do.
            if (IsOver || !gumTransform->IsShown()) return;
            if (IsOnRobot()) Stick(gumTransform);
            else if (gumDragger->WayFromHome() > 0.3f) Say(boyNormalMouth, "Quick! The arm!");
        };
    }

    // It glues whatever it touches.
    bool IsOnRobot() const {                     // from head to foot
        Vec2 way = Input::At() - robot->WorldAt();
        // A box 2.6 wide and 3.8 high around the robot's position: 1.2 to the side and 1.8 down is
        // still on him, 1.3 to the side is not.
        return std::abs(way.x) < 1.3f && std::abs(way.y) < 1.9f;
    }

    Task<> CountDown() {
        for (int left = int(swing); left >= 0 && !IsOver; --left) {
            countdown->Set(std::to_string(left));
            co_await Seconds(1);
        }
    }

    Task<> Swing() {
        // InQuad starts slowly: at half time the arm has turned a quarter of the way, 3 of its 12
        // degrees.
        co_await TurnThrough(robotHittingArm, -12, swing).SetEase(Ease::InQuad);
        if (IsOver || robotArmGum->IsShown()) co_return;
        _motor.Stop();
        splatSFX.Play();
        // The gum may be spat out or still in the mouth, so both looks are hidden.
        Hide(boyNormalMouth);
        Hide(chewingMouthToucher);
        Show(boyScaredMouth);
        Say(boyScaredMouth, "Mmh! But where's my nice sticky gum?");
        Fail(0.8f);
    }

    Task<> SpitOut() {
        chewingMouthToucher->isActive = false;
        ReplaceWith(chewingMouthToucher, boyNormalMouth);
        spitSFX.Play();
        Show(gumTransform);
        co_await JumpTo(gumTransform, gumTransformFloorPoint->WorldAt(), 1, 1, 0.4f);
        gumDragger->UpdateAutoResetPosition();
    }

    void Stick(SceneObject* gum) {
        if (IsOver) return;
        Hide(gum);
        Show(robotArmGum);
        // The old turn has to go before the trembling below starts, or both would move the arm at
        // once.
        Tweens::Kill(robotHittingArm);
        Tweens::Kill(robotBody);
        _motor.Stop();
        stickSFX.Play();
        ReplaceWith(boyNormalMouth, boyHappyMouth);
        ReplaceWith(robotAngryBrows, robotSadBrows);
        TurnBy(robotHittingArm, -5, 0.2f).SetLoops(FOREVER, Loop::Yoyo);
        countdown->Set("?!");
        DropCake();
        Win(3.6f);
    }

    Task<> DropCake() {
        cake->SetParent(robot);
        co_await JumpTo(cake, cakeOnHead->WorldAt(), 0.5f, 1, 0.6f);
        splatSFX.Play();
        ReplaceWith(cake, cakeOnHead);
        co_await Seconds(0.9f);
        ReplaceWith(countdown, inLove);
        Say(robot, "MMM. WHY. DID. NOBODY. TELL. ME?");
    }
};
