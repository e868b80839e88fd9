// What stands behind the handle of a tween: a clock of its own, and what it moves as that clock runs.
#pragma once
#include <array>

#include "engine/motion/Tween.h"

constexpr double EPSILON = 1e-6;             // frames never add up exactly

struct TweenState : std::enable_shared_from_this<TweenState> {
    SceneObject* object = nullptr;           // it ends with this one,
    Scene* scene = Scene::current;           // or else with its scene
    TweenState* sequence = nullptr;          // whose clock moves it, when it is a step
    std::string id;
    double seconds = 0;                      // of one loop
    double delay = 0;
    int loops = 1;
    Loop loop = Loop::Restart;
    Ease ease = Ease::OutQuad;
    float overshoot = 0;
    std::optional<Curve> curve;
    bool isRealTime = false, isPaused = false;
    Callback onStart, onStep, onLoop, onComplete, onKill;

    double time = 0;                         // since it was made
    long born = Time::frame;
    int loopsDone = 0, restarts = 0;
    int completed = -1;                      // the run, by its restarts, that was told to jump to its end
    bool hasBegun = false, isOver = false, wasKilled = false;

    virtual ~TweenState() = default;
    void GoTo(double moment);                // forwards, or a little back inside a sequence
    void Kill(bool completes);
    bool IsAtEnd() const { return loopsDone == loops; }
    bool IsGoingBack() const { return loop == Loop::Yoyo && loopsDone % 2 == 1; }
    double Length() const { return delay + seconds * std::max(loops, 1); }
    bool IsGone() const { return isOver || (object && !object->IsAlive()); }

    virtual void Begin() {}                  // takes up what is there now
    virtual void Place(float /*progress*/) {}  // in the running loop
    virtual void NextLoop() {}
    virtual void Rewind();                   // everything as it was when it began
    virtual void End(bool isSaid);
    virtual void Claim() {}                  // from now on this one moves what it moves
    virtual void Yield(struct Motion& /*later*/) {}
    virtual void ForEach(const std::function<void(TweenState&)>& call) { call(*this); }  // and for its steps

protected:
    void Arrive();
    int LoopsAt(double run) const;
    void PlaceAt(double part) { Place(Shaped(float(IsGoingBack() ? 1 - part : part))); }
    float Shaped(float progress) const { return curve ? curve->At(progress) : Eased(ease, progress, overshoot); }
    void Tell(Callback call);
};

using Value = std::array<float, 4>;

// Something of a thing that can be read and written: its place, its colour. Two tweens of the same one compete.
struct Property {
    const void* thing;
    enum Kind { PLACE, TURN, TILT, SCALE, COLOR, SIZE, OTHER } kind;
    unsigned axes;                           // a bit for each number it has
    std::function<Value()> get;
    std::function<void(const Value&)> set;
};

// Moves one property from what it is to a value.
struct Motion : TweenState {
    Property property;
    Value given{}, from{}, to{};
    unsigned axes = ~0u;                     // which numbers it moves,
    unsigned lost = 0;                       // and which of them a later one has taken over
    bool isBy = false, isFrom = false;
    float speed = 0;

    void Begin() override;
    void Place(float progress) override;
    void SetSpeedBased();
    void Claim() override;
    void Yield(Motion& later) override;
    void SetFrom();

    virtual void TakeUp();                   // where it starts and where it leads
    virtual Value At(float progress) const;
    virtual float WayLength() const;
    virtual bool OnlyBorrows() const { return false; }
};

namespace Tweens {
// Lets it run from the next frame on.
Tween Start(std::shared_ptr<TweenState> state);
}
