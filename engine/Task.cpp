/*
 * Drives coroutines with two lists, one of living runs and one of pending waits. A task suspends
 * by entering its wait in the second list, and Poll resumes it once that wait is due in its phase.
 * A task that awaits another stands in that one's waiters instead, until Finish resumes it.
 * Cancelling destroys a suspended frame and spreads along the same links. Both lists hold bare
 * pointers, so runs and waits take themselves out before they die.
 */
#include "engine/Task.h"

#include "engine/Log.h"
#include "engine/Object.h"

namespace Time {
double now = 0, realNow = 0;
float delta = 0, realDelta = 0, scale = 1;
long frame = 0;
}

thread_local std::shared_ptr<const void> Calling::now;

static std::vector<Run*> s_runs;
static std::vector<Wait*> s_waits;

Run::Run() : scene(Scene::current) {
    ++Scene::deeds;
    s_runs.push_back(this);
}
Run::~Run() {
    std::erase(s_runs, this);
    if (!error || isErrorKnown || isCancelled) return;
    // Nobody asked how it ended, and nobody can any more.
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& e) {
        Log::Error("a task failed: ", e.what());
    }
}

void Run::SetOwner(Run& run, const Component* owner) {
    run.owner = const_cast<Component*>(owner);
    run.scene = owner->object ? owner->object->scene : Scene::current;
}

void Run::Resume() {
    if (isDone || isCancelled) return;
    // The step may finish the task, and the frame's promise may hold the last handle to this run.
    auto self = shared_from_this();
    Scene::Busy busy(scene);
    Calling calling(function);
    isRunning = true;
    waitsFor = nullptr;
    frame.resume();
}

bool Run::Suspend() {
    isRunning = false;
    if (!isCancelled) return true;
    auto self = shared_from_this();
    std::exchange(frame, {}).destroy();
    return false;
}

void Run::WaitFor(std::shared_ptr<Run> other) {
    auto self = shared_from_this();
    // When this is false the awaiter died with the frame; `other` is a copy and still usable.
    if (!Suspend()) return Leave(*other);
    if (other->isCancelled) return Cancel();     // it never ends
    waitsFor = other.get();
    other->waiters.push_back(self);
}

void Run::Leave(Run& other) {
    std::erase_if(other.waiters, [this](auto& who) { return who.get() == this; });
    if (other.waiters.empty() && other.scene == scene) other.Cancel();
}

void Run::Cancel() {
    if (isDone || isCancelled) return;
    // Both handles are taken before the frame goes, since it owns the awaited task's handle and
    // waitsFor is only a bare pointer.
    auto self = shared_from_this(), other = waitsFor ? waitsFor->shared_from_this() : nullptr;
    isCancelled = true;
    if (!isRunning) std::exchange(frame, {}).destroy();  // a running one goes at its next wait
    for (auto& who : std::exchange(waiters, {})) who->Cancel();
    if (other) Leave(*other);
}

void Run::Finish() {
    isRunning = false;
    isDone = true;
    // The task's parameters are gone before a waiter goes on. The promise's handle goes too, so
    // the caller must hold the run.
    std::exchange(frame, {}).destroy();
    if (isCancelled) return;
    for (auto& who : std::exchange(waiters, {})) who->Resume();
}

void Run::CancelAll(const std::function<bool(const Run&)>& matches) {
    std::vector<std::shared_ptr<Run>> ending;
    for (Run* run : s_runs)
        if (!run->isDone && !run->isCancelled && matches(*run)) ending.push_back(run->shared_from_this());
    // A second pass, because cancelling can destroy runs and so change s_runs.
    for (auto& run : ending) run->Cancel();
}

void Wait::Remember(std::shared_ptr<Run> run) {
    _run = std::move(run);
    _since = Time::frame;
    s_waits.push_back(this);
}

void Wait::Forget() {
    if (!_run) return;
    // The slot is emptied, not erased, so that the indexes of a Poll under way stay right.
    for (auto& wait : s_waits)
        if (wait == this) wait = nullptr;
    _run = nullptr;
}

void Wait::Poll(Phase phase) {
    // By index: a task that goes on may add waits, and end others.
    for (size_t i = 0, count = s_waits.size(); i < count; ++i) {
        Wait* wait = s_waits[i];
        if (!wait || wait->_phase != phase) continue;
        // A wait begun in frame 7 is first asked in frame 8, so Seconds doesn't subtract frame 7's
        // delta.
        if (phase == Phase::Frame && wait->_since == Time::frame) continue;
        auto run = wait->_run;
        if (wait->IsOfTheGame() && Scene::StandsStill(run->scene)) continue;
        Scene::Busy busy(run->scene);
        std::exception_ptr mistake;
        bool isDue = true;
        try {
            isDue = wait->IsDue();
        } catch (...) {
            mistake = std::current_exception();  // is told to who waits
        }
        // IsDue may have cancelled the task and destroyed the wait; its slot is then null, and
        // comparing pointers doesn't touch the dead object.
        if (!isDue || s_waits[i] != wait) continue;
        s_waits[i] = nullptr;
        wait->_mistake = mistake;
        wait->_run = nullptr;
        run->Resume();
    }
    std::erase(s_waits, nullptr);
}
