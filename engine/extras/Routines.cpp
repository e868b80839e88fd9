/*
 * Starts and stops coroutines, and builds the timed ones that games ask for: waits, progress from
 * 0 to 1, and repeated actions. Each function in CoroutineManager packs its arguments into a
 * Routine and runs nothing yet; calling that Routine makes a fresh task from one of the static
 * coroutines above it. StartCoroutine makes that call, ties the run to an owner if there is one,
 * and returns the handle that StopCoroutine cancels.
 */
#include "engine/extras/Routines.h"

#include "engine/Log.h"

RoutineHandle StartCoroutine(const Routine& routine, Component* coroutineOwner) {
    if (coroutineOwner && !coroutineOwner->object->IsShown()) {  // what is hidden starts nothing
        // The caller gets a handle all the same, already cancelled, and need not check for an
        // empty one.
        auto nothing = std::make_shared<Run>();
        nothing->isCancelled = true;
        return nothing;
    }
    Scene::Busy busy(coroutineOwner ? coroutineOwner->object->scene : nullptr);
    // A lambda that is itself a coroutine reads its captures from the function object and not from
    // its own frame, so it is called through this copy and not through the caller's reference.
    auto kept = std::make_shared<Routine>(routine);
    Calling calling(kept);
    Task<> task = (*kept)();
    auto& run = task.Handle();
    if (coroutineOwner) Run::SetOwner(*run, coroutineOwner);
    run->endsWhenHidden = true;
    if (coroutineOwner && !coroutineOwner->object->IsShown()) run->Cancel();  // hidden by its first step
    return run;
}

void StopCoroutine(const RoutineHandle& coroutine) {
    if (coroutine) coroutine->Cancel();
}

// The steps. Frame times are added in the frame in which a wait begins, and never add up exactly.
static constexpr float EPSILON = 1e-6f;
using Action = std::function<void()>;

// An empty condition never interrupts, an empty action does nothing, and an empty frame time means
// game time; so the steps below can call all three without asking.
static bool Is(const Interrupt& condition) { return condition && condition(); }
static void Do(const Callback& action) {
    if (action) action();
}
static float Passed(const FrameTime& deltaTime) { return deltaTime ? deltaTime() : Time::delta; }

// Parameters are taken by value here and in the other steps, because the coroutine still uses them
// after the call that made it has returned.
static Task<> WaitAWhile(float duration, FrameTime deltaTime, Interrupt interrupt, Callback then) {
    float elapsed = 0;
    // The test stands at the end, so a wait of 0 still takes one frame. With frames of 0.05, a
    // wait of 0.1 takes two.
    do {
        elapsed += Passed(deltaTime);
        if (Is(interrupt)) break;
        co_await NextFrame();
    } while (elapsed < duration - EPSILON);
    Do(then);
}

static Task<> WaitFrames(int frames, Callback then) {
    // For 0 frames or fewer the action runs without any wait.
    for (int i = 0; i < frames; ++i) co_await NextFrame();
    Do(then);
}

static Task<> Lerp(CallbackWith<float> action, Callback completed, Interrupt interrupt, FrameTime deltaTime, float duration, bool inPhysicsSteps) {
    if (!action) {
        Log::Error("LerpCoroutine --> lerpAction cannot be null!");
        co_return;
    }
    // A frame time given by the caller wins over the fixed step.
    if (!deltaTime && inPhysicsSteps) deltaTime = TimeHelper::FixedDeltaTimeFunc;
    // The check of the duration keeps the division below from meeting 0; the action then gets 1 at
    // once. With a duration of 1 and frames of 0.25 it gets 0, 0.25, 0.5 and 0.75 here, and 1
    // after the loop.
    for (float progress = 0; duration > 0 && progress < 1 - EPSILON;) {
        // An interrupt leaves the progress where it is, without the last call with 1, but still
        // completes.
        if (Is(interrupt)) {
            Do(completed);
            co_return;
        }
        action(progress);
        progress += Passed(deltaTime) / duration;
        if (inPhysicsSteps) co_await NextPhysicsStep();
        else co_await NextFrame();
    }
    action(1);
    Do(completed);
}

static Task<> RepeatAWhile(float duration, Callback action, Callback completed, Interrupt interrupt, FrameTime deltaTime) {
    float elapsed = 0;
    do {
        elapsed += Passed(deltaTime);
        // Asked before the action, so an interrupted frame does nothing more.
        if (Is(interrupt)) co_return;
        Do(action);
        co_await NextFrame();
    } while (elapsed < duration - EPSILON);
    Do(completed);
}

static Task<> RepeatPeriodically(float duration, float period, Callback action, bool waitsFirst, Callback completed, Interrupt interrupt, FrameTime deltaTime) {
    float elapsed = 0, total = 0;
    // The first delay is not counted in the total, so it comes on top of the duration.
    if (waitsFirst) do {
        elapsed += Passed(deltaTime);
        if (Is(interrupt)) break;
        co_await NextFrame();
    } while (elapsed < period - EPSILON);
    // With a duration of 1, a period of 0.5 and frames of 0.25 the action runs at 0 and at 0.5,
    // but not at 1, where the total has reached the duration.
    do {
        Do(action);
        if (Is(interrupt)) co_return;
        elapsed = 0;
        do {
            float passed = Passed(deltaTime);
            // Leaves just the inner loop. When the time is up the outer one ends too and
            // completes; after an interrupt it goes round once more, runs the action and returns
            // above without completing.
            if (total >= duration - EPSILON || Is(interrupt)) break;
            elapsed += passed;
            total += passed;
            co_await NextFrame();
        } while (elapsed < period - EPSILON);
    } while (total < duration - EPSILON);
    Do(completed);
}

// Completion comes only by way of the interrupt; without one the routine goes on until its run is
// cancelled.
static Task<> RepeatForever(Callback action, Callback completed, Interrupt interrupt) {
    while (!Is(interrupt)) {
        Do(action);
        co_await NextFrame();
    }
    Do(completed);
}

namespace CoroutineManager {
Routine RunDelayedCoroutine(float delayInSeconds, Action action, Interrupt interruptCondition, FrameTime deltaTimeFunction) {
    // Everything is captured by value, so one Routine can be started several times, and each run
    // counts its own time.
    return [=] { return WaitAWhile(delayInSeconds, deltaTimeFunction, interruptCondition, action); };
}
Routine RunDelayedInFramesCoroutine(Action action, int delayInFrames) {
    return [=] { return WaitFrames(delayInFrames, action); };
}
Routine LerpCoroutine(std::function<void(float)> lerpAction, Action completedAction, Interrupt interruptCondition, FrameTime deltaTimeFunction,
                      float durationInSeconds, bool useFixedUpdate) {
    return [=] { return Lerp(lerpAction, completedAction, interruptCondition, deltaTimeFunction, durationInSeconds, useFixedUpdate); };
}
Routine WaitForSecondsCoroutine(float duration, FrameTime deltaTimeFunction, Interrupt interruptCondition) {
    return [=] { return WaitAWhile(duration, deltaTimeFunction, interruptCondition, {}); };
}
Routine WaitForFramesCoroutine(int delayInFrames) {
    return [=] { return WaitFrames(delayInFrames, {}); };
}
Routine RunInEveryUpdateForAWhileCoroutine(float duration, Action actionToRepeat, Action completedAction, Interrupt interruptCondition,
                                           FrameTime deltaTimeFunction) {
    return [=] { return RepeatAWhile(duration, actionToRepeat, completedAction, interruptCondition, deltaTimeFunction); };
}
Routine RunPeriodicallyForAWhileCoroutine(float duration, float period, Action actionToRepeat, float firstTimeDelay, Action completedAction,
                                          Interrupt interruptCondition, FrameTime deltaTimeFunction) {
    return [=] {
        return RepeatPeriodically(duration, period, actionToRepeat, firstTimeDelay > 0, completedAction, interruptCondition, deltaTimeFunction);
    };
}
Routine RunForeverInEveryUpdateCoroutine(Action actionToRepeat, Action completedAction, Interrupt interruptCondition) {
    return [=] { return RepeatForever(actionToRepeat, completedAction, interruptCondition); };
}
}
