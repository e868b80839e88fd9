// A ball under a car, and a man with arms like spaghetti. The pump is meant for tyres, but it also does arms.
#include "game/play/Level.h"

// Plays one long scene as soon as the pump snaps on: the arms are pumped up, the man tips the car,
// the ball comes out, the child is happy. The steps follow each other through the waits in
// AnimatePumpForArm, which hands over to LoseAir after the win.
class Level621 : public MainLevelBase {
    FIELD(SceneObject*, PipePivot, PumpTransform, weakArms, pumpedPosingArms, pumpedArms, manSadFace, manHappyFace);
    FIELD(SceneObject*, pumpAfterPoint, bodyPivotPoint, carPivotPoint, ball, ballPlace, kid, kidHappy);
    FIELD(Snapper*, pumpSnapper);
    FIELD(SoundGroup, pumpSFX, creakSFX, yaySFX, popSFX, leakSFX);

    void OnStart() override {
        pumpSnapper->onSnapped += [this](TriggerEmitter*) { AnimatePumpForArm(); };
    }

    Task<> AnimatePumpForArm() {
        // This loop has no end of its own, so it is kept in a variable to be killed later. The
        // scale is then set back by hand, since a stroke can be cut off halfway.
        Tween strokes = ScaleTo(PumpTransform, {1, 0.82f}, 0.2f).SetLoops(FOREVER, Loop::Yoyo);
        // One sound per full stroke: down and up take 0.4 seconds, and five of them fill the two
        // seconds of pumping.
        for (int i = 0; i < 5; ++i) pumpSFX.Play(0.4f * float(i));
        // One second plus three swings of 0.3 makes 1.9, just inside the wait below.
        Sequence()
            .Append(TurnTo(PipePivot, -60, 1))
            .Append(TurnBy(PipePivot, -5, 0.3f).SetEase(Ease::InOutSine).SetLoops(3, Loop::Yoyo))
            .Belong(PipePivot);
        co_await Seconds(2);
        strokes.Kill();
        Tweens::Kill(PipePivot);
        PumpTransform->scale = {1, 1};
        TurnTo(PipePivot, 0, 1);
        MoveTo(PumpTransform, pumpAfterPoint->WorldAt(), 1);
        popSFX.Play();
        ReplaceWith(weakArms, pumpedPosingArms);
        ReplaceWith(manSadFace, manHappyFace);
        AnswerLater(bodyPivotPoint);
        Say(bodyPivotPoint, "Two bar! Feel that!");
        co_await Seconds(1);
        ReplaceWith(pumpedPosingArms, pumpedArms);
        co_await Seconds(1);
        co_await TurnTo(bodyPivotPoint, -40, 0.5f);
        creakSFX.Play();
        // Car, ball and body move together for half a second; only the last is awaited.
        TurnTo(carPivotPoint, -10, 0.5f);
        MoveTo(ball, ballPlace->WorldAt(), 0.5f);
        ReplaceWith(kid, kidHappy);
        co_await TurnTo(bodyPivotPoint, -5, 0.5f);
        yaySFX.Play();
        Win(3.2f);
        co_await Seconds(0.8f);
        LoseAir();
    }

    // Nobody has put the caps on the valves.
    Task<> LoseAir() {
        leakSFX.Play();
        ReplaceWith(pumpedArms, weakArms);
        TurnTo(carPivotPoint, 0, 0.2f);
        // He is at -5 degrees, so 725 brings him to 720: two full turns and upright again. The
        // four flights of 0.37 seconds last 1.48, about as long as the turning.
        TurnBy(bodyPivotPoint, 725, 1.5f);
        for (Vec2 place : {Vec2{1.6f, 0}, Vec2{-1.5f, 0.6f}, Vec2{0.6f, -1}, Vec2{-0.75f, -3}})
            co_await MoveTo(bodyPivotPoint, place, 0.37f).SetEase(Ease::Linear);
        Say(bodyPivotPoint, "Pfff … nought bar.");
    }
};
