/*
 * Runs tweens from start to end and settles which of them may set a value. A shared list keeps the
 * running ones alive; once a frame each that is neither paused nor a step of a sequence is moved
 * to a new time, which becomes finished loops and a progress within the current one, and a motion
 * turns that progress into a value for its property. Callbacks are told along the way and may
 * kill, restart or start tweens, so the code checks after them whether it may go on. Ended tweens
 * leave the list at the end of the frame, and a restart puts them back.
 */
#include "engine/motion/TweenState.h"

static constexpr double AT_ONCE = 1e-4;  // shorter loops have no length

static std::vector<std::shared_ptr<TweenState>> s_tweens;

void TweenState::Tell(Callback call) {           // a copy, since it may give itself a successor
    if (!call) return;
    Scene::Busy busy(scene);
    try {
        call();
    } catch (const std::exception& e) {
        Log::Error(object ? object->name : "tween", ": ", e.what());
    }
}

// How many loops are finished after `run` seconds. With loops of 2 s and three of them, 5 s gives
// 2 and 9 s gives 3, not 4; a negative run gives 0. An endless tween without length always has one
// more to do.
int TweenState::LoopsAt(double run) const {
    if (seconds < AT_ONCE) return loops == FOREVER ? loopsDone + 1 : loops;
    return int(std::clamp(std::floor((run + EPSILON) / seconds), 0.0, loops == FOREVER ? 1e9 : loops));
}

// Moves to a time counted from before the delay, forwards or backwards. Every loop finished on the
// way is placed at its end and told, even if one frame spans several: with endless loops of 0.5 s,
// a run of 1.2 s ends two loops and then places the third at 0.4.
void TweenState::GoTo(double moment) {
    // Any callback may end it or start it anew.
    auto goesOn = [this, before = restarts] { return !isOver && restarts == before; };
    time = moment;
    double run = moment - delay;
    if (!hasBegun) {
        if (run < -EPSILON) return;
        // Must be set before Begin, since a motion claims its axes there and Claim does nothing
        // for one that has not begun.
        hasBegun = true;
        Begin();
        Tell(onStart);
        if (!goesOn()) return;
    }
    while (loopsDone < LoopsAt(run)) {
        double planned;
        // Placing a sequence at its end can begin a step that turns out longer, which moves that
        // end. If 3 s become 5 s at a run of 3.2 s, no loop is finished after all, and the whole
        // is placed at 0.64 below.
        do {
            planned = seconds;
            PlaceAt(1);
            if (goesOn()) Tell(onStep);
            if (!goesOn()) return;
        } while (seconds > planned && loopsDone < LoopsAt(run));
        if (loopsDone >= LoopsAt(run)) break;  // a step of it takes longer than planned
        ++loopsDone;
        Tell(onLoop);
        if (!goesOn()) return;
        if (IsAtEnd()) return Arrive();
        NextLoop();
        if (loops == FOREVER && seconds < AT_ONCE) return;  // one a frame
    }
    // Going back in time also takes back loops: with loops of 0.5 s, two done and a run of 0.7 s,
    // one is left.
    loopsDone = std::min(loopsDone, LoopsAt(run));
    if (IsAtEnd()) return;
    PlaceAt(std::clamp((run - loopsDone * seconds) / seconds, 0.0, 1.0));
    if (goesOn()) Tell(onStep);
}

// A step in a sequence is not over here, because the sequence may go back or loop through it
// again; its onKill waits until the sequence ends. Otherwise `isOver` is set before onComplete, so
// a Kill from that callback does nothing, and a Restart from it raises `restarts` and keeps the
// tween from being ended.
void TweenState::Arrive() {
    if (sequence) {
        Tell(onComplete);
        return;
    }
    isOver = true;
    int before = restarts;
    Tell(onComplete);
    if (restarts == before) End(true);
}

void TweenState::End(bool isSaid) {
    isOver = true;
    if (isSaid) Tell(onKill);
}

void TweenState::Kill(bool completes) {
    if (isOver) return;
    // `completed` holds the count of restarts at which completing was last asked for, so each life
    // of the tween is completed once and an onStep that calls Complete doesn't recurse.
    if (completes && std::exchange(completed, restarts) == restarts) return;  // by one of its own callbacks on the way there
    // An endless tween has no end to jump to and simply stops where it is.
    if (completes && loops != FOREVER) GoTo(1e9);
    if (isOver) return;
    wasKilled = true;
    End(true);
}

// `hasBegun` stays set, so the next run keeps the old starting value, doesn't tell onStart again
// and waits out the delay at its start.
void TweenState::Rewind() {
    time = 0;
    loopsDone = 0;
    if (hasBegun && !IsGone()) PlaceAt(0);
}

// One value.

void Motion::TakeUp() {
    if (isFrom) return;
    from = property.get();
    to = given;
    if (isBy)
        for (size_t i = 0; i < to.size(); ++i) to[i] += from[i];
}

// The value is taken up now and not when the tween was made, so a later step starts where the
// earlier ones left it. Claim has to come after TakeUp, as it may replace `from` with the value
// another tween had borrowed.
void Motion::Begin() {
    TakeUp();
    if (speed > 0) seconds = WayLength() / speed;
    Claim();
}

float Motion::WayLength() const {
    float sum = 0;
    for (size_t i = 0; i < to.size(); ++i)
        if (axes & property.axes & 1u << i) sum += (to[i] - from[i]) * (to[i] - from[i]);
    return std::sqrt(sum);
}

// The given seconds were really a speed: 6 units at 3 make 2 s. Begin measures the way again, but
// a sequence needs an estimate for its layout before that. Without speed it practically never
// arrives.
void Motion::SetSpeedBased() {
    speed = float(seconds);
    TakeUp();  // for now; it may stand elsewhere when it begins
    seconds = speed > 0 ? WayLength() / speed : 1e9;
}

// Swaps the ends: at 3 with a given value of 5, it jumps to 5 at once and then runs back to 3.
// `isFrom` keeps TakeUp from overwriting these ends later.
void Motion::SetFrom() {
    TakeUp();
    from = std::exchange(to, property.get());
    isFrom = true;
    Place(0);
}

// Exact at both ends, which a + (b - a) * t is not.
static float Mix(float a, float b, float t) { return a * (1 - t) + b * t; }

Value Motion::At(float progress) const {
    Value value;
    for (size_t i = 0; i < value.size(); ++i) value[i] = Mix(from[i], to[i], progress);
    return value;
}

void Motion::Place(float progress) {
    unsigned mine = axes & property.axes & ~lost;
    if (!mine) return;
    Value value = At(progress);
    // Each finished loop adds the whole way: from 0 to 2, halfway through the second loop, gives 1
    // + 2 = 3.
    if (loop == Loop::Add)
        for (size_t i = 0; i < value.size(); ++i) value[i] += (to[i] - from[i]) * float(loopsDone);
    // The setter takes the whole value, so axes that aren't this tween's are written back as they
    // are now.
    if (mine != property.axes) {
        Value now = property.get();
        for (size_t i = 0; i < value.size(); ++i)
            if (!(mine & 1u << i)) value[i] = now[i];
    }
    property.set(value);
}

// Takes back all its axes and has the other tweens give them up. Its own root is left out, so
// steps of one sequence don't take axes from each other.
void Motion::Claim() {
    lost = 0;
    if (!hasBegun) return;
    TweenState* root = this;
    while (root->sequence) root = root->sequence;
    for (auto& other : s_tweens)
        if (!other->sequence && other.get() != root) other->Yield(*this);
}

void Motion::Yield(Motion& later) {
    if (property.kind == Property::OTHER) return;  // nobody knows what its setter sets
    if (!hasBegun || property.kind != later.property.kind || property.thing != later.property.thing) return;
    // An ordinary tween loses nothing to one that only borrows. Between two borrowers the later
    // takes over the resting value; otherwise it would come to rest wherever the first had swung
    // to.
    if (later.OnlyBorrows()) {
        if (!OnlyBorrows() || lost || isOver) return;
        later.from = from;                         // what one swing has borrowed the next one gives back
    }
    lost |= later.axes;
}

// The handles.

Tween& Tween::SetEase(Ease ease, float overshoot) {
    state->ease = ease;
    state->overshoot = overshoot;
    state->curve.reset();
    return *this;
}
Tween& Tween::SetEase(const Curve& curve) {
    state->curve = curve;
    return *this;
}
Tween& Tween::SetLoops(int count, Loop loop) {
    state->loops = count == 0 ? 1 : count;
    state->loop = loop;
    return *this;
}
Tween& Tween::SetDelay(float seconds) {
    state->delay = seconds;
    return *this;
}
Tween& Tween::SetSpeedBased() {
    if (auto* motion = dynamic_cast<Motion*>(state.get())) motion->SetSpeedBased();
    return *this;
}
Tween& Tween::SetRealTime() {
    state->isRealTime = true;
    return *this;
}
Tween& Tween::SetId(const std::string& id) {
    state->id = id;
    return *this;
}
Tween& Tween::From() {
    if (auto* motion = dynamic_cast<Motion*>(state.get())) motion->SetFrom();
    return *this;
}
Tween& Tween::OnStart(std::function<void()> call) {
    state->onStart = std::move(call);
    return *this;
}
Tween& Tween::OnStep(std::function<void()> call) {
    state->onStep = std::move(call);
    return *this;
}
Tween& Tween::OnLoop(std::function<void()> call) {
    state->onLoop = std::move(call);
    return *this;
}
Tween& Tween::OnComplete(std::function<void()> call) {
    state->onComplete = std::move(call);
    return *this;
}
Tween& Tween::OnKill(std::function<void()> call) {
    state->onKill = std::move(call);
    return *this;
}

void Tween::Kill(bool complete) {
    // The copy keeps the state alive even if a callback lets go of this handle.
    if (auto held = state) held->Kill(complete);
}
void Tween::Pause() {
    if (state) state->isPaused = true;
}
void Tween::Play() {
    // While it was paused another tween may have taken its axes.
    if (state && std::exchange(state->isPaused, false)) state->Claim();
}

void Tween::Restart() {
    if (!state || state->sequence) return;
    if (state->isOver) {
        auto& scenes = Scene::All();
        if (state->scene && std::find(scenes.begin(), scenes.end(), state->scene) == scenes.end()) return;
        // Not twice in the list, or it would move twice a frame; one that ended in this frame may
        // still be there.
        if (std::find(s_tweens.begin(), s_tweens.end(), state) == s_tweens.end()) s_tweens.push_back(state);
    }
    state->ForEach([](TweenState& part) {
        part.isOver = part.wasKilled = part.isPaused = false;
        ++part.restarts;
    });
    state->born = Time::frame;
    // Before Rewind, which could not set the axes it had lost.
    state->Claim();
    state->Rewind();
}
void Tween::Rewind() {
    Restart();
    Pause();
}

bool Tween::IsActive() const { return state && !state->IsGone(); }
bool Tween::IsPlaying() const { return IsActive() && !state->isPaused; }
float Tween::Duration() const { return state ? float(state->seconds) : 0; }
float Tween::Progress() const {
    if (!state || !state->hasBegun) return 0;
    if (state->IsAtEnd() || state->seconds <= 0) return 1;
    // With a delay of 1, loops of 2 s and one done, a time of 3.5 gives 1.25 - 1 = 0.25.
    return float(std::clamp((state->time - state->delay) / state->seconds - state->loopsDone, 0.0, 1.0));
}
bool Tween::Ended::await_ready() { return !state || state->IsGone(); }

Tween After(float seconds, std::function<void()> call, bool inRealTime) {
    auto rest = std::make_shared<TweenState>();
    rest->seconds = seconds;
    rest->isRealTime = inRealTime;
    rest->onComplete = std::move(call);
    return Tweens::Start(rest);
}

// All of them.

Tween Tweens::Start(std::shared_ptr<TweenState> state) {
    ++Scene::deeds;
    if (state->object) state->scene = state->object->scene;
    Tween tween;
    tween.state = s_tweens.emplace_back(std::move(state));
    return tween;
}

void Tweens::Frame() {
    bool hasEnded = false;
    // By index: callbacks start new ones, whose turn comes in the next frame.
    for (size_t i = 0, count = s_tweens.size(); i < std::min(count, s_tweens.size()); ++i) {
        // A copy, since a callback may start tweens and so move the list's storage.
        auto tween = s_tweens[i];
        if (!tween->isOver && tween->object && !tween->object->IsAlive()) tween->End(false);
        if (!tween->isOver && !tween->sequence && !tween->isPaused && !Scene::StandsStill(tween->scene)) {
            // In the frame that made it, it only takes its place.
            float step = tween->born == Time::frame ? 0 : tween->isRealTime ? Time::realDelta : Time::delta;
            // A step of 0 still lets a new tween begin, but doesn't repeat onStep for one that
            // already has.
            if (step > 0 || !tween->hasBegun) tween->GoTo(tween->time + step);
        }
        hasEnded |= tween->isOver || tween->sequence;
    }
    if (hasEnded) std::erase_if(s_tweens, [](auto& tween) { return tween->isOver || tween->sequence; });
}

static bool IsOf(TweenState& tween, const SceneObject* thing) {
    if (tween.object) return tween.object->IsInside(thing);
    bool isAny = false, isOther = false;  // a sequence is of the thing that all its steps move
    tween.ForEach([&](TweenState& part) {
        if (part.object) (part.object->IsInside(thing) ? isAny : isOther) = true;
    });
    return isAny && !isOther;
}

// Those that match, or else the steps of them that do.
static void ForEachMatch(const std::function<bool(TweenState&)>& matches, const std::function<void(TweenState&)>& call) {
    // A copy, since callbacks of what is killed may change the list.
    auto tweens = s_tweens;
    for (auto& tween : tweens) {
        if (tween->isOver || tween->sequence) continue;
        if (matches(*tween)) call(*tween);
        else tween->ForEach([&](TweenState& part) { if (!part.isOver && matches(part)) call(part); });
    }
}

void Tweens::Kill(Thing thing, bool complete) {
    ForEachMatch([&](TweenState& tween) { return IsOf(tween, thing); }, [&](TweenState& tween) { tween.Kill(complete); });
}
void Tweens::Kill(const std::string& id, bool complete) {
    ForEachMatch([&](TweenState& tween) { return tween.id == id; }, [&](TweenState& tween) { tween.Kill(complete); });
}
void Tweens::KillAll(const Scene& scene, bool complete) {
    ForEachMatch([&](TweenState& tween) { return tween.scene == &scene; }, [&](TweenState& tween) { tween.Kill(complete); });
}
void Tweens::Pause(Thing thing) {
    ForEachMatch([&](TweenState& tween) { return IsOf(tween, thing); }, [](TweenState& tween) { tween.isPaused = true; });
}
void Tweens::Play(Thing thing) {
    ForEachMatch([&](TweenState& tween) { return IsOf(tween, thing); },
                 [](TweenState& tween) { if (std::exchange(tween.isPaused, false)) tween.Claim(); });
}

// Only the very object counts here, not its parts as with Kill and Pause.
bool Tweens::IsMoving(Thing thing) {
    bool isMoving = false;
    for (auto& tween : s_tweens) {
        if (tween->isOver || tween->isPaused) continue;
        tween->ForEach([&](TweenState& part) { isMoving |= part.object == thing && !part.isOver && !part.IsAtEnd(); });
    }
    return isMoving;
}

// Ends without callbacks, so nothing can change the list during the loop.
void Tweens::Unload(const Scene& scene) {
    for (auto& tween : s_tweens)
        tween->ForEach([&](TweenState& part) { if (part.scene == &scene) part.End(false); });
    std::erase_if(s_tweens, [](auto& tween) { return tween->isOver; });
}
void Tweens::Reset() { s_tweens.clear(); }
