// Steps that wait, read from top to bottom:
//
//     Task<> Wave() {
//         co_await Seconds(1);
//         co_await MoveTo(hand, {0, 1}, 0.5);
//     }
//
// A task starts at once and runs on the main thread between frames. It belongs to the component whose function it is
// and ends, quietly, with it; tasks of anything else belong to the scene that was busy when they began, or to nobody.
#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

class Component;
class Scene;

namespace Time {
inline constexpr float STEP = 0.02f;  // one physics step
extern double now;        // scaled game time in seconds
extern double realNow;    // seconds that the game has been running
extern float delta;       // scaled length of the last frame
extern float realDelta;   // its real length
extern float scale;       // 0 stops all game time
extern long frame;
}

// When in a frame a waiting task goes on.
enum class Phase { Frame, PhysicsStep, EndOfFrame };

// A lambda may be a task, which reads what the lambda has captured until it ends. So whoever calls a function that others
// gave him says which, and the tasks that begin in it keep it.
struct Calling {
    explicit Calling(std::shared_ptr<const void> function) : before(std::exchange(now, std::move(function))) {}
    ~Calling() { now = std::move(before); }
    Calling(const Calling&) = delete;
    std::shared_ptr<const void> before;
    static thread_local std::shared_ptr<const void> now;
};
template <class... Args> class CallbackWith {
public:
    CallbackWith() = default;
    CallbackWith(std::function<void(Args...)> call) : _call(call ? std::make_shared<std::function<void(Args...)>>(std::move(call)) : nullptr) {}
    explicit operator bool() const { return _call != nullptr; }
    void operator()(Args... args) const {
        Calling calling(_call);
        (*_call)(args...);
    }
private:
    std::shared_ptr<const std::function<void(Args...)>> _call;
};
using Callback = CallbackWith<>;

// One running task. Its handle is what WaitAndDo and StartCoroutine return.
struct Run : std::enable_shared_from_this<Run> {
    std::coroutine_handle<> frame;
    std::vector<std::shared_ptr<Run>> waiters;  // the tasks that wait for this one
    Run* waitsFor = nullptr;         // the task that this one waits for
    Component* owner = nullptr;
    Scene* scene = nullptr;
    std::exception_ptr error;
    bool isErrorKnown = false;       // somebody waited for it
    std::shared_ptr<const void> function = Calling::now;  // in which it began
    bool endsWhenHidden = false;
    bool isRunning = true, isDone = false, isCancelled = false;

    Run();
    ~Run();
    void Resume();
    // No further step runs: neither of it, nor of who waits for it, nor of what only it waits for in its scene.
    void Cancel();
    bool Suspend();                  // false when the task was cancelled meanwhile and is gone
    void WaitFor(std::shared_ptr<Run> other);
    void Leave(Run& other);          // waits for it no longer
    void Finish();
    // Ends what matches; called when a component, an object or a scene goes away or is hidden.
    static void CancelAll(const std::function<bool(const Run&)>& matches);
    static void SetOwner(Run&, const Component*);
};
using RoutineHandle = std::shared_ptr<Run>;

// What a task can wait for. Lives in the waiting task and forgets itself with it.
class Wait {
public:
    explicit Wait(Phase phase = Phase::Frame) : _phase(phase) {}
    Wait(const Wait& other) : _phase(other._phase) {}
    virtual ~Wait() { Forget(); }
    virtual bool IsDue() = 0;        // asked once per frame or step, first in the frame after the wait began
    virtual bool IsOfTheGame() const { return true; }  // and stands still with it

    virtual bool await_ready() { return false; }
    template <class Promise> [[gnu::noinline]] void await_suspend(std::coroutine_handle<Promise> task) {
        auto run = task.promise().run;
        if (run->Suspend()) Remember(std::move(run));
    }
    void await_resume() {
        if (_mistake) std::rethrow_exception(_mistake);
    }

    static void Poll(Phase phase);

private:
    void Remember(std::shared_ptr<Run> run);
    void Forget();
    Phase _phase;
    std::shared_ptr<Run> _run;
    std::exception_ptr _mistake;     // of IsDue
    long _since = 0;
};

// Scaled game time; stands still while the game is paused.
struct Seconds : Wait {
    explicit Seconds(double seconds) : left(seconds) {}
    double left;
    bool IsDue() override { return (left -= Time::delta) <= 1e-6; }
};
// Real time; goes on while the game is paused.
struct RealSeconds : Wait {
    explicit RealSeconds(double seconds) : left(seconds) {}
    double left;
    bool IsDue() override { return (left -= Time::realDelta) <= 1e-6; }
};
struct NextFrame : Wait {
    bool IsDue() override { return true; }
};
struct NextPhysicsStep : Wait {
    NextPhysicsStep() : Wait(Phase::PhysicsStep) {}
    bool IsDue() override { return true; }
};
struct EndOfFrame : Wait {
    EndOfFrame() : Wait(Phase::EndOfFrame) {}
    bool IsDue() override { return true; }
};
// Until the condition is true; asked once per frame.
struct Until : Wait {
    explicit Until(std::function<bool()> condition) : condition(std::move(condition)) {}
    std::function<bool()> condition;
    bool await_ready() override { return condition(); }
    bool IsDue() override { return condition(); }
};

template <class T> struct ResultRun : Run { std::optional<T> value; };
template <> struct ResultRun<void> : Run {};

struct PromiseBase {
    struct Final {
        bool await_ready() noexcept { return false; }
        template <class Promise> [[gnu::noinline]] void await_suspend(std::coroutine_handle<Promise> task) noexcept {
            auto run = task.promise().run;  // outlives the frame, which Finish destroys
            run->Finish();
        }
        void await_resume() noexcept {}
    };
    std::suspend_never initial_suspend() { return {}; }
    Final final_suspend() noexcept { return {}; }
};

template <class T> struct PromiseOf : PromiseBase {
    std::shared_ptr<ResultRun<T>> run = std::make_shared<ResultRun<T>>();
    template <class V> void return_value(V&& value) { run->value.emplace(std::forward<V>(value)); }
    void unhandled_exception() { run->error = std::current_exception(); }
};
template <> struct PromiseOf<void> : PromiseBase {
    std::shared_ptr<ResultRun<void>> run = std::make_shared<ResultRun<void>>();
    void return_void() {}
    void unhandled_exception() { run->error = std::current_exception(); }
};

template <class T = void> class Task {
public:
    struct promise_type : PromiseOf<T> {
        promise_type() { this->run->frame = std::coroutine_handle<promise_type>::from_promise(*this); }
        // A function of a component, or one whose first argument is a component: that is the owner.
        template <class First, class... Rest> promise_type(First& first, Rest&...) : promise_type() {
            if constexpr (std::is_base_of_v<Component, std::remove_cv_t<First>>) Run::SetOwner(*this->run, &first);
        }
        Task get_return_object() { return Task(this->run); }
    };

    Task() = default;
    const std::shared_ptr<ResultRun<T>>& Handle() const { return _run; }
    bool IsDone() const { return !_run || _run->isDone; }
    bool IsRunning() const { return _run && !_run->isDone && !_run->isCancelled; }
    void Cancel() { if (_run) _run->Cancel(); }

    struct Awaiter {
        std::shared_ptr<ResultRun<T>> child;
        bool await_ready() { return !child || child->isDone; }
        template <class Promise> [[gnu::noinline]] void await_suspend(std::coroutine_handle<Promise> task) {
            task.promise().run->WaitFor(child);
        }
        T await_resume() {
            if (child && child->error) {
                child->isErrorKnown = true;
                std::rethrow_exception(child->error);
            }
            if constexpr (!std::is_void_v<T>) return *child->value;
        }
    };
    Awaiter operator co_await() const { return {_run}; }

private:
    explicit Task(std::shared_ptr<ResultRun<T>> run) : _run(std::move(run)) {}
    std::shared_ptr<ResultRun<T>> _run;
};

// Waits until all have ended. They run side by side, since tasks and tweens start at once. Cancelled, it ends its tasks;
// tweens go on.
template <class... All> Task<> Together(All... all);
template <class One> Task<> Together(std::vector<One> all);

struct WhenLeft {
    std::function<void()> call;
    ~WhenLeft() { call(); }
};
template <class T> void EndIfTask(Task<T>& task) { task.Cancel(); }
template <class Other> void EndIfTask(Other&) {}
template <class... All> Task<> Together(All... all) {
    WhenLeft end{[&] { (EndIfTask(all), ...); }};
    (co_await all, ...);
}
template <class One> Task<> Together(std::vector<One> all) {
    WhenLeft end{[&] { for (auto& one : all) EndIfTask(one); }};
    for (auto& one : all) co_await one;
}
