// Timed routines that run an action later, every frame, or again and again. A routine only runs when somebody starts it
// with StartCoroutine, or waits for it in a task:
//
//     StartCoroutine(CoroutineManager::LerpCoroutine([this](float t) { light->SetAlpha(t); }), this);
//     co_await CoroutineManager::WaitForSecondsCoroutine(2, TimeHelper::UnscaledDeltaTimeFunc)();
#pragma once
#include "engine/Object.h"
#include "engine/Task.h"

using Routine = std::function<Task<>()>;
using FrameTime = std::function<float()>;
using Interrupt = std::function<bool()>;  // true ends the routine early

// With an owner it ends when the owner's object is hidden or destroyed; without one it belongs to the game and goes on.
RoutineHandle StartCoroutine(const Routine& routine, Component* coroutineOwner = nullptr);
void StopCoroutine(const RoutineHandle& coroutine);

namespace TimeHelper {
inline float DeltaTimeFunc() { return Time::delta; }
inline float UnscaledDeltaTimeFunc() { return Time::realDelta; }
inline float FixedDeltaTimeFunc() { return Time::STEP; }
}

// Times are game time unless another frame time is given.
namespace CoroutineManager {
// An interrupt cuts the wait short; the action runs all the same.
Routine RunDelayedCoroutine(float delayInSeconds, std::function<void()> action, Interrupt interruptCondition = {}, FrameTime deltaTimeFunction = {});
Routine RunDelayedInFramesCoroutine(std::function<void()> action, int delayInFrames = 1);
// The action takes the progress, from 0 to exactly 1.
Routine LerpCoroutine(std::function<void(float)> lerpAction, std::function<void()> completedAction = {}, Interrupt interruptCondition = {},
                      FrameTime deltaTimeFunction = {}, float durationInSeconds = 1, bool useFixedUpdate = false);
Routine WaitForSecondsCoroutine(float duration, FrameTime deltaTimeFunction = {}, Interrupt interruptCondition = {});
Routine WaitForFramesCoroutine(int delayInFrames = 1);
// Nothing is completed after an interrupt.
Routine RunInEveryUpdateForAWhileCoroutine(float duration, std::function<void()> actionToRepeat, std::function<void()> completedAction = {},
                                           Interrupt interruptCondition = {}, FrameTime deltaTimeFunction = {});
// A first delay of any length above 0 lasts one period. After an interrupt the action runs once more.
Routine RunPeriodicallyForAWhileCoroutine(float duration, float period, std::function<void()> actionToRepeat, float firstTimeDelay = 0,
                                          std::function<void()> completedAction = {}, Interrupt interruptCondition = {},
                                          FrameTime deltaTimeFunction = {});
Routine RunForeverInEveryUpdateCoroutine(std::function<void()> actionToRepeat, std::function<void()> completedAction = {},
                                         Interrupt interruptCondition = {});
}
