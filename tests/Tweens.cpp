// Motion over time: where things are on the way and at the end, who hears of it, and what ends it.
#include <gtest/gtest.h>

#include "engine/Engine.h"

namespace {
struct Tweening : testing::Test {
    void SetUp() override {
        Engine::Reset();
        scene = LoadSceneText(R"(
scene:
  cat: {at: [1, 2], turn: 350, shape: [1, 1], parts: {hat: {at: [0, 1], shape: [1, 1]}}}
  mouse: {}
  box: {at: [1, 0], scale: [2, -2], parts: {inner: {}}}
)");
        cat = scene->Find("cat");
        mouse = scene->Find("mouse");
    }
    void TearDown() override { Engine::Reset(); }
    // Steps of 0.02 seconds, rounded to whole frames, so that 0.98 gives exactly 49 and no frame
    // is lost to a fraction.
    void Run(float seconds) {
        for (int i = 0; i < std::lround(seconds * 50); ++i) Engine::Frame(0.02f);
    }
    Scene* scene;
    SceneObject *cat, *mouse;
    std::string log;
    // Makes a callback that adds the word to log, so the order of events can be read as one text.
    // It refers to the fixture; TearDown resets the engine before that is gone.
    std::function<void()> Say(const char* word) {
        return [this, word] { log += word; };
    }
};
void ExpectNear(Vec2 a, Vec2 b) { EXPECT_LT(Distance(a, b), 1e-3f) << a.x << " " << a.y << " instead of " << b.x << " " << b.y; }
}

TEST_F(Tweening, TheyEndExactlyAtTheirTargetInTheFrameThatIsDue) {
    auto* drawing = cat->Get<Drawable>();
    // Lies in the box at (1, 0) with scale (2, -2). MoveTo takes a place in the world, so (0, 4)
    // becomes (-0.5, -2) inside the box, while MoveLocalTo sets the inner place as given.
    auto* inner = scene->Find("inner");
    // Name, start, the value to look at, and its target. The cases build on one another, so their
    // order matters: MoveBy ends at 1.1 because MoveTo left the cat at 0.1. Each takes one second
    // in all, also the speed-based one, which goes from y 0.3 to 4.3 at 4 a second, and the
    // delayed one with 0.4 + 0.6. Shakes and punches end where they began.
    const std::tuple<const char*, std::function<Tween()>, std::function<Vec2()>, Vec2> CASES[] = {
        {"MoveTo", [&] { return MoveTo(cat, {0.1f, 0.7f}, 1); }, [&] { return cat->at; }, {0.1f, 0.7f}},
        {"MoveBy", [&] { return MoveBy(cat, {1, 0}, 1); }, [&] { return cat->at; }, {1.1f, 0.7f}},
        {"MoveToY", [&] { return MoveToY(cat, 5, 1); }, [&] { return cat->at; }, {1.1f, 5}},
        {"MoveTo inside", [&] { return MoveTo(inner, {0, 4}, 1); }, [&] { return inner->at; }, {-0.5f, -2}},
        {"MoveLocalTo", [&] { return MoveLocalTo(inner, {3, 1}, 1); }, [&] { return inner->at; }, {3, 1}},
        {"TurnTo", [&] { return TurnTo(cat, 10, 1); }, [&] { return Vec2{cat->turn, 0}; }, {10, 0}},
        {"TurnThrough", [&] { return TurnThrough(cat, 725, 1); }, [&] { return Vec2{cat->turn, 0}; }, {725, 0}},
        {"ScaleTo", [&] { return ScaleTo(cat, 0.3f, 1); }, [&] { return cat->scale; }, {0.3f, 0.3f}},
        {"FadeTo", [&] { return FadeTo(drawing, 0.2f, 1); }, [&] { return Vec2{drawing->color.a, 0}; }, {0.2f, 0}},
        {"FadeTreeTo", [&] { return FadeTreeTo(cat, 0.6f, 1); },
         [&] { return Vec2{drawing->color.a, cat->Part(0)->Get<Drawable>()->color.a}; }, {0.6f, 0.6f}},
        {"JumpTo", [&] { return JumpTo(cat, {2, 1}, 1, 3, 1); }, [&] { return cat->at; }, {2, 1}},
        {"MoveAlong", [&] { return MoveAlong(cat, {{0, 0}, {3, 0.3f}}, 1); }, [&] { return cat->at; }, {3, 0.3f}},
        {"ShakePlace", [&] { return ShakePlace(cat, 1); }, [&] { return cat->at; }, {3, 0.3f}},
        {"PunchScale", [&] { return PunchScale(cat, {1, 1}, 1); }, [&] { return cat->scale; }, {0.3f, 0.3f}},
        {"SetSpeedBased", [&] { return MoveTo(cat, {3, 4.3f}, 4).SetSpeedBased(); }, [&] { return cat->at; }, {3, 4.3f}},
        {"SetDelay", [&] { return MoveToX(cat, 7, 0.6f).SetDelay(0.4f); }, [&] { return cat->at; }, {7, 4.3f}},
        {"Sequence", [&] { return Sequence().Append(MoveToX(cat, 0, 0.5f)).Wait(0.25f).Append(MoveToY(cat, 0, 0.25f)); }, [&] { return cat->at; }, {0, 0}},
        {"DoHit", [&] { return DoHit(cat, 1); }, [&] { return Vec2{cat->turn, 0}; }, {0, 0}},
    };
    for (auto& [name, start, value, target] : CASES) {
        int completed = 0;
        start().OnComplete([&] { ++completed; });
        // After 49 frames nothing may be complete, the 50th must complete it, and five more must
        // not do so again.
        Run(0.98f);
        EXPECT_EQ(completed, 0) << name;
        Run(0.02f);
        EXPECT_EQ(completed, 1) << name;
        EXPECT_FLOAT_EQ(value().x, target.x) << name;
        EXPECT_FLOAT_EQ(value().y, target.y) << name;
        Run(0.1f);
        EXPECT_EQ(completed, 1) << name;
    }
}

TEST_F(Tweening, OnTheWay) {
    TurnTo(cat, 10, 2).SetEase(Ease::Linear);  // from 350 the shorter way, through 0
    // Two jumps of height 1 in two seconds. After one second the mouse lands halfway at (2, 1);
    // after 1.5 it is at the top of the second jump, 1 above the line at (3, 1.5).
    JumpTo(mouse, {4, 2}, 1, 2, 2);
    Run(1);
    EXPECT_NEAR(DeltaAngle(0, cat->turn), 0, 1e-3);
    ExpectNear(mouse->at, {2, 1});
    Run(0.5f);
    ExpectNear(mouse->at, {3, 2.5f});

    // A lap, at an even pace, looking ahead and never upside down.
    Tweens::Kill(mouse);
    mouse->at = {0, 0};
    // The lap is 8 long and takes one second. After 0.12 seconds the mouse has gone 0.96; after
    // 0.62 it has gone 4.96 and is 0.96 into the way back along the top, at x 1.04.
    Tween lap = MoveAlong(mouse, {{2, 0}, {2, 2}, {0, 2}, {0, 0}}, 1, PathKind::Straight, true).SetEase(Ease::Linear).SetLoops(FOREVER);
    Run(0.12f);
    ExpectNear(mouse->at, {0.96f, 0});
    EXPECT_EQ(mouse->turn, 0);
    Run(0.5f);
    ExpectNear(mouse->at, {1.04f, 2});
    // Heading left, its x axis points left while y still points up: it is mirrored, not turned by
    // 180 degrees.
    ExpectNear(mouse->World().x, {-1, 0});
    ExpectNear(mouse->World().y, {0, 1});
    Run(0.38f);
    ExpectNear(mouse->at, {0, 0});
    // Completing an endless tween puts it at the end of its lap and stops it there.
    lap.Kill(true);
    Run(0.5f);
    ExpectNear(mouse->at, {0, 0});
}

TEST_F(Tweening, Loops) {
    // At 0.3 seconds the second round of 0.2 is half done: Restart is at 0.5 again, Yoyo at 0.5 on
    // the way back, and Add at 1.5, because it goes on from where the first ended.
    const std::tuple<Loop, float, float> CASES[] = {{Loop::Restart, 0.5f, 1}, {Loop::Yoyo, 0.5f, 0}, {Loop::Add, 1.5f, 2}};
    for (auto& [loop, inTheSecond, end] : CASES) {
        mouse->at = {0, 0};
        log.clear();
        MoveBy(mouse, {1, 0}, 0.2f).SetEase(Ease::Linear).SetLoops(2, loop).OnLoop(Say("l")).OnComplete(Say("c"));
        Run(0.3f);
        EXPECT_NEAR(mouse->at.x, inTheSecond, 1e-4) << WordFor(loop);
        Run(0.3f);
        EXPECT_EQ(mouse->at.x, end) << WordFor(loop);
        // The last round is announced as a loop too, before the completion.
        EXPECT_EQ(log, "llc") << WordFor(loop);
    }
}

TEST_F(Tweening, OfTwoOnOneAxisTheLaterWins) {
    mouse->at = {0, 0};
    MoveTo(mouse, {10, 10}, 1).SetEase(Ease::Linear).OnComplete(Say("first"));
    Run(0.2f);
    // Takes over x alone. The first goes on with y, reaching 6 after 0.6 seconds in all, and still
    // completes in time. It does not take x back when the later one is over.
    MoveToX(mouse, -1, 0.2f);
    Run(0.4f);
    ExpectNear(mouse->at, {-1, 6});
    Run(0.4f);
    ExpectNear(mouse->at, {-1, 10});
    EXPECT_EQ(log, "first");

    // A shake gives back what it took; going on after a pause takes it again.
    Tween sway = MoveBy(mouse, {0, 1}, 0.5f).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Yoyo);
    ShakePlace(mouse, 0.3f);
    Run(0.5f);
    ExpectNear(mouse->at, {-1, 11});
    sway.Pause();
    MoveTo(mouse, {0, 0}, 0.1f);
    Run(0.2f);
    // It goes on along its own way from 10 to 11 and back, not from where MoveTo left the mouse,
    // so half a second later y is 10.
    sway.Play();
    Run(0.5f);
    ExpectNear(mouse->at, {0, 10});

    // Whoever is tapped again while he still wobbles stands as before in the end.
    float turn = cat->turn;
    for (int i = 0; i < 3; ++i) {
        // Each punch begins while the one before is still swinging. The turn to come back to must
        // be the one from before the first, not the one of that moment.
        PunchTurn(cat, 30, 0.5f);
        Run(0.17f);
    }
    Run(0.5f);
    EXPECT_NEAR(cat->turn, turn, 0.001f);
}

TEST_F(Tweening, ValuesOfOnesOwnDoNotGetInEachOthersWay) {
    float first = 0, second = 0;
    Animate(cat, 0, 1, 1, [&](float now) { first = now; });
    Run(0.5f);
    // Same object and same length, but a free value has no axis to fight over, so the first still
    // runs to its end.
    Animate(cat, 0, 1, 1, [&](float now) { second = now; });
    FadeTreeTo(mouse, 0, 1);
    Run(0.6f);
    EXPECT_EQ(first, 1);
    EXPECT_GT(second, 0.5f);
}

TEST_F(Tweening, SequencesKeepOrderAndTime) {
    // The plan of a round: x reaches 1 at 0.1, then 3 at 0.3, since 2 at a speed of 10 takes 0.2
    // seconds. The joined y starts with the second move and ends at 0.2. The inserted call comes
    // at 0.22, "e" at 0.4, where the round ends.
    Sequence all;
    all.Append(MoveToX(mouse, 1, 0.1f).OnComplete(Say("a")))
        .Call(Say("b"))
        .Append(MoveToX(mouse, 3, 10).SetSpeedBased().OnStart(Say("c")))  // 0.2 s from where it then is
        .Join(MoveToY(mouse, 1, 0.1f).OnComplete(Say("d")))
        .Insert(0.2f, Sequence().Wait(0.02f).Call(Say("i")))
        .Wait(0.1f)
        .Call(Say("e"))
        .SetLoops(2)
        .OnLoop(Say("|"))
        .OnComplete(Say("."));
    Run(0.3f);
    EXPECT_EQ(log, "abcdi");
    ExpectNear(mouse->at, {3, 1});
    Run(0.1f);
    EXPECT_EQ(log, "abcdie|");
    Run(0.02f);
    // One frame into the second round: both axes are back at their start, though y is moved only
    // later in the round.
    EXPECT_LT(mouse->at.x, 1);  // from the start again, in y too
    EXPECT_EQ(mouse->at.y, 0);
    Run(1);
    // The second round has no "c", as the start of a tween is announced once and not in every
    // round.
    EXPECT_EQ(log, "abcdie|abdie|.");
}

TEST_F(Tweening, ASequenceGoesBackTheWayItCame) {
    // On the way back the steps run in reverse order: from (1, 1) y goes down first, then x.
    Sequence().Append(MoveToX(mouse, 1, 0.2f)).Append(MoveToY(mouse, 1, 0.2f)).SetLoops(FOREVER, Loop::Yoyo);
    for (Vec2 place : {Vec2{1, 0}, {1, 1}, {1, 0}, {0, 0}, {1, 0}, {1, 1}}) {
        Run(0.2f);
        ExpectNear(mouse->at, place);
    }
}

TEST_F(Tweening, Killing) {
    Tween walk;
    // Declared before it is assigned, so that the callback can name it and end it from within its
    // own step. A kill is heard as "k", but not as a completion.
    walk = MoveToX(mouse, 10, 1).SetEase(Ease::Linear).OnStep([&] { if (mouse->at.x >= 5) walk.Kill(); }).OnComplete(Say("no")).OnKill(Say("k"));
    Run(2);
    EXPECT_NEAR(mouse->at.x, 5, 0.3);
    EXPECT_EQ(std::exchange(log, ""), "k");

    Sequence both;
    // Killed from its own call, the sequence must run neither the next call nor the last move, so
    // x stays at 0.
    both.Append(MoveToX(mouse, 0, 1)).Call([&] { both.Kill(); }).Call(Say("no")).Append(MoveToX(mouse, 9, 1));
    Run(3);
    EXPECT_EQ(mouse->at.x, 0);

    Sequence().Append(MoveToX(mouse, 3, 1).OnComplete(Say("m"))).Call(Say("c")).OnComplete(Say(".")).SetId("way");
    // Killing with true carries out all that is still to come, in order: the move to 3 with its
    // "m", the call, then the completion.
    Tweens::Kill("way", true);  // even before its first frame
    EXPECT_EQ(mouse->at.x, 3);
    EXPECT_EQ(std::exchange(log, ""), "mc.");

    MoveToX(cat->Part(0), 5, 1);
    MoveToX(mouse, 5, 1);
    // Killing for an object includes its parts, here the hat, and leaves other objects alone.
    Tweens::Kill(cat);
    EXPECT_FALSE(Tweens::IsMoving(cat->Part(0)));
    EXPECT_TRUE(Tweens::IsMoving(mouse));
    Tweens::KillAll(*scene);
    EXPECT_FALSE(Tweens::IsMoving(mouse));
}

TEST_F(Tweening, CompletingFromOwnCallbacks) {
    // Three places from which a tween completes itself. In each case completion and kill must be
    // heard once, and the target must be reached.
    const std::pair<const char*, std::function<void(Tween&, std::function<void()>)>> WAYS[] = {
        {"step", [](Tween& tween, auto call) { tween.OnStep(call); }},
        {"loop", [](Tween& tween, auto call) { tween.SetLoops(3).OnLoop(call); }},
        {"complete", [](Tween& tween, auto call) { tween.OnComplete(call); }},
    };
    for (auto& [name, listen] : WAYS) {
        cat->at = {1, 2};
        log.clear();
        Tween move = MoveTo(cat, {3, 2}, 1).OnComplete(Say("c")).OnKill(Say("k"));
        listen(move, [&, name = std::string(name)] {
            // Setting OnComplete again replaces the first callback, so the "c" has to be written
            // here.
            if (name == "complete") log += "c";
            move.Complete();
        });
        Run(1.1f);
        ExpectNear(cat->at, {3, 2});
        EXPECT_EQ(log, "ck") << name;
    }
    // What ends the whole from within a step, and a second run that ends in the same way.
    int steps = 0;
    Sequence both;
    // The first step completes the whole, including the second move that has not begun: the mouse
    // stands at (5, 5) at once. The count of steps shows that the callback does not call itself
    // without end.
    both.Append(MoveTo(cat, {0, 0}, 1).OnStep([&] { ++steps, both.Complete(); })).Append(MoveTo(mouse, {5, 5}, 1));
    for (int run : {1, 2}) {
        Run(0.1f);
        EXPECT_FALSE(both.IsActive());
        ExpectNear(mouse->at, {5, 5});
        EXPECT_LT(steps, 4 * run);
        both.Restart();
    }
}

TEST_F(Tweening, StartingAnewFromOwnCallbacks) {
    int laps = 0;
    Sequence lap;
    // Starts itself again from its own call, twice. The rounds end at 0.1, 0.2 and 0.3 seconds,
    // and the completion is heard after the third alone.
    lap.Append(MoveToX(mouse, 1, 0.1f)).Call([&] { if (++laps < 3) lap.Restart(); }).OnComplete(Say("."));
    Run(0.2f);
    EXPECT_EQ(log, "");
    Run(0.2f);
    EXPECT_EQ(log, ".");
    EXPECT_EQ(laps, 3);
    lap.Restart();  // also when it is over
    // Restarting puts x back to 0 at once, without waiting for a frame.
    EXPECT_EQ(mouse->at.x, 0);
    Run(0.1f);
    EXPECT_EQ(mouse->at.x, 1);
    EXPECT_EQ(log, "..");
}

TEST_F(Tweening, FromAndAtOnce) {
    // Jumps to the target at once and then runs back to where the mouse was.
    MoveTo(mouse, {5, 0}, 1).From();
    EXPECT_EQ(mouse->at.x, 5);
    // A length of 0 is allowed: it is at its end, and says so, after the next frame.
    ScaleTo(cat, 2, 0).OnComplete(Say("0"));
    Run(0.02f);
    EXPECT_EQ(cat->scale, (Vec2{2, 2}));
    EXPECT_EQ(log, "0");
    Run(0.98f);
    EXPECT_EQ(mouse->at, (Vec2{0, 0}));
}

TEST_F(Tweening, WhatStopsThem) {
    Scene::Busy busy(scene);
    MoveBy(mouse, {1, 0}, 1).SetEase(Ease::Linear).OnComplete(Say("m"));
    MoveBy(cat, {1, 0}, 1).SetRealTime().OnComplete(Say("c"));
    After(0.5f, Say("a"));
    // Stops the mouse and the timer, but not the cat, which goes by real time.
    Time::scale = 0;
    Run(0.5f);
    EXPECT_EQ(mouse->at.x, 0);
    // Freezing the scene stops real time too: two seconds pass and the cat is still short of 2.
    scene->isFrozen = true;
    Time::scale = 1;
    Run(2);
    EXPECT_LT(cat->at.x, 2);
    scene->isFrozen = false;
    mouse->Hide();  // goes on unseen
    Run(0.5f);
    EXPECT_EQ(log, "ca");
    // Half a second of its own time has passed, although the mouse was hidden for all of it.
    EXPECT_NEAR(mouse->at.x, 0.5f, 1e-4);
    mouse->Destroy();
    Run(1);
    EXPECT_EQ(log, "ca");
    After(1, Say("never"));
    // A timer belongs to its scene and is dropped with it.
    UnloadScene(scene);
    Run(2);
    EXPECT_EQ(log, "ca");
}

TEST_F(Tweening, TasksWaitForThem) {
    // The fixture is handed over as an argument, not captured: the lambda object is gone after
    // this statement, while arguments are kept in the coroutine.
    auto task = [](Tweening* t) -> Task<> {
        co_await MoveToX(t->mouse, 1, 0.5f);
        t->log += t->mouse->at.x == 1 ? "1" : "?";
        // Waits for the longer of the two, half a second.
        co_await Together(MoveToX(t->mouse, 2, 0.1f), MoveToY(t->mouse, 2, 0.5f));
        t->log += "2";
        MoveToX(t->mouse, 3, 0.5f);
        // Timer and move are due in the same frame; the move must be finished before the task goes
        // on.
        co_await Seconds(0.5);
        t->log += t->mouse->at.x == 3 ? "3" : "?";  // whoever waited as long finds it at its end
    }(this);
    Run(0.5f);
    EXPECT_EQ(log, "1");
    Run(1);
    EXPECT_EQ(log, "123");
}

TEST_F(Tweening, ASceneFileKeepsThem) {
    Scene* pond = LoadSceneText(R"(
scene:
  fish:
    TweenAnimation: [{id: swim, to: [2, 0], by: true, seconds: 1, loops: -1, loop: Yoyo, ease: Linear}]
  bird: {at: [5, 5], TweenAnimation: {kind: Path, path: [[5, 6], [5, 7]], seconds: 2, speedBased: yes, playsWhenShown: no, curve: [[0, 0], [0.5, 0.9], [1, 1]]}}
  bee: {at: [1, 1], TweenAnimation: {kind: Path, path: [[2, 0]], by: yes, seconds: 1, ease: Linear}}
)");
    auto *swim = pond->Find("fish")->Get<TweenAnimation>(), *fly = pond->Find("bird")->Get<TweenAnimation>();
    fly->onComplete += Say("there");
    Run(0.5f);
    EXPECT_NEAR(swim->object->at.x, 1, 1e-4);
    EXPECT_EQ(fly->object->at.y, 5);
    // With by the path counts from the bee's own place: (2, 0) leads from (1, 1) to (3, 1), and
    // half the time is half the way.
    EXPECT_LT(Distance(pond->Find("bee")->at, {2, 1}), 1e-3f);
    swim->Pause();
    fly->Play();
    Run(0.5f);
    EXPECT_NEAR(swim->object->at.x, 1, 1e-4);
    // The path is 2 long at a speed of 2, so it takes one second. The curve gives 0.9 at half
    // time: 5 + 0.9 * 2 = 6.8.
    EXPECT_NEAR(fly->object->at.y, 6.8f, 1e-3);
    swim->object->at = {9, 9};
    swim->Restart();
    // Restarting brings back x alone. The way has no part in y, so y keeps the 9 that was set from
    // outside.
    EXPECT_EQ(swim->object->at, (Vec2{0, 9}));
    Run(0.5f);
    EXPECT_NEAR(swim->object->at.x, 1, 1e-4);
    EXPECT_EQ(log, "there");
    swim->Kill();
    swim->object->Hide();
    swim->object->Show();
    EXPECT_FALSE(swim->tween.IsActive());  // what was stopped stays so
    fly->Restart();
    fly->object->Remove(fly);
    Run(0.5f);
    EXPECT_LT(fly->object->at.y, 5.1f);    // it ends with the component
    // Two points of the curve at the same time are refused.
    EXPECT_THROW(LoadSceneText("scene: {fish: {TweenAnimation: {curve: [[0, 0], [0, 1]]}}}"), SceneError);
}

TEST_F(Tweening, PartsGoAlongWhileTheyMove) {
    Scene* pond = LoadSceneText(R"(
scene:
  boat:
    parts:
      frog: {TweenAnimation: {kind: Jump, by: yes, seconds: 0.5, loops: -1}}
      flag: {TweenAnimation: {to: [0, 1], by: yes, seconds: 0.5, loops: -1}}
      bee: {TweenAnimation: {kind: Path, path: [[0, 1]], by: yes, seconds: 0.5, loops: -1}}
)");
    // Into the second round already, so the boat is moved while starting places are in use. Had
    // they been kept as places in the world, the parts would stay behind near the origin.
    Run(0.7f);
    pond->Find("boat")->at = {3, 9};
    Run(0.7f);
    for (auto* part : pond->Find("boat")->Parts()) EXPECT_LE(Distance(part->WorldAt(), {3, 9.5f}), 0.501f) << part->name;
}

TEST(Eases, BeginAndEndInPlaceAndSwingOverOnlyWhereTheyShould) {
    for (auto& [word, value] : WordsOf(Ease{}).words) {
        Ease ease = Ease(value);
        EXPECT_EQ(Eased(ease, 0), 0) << word;
        EXPECT_EQ(Eased(ease, 1), 1) << word;
        float lowest = 0, highest = 1, before = 0, jump = 0;
        for (int i = 1; i < 1000; ++i) {
            float now = Eased(ease, float(i) / 1000);
            lowest = std::min(lowest, now);
            highest = std::max(highest, now);
            // The largest step between two neighbouring samples; a break in the curve would show
            // as a big one.
            jump = std::max(jump, std::abs(now - std::exchange(before, now)));
        }
        // Only these two families may leave the range from 0 to 1 by more than 0.01, and they must
        // do so.
        bool swings = word.ends_with("Back") || word.ends_with("Elastic");
        EXPECT_EQ(lowest < -0.01f || highest > 1.01f, swings) << word;
        EXPECT_LT(jump, 0.05f) << word;
    }
    EXPECT_FLOAT_EQ(Eased(Ease::OutQuad, 0.5f), 0.75f);
    // The last argument sets how far it swings over; 3 goes beyond the default.
    EXPECT_GT(Eased(Ease::OutBack, 0.6f, 3), Eased(Ease::OutBack, 0.6f));
}
