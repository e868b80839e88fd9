// Steps that wait: whose they are, when they go on, and how they end.
#include <gtest/gtest.h>

#include "engine/extras/Routines.h"
#include "puzzle/Tools.h"

namespace {
std::string s_log;

class Walker : public Component {
public:
    Task<int> Count(int frames) {
        for (int i = 0; i < frames; ++i) co_await NextFrame();
        co_return frames;
    }
    Task<> Walk() {
        s_log += "a";
        co_await Seconds(1);
        s_log += "b";
        s_log += std::to_string(co_await Count(2));
        co_await RealSeconds(1);
        s_log += "c";
    }
    Task<> EndMyself() {
        s_log += "x";
        object->Destroy();
        co_await Seconds(0.1);
        s_log += "y";
    }
};

struct Tasks : testing::Test {
    void SetUp() override {
        Engine::Reset();
        s_log.clear();
        scene = LoadSceneText("scene: {walker: {}}");
        walker = scene->Find("walker")->Add<Walker>();
    }
    void TearDown() override { Engine::Reset(); }
    void Run(float seconds) {
        for (int i = 0; i < std::lround(seconds * 50); ++i) Engine::Frame(0.02f);
    }
    Scene* scene;
    Walker* walker;
};
}

TEST_F(Tasks, WaitsReadFromTopToBottom) {
    auto task = walker->Walk();
    EXPECT_EQ(s_log, "a");
    Run(0.98f);
    EXPECT_EQ(s_log, "a");
    Run(0.02f);
    EXPECT_EQ(s_log, "ab");
    Run(0.04f);
    EXPECT_EQ(s_log, "ab2");
    Time::scale = 0;  // real seconds go on in a pause
    Run(1);
    EXPECT_EQ(s_log, "ab2c");
    EXPECT_TRUE(task.IsDone());
}

TEST_F(Tasks, TheyEndWithTheirComponentAndTakeWhoWaitsAlong) {
    auto outer = [](Walker* w) -> Task<> {
        co_await w->Walk();
        s_log += "never";
    }(walker);
    walker->object->Destroy();
    Run(3);
    EXPECT_EQ(s_log, "a");
    EXPECT_TRUE(outer.Handle()->isCancelled);
}

TEST_F(Tasks, AFrozenOrUnloadedSceneMovesNothingOn) {
    walker->Walk();
    scene->isFrozen = true;
    Run(5);
    EXPECT_EQ(s_log, "a");
    scene->isFrozen = false;
    Run(1);
    EXPECT_EQ(s_log, "ab");
    UnloadScene(scene);
    Run(3);
    EXPECT_EQ(s_log, "ab");
}

TEST_F(Tasks, DelayedActionsEndWhenTheirOwnerIsHiddenAndTasksDoNot) {
    WaitAndDo(walker, 0.5f, [] { s_log += "!"; });
    WaitAndDo(walker, 0.1f, [this] { walker->object->Hide(); s_log += "h"; });
    walker->Walk();
    Run(1);
    EXPECT_EQ(s_log, "ahb");
}

TEST_F(Tasks, ATaskMayEndItsOwner) {
    walker->EndMyself();
    Run(1);
    EXPECT_EQ(s_log, "x");
}

TEST_F(Tasks, ErrorsReachWhoWaits) {
    auto fails = []() -> Task<> {
        co_await NextFrame();
        throw std::runtime_error("broken");
    };
    auto task = [](auto& fails) -> Task<> {
        try {
            co_await fails();
        } catch (const std::exception& e) {
            s_log += e.what();
        }
    }(fails);
    Run(0.1f);
    EXPECT_EQ(s_log, "broken");
}

TEST_F(Tasks, AnErrorIsLoggedOnceAndOnlyWhenNobodyAsks) {
    auto fails = []() -> Task<> { throw std::runtime_error("broken"); co_return; };
    int errors = Log::ErrorCount();
    [](auto& fails) -> Task<> {
        try {
            co_await fails();                    // over before anybody waits for it
        } catch (const std::exception& e) {
            s_log += e.what();
        }
    }(fails);
    EXPECT_EQ(s_log, "broken");
    EXPECT_EQ(Log::ErrorCount(), errors);
    fails();
    EXPECT_EQ(Log::ErrorCount(), errors + 1);
}

TEST_F(Tasks, SeveralMayWaitForOne) {
    auto count = walker->Count(3);
    auto wait = [](Task<int> count) -> Task<> { s_log += std::to_string(co_await count); };
    wait(count);
    wait(count);
    Run(0.1f);
    EXPECT_EQ(s_log, "33");
    wait(count);                                 // over before
    EXPECT_EQ(s_log, "333");
}

TEST_F(Tasks, WhatOnlyACancelledTaskWaitedForEndsWithIt) {
    auto say = [](const char* word) -> Task<> {
        co_await Seconds(0.1);
        s_log += word;
    };
    auto outer = [](Task<> task) -> Task<> {
        co_await task;
        s_log += "never";
    };
    outer(say("a")).Cancel();
    outer(Together(say("b"), MoveTo(walker->object, {1, 0}, 0.1f), say("c"))).Cancel();
    auto both = say("d");                        // somebody else waits for this one
    auto other = [](Task<> task) -> Task<> { co_await task; }(both);
    outer(both).Cancel();
    auto late = say("e");
    late.Cancel();
    auto never = outer(late);
    EXPECT_TRUE(never.Handle()->isCancelled);
    StartCoroutine([&]() -> Task<> {
        co_await NextFrame();
        walker->object->Hide();                  // and with it this routine
        walker->object->Show();
        co_await say("f");
    }, walker);
    Run(1);
    EXPECT_EQ(s_log, "d");
    EXPECT_EQ(walker->object->at.x, 1);
}

TEST_F(Tasks, AMistakeInAConditionIsTheTasksMistake) {
    auto task = []() -> Task<> {
        try {
            co_await Until([] { return Time::now > 0.03 ? throw std::runtime_error("broken") : false; });
        } catch (const std::exception& e) {
            s_log += e.what();
        }
    }();
    Run(0.1f);
    EXPECT_EQ(s_log, "broken");
}

// What a lambda has captured must live as long as the task that it is, and no longer.
TEST_F(Tasks, AnyCallbackMayBeATask) {
    using namespace CoroutineManager;
    using Action = std::function<void()>;
    const std::pair<const char*, std::function<void(Action)>> WAYS[] = {
        {"event", [](Action task) {
            Event<> event;
            event.AddOnce(task);
            event.Raise();
        }},
        {"moment that has come", [](Action task) {
            Moment moment;
            moment.Come();
            moment += task;
        }},
        {"WaitAndDo", [&](Action task) { WaitAndDo(walker, 0.1f, task); }},
        {"tween", [&](Action task) { MoveTo(walker->object, {1, 0}, 0.1f).OnComplete(task); }},
        {"sequence", [](Action task) { Sequence().Wait(0.1f).Call(task); }},
        {"posted", [](Action task) { Engine::Post(task); }},
        {"routine", [&](Action task) { StartCoroutine([task]() -> Task<> { task(); co_return; }, walker); }},
        {"after seconds", [&](Action task) { StartCoroutine(RunDelayedCoroutine(0.1f, task), walker); }},
        {"after frames", [&](Action task) { StartCoroutine(RunDelayedInFramesCoroutine(task), walker); }},
        {"after a change", [&](Action task) { StartCoroutine(LerpCoroutine([](float) {}, task, {}, {}, 0.1f), walker); }},
        {"at the end of a while", [&](Action task) { StartCoroutine(RunInEveryUpdateForAWhileCoroutine(0.1f, {}, task), walker); }},
        {"periodically", [&](Action task) { StartCoroutine(RunPeriodicallyForAWhileCoroutine(0.1f, 0.1f, task), walker); }},
        {"timer", [&](Action task) { walker->GetOrAdd<TimerBehaviour>()->StartTimer(0.1f, task); }},
        {"balloon", [&](Action task) {
            LoadSceneText("scene: {balloon: {SpeechBalloon: {}, parts: {words: {text: Hi}}}}")->Find("balloon")->Get<SpeechBalloon>()->Animate(task);
        }},
        {"task that has waited", [](Action task) {
            Event<> event;
            event += [task]() -> Task<> {
                co_await NextFrame();
                task();
            };
            event.Raise();
        }},
    };
    for (auto& [name, begin] : WAYS) {
        s_log.clear();
        auto captured = std::make_shared<std::string>("x");
        begin([captured]() -> Task<> {
            co_await Seconds(0.1);
            s_log += captured.use_count() > 1 ? *captured : "gone";
        });
        Run(1);
        EXPECT_EQ(s_log, "x") << name;
        walker->GetOrAdd<TimerBehaviour>()->StopTimer();
        EXPECT_EQ(captured.use_count(), 1) << name;
    }
}

TEST_F(Tasks, NothingStartsOnWhatIsHidden) {
    walker->object->Hide();
    WaitAndDo(walker, 0.1f, [] { s_log += "never"; });
    StartCoroutine([]() -> Task<> { s_log += "never"; co_return; }, walker)->Cancel();
    walker->Walk();                              // a task does
    Run(1);
    EXPECT_EQ(s_log, "ab");
}

TEST_F(Tasks, PostedActionsRunInTheNextFrameWithWhatTheyPost) {
    Engine::Post([] {
        s_log += "1";
        Engine::Post([] { s_log += "2"; });
    });
    EXPECT_EQ(s_log, "");
    Engine::Frame(0.02f);
    EXPECT_EQ(s_log, "12");
}
