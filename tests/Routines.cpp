// Routines that run actions later or again and again, on the clock they are given.
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/extras/Routines.h"

namespace {
using namespace CoroutineManager;

// Each test starts routines, drives the engine in frames of 0.1 s and reads from log what ran and
// in which order. The log and the flag are reached through this, so the engine is reset in
// TearDown, while they still exist.
struct Routines : testing::Test {
    void SetUp() override {
        Engine::Reset();
        scene = LoadSceneText("scene: {cat: {TweenAnimation: {playsWhenShown: no}}}");
        owner = scene->Find("cat")->Get<TweenAnimation>();
    }
    void TearDown() override { Engine::Reset(); }
    void Run(int frames) {
        for (int i = 0; i < frames; ++i) Engine::Frame(0.1f);
    }
    std::function<void()> Say(const char* word) {
        // Only the pointer is kept, so the word must outlive the routine, as a literal does.
        return [this, word] { log += word; };
    }
    Scene* scene;
    Component* owner;
    std::string log;
    bool isInterrupted = false;
    Interrupt interrupt = [this] { return isInterrupted; };
    FrameTime tenth = [] { return 0.1f; };  // counts from the frame that starts it, which has no length of its own here
};
}

TEST_F(Routines, NothingRunsBeforeItIsStarted) {
    Routine routine = RunDelayedInFramesCoroutine(Say("x"), 1);
    Run(3);
    EXPECT_EQ(log, "");
    StartCoroutine(routine);
    EXPECT_EQ(log, "");
    Run(1);
    EXPECT_EQ(log, "x");
    // With no frames to wait, the action runs inside StartCoroutine.
    StartCoroutine(RunDelayedInFramesCoroutine(Say("now"), 0));
    EXPECT_EQ(log, "xnow");
}

TEST_F(Routines, ProgressRunsFromNoneToExactlyAll) {
    std::vector<float> seen;
    // Without a length given it lasts one second: a call with 0 at the start and ten frames of 0.1
    // s make the eleven values.
    StartCoroutine(LerpCoroutine([&](float t) { seen.push_back(t); }, Say("done"), {}, tenth));
    Run(9);
    EXPECT_EQ(log, "");
    Run(1);
    EXPECT_EQ(log, "done");
    ASSERT_EQ(seen.size(), 11u);
    for (int i = 0; i < 10; ++i) EXPECT_NEAR(seen[size_t(i)], 0.1f * float(i), 1e-5);
    EXPECT_EQ(seen.back(), 1);

    seen.clear();
    StartCoroutine(LerpCoroutine([&](float t) { seen.push_back(t); }, {}, {}, {}, 0));
    EXPECT_EQ(seen, std::vector<float>{1});
    // One value is left from the run before, the start adds another and the physics steps five.
    StartCoroutine(LerpCoroutine([&](float t) { seen.push_back(t); }, {}, {}, {}, 0.1f, true));
    Run(1);
    EXPECT_EQ(seen.size(), 7u);  // five physics steps in one frame
    int errors = Log::ErrorCount();
    StartCoroutine(LerpCoroutine({}));
    EXPECT_EQ(Log::ErrorCount(), errors + 1);
}

TEST_F(Routines, WhatAnInterruptDoes) {
    // After one free frame the flag is set. The lerp has then logged a dash at its start and one
    // in the frame; the periodic routine, with 0.5 s between calls, only one, so its second dash
    // comes from the interrupt.
    const std::tuple<const char*, Routine, const char*> CASES[] = {
        {"delayed: the action comes early", RunDelayedCoroutine(1, Say("a"), interrupt), "a"},
        {"lerp: completes", LerpCoroutine([this](float) { log += "-"; }, Say("c"), interrupt), "--c"},
        {"for a while: says nothing", RunInEveryUpdateForAWhileCoroutine(1, Say("-"), Say("c"), interrupt), "--"},
        {"periodically: once more", RunPeriodicallyForAWhileCoroutine(1, 0.5f, Say("-"), 0, Say("c"), interrupt), "--"},
        {"for ever: completes", RunForeverInEveryUpdateCoroutine(Say("-"), Say("c"), interrupt), "--c"},
    };
    for (auto& [name, routine, expected] : CASES) {
        log.clear();
        isInterrupted = false;
        StartCoroutine(routine);
        Run(1);
        isInterrupted = true;
        Run(3);
        EXPECT_EQ(log, expected) << name;
    }
}

TEST_F(Routines, RepeatingForAWhile) {
    // Calls come at 0, 0.1 and 0.2 s; at 0.3 s the time is up and the completion follows instead
    // of a fourth.
    StartCoroutine(RunInEveryUpdateForAWhileCoroutine(0.3f, Say("-"), Say("c"), {}, tenth));
    Run(5);
    EXPECT_EQ(std::exchange(log, ""), "---c");
    // One second holds calls at 0, 0.4 and 0.8 s; four frames reach the second.
    StartCoroutine(RunPeriodicallyForAWhileCoroutine(1, 0.4f, Say("-"), 0, Say("c"), {}, tenth));
    Run(4);
    EXPECT_EQ(log, "--");
    Run(20);
    EXPECT_EQ(std::exchange(log, ""), "---c");
    StartCoroutine(RunPeriodicallyForAWhileCoroutine(0.4f, 0.4f, Say("-"), 9, {}, {}, tenth));
    EXPECT_EQ(log, "");  // the first delay lasts one period, whatever it says
    Run(4);
    EXPECT_EQ(log, "-");
}

TEST_F(Routines, TheirOwnerAndTheirClock) {
    Time::scale = 0;
    StartCoroutine(RunDelayedCoroutine(0.5f, Say("scaled")), owner);
    StartCoroutine(RunDelayedCoroutine(0.5f, Say("real "), {}, TimeHelper::UnscaledDeltaTimeFunc), owner);
    Run(6);
    EXPECT_EQ(log, "real ");
    Time::scale = 1;
    // The scaled routine has not moved while the scale was 0, and it is lost with its owner, so
    // its word stays out of the log.
    owner->object->Hide();
    StartCoroutine(RunDelayedCoroutine(0.5f, Say("game ")));
    // Its first call comes at the start, which is why one ! is logged before the stop.
    auto stopped = StartCoroutine(RunForeverInEveryUpdateCoroutine(Say("!")));
    StopCoroutine(stopped);
    StopCoroutine(nullptr);
    UnloadScene(scene);  // what has no owner goes on
    Run(10);
    EXPECT_EQ(log, "real !game ");
}

TEST_F(Routines, OneWaitsForAnother) {
    // Each digit is the frame in which it is logged: two frames, then three of 0.1 s.
    StartCoroutine([this]() -> Task<> {
        co_await WaitForFramesCoroutine(2)();
        log += "2";
        co_await WaitForSecondsCoroutine(0.3f, tenth)();
        log += "5";
    }, owner);
    Run(4);
    EXPECT_EQ(log, "2");
    Run(1);
    EXPECT_EQ(log, "25");
}
