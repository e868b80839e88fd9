/*
 * Plays a row of tweens as if it were one tween. The builder calls add steps to the state behind
 * the handle, and each addition lays out anew when the steps begin and how long the whole lasts.
 * When the whole is placed, its progress becomes a time in seconds, and the steps are driven
 * forwards or backwards to it, each by the time since its own start. A step points back to its
 * sequence, which keeps the frame loop from moving it as well.
 */
#include "engine/motion/TweenState.h"

struct Steps : TweenState {
    enum How { APPENDED, JOINED, INSERTED };
    struct Step {
        std::shared_ptr<TweenState> tween;
        How how;
        double start;
    };
    std::vector<Step> steps;                 // as they were added
    std::vector<size_t> order;               // as they begin
    double at = 0;

    Steps() { ease = Ease::Linear; }
    // A handle may keep a step alive longer than the sequence, so the plain pointer back must be
    // cleared.
    ~Steps() {
        for (auto& step : steps) step.tween->sequence = nullptr;
    }

    void Add(std::shared_ptr<TweenState> tween, How how, double start = 0) {
        if (!tween) return;
        if (isOver) Log::Error("a sequence that has ended takes no more steps; make a new one");
        tween->sequence = this;
        steps.push_back({std::move(tween), how, start});
        Layout();
    }

    // Append A (1 s), join B (2 s), append C: A and B start at 0, the whole grows to 2, and C
    // starts at 2. An inserted step keeps its own start and leaves `last` alone, but it can
    // lengthen the whole and so delay what is appended next.
    void Layout() {
        double last = 0;
        seconds = 0;
        for (auto& step : steps) {
            if (step.how == APPENDED) step.start = last = seconds;
            if (step.how == JOINED) step.start = last;
            seconds = std::max(seconds, step.start + step.tween->Length());
        }
        order.resize(steps.size());
        for (size_t i = 0; i < order.size(); ++i) order[i] = i;
        std::stable_sort(order.begin(), order.end(), [this](size_t a, size_t b) { return steps[a].start < steps[b].start; });
    }

    void Begin() override { Layout(); }

    void Place(float progress) override {
        double before = std::exchange(at, std::clamp(double(progress), 0.0, 1.0) * seconds);
        if (at < before) GoBack();
        else GoOn();
    }

    void GoOn() {
        for (size_t i = 0; i < order.size() && !isOver; ++i) {
            double start = steps[order[i]].start;
            auto tween = steps[order[i]].tween;
            if (start > at + EPSILON) return;
            if (tween->IsGone() || tween->IsAtEnd()) continue;
            double planned = tween->Length();
            tween->GoTo(at - start);
            // A step based on speed learns its true length only when it begins; those after it
            // then have to shift.
            if (tween->Length() != planned) Layout();
        }
    }

    // Last to first, so that where several steps move the same thing, the start of the earliest is
    // what remains.
    void GoBack() {
        for (size_t i = order.size(); i-- > 0 && !isOver;) {
            double start = steps[order[i]].start;
            auto tween = steps[order[i]].tween;
            if (!tween->hasBegun || tween->IsGone() || at > start + tween->Length()) continue;
            if (at > start) tween->GoTo(at - start);
            else if (tween->time > 0 || tween->loopsDone > 0) tween->Rewind();
        }
    }

    void Rewind() override {
        time = loopsDone = 0;
        at = 0;
        GoBack();
    }

    void NextLoop() override {
        if (loop == Loop::Yoyo) return;
        at = 0;
        if (loop == Loop::Restart) GoBack();
        for (auto& step : steps) {
            step.tween->loopsDone = 0;
            // Beginning again makes a step take up the value it has now: one that moves by 2 goes
            // from 0 to 2, then from 2 to 4.
            if (loop == Loop::Add) step.tween->hasBegun = false;
        }
    }

    void End(bool isSaid) override {
        for (size_t i = 0; i < steps.size(); ++i)
            if (auto tween = steps[i].tween; !tween->isOver) tween->End(isSaid);
        TweenState::End(isSaid);
    }

    void Claim() override {
        for (auto& step : steps) step.tween->Claim();
    }
    void Yield(Motion& later) override {
        for (auto& step : steps) step.tween->Yield(later);
    }
    void ForEach(const std::function<void(TweenState&)>& call) override {
        for (size_t i = 0; i < steps.size(); ++i) steps[i].tween->ForEach(call);
        call(*this);
    }
};

Sequence::Sequence() { *static_cast<Tween*>(this) = Tweens::Start(std::make_shared<Steps>()); }
static Steps& StepsOf(Sequence& sequence) { return static_cast<Steps&>(*sequence.state); }

Sequence& Sequence::Append(Tween tween) {
    StepsOf(*this).Add(tween.state, Steps::APPENDED);
    return *this;
}
Sequence& Sequence::Join(Tween tween) {
    StepsOf(*this).Add(tween.state, Steps::JOINED);
    return *this;
}
Sequence& Sequence::Insert(float at, Tween tween) {
    StepsOf(*this).Add(tween.state, Steps::INSERTED, at);
    return *this;
}
Sequence& Sequence::Wait(float seconds) {
    auto rest = std::make_shared<TweenState>();
    rest->seconds = seconds;
    StepsOf(*this).Add(rest, Steps::APPENDED);
    return *this;
}
Sequence& Sequence::Call(std::function<void()> call) {
    // Without a length it is complete as soon as it is reached, and going back over it resets it
    // for another call.
    auto moment = std::make_shared<TweenState>();
    moment->onComplete = std::move(call);
    StepsOf(*this).Add(moment, Steps::APPENDED);
    return *this;
}
Sequence& Sequence::Belong(Thing owner) {
    state->object = owner;
    state->scene = owner->scene;
    return *this;
}
